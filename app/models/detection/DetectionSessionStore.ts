import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'

/** The search for furniture in one picture. */
export class DetectionSessionStore extends FeatureStore {}
offerStore('detectionSessionStore', DetectionSessionStore)

export const useDetectionSessionStore = (): DetectionSessionStore => useStores().detectionSessionStore
