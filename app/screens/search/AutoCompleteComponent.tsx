/*
 * Decides what is offered below a search field and turns a choice into a navigation. With typed
 * text it hands `SelectComponent` two sections, categories and brands. Without text it passes no
 * sections and puts `RecentSearches` inside instead, if there are any earlier searches. Both kinds
 * of choice end in `open`, which tells the caller first and then goes to a results screen.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { translate } from '@/i18n/translate'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { noSuggestions, type Suggestions } from '@/models/search/SearchStore'
import type { CatalogRoutes, SearchInput, SearchResults } from '@/navigation/catalogRoutes'
import type { Reachable } from '@/platform/network'

import { RecentSearches } from './RecentSearches'
import { SelectComponent } from './SelectComponent'

interface Props extends Pick<SearchInput, 'searchType' | 'plannerMode' | 'fullScreenMode'> {
  searchValue: string
  /** Absent if only earlier searches are offered. */
  suggestions?: Suggestions
  recentSearches: readonly SearchItemModel[]
  /**
   * Only `true` enables the choices; any other value is passed down as false.
   */
  isConnected: Reachable
  /** Called when something was chosen. */
  onChoice?: () => void
}

/**
 * The list below a search field: earlier searches while it is empty, then categories and brands with a word that begins
 * with the typed text.
 */
export const AutoCompleteComponent = observer(function AutoCompleteComponent({
  searchValue,
  searchType,
  suggestions = noSuggestions,
  recentSearches,
  isConnected,
  fullScreenMode = false,
  plannerMode = false,
  onChoice,
}: Props) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  // The two kinds of choice pick their route differently: suggestions go by `plannerMode`, earlier
  // searches by whether this field's `searchType` is `build` or `material`.
  const open = (isOfPlanner: boolean, search: SearchResults) => {
    // Runs before the navigation, so the caller can close its panel while its page is still in
    // front.
    onChoice?.()
    navigation.navigate(isOfPlanner ? 'searchResultsForBuildOrDecorate' : 'searchResults', search)
  }
  // Curried, so that each section binds its type once and gets a handler for the pressed value.
  // The search that opens has `searchType` 'all', whatever the field's own one is.
  const openSuggestion = (type: 'category' | 'brand') => (value: string) =>
    open(plannerMode, { searchType: 'all', type, value, isAutoComplete: true })
  return (
    <SelectComponent
      searchValue={searchValue}
      isConnected={isConnected === true}
      fullScreenMode={fullScreenMode}
      suggestions={
        searchValue
          ? [
              {
                title: translate('search.categories'),
                values: suggestions.categories,
                onClick: openSuggestion('category'),
                testKey: 'category',
              },
              {
                title: translate('search.filters.brands'),
                values: suggestions.brands,
                onClick: openSuggestion('brand'),
                testKey: 'brand',
              },
            ]
          : []
      }
    >
      {!searchValue && recentSearches.length > 0 && (
        <RecentSearches
          searches={recentSearches}
          isConnected={isConnected === true}
          open={search => open(searchType === 'build' || searchType === 'material', search)}
        />
      )}
    </SelectComponent>
  )
})
