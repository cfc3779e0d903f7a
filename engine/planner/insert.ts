import type { Planner } from './Planner'
import { isLamp } from './parameters'
import { isDrapery } from '../furnish/traits'
import { add, directionAt, distance, dot, normal, pointAt, rotate, sub } from '../plan/geometry'
import { newId } from '../plan/ids'
import { isInFace, outlineOf, roomFaces, type Side } from '../plan/outline'
import {
  againstWall,
  footprint,
  freeOnWall,
  freePlace,
  isAround,
  isOver,
  nearestSide,
  placeOpening,
  snapToWalls,
} from '../plan/place'
import { kindOf } from '../plan/products'
import type { ProductInfo } from '../plan/products'
import { isOutdoor, roomAt } from '../plan/rooms'
import { bearerOf, topOf } from '../plan/standing'
import type { Item, Level, Opening, Room, Thing } from '../plan/types'

interface Wanted {
  room?: Room
  /** Whether the user wants it in this room, and not only looks at it. */
  isChosen: boolean
  at?: { x: number; y: number }
}

/**
 * Makes a piece of furniture at a place where it belongs: standing free, on a wall, under the ceiling or on top of
 * another.
 */
export function newItem(planner: Planner, level: Level, info: ProductInfo, { room, isChosen, at }: Wanted): Item {
  const { x, y } = at ?? wantedPlace(planner, level, room)
  const item: Item = {
    id: newId(),
    product: info.ref,
    pos: { x, y, z: 0 },
    angle: 0,
    size: info.size,
    values: {},
    ...(isLamp(info) && { lightOn: isLit(level) }),
  }
  switch (kindOf(info)?.place) {
    case 'wall': {
      const hung = { ...item, pos: { x, y, z: hangingHeight(info, level) } }
      // Curtains belong before windows, where nothing else may hang.
      const sides = isDrapery(info.shape?.kind ?? '') ? [] : sidesToHangOn(planner, level, hung, isChosen)
      for (const isMeant of sides) {
        const free = freeOnWall(level, hung, isMeant)
        if (free) return free
      }
      const wall = nearestSide(level, [x, y])
      return wall ? againstWall(hung, wall) : hung
    }
    case 'ceiling':
      return freePlace(level, { ...item, pos: { x, y, z: Math.max(0, level.height - info.size.z) } }, !!planner.room)
    case 'top': {
      const face = room && roomFaces(level).get(room.id)
      const isTable = (piece: Item) =>
        isTableFor(planner, item, piece) && (!face || isInFace([piece.pos.x, piece.pos.y], face))
      const isFree = (table: Item) =>
        !level.items.some(
          i =>
            i.pos.z >= table.pos.z + table.size.z - 5 &&
            i.pos.z < table.pos.z + table.size.z + 300 &&
            isOver([i.pos.x, i.pos.y], table),
        )
      const table = level.items
        .filter(i => isTable(i) && isFree(i))
        .toSorted((a, b) => distance([a.pos.x, a.pos.y], [x, y]) - distance([b.pos.x, b.pos.y], [x, y]))
        .at(0)
      return table
        ? { ...item, pos: { x: table.pos.x, y: table.pos.y, z: table.pos.z + table.size.z }, angle: table.angle }
        : freePlace(level, item, !!planner.room)
    }
    default:
      return freePlace(level, item, !!planner.room)
  }
}

/**
 * Puts another product in the place of a piece. What stood on that stands on the new one, unless it belongs elsewhere:
 * then things stay, as when the piece is removed.
 */
export function withProduct(planner: Planner, level: Level, id: string, info: ProductInfo): Level {
  const item = level.items.find(i => i.id === id)
  if (!item) return level
  const next = inPlaceOf(planner, level, item, info)
  return (kindOf(info)?.place ?? 'floor') === planner.placeOf(item.product)
    ? planner.withItem(level, next)
    : { ...level, items: level.items.map(i => (i === item ? next : i)) }
}

/**
 * Puts another product in the place of a piece. Its back keeps to the same wall, so that a deeper one doesn't reach
 * through it; a product of another sort goes where that sort belongs, as near as it can.
 */
function inPlaceOf(planner: Planner, level: Level, item: Item, info: ProductInfo): Item {
  const place = kindOf(info)?.place ?? 'floor'
  if (place !== planner.placeOf(item.product)) {
    const others = { ...level, items: level.items.filter(i => i !== item) }
    const room = roomAt(level, [item.pos.x, item.pos.y])
    return { ...newItem(planner, others, info, { room, isChosen: true, at: item.pos }), id: item.id }
  }
  const { pos, angle, lightOn = isLit(level) } = item
  const below = Math.max(0, level.height - info.size.z)
  const next: Item = {
    id: item.id,
    product: info.ref,
    pos: { ...pos, z: place === 'ceiling' ? below : place === 'wall' ? Math.min(pos.z, below) : pos.z },
    angle,
    size: info.size,
    values: {},
    ...(isLamp(info) && { lightOn }),
  }
  const back = add([pos.x, pos.y], rotate([0, -item.size.y / 2], angle))
  const wall = nearestSide(level, back, 100)
  const leaning = wall && againstWall(next, wall)
  const standing = leaning && Math.cos(leaning.angle - angle) > 0.99 ? leaning : next
  const face = [...roomFaces(level).values()].find(f => isInFace([pos.x, pos.y], f))
  const { x, y, z } = info.size
  const core = footprint({ ...standing, size: { x: x - 20, y: y - 20, z } })
  if (!face || core.every(p => isInFace(p, face))) return standing
  const growth = Math.max(x - item.size.x, y - item.size.y, 0) / 2
  return snapToWalls(level, standing, growth + 60)
}

const isTableFor = (planner: Planner, thing: Item, { product, size }: Item): boolean =>
  planner.placeOf(product) === 'floor' &&
  !softOrWet.test(kindOf(planner.catalog.find(product))?.id ?? '') &&
  size.z > 300 &&
  size.z < 1200 &&
  size.x >= thing.size.x &&
  size.y >= thing.size.y

/**
 * A thing that was carried elsewhere, at the height of the table or floor that is under it now. Over anything else, such
 * as a sink or a bed, it stays as high as it was. Only what belongs on tables goes up, or comes down from nothing.
 */
export function putDown(planner: Planner, { items }: Level, was: Item, is: Item): Item {
  const bearer = bearerOf(items, was)
  const isOverIt = (piece: Item) => isOver([is.pos.x, is.pos.y], piece)
  if (planner.isHung(was) || (bearer ? isOverIt(bearer) : planner.placeOf(was.product) !== 'top')) return is
  const under = items
    .filter(piece => piece !== was && standsOnFloor(piece) && isOverIt(piece))
    .toSorted((a, b) => topOf(b) - topOf(a))
    .at(0)
  if (under && !isTableFor(planner, is, under)) return is
  return { ...is, pos: { ...is.pos, z: under ? topOf(under) : 0 } }
}
/** Rugs don't count, nor what stands on something or hangs on a wall. */
const standsOnFloor = ({ pos, size }: Item) => pos.z < 300 && size.z > 40

/** A new lamp is on, unless the user has switched all others off. */
function isLit({ items }: Level): boolean {
  const lamps = items.filter(({ lightOn }) => lightOn !== undefined)
  return !lamps.length || lamps.some(({ lightOn }) => lightOn)
}

/** Furniture on which no vase is put. */
const softOrWet = /sofa|chair|bed|crib|pouf|stool|bench|bath|shower|toilet|sink|plant|tree|lounge|hob|cooktop/i

/** The place that the user looks at if it lies in the room, otherwise the room's middle. */
function wantedPlace({ view }: Planner, level: Level, room?: Room): { x: number; y: number } {
  const seen = view.centre()
  const face = room && roomFaces(level).get(room.id)
  return !face || isInFace([seen.x, seen.y], face) ? seen : { x: room.inside[0], y: room.inside[1] }
}

/**
 * Which sides of walls a new thing is hung on, the best first. Seen from above, a wall before another room gives way as soon
 * as nothing on it is selected: a lasting one is better, even in a room next door if the user has chosen none. To a side that
 * is turned away the view turns.
 */
function sidesToHangOn(
  { session, view, room }: Planner,
  level: Level,
  hung: Item,
  isChosen: boolean,
): ((side: Side) => boolean)[] {
  const isHere = isAround(level, hung)
  if (session.camera.mode !== 1) return [isHere]
  const { eye } = view.viewpoint()
  const faces = roomFaces(level)
  const rooms = new Set(room ? [] : faces.values())
  const isLasting = ({ other }: Side) => !(other.face && rooms.has(other.face))
  const isFacing = ({ axis }: Side) => dot(sub([eye.x, eye.y], pointAt(axis, 0.5)), normal(directionAt(axis, 0.5))) > 0
  const indoors = new Set(level.rooms.filter(({ type }) => !isOutdoor(type)).map(({ id }) => faces.get(id)))
  const isIndoors = ({ face }: Side) => indoors.has(face)
  const lasting = (isThere: (side: Side) => boolean) => [
    (side: Side) => isThere(side) && isLasting(side) && isFacing(side),
    (side: Side) => isThere(side) && isLasting(side),
  ]
  return [...lasting(isHere), ...(room || isChosen ? [] : lasting(isIndoors)), isHere]
}

/** How high the lower edge of a thing hangs, in mm; pictures and all others have their middle at eye height. */
const heights: Record<string, number> = {
  coatRack: 1600,
  shelf: 1300,
  headboard: 0,
  wallLamp: 1500,
  clock: 1800,
  wallCabinet: 1400,
  cookerHood: 1500,
  kitchenShelf: 1400,
  towelRail: 800,
  radiator: 100,
  towelDryer: 600,
  socket: 300,
  lightSwitch: 1050,
}

function hangingHeight(info: ProductInfo, level: Level): number {
  const kind = info.shape?.kind ?? ''
  const below = (top: number) => Math.max(0, Math.min(top, level.height) - info.size.z)
  if (kind === 'curtain') return below(level.height - 50)
  if (kind === 'blind') return below(2200)
  return Math.min(heights[kind] ?? Math.max(0, 1500 - info.size.z / 2), below(level.height))
}

export function newOpening(
  info: ProductInfo,
  size: Partial<Pick<Opening, 'width' | 'height' | 'altitude'>> = {},
): Opening {
  const isWindow = /window/i.test(info.shape?.kind ?? '') || windowTags.has(info.typeID ?? 0)
  const height = size.height ?? info.size.z
  return {
    id: newId(),
    product: info.ref,
    wall: '',
    at: 0,
    width: size.width ?? info.size.x,
    height,
    altitude: size.altitude ?? (isWindow ? Math.max(0, 2150 - height) : 0),
    wallSide: 1,
    openingSide: 1,
    values: {},
  }
}
const windowTags = new Set([251, 252, 253, 254, 255, 256, 308, 309, 573])

/** Sets a door or window into the chosen wall, or the nearest one like it that has room. */
export function setIntoWall(planner: Planner, level: Level, opening: Opening, selected?: Thing): Opening | undefined {
  const { walls } = outlineOf(level)
  const { mayTouch } = planner
  const chosen =
    selected && (selected.type === 'wall' || selected.type === 'wallSide') ? walls.get(selected.id) : undefined
  if (chosen) return placeOpening(level, opening, pointAt(chosen.axis, 0.5), Infinity, mayTouch, chosen.sides[0].wall)
  const { x, y } = planner.view.centre()
  return placeOpening(level, opening, [x, y], Infinity, mayTouch)
}
