import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment, withStatus } from '@/models/mixins'
import { withUserStore } from '@/models/user/withUserStore'

/** Families, brands and latest products of the catalog. */
export const CatalogStoreModel = types
  .model('CatalogStore', {})
  .extend(withStatus())
  .extend(withUserStore)
  .extend(withEnvironment)
  .actions(() => ({
    /** What users made themselves is fetched again when it is next shown. */
    resetCommunityContent() {},
  }))

export const createCatalogStoreModel = () => types.optional(CatalogStoreModel, {})
export interface CatalogStore extends Instance<typeof CatalogStoreModel> {}
