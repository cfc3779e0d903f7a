import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment, withStatus } from '@/models/mixins'

/** What can be set on the item that is selected in the planner. */
export const ParameterStoreModel = types.model('ParameterStore', {}).extend(withStatus()).extend(withEnvironment)

export const createParameterStoreModel = () => types.optional(ParameterStoreModel, {})
export interface ParameterStore extends Instance<typeof ParameterStoreModel> {}
