import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'

/** The user's collections of products and pictures. */
export class FavoritesListsStore extends FeatureStore {
  async reload(): Promise<void> {
    this.setStatus('done')
  }
}
offerStore('favoritesListsStore', FavoritesListsStore)

export const useFavoritesListsStore = (): FavoritesListsStore => useReloaded(useStores().favoritesListsStore)
