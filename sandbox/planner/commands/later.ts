import type { Handlers } from '../page/Bridge'

/** Known to the app, but not built yet: each says so at once, so that nobody waits for an answer. */
const names = [
  'getCameras',
  'startRecord',
  'stopRecord',
  'updatePlayer',
  'registerFrame',
  'saveRecord',
  'loadRecord',
  'getCurrentSnapshot',
  'getAvailableBackplates',
  'generateMediaRequest',
  'generate2DPlan',
  'launchAutoFurnishFromHQIDs',
  'changeAutoFurnishSolution',
  'getOptionsForSolution',
  'adjustZoneForSolution',
  'adjustMaterialForSolution',
  'stopAutoFurnish',
  'insertProducts',
  'selectProducts',
  'toggleSelectionItem',
  'replaceItems',
  'removeProducts',
  'updateTheme',
  'getPredictionSnapshot',
  'uploadCurrentGeometry',
  'uploadProgression',
  'requestUploadCancel',
]

export const laterCommands: Handlers = Object.fromEntries(
  names.map(name => [
    name,
    () => {
      throw new Error('not available')
    },
  ]),
)
