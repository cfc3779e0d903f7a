/*
 * Puts a search field and its suggestions on one screen. `useSearchField` supplies both halves:
 * `field` goes to the search bar and `completion` to the list below, so the two belong to the same
 * input. The field gets its focus from an effect once the screen has finished opening, and without
 * a connection an error takes the place of the list.
 */
import { useNavigation } from '@react-navigation/core'
import type { NativeStackNavigationProp } from '@react-navigation/native-stack'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'

import {
  NavigationBar,
  NetworkError,
  NimoIconButton,
  NimoSearchBar,
  Row,
  ScreenContainer,
  testProp,
} from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CatalogRoutes, SearchInput } from '@/navigation/catalogRoutes'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { GlobalStyles, useThemedColors } from '@/theme'

import { AutoCompleteComponent } from './AutoCompleteComponent'
import { useSearchField } from './useSearchField'

/** A search field on its own screen, with suggestions below it. */
export const FullScreenSearch = observer(function FullScreenSearch({
  goBack,
  ...search
}: SearchInput & { goBack: () => void }) {
  const colors = useThemedColors()
  // May be missing when no planner is open, hence the `?.` below. The bar gets its closing action
  // only in planner mode.
  const planner = usePlannerIfOpen()
  const { selectedCatalog } = useCatalogStore()
  const { field, completion } = useSearchField(search, false)
  const input = useRef<TextInput>(null)
  // Typed as a native stack's navigation because `transitionEnd` is an event of that navigator. It
  // also fires when the screen closes, which is why the effect checks `closing`.
  const navigation = useNavigation<NativeStackNavigationProp<CatalogRoutes>>()
  // Focused after the animation: a browser would scroll to a field that is still outside the window, and leave the
  // screen shifted.
  useEffect(
    () => navigation.addListener('transitionEnd', ({ data }) => !data.closing && input.current?.focus()),
    [navigation],
  )
  // For these two search types the title key is `catalog.ALLTitle`, whichever catalog is selected;
  // otherwise the selected catalog's name is put into the key.
  const isWorldwide = search.searchType === 'build' || search.searchType === 'material'
  // The network error needs exactly `false`. While the connection is still unknown the list is
  // drawn, but `AutoCompleteComponent` passes it on as not connected.
  return (
    <ScreenContainer
      name="catalogSearchInputScreen"
      navBar={
        <NavigationBar
          title={translate(`catalog.${isWorldwide ? 'ALL' : selectedCatalog}Title`)}
          rightClose={search.plannerMode ? planner?.backToPlanner : undefined}
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <Row gap={8} style={styles.row}>
        <NimoIconButton
          {...testProp('backBT', translate('common.back'))}
          icon="chevronLeft"
          variant="text"
          color="standard"
          colors={colors}
          onPress={goBack}
        />
        <NimoSearchBar {...field} searchInputRef={input} style={GlobalStyles.flex} />
      </Row>
      {completion.isConnected === false ? (
        <View style={GlobalStyles.flex}>
          <NetworkError />
        </View>
      ) : (
        <AutoCompleteComponent {...completion} fullScreenMode />
      )}
    </ScreenContainer>
  )
})

const styles = StyleSheet.create({ row: { marginTop: 18, paddingHorizontal: 16 } })
