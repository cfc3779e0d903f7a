import { CompleteProfileContainer } from '@/screens/profile/completion/CompleteProfileContainer'

import type { PlannerFeature } from '../PlannerFeature'
import { SaveProject } from './SaveProject'

/** Makes a project of a plan that belongs to none yet. Users sign in on the way. */
export const firstSave: PlannerFeature = {
  screens: { saveProject: SaveProject, completeProfileAfterSignupContainerInPlanner: CompleteProfileContainer },
}
