/*
 * Awaits a removal on the collection and picks one notification by the result: a truthy one shows
 * the success message, a falsy one the failure message. A rejected removal shows neither, and the
 * caller gets the rejection.
 */
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'

/** Removes things from a collection, and tells the user the result. */
export function useRemoval(collection: FavoritesListModel) {
  const notif = useNotif()
  return {
    removeProduct: async (productID: string) =>
      notif(
        (await collection.removeProduct(productID))
          ? MessageHelper.showRemoveProductSuccess(1)
          : MessageHelper.showChangeFavoritesFailure(),
      ),
    // The success message gets 0 and 1 here, where a removed product passes a single 1.
    removeImage: async (mediaID: string) =>
      notif(
        (await collection.removeImage(mediaID))
          ? MessageHelper.showRemoveProductSuccess(0, 1)
          : MessageHelper.showChangeFavoritesFailure(),
      ),
  }
}
