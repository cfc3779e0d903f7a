import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'

/** Makes the feeds of inspiration pictures. */
export class FeedStore extends FeatureStore {}
offerStore('feedStore', FeedStore)

export const useFeedStore = (): FeedStore => useStores().feedStore
