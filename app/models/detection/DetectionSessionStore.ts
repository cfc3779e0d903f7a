import { types, type Instance } from 'mobx-state-tree'

/** The search for furniture in one picture. */
export const DetectionSessionStoreModel = types.model('DetectionSessionStore', {})

export const createDetectionSessionStoreModel = () => types.optional(DetectionSessionStoreModel, {})
export interface DetectionSessionStore extends Instance<typeof DetectionSessionStoreModel> {}
