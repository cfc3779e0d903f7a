import { refused } from './refused'
import type { Handlers } from '../page/Bridge'

/** Pictures of the plan: places to take them from, what lies around the house, orders. */
export const pictureCommands = (): Handlers => ({
  ...refused('getCameras', 'getCurrentSnapshot', 'getAvailableBackplates', 'generateMediaRequest', 'generate2DPlan'),
})
