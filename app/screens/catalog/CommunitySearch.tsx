/*
 * Puts a search field over the children it is given and keeps the typed text in local state.
 * Submitting opens the search results for community content with that text. As long as the field
 * is empty, a panel offers the recent community searches, if there are some.
 */
import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useCallback, useState } from 'react'

import { translate } from '@/i18n/translate'
import { useSearchStore } from '@/models/search/SearchStore'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { AutoCompleteComponent } from '@/screens/search/AutoCompleteComponent'
import { SearchOverPage } from '@/screens/search/SearchOverPage'
import { useIsConnected } from '@/services/reachability'
import { useThemedColors } from '@/theme'

interface Props {
  plannerMode: boolean
  children: ReactNode
}

/** A field that searches what users made, over the rows of it. */
export const CommunitySearch = observer(function CommunitySearch({ plannerMode, children }: Props) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const colors = useThemedColors()
  const isConnected = useIsConnected()
  const { recentCommunitySearches } = useSearchStore()
  const [text, setText] = useState('')
  // Does nothing on focus, but returns a cleanup that empties the field when the screen loses
  // focus. useCallback is needed: with a new function on each render the cleanup would run after
  // each keystroke and wipe the text.
  useFocusEffect(useCallback(() => () => setText(''), []))

  const search = () => {
    // Submitting an empty field leaves the user where they are.
    if (text) navigation.navigate('searchResults', { searchType: 'community_content', value: text })
  }
  // Any connection state other than true disables the field, so also one that is not known yet.
  // The panel is a function that receives `close`, which lets the choice of a recent search shut
  // it.
  return (
    <SearchOverPage
      field={{
        value: text,
        onChangeText: setText,
        clear: () => setText(''),
        onSubmitEditing: search,
        isDisabled: isConnected !== true,
        placeholder: translate('search.searchFromCommunity'),
        colors,
      }}
      panel={
        !text &&
        recentCommunitySearches.length > 0 &&
        (close => (
          <AutoCompleteComponent
            searchValue=""
            recentSearches={recentCommunitySearches}
            plannerMode={plannerMode}
            isConnected={isConnected}
            onChoice={close}
          />
        ))
      }
    >
      {children}
    </SearchOverPage>
  )
})
