/*
 * Lists the categories of one family, each as a BrowseProductsHorizontal row that loads its own
 * products. The family is looked up in the catalog store by the id from the route. Until it is
 * there a loader is shown, and if the store has settled without it the page goes back by itself.
 * Two effects tie the page to the store: one leaves when the family is gone, the other fetches its
 * brands and later releases its products.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'

import { FullScreenLoaderActivity, NavigationBar, ProgressiveStaticFlatList, ScreenContainer } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { whenIdle } from '@/platform/idle'
import { useThemedColors } from '@/theme'

import { AutoProposalCardForUnknownRoom } from './AutoProposalCardForUnknownRoom'
import { BrowseProductsHorizontal } from './BrowseProductsHorizontal'
import { nameOfCategory, nameOfFamily } from './familyNames'

type Props = { route: RouteProp<CatalogRoutes, 'familyContainer'>; navigation: NavigationProp<CatalogRoutes> }

/** The furniture of a room, a row for each kind. */
export const FamilyContainer = observer(function FamilyContainer({
  route: {
    params: { familyId, plannerMode, isReplace },
  },
  navigation,
}: Props) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  // Read from the store each time, as families are replaced when they are renewed, also under an open page.
  const family = catalog.productFamilies.find(({ id }) => id === familyId)
  // A missing family counts as gone only when no fetch is running and no reload is due, since
  // either could still bring it. Until then the loader stays.
  const isGone = !family && !catalog.isFetching && !catalog.needReload
  // Going back is a side effect and must not happen while drawing, so it waits for the effect.
  useEffect(() => {
    if (isGone) navigation.goBack()
  }, [isGone, navigation])
  useEffect(() => {
    // Nothing to fetch or release yet. The effect runs again when the store has the family, as it
    // depends on that object.
    if (!family) return
    void family.fetchAllBrands()
    // Runs when the page is left, and also when the store puts a new object in place of the family
    // under an open page. The closure holds the earlier object, so that one is released and not
    // its successor. The release itself is handed to whenIdle.
    return () => whenIdle(() => family.releasedFetchedProducts())
  }, [family])

  // Stands below all hooks, so that their order is the same with and without a family.
  if (!family) return <FullScreenLoaderActivity />
  // A category without an id is keyed by its name. The tags are copied into a new array, so the
  // route params do not share the store's own. ROWS is declared further down, which works because
  // it is read only on rendering, after the module has been evaluated.
  return (
    <ScreenContainer
      name="catalogFamilyScreen"
      navBar={<NavigationBar title={nameOfFamily(family)} goBack={navigation.goBack} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <ProgressiveStaticFlatList
        data={family.categories}
        keyExtractor={({ id, name }) => id ?? name}
        nbItemToShowAtStart={ROWS}
        slice={ROWS}
        ListHeaderComponent={<AutoProposalCardForUnknownRoom style={{ marginHorizontal: 16, marginBottom: 8 }} />}
        renderItem={({ item: category, index }) => (
          <BrowseProductsHorizontal
            gridKey={`F${family.id}C${index}H`}
            title={nameOfCategory(category)}
            list={category}
            plannerMode={plannerMode}
            isReplace={isReplace}
            showForAllSponsors
            showAll={() =>
              navigation.navigate('searchResults', {
                searchType: 'furniture',
                value: '',
                categoryName: nameOfCategory(category),
                categoryTags: [...(category.tags ?? [])],
                familyID: family.id,
                browseCatalog: true,
              })
            }
          />
        )}
        showsVerticalScrollIndicator={false}
        style={{ marginTop: 10 }}
      />
    </ScreenContainer>
  )
})

/** Each row loads its first products when it is drawn. */
const ROWS = 4
