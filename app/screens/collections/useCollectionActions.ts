/*
 * Carries out what the options sheet asked for on the screen of a collection. The request arrives
 * as the route param actionToPerform, and the effect clears it and starts the matching action
 * once. Renaming only moves the focus to the title, whose field later calls rename with the new
 * text. Results are shown as banners.
 */
import { type NavigationProp, type RouteProp, useIsFocused, useNavigation } from '@react-navigation/core'
import { useEffect, useRef, useState } from 'react'
import type { TextInput } from 'react-native'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { shareCollection } from '@/services/share'

/** Renames, shares and deletes the collection of a screen. The sheet of options says which. */
export function useCollectionActions(
  collection: FavoritesListModel | null,
  { params: { actionToPerform } }: RouteProp<CollectionsRoutes, 'collectionDetails'>,
) {
  const navigation = useNavigation<NavigationProp<CollectionsRoutes, 'collectionDetails'>>()
  const store = useFavoritesListsStore()
  const notif = useNotif()
  const isFocused = useIsFocused()
  const titleRef = useRef<TextInput>(null)
  const [isDeleting, setDeleting] = useState(false)

  async function rename(name: string): Promise<boolean> {
    // A blank name or a missing collection gives false without a request. The answer matters to
    // the title field, which puts the old name back on false.
    const isRenamed = Boolean(name.trim() && (await collection?.changeName(name)))
    if (!isRenamed) notif(MessageHelper.showChangeFavoritesFailure())
    return isRenamed
  }

  async function remove(deleted: FavoritesListModel) {
    trackAction('application_catalog_tab_favorites', 'delete_list')
    setDeleting(true)
    // After a success isDeleting stays true, because the screen is being left. After a failure it
    // is reset, so the collection can be used again.
    if (await store.deleteFavoritesList(deleted)) {
      notif(MessageHelper.showDeleteFavoritesSuccess())
      navigation.goBack()
    } else {
      notif(MessageHelper.showChangeFavoritesFailure())
      setDeleting(false)
    }
  }

  useEffect(() => {
    // Waits until the options sheet has gone and the collection is there. If the collection is
    // still null, the effect runs again when it arrives, with the param untouched.
    if (!isFocused || !actionToPerform || !collection) return
    // Cleared before the action starts, so that regaining the focus later doesn't repeat a
    // deletion or a share. Clearing runs the effect again, which then stops at the check above. It
    // also lets the same option be chosen twice, as the param changes from undefined to 'share'
    // each time.
    navigation.setParams({ actionToPerform: undefined })
    if (actionToPerform === 'rename') titleRef.current?.focus()
    else if (actionToPerform === 'share') void shareCollection(collection)
    else void remove(collection)
    // eslint-disable-next-line react-hooks/exhaustive-deps -- each action is asked for once
  }, [isFocused, actionToPerform, collection])

  return { isDeleting, titleRef, rename }
}
