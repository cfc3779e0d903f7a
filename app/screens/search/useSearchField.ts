/*
 * Holds the typed text and derives from it the field's properties, the data for the completion
 * panel and whether that panel has anything to show. While there is text, suggestions count; while
 * it is empty, the recent searches that fit the search type do.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import type { NimoSearchBarProps } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { useSearchStore } from '@/models/search/SearchStore'
import type { CatalogRoutes, SearchInput } from '@/navigation/catalogRoutes'
import { useIsConnected } from '@/services/reachability'
import { useThemedColors } from '@/theme'

import { offeredIn } from './earlierSearches'
import { useSuggestions } from './useSuggestions'

/** A search field for the catalog, with its suggestions. For observers, as the history can change. */
export function useSearchField({ searchType = 'all', plannerMode = false }: SearchInput, isTab: boolean) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const store = useSearchStore()
  const colors = useThemedColors()
  const isConnected = useIsConnected()
  const [text, setText] = useState('')
  const hasSuggestions = searchType !== 'build' && searchType !== 'material'
  // Hooks must run on every render, so build and material pass an empty text instead of skipping
  // the call; nothing is loaded for it.
  const suggestions = useSuggestions(hasSuggestions ? text : '')
  const recentSearches = offeredIn(store.recentSearches, searchType)

  useEffect(() => navigation.addListener('blur', () => setText('')), [navigation])

  // Text of spaces alone is ignored. Outside the tab the given type is kept, except that 'brand'
  // becomes 'all'.
  function submit() {
    const value = text.trim()
    if (!value) return
    if (isTab) navigation.navigate('searchResults', { searchType: 'all', value })
    else
      navigation.navigate('searchResultsForBuildOrDecorate', {
        searchType: searchType === 'brand' ? 'all' : searchType,
        value,
      })
  }
  // The connection is compared with true, so any other state disables the field and keeps the
  // panel closed.
  return {
    field: {
      placeholder: translate(placeholderOf(searchType, plannerMode)),
      value: text,
      onChangeText: setText,
      onSubmitEditing: submit,
      clear: () => setText(''),
      isDisabled: isConnected !== true,
      colors,
    } satisfies Partial<NimoSearchBarProps>,
    completion: { searchValue: text, searchType, plannerMode, suggestions, recentSearches, isConnected },
    hasCompletion:
      isConnected === true &&
      (text ? suggestions.categories.length + suggestions.brands.length : recentSearches.length) > 0,
  }
}

/**
 * plannerMode matters only for the types that the first three lines leave over, such as 'all'.
 */
function placeholderOf(searchType: SearchInput['searchType'], plannerMode: boolean): TextKey {
  if (searchType === 'furniture' || searchType === 'brand') return 'projectScreen.searchProduct'
  if (searchType === 'build') return 'projectScreen.searchBuild'
  if (searchType === 'material') return 'projectScreen.searchMaterial'
  return plannerMode ? 'catalog.plannerSearchAll' : 'catalog.searchAll'
}
