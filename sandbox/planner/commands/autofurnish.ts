import { refused } from './refused'
import type { Handlers } from '../page/Bridge'

/** Proposals for a room, made from pictures. */
export const autofurnishCommands = (): Handlers => ({
  ...refused(
    'launchAutoFurnishFromHQIDs',
    'changeAutoFurnishSolution',
    'getOptionsForSolution',
    'adjustZoneForSolution',
    'adjustMaterialForSolution',
    'stopAutoFurnish',
  ),
})
