/*
 * Shows the pictures of one collection as a grid of columns that can be pulled to refresh. A tap
 * on a picture and a tap on its info button both lead to the details of that picture, and the
 * heart removes it when the collection belongs to the user. The component is an observer, so a
 * change to the observable images it reads while rendering draws the list again.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { FlatList } from 'react-native'

import { NimoItemPicker, useColumnsLayout, useRefresher } from '@/components'
import type { FavoriteMediaModel } from '@/models/collections/FavoriteMediaModel'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

import type { CollectionTabProps } from './CollectionDetails'
import { useRemoval } from './useRemoval'

/** The pictures of a collection, latest first. */
export const CollectionDetailsImagesTab = observer(function CollectionDetailsImagesTab({
  favorite,
  plannerMode,
}: CollectionTabProps) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes & RootRoutes>>()
  const colors = useThemedColors()
  const { removeImage } = useRemoval(favorite)
  const { refreshControl } = useRefresher(() => favorite.refresh())
  // The key is handed to the FlatList as its React key, so another key mounts a new list. React
  // Native's FlatList refuses a change of numColumns while it is mounted.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)

  // The route depends on plannerMode, but both routes get the same params. The numeric-looking
  // projectId is passed on as text, so 42 becomes '42'.
  const open = ({ thumbnail: imageURL, projectId, id: mediaID }: FavoriteMediaModel) =>
    navigation.navigate(plannerMode ? 'mediaDetailsForAddition' : 'mediaDetails', {
      imageURL,
      projectID: String(projectId),
      mediaID,
      plannerMode,
    })
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      data={favorite.images}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }: { item: FavoriteMediaModel; index: number }) => {
        // The picker wants the address under uri, hence the renaming. The press handlers below use
        // item from this closure, because open needs projectId, which isn't among the fields given
        // to the picker.
        const { id, thumbnail: uri, username, mediaName } = item
        return (
          <NimoItemPicker
            testID={`image${index}`}
            item={{ id, uri, username, mediaName, index }}
            index={index}
            colors={colors}
            isFavorite={favorite.isMine}
            analyticsSource="application_collection_image"
            onItemPress={() => open(item)}
            onInfoPress={() => open(item)}
            onFavoritePress={favorite.isMine ? () => void removeImage(id) : undefined}
            style={cardStyle}
          />
        )
      }}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      showsVerticalScrollIndicator={false}
      refreshControl={refreshControl}
    />
  )
})

/**
 * Kept outside the component, so that useColumnsLayout gets the same object on every render.
 */
const grid = { key: 'collectionsImagesGrid', spaceBetween: 8 }
