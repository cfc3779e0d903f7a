/*
 * Maps named bridge calls onto the planner: rooms, walls, levels and the picture under a level.
 * Some handlers change the level or the document at once. Others start a tool, and later calls
 * reach it through planner.tool, so a start has to come before its validate or cancel. Handlers
 * keep no state of their own; they read the planner's current level, session and tool on each
 * call. Calls that change the list of levels, or which one is open, mostly answer with the fresh
 * list.
 */
import { readScan } from './scan'
import type { NewRoom } from '../../app/services/planner/records'
import { PLANNER_ROOM_TYPE_IDS, type PlannerLevelEntry } from '../../app/services/planner/vocabulary'
import { cutOut, insertRoom, removeRoom } from '../plan/cut'
import { newLevel, nextNumber, withHeight } from '../plan/level'
import { shapedRoom } from '../plan/shapes'
import type { RoomCut } from '../plan/types'
import { lengthText, readLength } from '../plan/units'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { levelName } from '../planner/texts'
import { DrawWalls } from '../tools/DrawWalls'
import { PlaceRoom } from '../tools/PlaceRoom'
import { ScalePlan } from '../tools/ScalePlan'

/** The assistant names types by word. */
const roomTypeOf = (type: NewRoom['roomType'] = 0): number =>
  typeof type === 'string' ? PLANNER_ROOM_TYPE_IDS[type] : type

export const planCommands = (planner: Planner): Handlers => ({
  // ---- Rooms ----

  async addNewRoom(room) {
    // Outside of the room that is open by itself, nobody could see it, and it wouldn't be sent with that.
    if (planner.session.singleRoom) return { ok: false, reason: 'not_editable' }
    // A word is looked up in the vocabulary, a number passes as it is, and a missing type becomes
    // 0.
    const type = roomTypeOf(room.roomType)
    const name = room.roomName ?? planner.nameOf(type)
    // The cut is awaited first, so a failure there leaves the plan untouched, and addRoom works on
    // the level that is open once the cut has arrived. The ok below can precede the user's choice
    // of a place.
    addRoom(planner, await cutOf(planner, room, name, type))
    return { ok: true }
  },

  validateCurrentMerge() {
    const tool = placingOf(planner)
    tool.end(tool.result())
    // Sent only once the tool has ended with its result; on a level without walls addRoom sends it
    // itself.
    planner.bridge.event('RoomCreated')
  },
  cancelCurrentMerge: () => placingOf(planner).end(),

  startMoveSelectedCells() {
    const [thing] = planner.session.selection
    const cut = thing && cutOut(planner.level, thing.id)
    if (!cut) throw new Error('No room is selected')
    // The tool gets a level from which the room is already gone, plus the cut to put back. The
    // session's level isn't changed by this line itself.
    new PlaceRoom(planner, removeRoom(planner.level, thing.id, planner.nameOf), cut, { x: 0, y: 0 }).start()
  },
  validateMoveRoom() {
    const tool = placingOf(planner)
    // Ending without a level is also what cancelMoveRoom does, so a room that wasn't moved causes
    // no change.
    tool.end(tool.isMoved ? tool.result() : undefined)
  },
  cancelMoveRoom: () => placingOf(planner).end(),
  removeSelectedRoom() {
    const tool = placingOf(planner)
    // During a move the base is the level without the room, so ending on it is what removes the
    // room.
    tool.end(tool.base)
  },

  // ---- Walls ----

  enableAddWallsManip(enable, kind = 'wall') {
    if (!enable) return drawing(planner)?.end(true)
    if (planner.session.camera.mode !== 0) planner.switchView(0)
    new DrawWalls(planner, kind).start()
  },
  undoAddWallsManip: () => drawing(planner)?.step('undo'),
  redoAddWallsManip: () => drawing(planner)?.step('redo'),
  cancelAddWallsManip: () => drawing(planner)?.end(false),
  removeSelectedBorder: () => drawing(planner)?.removeSelected(),
  switchBorderManipMode: () => drawing(planner)?.switchMethod(),
  cornerizeSelection: way => drawing(planner)?.round(way === 1 ? 'concentric' : 'tangent'),
  changeWallThinkness: text => drawing(planner)?.setThickness(text),

  // ---- Levels ----

  getFloors: () => planner.levelEntries(),
  addFloor: () => addLevel(planner, 1),
  addBasement: () => addLevel(planner, -1),

  loadFloor(position) {
    const level = planner.doc.levels.at(position)
    // at() counts negative positions from the end: -1 would open the last level instead of
    // failing.
    if (!level || position < 0) throw new Error(`No level at ${position}`)
    planner.openLevel(level.id)
    return planner.levelEntries()
  },
  removeFloor(position) {
    const level = position < 0 ? undefined : planner.doc.levels.at(position)
    if (!level) throw new Error(`No level at ${position}`)
    // The open level can't be removed, which also means that the last one left always stays.
    if (level.id === planner.level.id) throw new Error('The current level stays')
    planner.changeDoc({ levels: planner.doc.levels.filter(l => l !== level) })
    return planner.levelEntries()
  },
  switchToLevel() {
    planner.set({ ...planner.session, singleRoom: undefined, selection: [] })
    planner.reframe()
    return true
  },

  getLevelDefinition: () => ({
    id: planner.level.id,
    roomCount: planner.level.rooms.length,
    levelHeight: {
      currentValue: planner.look.imperial
        ? lengthText(planner.level.height, true)
        : String(Math.round(planner.level.height / 10)),
    },
  }),
  // Metric example: a height of 2504 mm is shown as "250". Read back as 2500 it differs by 4, less
  // than 5, so the exact height survives.
  changeLevelParameters({ levelHeight }) {
    const { level, look } = planner
    const wanted = readLength(levelHeight.currentValue, look.imperial)
    // The text that comes back unchanged was rounded, to a centimetre or a sixteenth of an inch.
    if (wanted === undefined || Math.abs(wanted - level.height) < (look.imperial ? 1 : 5)) return
    // Heights are held between 1 m and 10 m. A wanted 800 becomes 1000: the user is notified, and
    // the limit is still applied.
    const height = Math.min(10_000, Math.max(1000, wanted))
    if (height !== wanted) planner.bridge.notify('createNotification', { type: 'outOfBoundsValue' })
    planner.changeLevel(withHeight(level, height, planner.placeOf))
  },

  // ---- The picture of a floor plan under the level ----

  getFloorPlanData: () => ({ opacity: planner.level.floorPlan?.opacity ?? -1 }),
  setFloorPlanOpacity(opacity) {
    const { level } = planner
    // The -1 that getFloorPlanData gives for a missing picture is refused here too, as is an
    // unchanged value, which would only make a needless change.
    if (!level.floorPlan || opacity < 0 || opacity > 1 || opacity === level.floorPlan.opacity) return
    planner.changeLevel({ ...level, floorPlan: { ...level.floorPlan, opacity } })
  },
  getFloorPlanScale: () => ({ scale: scaling(planner)?.length ?? 0 }),
  setFloorPlanScale: mm => scaling(planner)?.setLength(mm),
  validateFloorPlanInsertion() {
    scaling(planner)?.end()
    return true
  },
  cancelFloorPlanInsertion() {
    // The tool ends before the level is read, so the picture is taken off the level as it stands
    // after that.
    scaling(planner)?.end()
    if (planner.level.floorPlan) planner.changeLevel({ ...planner.level, floorPlan: undefined })
  },
})

/**
 * The key that is present decides the source: a scan to be read, a shape with its roomSurface, or
 * a shape with surface, width and length, each of which may be missing.
 */
async function cutOf(planner: Planner, room: NewRoom, name: string, type: number): Promise<RoomCut> {
  if ('roomIMProjURL' in room)
    return readScan(planner, room.roomIMProjURL, { name, type, withFurniture: room.insertScanFurniture })
  if ('roomSurface' in room) return shapedRoom({ name, type, shape: room.roomShape, surface: room.roomSurface })
  const { roomShape: shape, surface, width, length } = room
  return shapedRoom({ name, type, shape, surface, width, length })
}

/** Puts a room into the plan: at once on an empty level, elsewhere where the user drags it. */
export function addRoom(planner: Planner, cut: RoomCut) {
  const { level } = planner
  // Walls count here, not rooms: a level with walls that enclose nothing still leaves the placing
  // to the user.
  if (level.walls.length) {
    new PlaceRoom(planner, level, cut).start()
    planner.bridge.event('UpdateLevelEditor', { manipHasBeenStarted: true })
    return
  }
  planner.insertRoom(insertRoom(level, { cut, x: 0, y: 0, angle: 0 }, planner.nameOf), cut.room)
  planner.reframe()
  planner.bridge.event('RoomCreated')
}

function addLevel(planner: Planner, way: 1 | -1): PlannerLevelEntry[] {
  const { levels } = planner.doc
  const levelNumber = nextNumber(levels, way)
  const level = newLevel(levelName(planner.look.language, levelNumber), levelNumber, planner.level.height)
  // Levels are kept from lowest to highest, so a basement goes in front and moves every other
  // position up by one: what was at 0 is then at 1. The level joins the document before it is
  // opened, as openLevel gets only its id.
  planner.changeDoc({ levels: way === 1 ? [...levels, level] : [level, ...levels] }, level.id)
  planner.openLevel(level.id)
  return planner.levelEntries()
}

/**
 * Throws when another tool or none is active, so a late validate or cancel is reported as an
 * error.
 */
function placingOf({ tool }: Planner): PlaceRoom {
  if (tool instanceof PlaceRoom) return tool
  throw new Error('No room is being placed')
}

/**
 * Unlike placingOf, these two give undefined for another tool, and the calls made through them
 * then do nothing.
 */
const drawing = ({ tool }: Planner) => (tool instanceof DrawWalls ? tool : undefined)
const scaling = ({ tool }: Planner) => (tool instanceof ScalePlan ? tool : undefined)
