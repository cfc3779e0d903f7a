import type { PlannerFeature } from '../PlannerFeature'
import { JoysticksSettings } from './JoysticksSettings'
import { PlannerEditSettings } from './PlannerEditSettings'

/** How the planner measures, draws and moves. */
export const settings: PlannerFeature = {
  screens: { editSettings: PlannerEditSettings, joysticksSettings: JoysticksSettings },
}
