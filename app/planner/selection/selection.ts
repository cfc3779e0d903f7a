import type { PlannerFeature } from '../PlannerFeature'
import { SelectionLayer } from './PlannerFloatingToolbar'
import { UserProductLodSelectorModal } from './UserProductLodSelectorModal'

/** What can be done with the selected thing, in a bar beside it. */
export const selection: PlannerFeature = {
  screens: { userProductLodSelector: UserProductLodSelectorModal },
  Layer: SelectionLayer,
}
