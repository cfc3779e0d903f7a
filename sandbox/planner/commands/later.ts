import type { Handlers } from '../page/Bridge'

/** Known to the app, but not built yet: each says so at once, so that nobody waits for an answer. */
const names = [
  'setStudioViewMode', 'studioStartSession', 'studioStopSession', 'onChangeFOV', 'onJoysticksDragMove', 'getJoysticksSensibility', 'setJoysticksSensibility',
  'getCameras', 'goToViewpoint', 'getSunAndLightsInfos', 'changeCameraMood', 'changeSunPosition', 'setNightMode', 'getLightsState', 'switchLights', 'getPlan2dSettings', 'enablePlan2dFeature',
  'startRecord', 'stopRecord', 'updatePlayer', 'registerFrame', 'saveRecord', 'getCurrentLevelUUID', 'loadRecord',
  'getCurrentSnapshot', 'getAvailableBackplates', 'generateMediaRequest', 'generate2DPlan',
  'launchAutoFurnishFromHQIDs', 'changeAutoFurnishSolution', 'getOptionsForSolution', 'adjustZoneForSolution', 'adjustMaterialForSolution', 'stopAutoFurnish',
  'insertProducts', 'selectProducts', 'toggleSelectionItem', 'replaceItems', 'removeProducts',
  'updateTheme', 'getPredictionSnapshot', 'uploadCurrentGeometry', 'uploadProgression', 'requestUploadCancel',
]

export const laterCommands: Handlers = Object.fromEntries(
  names.map(name => [
    name,
    () => {
      throw new Error('not available')
    },
  ]),
)
