/*
 * Registers furnishing by pictures with the planner: its two screens, the layer over the plan, the
 * bar for two modes and a listener for the page's messages.
 */
import type { PlannerFeature } from '../PlannerFeature'
import { AutofurnishOverPlan } from './AutofurnishOverPlan'
import { furnishingOf } from './FurnishingRun'
import { RoomImageToolbar } from './RoomImageToolbar'
import { AutoFurnishStack } from './flow/AutoFurnishStack'
import { AutofurnishRating } from './rating/AutofurnishRating'

/** Pictures that the user likes become proposals for their own room. */
export const autofurnish: PlannerFeature = {
  screens: { autoFurnishFlow: AutoFurnishStack, autofurnishRating: AutofurnishRating },
  Layer: AutofurnishOverPlan,
  footer: { modes: ['roomImage', 'prepareStudioPhoto'], Bar: RoomImageToolbar },
  // hear can be passed without its object because FurnishingRun binds its methods.
  whileOpen: planner => planner.addMessageListener('AutoFurnishMessage', furnishingOf(planner).hear),
}
