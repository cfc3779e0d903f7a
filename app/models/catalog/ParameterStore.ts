import { FeatureStore, offerStore } from '../FeatureStore'
import { useStores } from '../stores'

/** What can be set on the item that is selected in the planner. */
export class ParameterStore extends FeatureStore {}
offerStore('parameterStore', ParameterStore)

export const useParameterStore = (): ParameterStore => useStores().parameterStore
