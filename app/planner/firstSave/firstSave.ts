import { CompleteProfileContainer } from '@/screens/profile/completion/CompleteProfileContainer'

import type { PlannerFeature } from '../PlannerFeature'
import { SaveProject } from './SaveProject'

/** A plan that belongs to no project becomes one, and its user signs in on the way. */
export const firstSave: PlannerFeature = {
  screens: { saveProject: SaveProject, completeProfileAfterSignupContainerInPlanner: CompleteProfileContainer },
}
