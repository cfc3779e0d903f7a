import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'
import { FeedModel, type FeedOptions } from './FeedModel'

/** Makes the feeds of inspiration pictures: each screen that shows one has its own. */
export class FeedStore extends FeatureStore {
  getNewInstance(options?: FeedOptions): FeedModel {
    return new FeedModel(this.api, options)
  }
}
offerStore('feedStore', FeedStore)

export const useFeedStore = (): FeedStore => useStores().feedStore
