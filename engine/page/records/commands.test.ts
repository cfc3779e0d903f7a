import { expect, it } from 'vitest'

import { finishes, idOf } from './home'
import { begin, changes, compact, openHome, readable, state, steppedBack } from './record'
import type { Arguments, CommandName } from '../../../app/services/planner/protocol'
import { ask, messages, selected } from '../testing'

/** What each command does to a plan, and what each panel shows, in commands.txt. */

const { oak, slate } = finishes

// ---- What the app asks for ----

/** Tested elsewhere, or nothing that they do touches the plan. */
type Others =
  | 'authenticate'
  | 'changeAppSettings'
  | 'switchView'
  | 'plannerReframe'
  | 'forceGrayBoxes'
  | 'launchPlannerOnboarding'
  | 'updateStepData'
  | 'stopPlannerOnboarding'
  | 'makeToolbarDockable'
  | 'showFurnitureMeasures'
  | 'hideFurnitureMeasures'
  | 'toggleLodSelector'
  | 'createUserProductMaterial'
  | 'canSave'
  | 'createAndSaveProject'
  | 'save'
  | 'openSavedPlan'
  | 'saveAs'
  | 'backup'
  | 'cleanBackupProject'
  | 'getScreenshotFromCurrentViewpoint'
  | 'acceptRoomIntent'
  | 'refuseRoomIntent'
  | 'switchToOriginalRoom'
  | 'switchToModifiedRoom'
  | 'setStudioViewMode'
  | 'studioStartSession'
  | 'studioStopSession'
  | 'setStudioFrame'
  | 'onChangeFOV'
  | 'onJoysticksDragMove'
  | 'getJoysticksSensibility'
  | 'setJoysticksSensibility'
  | 'getCameras'
  | 'goToViewpoint'
  | 'startRecord'
  | 'stopRecord'
  | 'updatePlayer'
  | 'registerFrame'
  | 'saveRecord'
  | 'getCurrentLevelUUID'
  | 'loadRecord'
  | 'getCurrentSnapshot'
  | 'getAvailableBackplates'
  | 'generateMediaRequest'
  | 'generate2DPlan'
  | 'launchAutoFurnishFromHQIDs'
  | 'changeAutoFurnishSolution'
  | 'getOptionsForSolution'
  | 'adjustZoneForSolution'
  | 'adjustMaterialForSolution'
  | 'stopAutoFurnish'
  | 'updateTheme'
  | 'getPredictionSnapshot'
  | 'uploadCurrentGeometry'
  | 'uploadProgression'
  | 'requestUploadCancel'

/** They belong to the tools below. */
type OfTools =
  | 'undo'
  | 'redo'
  | 'startMaterialOrientationFromSelection'
  | 'changeMaterialTransformation'
  | 'resetMaterial'
  | 'stopMaterialOrientation'
  | 'enableBayManip'
  | 'undoBayManip'
  | 'redoBayManip'
  | 'cancelBayManip'
  | 'enableMaterialManip'
  | 'undoMaterialManip'
  | 'redoMaterialManip'
  | 'cancelMaterialManip'
  | 'addNewRoom'
  | 'validateCurrentMerge'
  | 'cancelCurrentMerge'
  | 'startMoveSelectedCells'
  | 'validateMoveRoom'
  | 'cancelMoveRoom'
  | 'removeSelectedRoom'
  | 'enableAddWallsManip'
  | 'undoAddWallsManip'
  | 'redoAddWallsManip'
  | 'cancelAddWallsManip'
  | 'removeSelectedBorder'
  | 'switchBorderManipMode'
  | 'cornerizeSelection'
  | 'changeWallThinkness'

interface Panel {
  parameters: { id: string }[]
}
/** What is selected, then the command's arguments. A panel sends back what it was shown, with the user's changes. */
type Asked<Name extends CommandName> =
  [on: string, ...Arguments<Name>] | [on: string, (panel: never) => Arguments<Name>[0]]

/** Nothing is selected anew: the plan is as the last command has left it. */
const still = '(still)'
const now = <Value>(currentValue: Value) => ({ currentValue })
const typed = (values: Record<string, unknown>, more?: object) => (panel: Panel) =>
  ({
    ...panel,
    ...more,
    parameters: panel.parameters.map(p => (p.id in values ? { ...p, ...now(values[p.id]) } : p)),
  }) as never
const walled = (more: object) => (panel: object) => ({ ...panel, ...more }) as never

const commands: { [Name in Exclude<CommandName, Others | OfTools>]: Asked<Name>[] } = {
  getFloorPlanData: [[still]],
  setFloorPlanOpacity: [[still, 0.7]],
  getFloorPlanScale: [[still]],
  setFloorPlanScale: [[still, 5100]],
  validateFloorPlanInsertion: [[still]],
  cancelFloorPlanInsertion: [[still]],

  duplicateSelection: [['sofa'], ['television'], ['mirror'], ['door']],
  removeSelection: [['sofa'], ['door'], ['b-e'], ['a'], ['study']],
  splitSelectedWall: [['c-d']],
  changeFurnitureParameterValues: [
    ['sofa', typed({ width: 215, height: 91 })],
    ['sideboard', typed({ depth: 61, height: 55 })],
    ['lamp', typed({ height: 62 })],
    ['chair', typed({ width: 52 })],
  ],
  applyFurnitureParametersToSimilar: [[still]],
  // From here on the user writes feet and inches.
  changeUnitSystem: [['', false]],
  changeWallParameters: [
    ['b-e', walled({ thickness: now("1'") })],
    ['a-b', walled({ height: now("6'"), isHeightToCeiling: now(false) })],
    ['f-a c-d', walled({ thickness: now('9"'), slope: { active: true, height: now("4'"), depth: now("2'") } })],
    [
      'e-f',
      (panel: { wallLength: object }) => ({ ...panel, wallLength: { ...panel.wallLength, ...now("15'") } }) as never,
    ],
  ],
  undoFurnituresAutomaticMove: [[still]],
  changeBayParameters: [
    ['door', typed({ width: "3'", height: "7'" }, { wallSide: now(-1) })],
    ['window', typed({}, { altitude: now('30"'), openingSide: now(-1) })],
  ],

  addProducts: [
    ['', ['armchair', 'mirror']],
    ['b-c', ['window']],
    ['study', [idOf(oak)]],
    ['a-b/1', [idOf(slate)]],
  ],
  addProduct: [['f-a', ['door']]],
  replaceItem: [
    ['sofa', 'bed'],
    ['sideboard', 'desk'],
    ['lamp', 'mirror'],
    ['door', 'slidingDoor'],
    ['window', 'door'],
    ['b-e/0', idOf(oak)],
  ],
  getBayParameters: [['', 'window']],

  getFloors: [['']],
  addFloor: [['']],
  addBasement: [['']],
  loadFloor: [['', 1]],
  removeFloor: [
    ['', 1],
    ['', 0],
  ],
  switchToLevel: [['']],
  getLevelDefinition: [['']],
  changeLevelParameters: [
    ['', { levelHeight: now('81"') } as never],
    ['', { levelHeight: now("10'") } as never],
  ],

  getSunAndLightsInfos: [['']],
  changeCameraMood: [['', 'golden_hour']],
  changeSunPosition: [
    ['', 0.7, 1.1],
    ['', null, 0.6],
  ],
  setNightMode: [
    ['', true, 0.8],
    ['', false, 0.8],
  ],
  getLightsState: [['']],
  switchLights: [['', true]],
  getPlan2dSettings: [['']],
  enablePlan2dFeature: [['', 'measureSize', 3]],

  insertProducts: [['study', 'armchair', 2]],
  selectProducts: [['chair', (panel: { tags: { type: number[] } }) => panel.tags.type]],
  toggleSelectionItem: [['sofa', 'chair']],
  replaceItems: [['sofa chair', 'armchair']],
  removeProducts: [['sofa chair']],
}

const panels = ['sofa', 'lamp', 'door', 'window', 'c-d', 'f-a c-d', 'a', 'study', 'living/ceiling', 'b-e/0', 'b-c/1']

// ---- The record ----

/** What a panel shows. */
const shownIn = (panel: object) =>
  compact(panel, (key, value) => {
    if (['selectionToolbarData', 'uuid', 'image', 'brand', 'startValue', 'tags', 'closedTagType'].includes(key))
      return undefined
    if (typeof value === 'object' && value && 'dbId' in value) return value.dbId
    if (key === 'parameters')
      return Object.fromEntries((value as { id: string; currentValue: unknown }[]).map(p => [p.id, p.currentValue]))
    return typeof value === 'object' && value && 'startValue' in value && 'currentValue' in value
      ? value.currentValue
      : value
  })

it('does to a plan what is written down', async () => {
  const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="80" height="60"/>'
  await openHome(`?floorPlanPath=${encodeURIComponent(picture)}`)
  const record: string[] = []
  for (const [name, cases] of Object.entries(commands))
    for (const [things, ...args] of cases as [string, ...unknown[]][]) {
      if (things !== still) await begin(things)
      const before = await state()
      const { selection } = things === still ? {} : await selected()
      const given = args.map(arg => (typeof arg === 'function' ? (arg as (panel: unknown) => unknown)(selection) : arg))
      const answer = await ask(name, ...given).catch(String)
      const after = await state()
      const told = (await messages()).filter(m => m.eventName === 'createNotification')
      const shown = args.map(arg => (typeof arg === 'function' ? '…' : compact(arg)))
      const lines = [
        ...(answer === null ? [] : [`answers ${compact(answer)}`]),
        ...told.map(message => `tells ${(message as { type?: string }).type}`),
        ...changes(before, after),
        ...(await steppedBack(before, after)),
      ]
      const title = [name, things === still ? '' : things, ...shown].filter(Boolean).join(' ')
      record.push(readable([title, ...lines].join('\n  ')))
    }
  for (const things of panels) {
    await begin(things)
    const { type, selection } = await selected()
    record.push(readable(`${things} shows ${type}\n  ${shownIn(selection)}`))
  }
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('commands.txt')
})
