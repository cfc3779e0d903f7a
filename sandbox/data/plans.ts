import type { CatalogProduct } from './catalog'
import { loadProducts } from './catalog'
import { digest, uuidOf } from './ids'
import type { Interior } from './interiors'
import { interiors } from './interiors'
import { coveringOf } from './products'
import { roomShots } from './rooms'
import type { P } from '../planner/model/geometry'
import { distance } from '../planner/model/geometry'
import { newId } from '../planner/model/ids'
import { emptyLevel, wallThickness } from '../planner/model/level'
import type { Face, Side } from '../planner/model/outline'
import { outlineOf, roomFaces } from '../planner/model/outline'
import { planar } from '../planner/model/planar'
import { bare, isOutdoor } from '../planner/model/rooms'
import type { Doc, Item, Level, Opening, Ref, Room, Surface, Wall } from '../planner/model/types'

/** Type (as the app numbers them), name, left, top, width and depth in metres, from wall to wall. */
type RoomPlan = [type: number, name: string, x: number, y: number, width: number, depth: number]

const layouts: Record<string, Record<number, RoomPlan[]>> = {
  room: { 0: [[15, 'Living room', 0, 0, 5.6, 4.4]] },
  bedroom: { 0: [[4, 'Bedroom', 0, 0, 4.6, 4]] },
  kitchen: { 0: [[12, 'Kitchen', 0, 0, 4.2, 3.4]] },
  studio: { 0: [[15, 'Living room', 0, 0, 5.4, 4.2], [3, 'Bathroom', 5.4, 0, 2.2, 2.4], [11, 'Hallway', 5.4, 2.4, 2.2, 1.8]] },
  flat: {
    0: [[15, 'Living room', 0, 0, 5.8, 4.6], [12, 'Kitchen', 5.8, 0, 3.4, 3], [11, 'Hallway', 5.8, 3, 3.4, 1.6], [4, 'Bedroom', 0, 4.6, 4.2, 3.8], [3, 'Bathroom', 4.2, 4.6, 2.2, 3.8], [18, 'Office', 6.4, 4.6, 2.8, 3.8]],
  },
  family: {
    0: [[15, 'Living room', 0, 0, 6.4, 5], [7, 'Dining room', 6.4, 0, 4, 3.4], [12, 'Kitchen', 10.4, 0, 3.4, 3.4], [11, 'Hallway', 6.4, 3.4, 7.4, 1.6],
      [4, 'Bedroom', 0, 5, 4.4, 4.2], [17, 'Kid’s room', 4.4, 5, 3.6, 4.2], [3, 'Bathroom', 8, 5, 2.4, 4.2], [18, 'Office', 10.4, 5, 3.4, 4.2]],
  },
  house: {
    [-1]: [[20, 'Wine cellar', 0, 0, 4, 4.6], [13, 'Laundry room', 4, 0, 4, 4.6]],
    0: [[15, 'Living room', 0, 0, 6.2, 4.6], [12, 'Kitchen', 6.2, 0, 3.8, 4.6], [11, 'Hallway', 0, 4.6, 3.2, 3], [7, 'Dining room', 3.2, 4.6, 4.4, 3], [3, 'Bathroom', 7.6, 4.6, 2.4, 3], [30, 'Garden', 0, -7, 10, 7]],
    1: [[4, 'Bedroom', 0, 0, 4.8, 4.6], [10, 'Guest room', 4.8, 0, 5.2, 4.6], [11, 'Landing', 0, 4.6, 3.2, 3], [17, 'Kid’s room', 3.2, 4.6, 4.4, 3], [3, 'Bathroom', 7.6, 4.6, 2.4, 3]],
  },
  terrace: { 0: [[31, 'Patio', 0, 0, 6, 4]], 1: [[15, 'Living room', 0, 0, 5, 4]] },
  empty: { 0: [] },
}

const made = new Map<string, Doc>()

const photoMark = 'photo '

/** The name of the plan in which a photograph was taken. */
export const photoPlan = (id: string) => photoMark + id

/** "flat-3": the layout, furnished in the third way. The same name gives the same plan, ids included. */
export function seedPlan(name: string): Doc {
  const known = made.get(name)
  if (known) return known
  const shot = name.startsWith(photoMark) ? roomShots().find(({ id }) => id === name.slice(photoMark.length)) : undefined
  if (shot) {
    made.set(name, shot.doc)
    return shot.doc
  }
  const [layout, way = '0'] = name.split('-')
  const levels = Object.entries(layouts[layout]).map(([number, rooms]) => levelOf(Number(number), rooms, choiceOf(Number(way)))).sort((a, b) => a.levelNumber - b.levelNumber)
  let count = 0
  const ids = new Map<string, string>()
  const text = JSON.stringify({ levels }).replace(/[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}/g, id => {
    const stable = ids.get(id) ?? uuidOf(`${name} ${count++}`)
    ids.set(id, stable)
    return stable
  })
  const doc = JSON.parse(text) as Doc
  made.set(name, doc)
  return doc
}

// ---- What is chosen from the catalog ----

interface Choose {
  (types: number[], place: string): CatalogProduct | undefined
  style: Interior
}

/** Each way of furnishing has a style of interior; what isn't made in it comes from the others. */
function choiceOf(way: number): Choose {
  const style = interiors[way % interiors.length]
  const byType = new Map<number, CatalogProduct[]>()
  for (const product of loadProducts()) {
    const { typeID } = product.definition
    if (typeID && !product.isDeleted && !product.search.window && !product.search.freeTags?.length) byType.set(typeID, [...byType.get(typeID) ?? [], product])
  }
  const choose = (types: number[], place: string) => {
    const products = types.flatMap(type => byType.get(type) ?? [])
    const fitting = products.filter(({ classification }) => classification?.styleTagIDs.includes(style.tag))
    const list = fitting.length ? fitting : products
    return list[parseInt(digest(`${way} ${place} ${types.join()}`).slice(0, 8), 16) % list.length]
  }
  return Object.assign(choose, { style })
}

const refOf = (product: CatalogProduct): Ref => ({ dbId: product.productID, type: product.categoryID === 3 ? 'productMaterial' : 'productFurniture' })
const covering = (product?: CatalogProduct): Surface => product ? { ...bare, material: refOf(product) } : bare
const sizeOf = ({ parameters }: CatalogProduct) => {
  const size = (name: string) => parameters?.definition[name]?.defaultValue ?? 500
  return { x: size('width'), y: size('depth'), z: size('height') }
}

// ---- Walls, doors and windows ----

const levelNames: Record<number, string> = { [-1]: 'Basement', 0: 'Ground floor', 1: '1st floor' }

function levelOf(number: number, plans: RoomPlan[], choose: Choose): Level {
  const level = emptyLevel(newId(), levelNames[number], number)
  for (const [type, name, x, y, width, depth] of plans) {
    const corners = ([[x, y], [x + width, y], [x + width, y + depth], [x, y + depth]] as P[]).map(([cx, cy]) => ({ id: newId(), x: cx * 1000, y: cy * 1000 }))
    level.corners.push(...corners)
    level.walls.push(...corners.map((corner, i) => ({
      id: newId(), from: corner.id, to: corners[(i + 1) % 4].id, bulge: 0, thickness: wallThickness.inner, height: 'ceiling' as const,
      kind: isOutdoor(type) ? 'exterior' as const : 'wall' as const, sides: [bare, bare] as [Surface, Surface],
    })))
    const floor = isOutdoor(type) ? choose([364], name) : coveringOf([3, 13].includes(type) ? choose.style.bath.floor : choose.style.floor)
    level.rooms.push({ id: newId(), name, type, inside: [(x + width / 2) * 1000, (y + depth / 2) * 1000], floor: covering(floor), ceiling: bare })
  }
  const joined = planar(level)
  const painted = paint(joined, choose)
  const opened = { ...painted, openings: openingsOf(painted, choose) }
  return { ...opened, items: opened.rooms.flatMap(room => furnish(opened, room, choose)) }
}

/** Each room has its own walls; those to the street are thicker. */
function paint(level: Level, choose: Choose): Level {
  const sides = new Map<string, string>([...roomFaces(level)].flatMap(([id, face]) => face.sides.map(side => [`${side.wall.id} ${side.index}`, id] as const)))
  return {
    ...level,
    walls: level.walls.map(wall => {
      const rooms = [0, 1].map(index => level.rooms.find(({ id }) => id === sides.get(`${wall.id} ${index}`)))
      const isOuter = rooms.some(room => !room || isOutdoor(room.type))
      // One wall of each room has a colour of its own.
      const cover = (room?: Room) => room && !isOutdoor(room.type)
        ? covering(coveringOf(room.type === 3 ? choose.style.bath.wall : isBack(level, wall) && room.type !== 11 ? choose.style.feature : choose.style.wall)) : bare
      return { ...wall, thickness: isOuter ? wallThickness.outer : wallThickness.inner, sides: [cover(rooms[0]), cover(rooms[1])] }
    }),
  }
}

const isBack = ({ corners }: Level, { from, to }: Wall) => corners.find(({ id }) => id === from)?.y === corners.find(({ id }) => id === to)?.y

function openingsOf(level: Level, choose: Choose): Opening[] {
  const { walls } = outlineOf(level)
  const owner = new Map([...roomFaces(level)].map(([id, face]) => [face, level.rooms.find(room => room.id === id)]))
  const joined = new Set<string>()
  return [...walls.values()].flatMap(({ axis, sides: [side] }): Opening[] => {
    if (side.wall.kind !== 'wall') return []
    const [one, two] = [side, side.other].map(({ face }) => face && owner.get(face))
    const indoors = [one, two].filter(room => room && !isOutdoor(room.type))
    const place = (product: CatalogProduct | undefined, altitude: number): Opening[] => {
      const size = product && sizeOf(product)
      if (!size || size.x > axis.length - 500) return []
      return [{ id: newId(), product: refOf(product), wall: side.wall.id, at: axis.length / 2, width: size.x, height: size.z, altitude, wallSide: 1, openingSide: 1, values: {} }]
    }
    if (indoors.length === 2 && one && two) {
      const pair = [one.id, two.id].sort().join()
      if (joined.has(pair)) return []
      joined.add(pair)
      return place(choose([244], 'door'), 0)
    }
    if (indoors.length !== 1 || level.levelNumber < 0) return []
    const [room] = indoors
    if (room?.type === 11) return place(choose([240], 'front door'), 0)
    return one && two ? place(choose([389, 388], 'patio door'), 0) : place(choose(room?.type === 3 ? [251] : [252], 'window'), 900)
  })
}

// ---- Furniture ----

/** On which side of the room its back stands, or in the middle; and how far along that side, 0 to 1. */
type Where = ['top' | 'left' | 'bottom' | 'right' | 'middle', number] | ['middle']
type Piece = [types: number[], ...where: Where]

const furniture: Record<number, Piece[]> = {
  3: [[[57], 'top', 0], [[210], 'right', 0.9], [[424], 'left', 0.7], [[198], 'bottom', 1]],
  4: [[[108], 'top', 0.5], [[236], 'top', 0.02], [[236], 'top', 0.98], [[12], 'bottom', 0], [[190], 'middle'], [[110], 'right', 0.9], [[176], 'left', 1]],
  7: [[[104], 'middle'], [[72], 'left', 0.5], [[176], 'right', 0]],
  10: [[[108], 'top', 0.5], [[236], 'top', 0.05], [[12], 'bottom', 0], [[7], 'right', 1]],
  11: [[[110], 'left', 0.5], [[176], 'right', 1]],
  12: [[[188], 'top', 0], [[22], 'top', 0.25], [[47], 'top', 0.5], [[22], 'top', 0.75], [[22], 'left', 0.5], [[104], 'middle']],
  13: [[[22], 'top', 0], [[22], 'top', 0.3]],
  15: [[[190], 'middle'], [[204, 412], 'top', 0.5], [[92], 'middle'], [[7], 'left', 0.75], [[214], 'bottom', 0.5], [[67], 'right', 0.1], [[136], 'top', 0], [[176], 'top', 1], [[200], 'left', 0.45]],
  17: [[[82, 168], 'top', 0], [[12], 'bottom', 0], [[100], 'right', 0.5], [[212], 'middle']],
  18: [[[100], 'top', 0.5], [[379], 'middle'], [[67], 'left', 0.6], [[176], 'right', 1]],
  20: [[[67], 'top', 0.2], [[67], 'top', 0.8]],
  30: [[[407], 'left', 0.3], [[227], 'right', 0.3], [[239], 'top', 0.95], [[239], 'top', 0.05]],
  31: [[[407], 'top', 0.3], [[176], 'right', 1]],
}

interface Footprint { left: number; top: number; right: number; bottom: number }

function furnish(level: Level, room: Room, choose: Choose): Item[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const area = boxOf(face.outline)
  const taken = doorways(level, face)
  return (furniture[room.type] ?? []).flatMap(([types, side, along = 0.5], i): Item[] => {
    const product = choose(types, `${room.name} ${i}`)
    if (!product) return []
    const size = sizeOf(product)
    const isFlat = size.z < 30
    // Where a door is in the way, the piece moves along its wall or to another one.
    const spots: Where[] = side === 'middle' ? [[side]] : [side, ...sides].flatMap(other => [along, 0, 1, 0.25, 0.75].map((share): Where => [other, share]))
    for (const [at, share] of spots) {
      const { footprint, x, y, angle } = standing(area, size, at, share)
      const fits = footprint.left >= area.left && footprint.right <= area.right && footprint.top >= area.top && footprint.bottom <= area.bottom
      if (!fits || (!isFlat && taken.some(other => overlap(footprint, other)))) continue
      if (!isFlat) taken.push(footprint)
      return [{ id: newId(), product: refOf(product), pos: { x, y, z: 0 }, angle, size, values: {} }]
    }
    return []
  })
}

const sides = ['top', 'left', 'bottom', 'right'] as const
const angles = { top: 0, left: -Math.PI / 2, bottom: Math.PI, right: Math.PI / 2, middle: 0 }

/** With its back to a side of the room, at this share of the way along it. */
function standing(area: Footprint, size: { x: number; y: number }, side: Where[0], along = 0.5) {
  const [across, down] = side === 'left' || side === 'right' ? [size.y, size.x] : [size.x, size.y]
  const gap = 30
  const between = (from: number, to: number, length: number) => from + gap + length / 2 + (to - from - 2 * gap - length) * along
  const x = side === 'left' ? area.left + gap + across / 2 : side === 'right' ? area.right - gap - across / 2 : between(area.left, area.right, across)
  const y = side === 'top' ? area.top + gap + down / 2 : side === 'bottom' ? area.bottom - gap - down / 2 : between(area.top, area.bottom, down)
  return { x, y, angle: angles[side], footprint: { left: x - across / 2, right: x + across / 2, top: y - down / 2, bottom: y + down / 2 } }
}

/** Nothing stands in front of a door. */
function doorways(level: Level, face: Face): Footprint[] {
  return face.sides.flatMap((side: Side) => level.openings.filter(({ wall, altitude }) => wall === side.wall.id && altitude === 0).map(({ width }) => {
    const [from, to] = [side.line[0], side.line[side.line.length - 1]]
    const reach = Math.min(width / 2 + 50, distance(from, to) / 2)
    const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
    return { left: x - reach, right: x + reach, top: y - reach, bottom: y + reach }
  }))
}

const overlap = (a: Footprint, b: Footprint) => a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom

function boxOf(outline: readonly P[]): Footprint {
  const xs = outline.map(([x]) => x)
  const ys = outline.map(([, y]) => y)
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) }
}
