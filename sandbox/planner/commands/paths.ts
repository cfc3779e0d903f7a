import { refused } from './refused'
import type { Handlers } from '../page/Bridge'

/** Paths of the camera: recorded, played back, corrected, kept. */
export const pathCommands = (): Handlers => ({
  ...refused('startRecord', 'stopRecord', 'updatePlayer', 'registerFrame', 'saveRecord', 'loadRecord'),
})
