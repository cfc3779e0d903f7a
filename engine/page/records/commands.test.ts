/*
 * Runs the planner's commands against an opened plan and compares what they change and answers
 * with a snapshot file. First the scale line of a floor plan picture is dragged and the commands
 * of that picture run in sequence on one page. Then the table `commands` is unfolded into trials,
 * one for each selection, unit, room and haste that applies, and trials for undo, lamps and
 * daylight are added by hand. The trials are only collected at first; `record` gets them together
 * at the end, and its text follows the lines about the picture.
 */
import { expect, it } from 'vitest'

import { everything, finishes, idOf, nameOf, type Named } from './home'
import type { Call } from './play'
import { changes, compact, openHome, readable, state, steppedBack } from './record'
import { inFeet, inHaste, inRoom, record, roomsAround, together, type Trial, typed } from './trials'
import type { Arguments, CommandName } from '../../../app/services/planner/protocol'
import { ask, page } from '../testing'

/** What each command does to a plan and answers, in commands.txt. */

const { oak, slate } = finishes

// ---- What the app asks for ----

/** Nothing that they do touches the plan, or other tests try it. */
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
  | 'hideFurnitureMeasures'
  | 'toggleLodSelector'
  | 'createUserProductMaterial'
  | 'createAndSaveProject'
  | 'openSavedPlan'
  | 'saveAs'
  | 'backup'
  | 'cleanBackupProject'
  | 'getScreenshotFromCurrentViewpoint'
  | 'acceptRoomIntent'
  | 'refuseRoomIntent'
  | 'switchToOriginalRoom'
  | 'switchToModifiedRoom'
  | 'studioStopSession'
  | 'getCameras'
  | 'startRecord'
  | 'stopRecord'
  | 'registerFrame'
  | 'saveRecord'
  | 'getCurrentSnapshot'
  | 'getAvailableBackplates'
  | 'generate2DPlan'
  | 'updateTheme'
  | 'getPredictionSnapshot'
  | 'uploadCurrentGeometry'
  | 'uploadProgression'
  | 'requestUploadCancel'

/** They are in the record of another test of this folder. */
interface Elsewhere {
  /**
   * The keys only sort the names for the reader: the table below excludes the union of all four
   * groups, so it makes no difference to the types in which group a command stands.
   */
  panels:
    | 'changeFurnitureParameterValues'
    | 'changeWallParameters'
    | 'changeBayParameters'
    | 'applyFurnitureParametersToSimilar'
    | 'undoFurnituresAutomaticMove'
  tools:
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
  furnishing:
    | 'launchAutoFurnishFromHQIDs'
    | 'changeAutoFurnishSolution'
    | 'getOptionsForSolution'
    | 'adjustZoneForSolution'
    | 'adjustMaterialForSolution'
    | 'stopAutoFurnish'
  studio:
    | 'setStudioViewMode'
    | 'studioStartSession'
    | 'setStudioFrame'
    | 'onChangeFOV'
    | 'onJoysticksDragMove'
    | 'setJoysticksSensibility'
    | 'goToViewpoint'
    | 'updatePlayer'
    | 'loadRecord'
    | 'generateMediaRequest'
}

/**
 * What is selected, then the command's arguments. "all" tries each thing by itself and several at once, a kind does so
 * with things of that kind.
 */
type Asked<Name extends CommandName> = [on: string, ...Arguments<Name>]

/**
 * The mapped type demands an entry for each command that isn't excluded, so a command new to the
 * protocol fails the type check until it is listed here or in one of the excluded groups. The
 * arguments are checked against the command as well. An empty string in front means that nothing
 * is selected; such a case is tried in feet too.
 */
const commands: { [Name in Exclude<CommandName, Others | Elsewhere[keyof Elsewhere] | OfPicture>]: Asked<Name>[] } = {
  duplicateSelection: [['all']],
  removeSelection: [['all']],
  splitSelectedWall: [['all']],

  addProducts: [
    ['all', ['armchair']],
    ['all', ['mirror']],
    ['all', ['window']],
    ['all', [idOf(oak)]],
    ['', ['pendantLamp', 'door']],
    ['', ['ceilingLamp', 'floorLamp', 'wallLamp', 'curtain', 'blind', 'rug']],
    ['', ['desk', 'sideTable', 'vase', 'computer', 'tableLamp']],
    ['', ['wallCabinet', 'shelf', 'clock', 'radiator', 'socket', 'headboard']],
    ['', ['cookerHood', 'kitchenShelf', 'coatRack', 'towelRail', 'towelDryer', 'lightSwitch']],
  ],
  addProduct: [['wall', ['door']]],
  replaceItem: [
    ['piece', 'desk'],
    ['piece', 'consoleTable'],
    ['piece', 'mirror'],
    ['piece', 'pendantLamp'],
    ['opening', 'slidingDoor'],
    ['opening', 'window'],
    ['floor', idOf(slate)],
    ['ceiling', idOf(slate)],
    ['side', idOf(slate)],
  ],
  showFurnitureMeasures: [['piece'], ['opening']],
  getBayParameters: [
    ['', 'window'],
    ['', 'door'],
  ],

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
  getCurrentLevelUUID: [['']],
  changeLevelParameters: [
    ['', { levelHeight: { currentValue: '2060 mm' } } as never],
    ['', { levelHeight: { currentValue: '3050 mm' } } as never],
  ],

  changeUnitSystem: [['', false]],
  getJoysticksSensibility: [['']],
  getSunAndLightsInfos: [['']],
  changeCameraMood: [
    ['', 'golden_hour'],
    ['', 'night'],
  ],
  changeSunPosition: [
    ['', 0.7, null],
    ['', 2.5, null],
    ['', null, 0.6],
  ],
  setNightMode: [
    ['', true, 0.8],
    ['', false, 0.8],
  ],
  getLightsState: [['']],
  switchLights: [
    ['', true],
    ['', false],
  ],
  getPlan2dSettings: [['']],
  enablePlan2dFeature: [['', 'measureSize', 3]],

  insertProducts: [
    ['', 'armchair', 2],
    ['floor', 'armchair', 2],
  ],
  selectProducts: [['piece', [1, 19]]],
  toggleSelectionItem: [['piece', 'chair']],
  replaceItems: [['piece', 'armchair']],
  removeProducts: [['piece']],

  canSave: [['']],
  save: [['']],
}

/** The picture of a floor plan is open when the plan has just been opened with it: one command after the other. */
type OfPicture = (typeof ofPicture)[number][0]
/**
 * The order matters, as each command meets the state that the ones before it left: the scale is
 * set twice and read in between, and cancelling comes after validating. `OfPicture` is derived
 * from this list, so a command added here must leave the table above.
 */
const ofPicture = [
  ['getFloorPlanData'],
  ['setFloorPlanOpacity', 0.7],
  ['getFloorPlanScale'],
  ['setFloorPlanScale', 5100],
  ['setFloorPlanScale', 2000],
  ['validateFloorPlanInsertion'],
  ['cancelFloorPlanInsertion'],
] as const

/** What the user does between a step and taking it back. Settings are no steps: they stay as they are then. */
const meanwhile: Record<string, Call[]> = {
  '': [],
  'with other settings': (
    ['changeCameraMood', 'changeSunPosition', 'setNightMode', 'switchLights', 'enablePlan2dFeature'] as const
  ).map(name => [name, ...commands[name][0].slice(1)]),
  'from upstairs': [['loadFloor', 1]],
}
/**
 * Each step is combined with each entry of `meanwhile`, which makes nine trials of three steps and
 * three situations.
 */
const steps: [on: string, step: Call][] = [
  ['lamp', ['duplicateSelection']],
  ['a-b', ['removeSelection']],
  ['m-h', ['removeSelection']],
]
/** What has been done to the lamps before others come. */
const lights: Record<string, Call[]> = {
  'once all were switched on': [['switchLights', true]],
  'once all were switched off': [
    ['switchLights', true],
    ['switchLights', false],
  ],
}

// ---- The record ----

it('does to a plan what is written down', async () => {
  // A drawing of 80 by 60 pixels that needs no server. It has spaces, quotes and equals signs, so
  // it must be encoded to pass as one value in the query.
  const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="80" height="60"/>'
  await openHome(`?floorPlanPath=${encodeURIComponent(picture)}`)
  const lines: string[] = []
  // The entries of an array have its indexes as keys, so end 0 goes to -2000 and end 1 to 2500.
  // Each is dragged twice, first broken off and then finished, which gives four lines.
  for (const [end, x] of Object.entries([-2000, 2500])) {
    for (const isBrokenOff of [true, false]) {
      await dragEnd(end, x, isBrokenOff)
      const how = isBrokenOff ? ', broken off by a second finger' : ''
      lines.push(`end ${end} of the scale dragged to ${x} 1000${how}: ${(await state()).hand.join(', ')}\n`)
    }
  }
  for (const [name, ...args] of ofPicture) {
    // The state is read anew for each command, since the page isn't opened again in between and
    // earlier commands have left their marks.
    const before = await state()
    const answer = await ask(name, ...args)
    const after = await state()
    const said = [answer === null ? '' : `answers ${compact(answer)}`, ...changes(before, after)]
    // `steppedBack` comes last because it gets both states; called sooner, it could disturb the
    // `after` that the changes are told from. Empty parts are dropped, and if none are left the
    // line says "nothing".
    const result = [...said, ...(await steppedBack(before, after))].filter(Boolean)
    lines.push(readable(`${[name, ...args].join(' ')}: ${result.join('; ') || 'nothing'}\n`))
  }

  // Unfolds in three stages: command, case, selection. The cast is needed because the cases of
  // different commands have different argument types.
  const trials = Object.entries(commands).flatMap(([name, cases]) =>
    (cases as [string, ...unknown[]][]).flatMap(([on, ...args]) =>
      selectionsOf(on).flatMap((things): Trial[] => {
        // Only strings such as "2060 mm" are rewritten, wherever they sit in an argument. False,
        // 0, null and an empty string are handed back before the detour through JSON, other
        // numbers and names come out of it as they were. The title below is made from the
        // arguments as the table has them.
        const inUnit = (isImperial?: boolean): Call => [name, ...args.map(arg => inTheirUnit(arg, isImperial))]
        const title = args.map(arg => compact(arg)).join(' ')
        const trial = { about: name, title, name: nameOf(things), on: nameOf(things), where: '', work: [inUnit()] }
        // The variants copy the plain trial and put their own fields over it, so the spread of
        // `trial` must come first. A case without a selection yields the plain trial and one in
        // feet, before any rooms; a selection of two or more things yields one in haste.
        return [
          trial,
          // What is selected has its lengths in a panel.
          ...(on ? [] : [{ ...trial, ...inFeet, work: [inUnit(true)] }]),
          ...roomsAround(things).map(room => ({ ...trial, ...inRoom(room) })),
          // What is meant was selected when the user asked. A few things of each kind show that.
          ...(things.length > 1 ? [{ ...trial, ...inHaste }] : []),
        ]
      }),
    ),
  )
  // The step and what follows it go into `first`, so that undo alone is the work. With "from
  // upstairs" the floor is changed between the step and its undoing.
  for (const [on, step] of steps)
    for (const [where, others] of Object.entries(meanwhile))
      trials.push({ about: 'undo', title: step[0], name: on, on, where, first: [step, ...others], work: [['undo']] })
  const upstairs: Call[] = [['loadFloor', 1]]
  trials.push({ about: 'addFloor', title: '', name: '', where: 'from upstairs', first: upstairs, work: [['addFloor']] })
  for (const [title, first] of Object.entries(lights)) {
    // Two calls in one trial: a selected lamp is replaced and another kind is added, both after
    // the switching that `first` holds.
    const work: Call[] = [
      ['replaceItem', 'ceilingLamp'],
      ['addProducts', ['floorLamp']],
    ]
    trials.push({ about: 'other lamps', title, name: 'lamp', on: 'lamp', where: '', first, work })
  }
  const dawns: Call[] = [
    ['changeCameraMood', 'default'],
    ['setNightMode', false, 0.8],
    ['changeSunPosition', 0.7, null],
    ['changeSunPosition', null, 0.6],
  ]
  // The call is turned into strings for the heading, null included: a sun position of 0.7 and null
  // gets the title "0.7 null". The work keeps the real values.
  for (const dawn of dawns) {
    const [about, ...args] = dawn.map(String)
    trials.push({
      about,
      title: args.join(' '),
      name: '',
      where: 'after a night',
      first: [['changeCameraMood', 'night']],
      work: [dawn],
    })
  }
  await expect(lines.join('') + (await record(trials))).toMatchFileSnapshot('commands.txt')
})

/** Drags an end of the line that tells how large the picture is. */
const dragEnd = (id: string, x: number, isBrokenOff: boolean) =>
  page.evaluate(
    ({ id, x, isBrokenOff }) => {
      // This function runs in the browser and can't see variables of the test, hence the values
      // handed over as an argument. It calls the planner's own steps instead of sending pointer
      // events, in the order grab, drag, drop.
      const planner = window.openedPlanner
      const at = { x: 0, y: 0, floor: { x, y: 1000 }, pointer: 'touch', reach: 170 } as const
      planner.grabbed({ thing: { type: 'handle', id }, at: { x: 0, y: 0, z: 0 } }, at)
      planner.dragged(at)
      planner.dropped(isBrokenOff)
    },
    { id, x, isBrokenOff },
  )

/** "2060 mm" as the user types it. */
const inTheirUnit = (arg: unknown, isImperial?: boolean): unknown =>
  arg &&
  JSON.parse(JSON.stringify(arg).replace(/"(\d+) mm"/g, (_, mm) => JSON.stringify(typed(Number(mm), isImperial))))

/**
 * Nothing selected gives one empty selection rather than no selection, otherwise the caller's
 * flatMap would drop the case. For a kind there is one selection for each thing of it, followed by
 * the groups from `together` whose first thing is of that kind; what else is in such a group isn't
 * looked at.
 */
function selectionsOf(on: string): Named[][] {
  if (!on) return [[]]
  const isMeant = ({ kind }: Named) => on === 'all' || on === kind
  return [...everything.filter(isMeant).map(thing => [thing]), ...together().filter(([thing]) => isMeant(thing))]
}
