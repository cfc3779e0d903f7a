import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment, withStatus } from '@/models/mixins'
import { withUserStore } from '@/models/user/withUserStore'

/** The user's collections of products and pictures. */
export const FavoritesListsStoreModel = types
  .model('FavoritesListsStore', {})
  .extend(withStatus())
  .extend(withEnvironment)
  .extend(withUserStore)
  .actions(self => ({
    onLogin() {},
    reset() {
      self.setStatus('idle')
    },
  }))

export const createFavoritesListsStoreModel = () => types.optional(FavoritesListsStoreModel, {})
export interface FavoritesListsStore extends Instance<typeof FavoritesListsStoreModel> {}
