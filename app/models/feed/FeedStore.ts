import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment } from '@/models/mixins'

/** Makes the feeds of inspiration pictures. */
export const FeedStoreModel = types.model('FeedStore', {}).extend(withEnvironment)

export const createFeedStoreModel = () => types.optional(FeedStoreModel, {})
export interface FeedStore extends Instance<typeof FeedStoreModel> {}
