import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment, withStatus } from '@/models/mixins'

/** Searches made before, suggestions and filters. */
export const SearchStoreModel = types.model('SearchStore', {}).extend(withStatus()).extend(withEnvironment)

export const createSearchStoreModel = () => types.optional(SearchStoreModel, {})
export interface SearchStore extends Instance<typeof SearchStoreModel> {}
