/*
 * Shows one collection by the ID in the route, from the store if it is there and fetched
 * otherwise. The outer component handles title, menu, loading and failure; `Content` takes over
 * once the collection exists and shows a tab for products, one for pictures, or a hint when there
 * is neither. Both are observers, so a collection that arrives or gets filled later replaces what
 * is shown. Renaming and the state of a deletion come from `useCollectionActions`.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import {
  FullScreenLoaderActivity,
  ListError,
  NavigationBar,
  NimoTabView,
  SafeContainer,
  ScreenContainer,
  testProp,
} from '@/components'
import { translate } from '@/i18n/translate'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import { useNeeded } from '@/models/useNeeded'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { GlobalStyles, useThemedColors } from '@/theme'

import { CollectionDetailsImagesTab } from './CollectionDetailsImagesTab'
import { CollectionDetailsProductsTab } from './CollectionDetailsProductsTab'
import { CollectionTitle } from './CollectionTitle'
import { EmptyFavoriteItem } from './EmptyFavoriteItem'
import { useCollectionActions } from './useCollectionActions'

/** The products and pictures of a collection: the user's own, or one that somebody shared. */
export const CollectionDetails = observer(function CollectionDetails({
  route,
}: {
  route: RouteProp<CollectionsRoutes, 'collectionDetails'>
}) {
  const navigation = useNavigation<NavigationProp<CollectionsRoutes, 'collectionDetails'>>()
  const { plannerMode = false, isReplace = false } = route.params
  // Just the part before the first hyphen counts: "12-chairs" gives "12".
  const [id = ''] = route.params.id.split('-')
  const colors = useThemedColors()
  const store = useFavoritesListsStore()
  const collection = store.favoritesList(id)
  const { isDeleting, titleRef, rename } = useCollectionActions(collection, route)
  // A collection being deleted may be gone from the store already; without `isDeleting` it would
  // count as missing and be fetched again.
  const { hasFailed, retry } = useNeeded(
    () => !isDeleting && !store.favoritesList(id),
    () => store.fetchCollection(id),
  )
  // Renaming needs the user's own collection and is off over the planner, whereas the menu also
  // opens for shared ones.
  const canEdit = !plannerMode && collection?.isMine

  return (
    <ScreenContainer
      name="collectionDetailsScreen"
      navBar={
        <NavigationBar
          goBack={navigation.goBack}
          titleComponent={
            collection && (
              <CollectionTitle ref={titleRef} name={collection.name} editable={Boolean(canEdit)} rename={rename} />
            )
          }
          accessoryIcon={collection && !plannerMode && !isDeleting ? 'more' : undefined}
          accessoryFunc={() => navigation.navigate('collectionDetailsOptions', { collectionId: id })}
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {collection && !isDeleting ? (
        <Content favorite={collection} plannerMode={plannerMode} isReplace={isReplace} />
      ) : hasFailed ? (
        <ListError retry={retry} />
      ) : (
        <FullScreenLoaderActivity />
      )}
    </ScreenContainer>
  )
})

export interface CollectionTabProps {
  favorite: FavoritesListModel
  /**
   * Opened over the planner, where the collection can be neither renamed nor its menu opened.
   */
  plannerMode: boolean
  /** The chosen product replaces the one that is selected on the plan. */
  isReplace: boolean
}

const Content = observer(function Content(props: CollectionTabProps) {
  const { favorite } = props
  const { nbProducts, nbImages } = favorite
  const [selected, select] = useState(0)
  // What shows first may be the device's own copy, while another device has filled the collection.
  useEffect(() => {
    // Shared collections and the default one aren't refreshed here.
    if (favorite.isMine && !favorite.isDefault) void favorite.refresh()
  }, [favorite])
  // The counts decide on the tabs, so an empty kind has none. With 4 products and 0 pictures, only
  // the tab of the products is there.
  const tabs = [
    ...(nbProducts ? [{ key: 'catalog', title: translate('catalog.title'), Tab: CollectionDetailsProductsTab }] : []),
    ...(nbImages
      ? [{ key: 'images', title: translate('favoriteScreen.medias'), Tab: CollectionDetailsImagesTab }]
      : []),
  ]
  if (!tabs.length) return <EmptyFavoriteItem plannerMode={props.plannerMode} />
  return (
    <NimoTabView
      routes={tabs}
      selectedIndex={selected}
      onIndexChange={select}
      lazy
      horizontalMargin={16}
      renderScene={({ route: { key, Tab } }) => (
        <SafeContainer {...testProp(`${key}TabScreen`)} edges={SIDES} style={GlobalStyles.flex}>
          <Tab {...props} />
        </SafeContainer>
      )}
      style={styles.tabs}
    />
  )
})

/**
 * Insets apply at the sides only. As a constant, the array stays the same one between renders.
 */
const SIDES = ['left', 'right'] as const
const styles = StyleSheet.create({ tabs: { flex: 1 } })
