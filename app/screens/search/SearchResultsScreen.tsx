/*
 * Shows one search, in a screen whose bar leads back and to the filters. The outer component turns
 * the route's parameters into a search and draws a placeholder until that exists. Results then
 * loads pages through useResults and picks one view: nothing found, failure, products or
 * placeholder. Both components are observers, so changes to the search's counts, filters and
 * products redraw them.
 */
import { type NavigationProp, type RouteProp, StackActions } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'

import { ListError, NavigationBar, NetworkError, ScreenContainer } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import type { CatalogRoutes, SearchResults } from '@/navigation/catalogRoutes'
import { buildSponsoredItems, SponsoredTileComponent } from '@/screens/catalog/SponsoredTileComponent'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, useThemedColors } from '@/theme'

import { BrowseSearchProducts } from './BrowseSearchProducts'
import { FewResults, NoResult } from './FewResults'
import { SearchResultsPlaceholder } from './SearchResultsPlaceholder'
import { scrollKeyOf, useResults } from './useResults'
import { useSearchItem } from './useSearchItem'

type ResultsRoute = 'searchResults' | 'searchResultsForBuildOrDecorate'
interface Props {
  route: RouteProp<CatalogRoutes, ResultsRoute>
  navigation: NavigationProp<CatalogRoutes>
}

/** With no more results than this, filters are of little use, and users may want similar products. */
const FEW_RESULTS = 10

/** The results of a search that was typed, suggested or made before, or the products of a category or brand. */
export const SearchResultsScreen = observer(function SearchResultsScreen({ route, navigation }: Props) {
  const { params } = route
  // The search is undefined on the first render and again after the parameters change, because it
  // is made in an effect. The key is also the React key of Results, so another search starts with
  // a fresh component and fresh loading state.
  const { search, key } = useSearchItem(params)
  const count = search?.searchNbHits ?? 0
  const nbFilters = search?.filters.length ?? 0
  // Filters stay within reach after they have narrowed a search: 4 results with 1 filter give
  // true, 4 results without filters give false, and 11 give true either way. With 0 results the
  // icon is gone, even if filters are set.
  const canFilter = count > FEW_RESULTS || (count > 0 && nbFilters > 0)
  const openFilters = () => {
    // The results screen serves two routes, and each has its own filters route, so the choice
    // follows the name of the route that is open.
    const filters = route.name === 'searchResults' ? 'searchFilters' : 'searchFiltersForBuildOrDecorate'
    if (search) navigation.navigate(filters, { search, plannerMode: params.plannerMode })
  }
  return (
    <ScreenContainer
      name="searchResultsScreen"
      navBar={
        <NavigationBar
          title={search?.title ?? params.categoryName ?? params.value}
          goBack={() => navigation.goBack()}
          accessoryIcon={canFilter ? 'filter' : undefined}
          accessoryFunc={openFilters}
          accessoryNotifCount={nbFilters}
          removeAccessoryMinSpaces
        />
      }
      style={{ backgroundColor: useThemedColors().backgroundPaperPanel }}
    >
      {search ? (
        <Results key={key} searchKey={key} search={search} params={params} navigation={navigation} />
      ) : (
        <SearchResultsPlaceholder />
      )}
    </ScreenContainer>
  )
})

/**
 * Unlike in the screen above, search is required here: Results is mounted only once it exists, so
 * its hooks can use it without a check.
 */
interface ResultsProps {
  searchKey: string
  search: SearchItemModel
  params: SearchResults
  navigation: NavigationProp<CatalogRoutes>
}

/**
 * The order of the cases matters. A failure fills the view only while there are no products;
 * otherwise the list stays and gets retry itself. The placeholder is what remains when there are
 * no products, no failure and no final empty result.
 */
const Results = observer(function Results({ searchKey, search, params, navigation }: ResultsProps) {
  const catalog = useCatalogStore()
  const isOffline = useIsConnected() === false
  const scrollKey = scrollKeyOf(searchKey, search)
  const { hasFailed, retry } = useResults(search, params, scrollKey)
  // The default of 0 keeps the footer away while the number of hits is unknown, as it needs 1 to
  // 10 of them.
  const { searchResults, searchNbHits = 0, brandsInResults } = search

  // For these three types neither the empty view nor the footer offers a search in the community's
  // content.
  const hasCommunity = !['community_content', 'build', 'material'].includes(search.searchType)
  // The flag is dropped because the user does not pick the community search from the suggestions,
  // and useResults would report it as such in its event.
  const { isAutoComplete: _, ...same } = params
  const inCommunity: SearchResults = { ...same, searchType: 'community_content' }
  // Sponsored tiles need at least two brands in the results. With one or none the list is empty
  // and the header becomes null.
  const sponsored = brandsInResults.length > 1 ? buildSponsoredItems(catalog.partnerBrandsList, brandsInResults) : []
  return (
    <View style={GlobalStyles.flex}>
      {search.hasNoResult ? (
        <NoResult
          searchCommunity={hasCommunity && (() => navigation.navigate('searchResults', inCommunity))}
          editSearch={() => navigation.goBack()}
        />
      ) : hasFailed && !search.hasProducts ? (
        <ListError retry={retry} />
      ) : searchResults.length ? (
        <BrowseSearchProducts
          list={search}
          screenName={search.isCatalogSearch ? 'catalog_category' : 'catalog_search_results'}
          plannerMode={params.plannerMode}
          isReplace={params.isReplace}
          scrollKey={scrollKey}
          hideSponsoredIndicator={params.type === 'brand'}
          retry={hasFailed && retry}
          header={
            sponsored.length ? (
              <SponsoredTileComponent
                items={sponsored}
                onPress={({ brandID }) => navigation.navigate('brandContainer', { brandId: brandID })}
                style={{ margin: 4 }}
              />
            ) : null
          }
          footer={
            hasCommunity && !search.isCatalogSearch && searchNbHits > 0 && searchNbHits <= FEW_RESULTS ? (
              // Unlike a search without results, this one is worth coming back to.
              <FewResults
                searchCommunity={() => navigation.dispatch(StackActions.push('searchResults', inCommunity))}
              />
            ) : null
          }
        />
      ) : (
        <SearchResultsPlaceholder />
      )}
      {/* Drawn over the results, so that users continue where they were when the connection is back. */}
      {isOffline && <NetworkError />}
    </View>
  )
})
