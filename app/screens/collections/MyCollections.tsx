/*
 * Shows either the user's collections or an invitation to sign in, depending on the login state.
 * The outer component decides on the frame: navigation bar, way back to the planner and button for
 * a new collection. The inner one fetches the collections and lists them, so it is mounted only
 * for users who are signed in. Planner mode reaches it as a prop, and opening a collection passes
 * that mode on.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { FlatList, StyleSheet } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import {
  BottomNavBarPlaceholderFooter,
  FloatingActionButton,
  NavigationBar,
  ScreenContainer,
  testProp,
  useColumnsLayout,
  useRefresher,
} from '@/components'
import { translate } from '@/i18n/translate'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import { useNeeded } from '@/models/useNeeded'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { StillToCome } from '@/screens/catalog/StillToCome'
import { useThemedColors } from '@/theme'

import { CollectionCard } from './CollectionCard'
import { SignInContent } from './SignInContent'
import { useOpenCollection } from './useOpenCollection'

/** The user's collections. Users who aren't signed in are invited to do so. */
export function MyCollections({ route: { params } }: { route: { params?: CollectionsRoutes['myCollections'] } }) {
  const navigation = useNavigation<NavigationProp<CollectionsRoutes>>()
  // Both flags are optional in the route. Without params this is a screen of its own, with a
  // navigation bar and the button for a new collection.
  const { plannerMode = false, inTab = false } = params ?? {}
  const colors = useThemedColors()
  const { isAuthenticated } = useLoginCore()
  // There may be no planner, hence the optional access below. The bar gets its close action only
  // in planner mode.
  const planner = usePlannerIfOpen()
  return (
    <ScreenContainer
      name="collectionsScreen"
      navBar={
        !inTab && (
          <NavigationBar
            title={translate('catalog.collections')}
            close={plannerMode ? planner?.backToPlanner : undefined}
          />
        )
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {isAuthenticated ? (
        <>
          <Collections plannerMode={plannerMode} />
          {!plannerMode && (
            <FloatingActionButton
              {...testProp('createCollectionBT', translate('addFavorite.title'))}
              onPress={() => navigation.navigate('createCollection')}
            />
          )}
        </>
      ) : (
        <SignInContent from="Collections" beforeText={translate('favoriteScreen.signInInvite')} />
      )}
    </ScreenContainer>
  )
}

/**
 * Separate from MyCollections so that its hooks, which may fetch, don't run for signed-out users.
 * It is the observer of the two, because it reads the store's list while rendering.
 */
const Collections = observer(function Collections({ plannerMode }: { plannerMode: boolean }) {
  const colors = useThemedColors()
  const store = useFavoritesListsStore()
  // Two reasons to fetch: nothing has been loaded yet, or what was loaded may be out of date. Both
  // use the same request as pulling down the list does.
  const { hasFailed, retry } = useNeeded(
    () => store.firstFetchNeeded || store.mayBeOutdated,
    () => store.fetchFavoritesList(),
  )
  const { refreshControl } = useRefresher(() => store.fetchFavoritesList())
  // The key goes to the FlatList as its React key, because a mounted FlatList can't change its
  // number of columns.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  const open = useOpenCollection(plannerMode)

  // Stands after the hooks, since React needs them to run in the same order on every render. Only
  // the first fetch puts the placeholder here: collections that may be outdated stay on screen
  // while they are fetched again. The placeholder also offers the retry after a failure.
  if (store.firstFetchNeeded) return <StillToCome hasFailed={hasFailed} retry={retry} />
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      data={store.userFavoritesList}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <CollectionCard favorite={item} onDetails={open} colors={colors} style={cardStyle} />}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      refreshControl={refreshControl}
      contentContainerStyle={[flatlistProps.contentContainerStyle, !plannerMode && styles.aboveButton]}
      ListFooterComponent={BottomNavBarPlaceholderFooter}
    />
  )
})

/**
 * The ratio is width to height: a width of 320 goes with a height of 180.
 */
const grid = { key: 'collectionsGrid', spaceBetween: 8, aspectRatio: '16/9' }
// Keeps the name of the last collection clear of the button.
const styles = StyleSheet.create({ aboveButton: { paddingBottom: 60 } })
