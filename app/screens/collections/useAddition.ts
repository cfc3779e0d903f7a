/*
 * Puts one product or picture into an existing collection or into one created for it, and shows a
 * banner with the result. The item is fixed when the hook is called, and the collection is chosen
 * later through add or addToNew. Both share target, which marks the addition under way and blocks
 * another. They differ at the end: add closes the choice only on success, addToNew in either case.
 */
import { useState } from 'react'

import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import type { FavoriteToAdd } from '@/navigation/catalogRoutes'
import { useRootReseter } from '@/navigation/useRootReseter'
import { isPlannerOpen } from '@/plannerHost/overPlanner'
import { links } from '@/platform/links'
import { Analytics, trackAction } from '@/services/analytics/Analytics'

import { favoriteAction } from './useAddToFavorites'

/**
 * Adds a product or picture to a collection, and tells the user the result. While one addition runs, further taps are
 * ignored.
 */
export function useAddition({ productID, mediaID, origin, plannerMode }: FavoriteToAdd, close: () => void) {
  const store = useFavoritesListsStore()
  const notif = useNotif()
  const resetRoot = useRootReseter()
  // Undefined when idle, otherwise the collection being added to, or 'new' while one is being
  // created. It is returned too, so the caller can show where the work is going on.
  const [target, setTarget] = useState<FavoritesListModel | 'new'>()

  // An item without a productID is a picture. The same test picks the banners here and the model's
  // methods below, so the three must stay in step.
  const texts =
    productID === undefined
      ? { success: MessageHelper.showAddMediaToFavoritesSuccess, failure: MessageHelper.showAddMediaToFavoritesError }
      : {
          success: MessageHelper.showAddProductToFavoritesSuccess,
          failure: MessageHelper.showAddProductToFavoritesError,
        }
  const isIn = (collection: FavoritesListModel): boolean =>
    productID === undefined ? collection.hasImage(mediaID) : collection.hasProduct(productID)
  const put = (collection: FavoritesListModel): Promise<void> =>
    productID === undefined ? collection.addImage(mediaID) : collection.addProduct(productID)

  /** The banner links to the collection, except over an open plan, which the user shouldn't leave. */
  const success = (name: string, collection: FavoritesListModel): BannerMessage =>
    texts.success(
      name,
      plannerMode || isPlannerOpen()
        ? undefined
        : () => {
            // Closes the modals and resets the tabs first, so that the link opens the collection
            // from the Collections tab and not beneath the sheet.
            resetRoot({
              removeModals: true,
              tabsToReset: ['Inspiration', 'Products'],
              selectedTab: 'Collections',
            })
            void links.open(`rvl://en/collections/${collection.id}`)
          },
    )

  async function add(collection: FavoritesListModel): Promise<void> {
    if (target) return
    const { name } = collection
    // A duplicate is answered with a failure banner and no request. This comes before setTarget,
    // so nothing has to be released and the user can pick another collection.
    if (isIn(collection)) return notif(texts.failure(name, 'Already in list'))
    setTarget(collection)
    try {
      // The name was read before this call, so the banner shows the one the user tapped, even if
      // the addition changes the collection.
      await put(collection)
      Analytics()?.track('application_pop_in_favorites', {
        action: favoriteAction(origin),
        category: 'cta',
        label: 'add_to_favorites',
      })
      // Adding to the default collection has created a real one.
      notif(success(name, collection.isDefault ? store.userFavoritesList[0] : collection))
      // Not reached when put throws, so after a failure the choice stays open for another try.
      close()
    } catch (error) {
      notif(texts.failure(name, error instanceof Error ? error.message : undefined))
    } finally {
      // Runs after success and failure alike. Without it, one failed addition would block those
      // that follow.
      setTarget(undefined)
    }
  }

  async function addToNew(name: string): Promise<void> {
    // A name of spaces only, such as '  ', is trimmed to nothing and ends here, before anything is
    // created.
    if (target || !name.trim()) return
    setTarget('new')
    const collection = await store.createFavoritesList(name)
    if (collection) {
      // The second callback turns a rejection into a banner, so the lines below still run and
      // release target. The new collection stays even if the item couldn't be put into it.
      await put(collection).then(
        () => notif(success(name, collection)),
        () => notif(texts.failure(name)),
      )
    } else {
      notif(MessageHelper.showAddFavoritesFailure())
    }
    trackAction('application_catalog_tab_favorites', 'new_list_validate')
    setTarget(undefined)
    close()
  }

  return { add, addToNew, isIn, target }
}
