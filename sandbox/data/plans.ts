/*
 * Builds whole plans from a name: either the room of a photograph or 360° view, or a layout of
 * rectangles furnished in a numbered way. For a layout, `choiceOf` fixes the style and picks the
 * products, while `levelOf` lays and joins the walls, paints them, adds openings and then
 * furnishes the rooms. `seedPlan` finally swaps the fresh ids for ones derived from the name,
 * switches the lamps on and stores the result. Products are picked by digest instead of by chance,
 * yet a changed layout or catalog can change the plans.
 */
import type { CatalogProduct } from './catalog'
import { loadProducts } from './catalog'
import { furnish } from './furnish'
import { digest, uuidOf } from './ids'
import type { Interior } from './interiors'
import { interiors } from './interiors'
import { openingsOf, type ChooseProduct } from './openings'
import { panoramas } from './panoramas'
import { coveringOf, refOf } from './products'
import { roomShots } from './rooms'
import { kinds } from '../../engine/furniture/kinds'
import type { P } from '../../engine/plan/geometry'
import { newId } from '../../engine/plan/ids'
import { emptyLevel, wallThickness } from '../../engine/plan/level'
import { roomFaces } from '../../engine/plan/outline'
import { planar } from '../../engine/plan/planar'
import { bare, isOutdoor } from '../../engine/plan/rooms'
import type { Doc, Level, Room, Surface, Wall } from '../../engine/plan/types'

/** Type (as the app numbers them), name, left, top, width and depth in metres, from wall to wall. */
type RoomPlan = [type: number, name: string, x: number, y: number, width: number, depth: number]

/**
 * The outer key is the layout's name, which must not contain a hyphen because `seedPlan` splits
 * there; the inner key is the level number. Neighbours share their edges exactly: in the flat's
 * lower row 4.26 + 2.8 = 7.06 and 7.06 + 2.94 = 10, the same right edge as 6.4 + 3.6 above.
 */
const layouts: Record<string, Record<number, RoomPlan[]>> = {
  room: { 0: [[15, 'Living room', 0, 0, 6.2, 4.8]] },
  bedroom: { 0: [[4, 'Bedroom', 0, 0, 4.6, 4]] },
  kitchen: { 0: [[12, 'Kitchen', 0, 0, 5.6, 4.6]] },
  studio: {
    0: [
      [15, 'Living room', 0, 0, 6.4, 4.8],
      [3, 'Bathroom', 6.4, 0, 3.2, 2.4],
      [11, 'Hallway', 6.4, 2.4, 3.2, 2.4],
    ],
  },
  flat: {
    0: [
      [15, 'Living room', 0, 0, 6.4, 5],
      [12, 'Kitchen', 6.4, 0, 3.6, 3.2],
      [11, 'Hallway', 6.4, 3.2, 3.6, 1.8],
      [4, 'Bedroom', 0, 5, 4.26, 4.2],
      [3, 'Bathroom', 4.26, 5, 2.8, 4.2],
      [18, 'Office', 7.06, 5, 2.94, 4.2],
    ],
  },
  family: {
    0: [
      [15, 'Living room', 0, 0, 6.4, 5.8],
      [7, 'Dining room', 6.4, 0, 4, 4],
      [12, 'Kitchen', 10.4, 0, 3.4, 4],
      [11, 'Hallway', 6.4, 4, 7.4, 1.8],
      [4, 'Bedroom', 0, 5.8, 4.2, 4.6],
      [17, 'Kid’s room', 4.2, 5.8, 4.2, 4.6],
      [3, 'Bathroom', 8.4, 5.8, 2.4, 4.6],
      [18, 'Office', 10.8, 5.8, 3, 4.6],
    ],
  },
  house: {
    [-1]: [
      [20, 'Wine cellar', 0, 0, 4, 4.6],
      [13, 'Laundry room', 4, 0, 4, 4.6],
    ],
    0: [
      [15, 'Living room', 0, 0, 6.6, 6.2],
      [12, 'Kitchen', 6.6, 0, 4.8, 6.2],
      [11, 'Hallway', 0, 6.2, 3.58, 3.8],
      [7, 'Dining room', 5.98, 6.2, 5.42, 3.8],
      [3, 'Bathroom', 3.58, 6.2, 2.4, 3.8],
      [30, 'Garden', 0, -7, 11.4, 7],
    ],
    1: [
      [4, 'Bedroom', 0, 0, 5.7, 4.4],
      [10, 'Guest room', 5.7, 0, 5.7, 4.4],
      [11, 'Landing', 0, 4.4, 11.4, 1.8],
      [17, 'Kid’s room', 0, 6.2, 6, 3.8],
      [3, 'Bathroom', 6, 6.2, 5.4, 3.8],
    ],
  },
  terrace: { 0: [[31, 'Patio', 0, 0, 6, 4]], 1: [[15, 'Living room', 0, 0, 5, 4]] },
  empty: { 0: [] },
}

/** Furnished plans by their names. */
export const furnishedPlans = new Map<string, Doc>()
const photographedPlans = new Map<string, Doc>()

/**
 * `plans.test.ts` repeats this prefix as a literal to leave such plans out, so both must change
 * together.
 */
const photoMark = 'photo '

/** The name of the plan in which a photograph was taken. */
export const photoPlan = (id: string) => photoMark + id

/**
 * Builds the plan with this name. "flat-3" is the layout "flat", furnished in its third way. The same name always gives
 * the same plan, ids included.
 */
export function seedPlan(name: string): Doc {
  // Later calls get the same object, not a copy, so a change made to it shows in each later use of
  // the name.
  const known = furnishedPlans.get(name) ?? photographedPlans.get(name)
  if (known) return known
  // Photo names are handled before the split at the hyphen, as their ids can contain one, such as
  // `facingSofas-traditional`.
  const photo = name.startsWith(photoMark) && name.slice(photoMark.length)
  // a room with a 360° view has more in it than its photograph shows, so the view's plan is taken
  const shot = photo
    ? (panoramas().find(({ shot: { id } }) => id === photo)?.shot ?? roomShots().find(({ id }) => id === photo))
    : undefined
  if (shot) {
    const doc = lit(shot.doc)
    photographedPlans.set(name, doc)
    return doc
  }
  const [layout, way = '0'] = name.split('-')
  // `Object.entries` gives the house's levels as 0, 1, -1, since a negative key isn't an array
  // index and comes last. The sort puts the basement first and so also settles the order in which
  // ids are numbered.
  const levels = Object.entries(layouts[layout])
    .map(([number, rooms]) => levelOf(Number(number), rooms, choiceOf(Number(way))))
    .sort((a, b) => a.levelNumber - b.levelNumber)
  let count = 0
  const ids = new Map<string, string>()
  // Ids are numbered by first appearance in the text: for "flat-3" the seeds are `flat-3 0`,
  // `flat-3 1` and so on. A repeated id gets the value stored in `ids`, so walls still point to
  // their corners. An id inserted early shifts the numbers of those after it.
  const text = JSON.stringify({ levels }).replace(
    /[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}/g,
    id => {
      const stable = ids.get(id) ?? uuidOf(`${name} ${count++}`)
      ids.set(id, stable)
      return stable
    },
  )
  const doc = lit(JSON.parse(text) as Doc)
  furnishedPlans.set(name, doc)
  return doc
}

/** Switches a plan's lamps on, as photographs show it. */
function lit(doc: Doc): Doc {
  const lamps = new Set(
    loadProducts().flatMap(({ productID, shape }) =>
      shape && kinds[shape.kind]?.parameters.some(({ id }) => id === 'light-switch') ? [productID] : [],
    ),
  )
  // Levels and lamps are copied, so the plan of a shot stays as it was.
  return {
    levels: doc.levels.map(level => ({
      ...level,
      items: level.items.map(item => (lamps.has(item.product.dbId) ? { ...item, lightOn: true } : item)),
    })),
  }
}

// ---- What is chosen from the catalog ----

type Choose = ChooseProduct & { style: Interior }

/**
 * Chooses products for a way of furnishing. Each way has a style of interior; what isn't made in it is taken from the
 * others.
 */
function choiceOf(way: number): Choose {
  const style = interiors[way % interiors.length]
  const byType = new Map<number, CatalogProduct[]>()
  for (const product of loadProducts()) {
    const { typeID } = product.definition
    if (typeID && !product.isDeleted && !product.search.window && !product.search.freeTags?.length)
      byType.set(typeID, [...(byType.get(typeID) ?? []), product])
  }
  const choose = (types: number[], place: string) => {
    // The types are pooled before the style is looked at: for a patio door's [389, 388], a 388 in
    // the style is preferred to a 389 outside it.
    const products = types.flatMap(type => byType.get(type) ?? [])
    const fitting = products.filter(({ classification }) => classification?.styleTagIDs.includes(style.tag))
    const list = fitting.length ? fitting : products
    // The first eight hex digits of the digest make a number, and the remainder picks the product:
    // 0000000a is 10, which takes index 2 of four. With an empty list the index is NaN and the
    // result undefined, which callers must expect.
    return list[parseInt(digest(`${way} ${place} ${types.join()}`).slice(0, 8), 16) % list.length]
  }
  return Object.assign(choose, { style })
}

const covering = (product?: CatalogProduct): Surface => (product ? { ...bare, material: refOf(product) } : bare)
// ---- Walls, doors and windows ----

/** The morning sun shines into the living rooms. */
const morning: Level['light'] = { azimuth: (235 * Math.PI) / 180, polarAngle: 1.05 }

/**
 * A level number used in `layouts` needs its name here.
 */
const levelNames: Record<number, string> = { [-1]: 'Basement', 0: 'Ground floor', 1: '1st floor' }

function levelOf(number: number, plans: RoomPlan[], choose: Choose): Level {
  const level: Level = { ...emptyLevel(newId(), levelNames[number], number), light: morning }
  for (const [type, name, x, y, width, depth] of plans) {
    const corners = (
      [
        [x, y],
        [x + width, y],
        [x + width, y + depth],
        [x, y + depth],
      ] as P[]
    ).map(([cx, cy]) => ({ id: newId(), x: cx * 1000, y: cy * 1000 }))
    level.corners.push(...corners)
    // The remainder closes the ring: after corner 3 comes corner 0. Thickness and sides are only
    // provisional, as `paint` sets both once it is known what lies on either side.
    level.walls.push(
      ...corners.map((corner, i) => ({
        id: newId(),
        from: corner.id,
        to: corners[(i + 1) % 4].id,
        bulge: 0,
        thickness: wallThickness.inner,
        height: 'ceiling' as const,
        kind: isOutdoor(type) ? ('exterior' as const) : ('wall' as const),
        sides: [bare, bare] as [Surface, Surface],
      })),
    )
    // Types 3 and 13, bathroom and laundry room, share the bath floor.
    const floor = coveringOf(
      type === 30
        ? 'grass'
        : isOutdoor(type)
          ? 'deck'
          : [3, 13].includes(type)
            ? choose.style.bath.floor
            : choose.style.floor,
    )
    // `inside` is the rectangle's centre in millimetres: the flat's bathroom at 4.26, 5 with 2.8
    // by 4.2 metres gets [5660, 7100].
    level.rooms.push({
      id: newId(),
      name,
      type,
      inside: [(x + width / 2) * 1000, (y + depth / 2) * 1000],
      floor: covering(floor),
      ceiling: bare,
    })
  }
  // Each room brought four walls of its own, so a shared edge was laid twice. Joining comes first
  // because `paint` and `openingsOf` look for the rooms on both sides of one wall; furnishing
  // comes last, as it is given the level with its openings.
  const joined = planar(level)
  const painted = paint(joined, choose)
  const opened = { ...painted, openings: openingsOf(painted, choose) }
  return { ...opened, items: opened.rooms.flatMap((room, i) => furnish(opened, room, choose.style, i)) }
}

/** Each room has its own walls; those to the street are thicker. */
function paint(level: Level, choose: Choose): Level {
  const sides = new Map<string, string>(
    [...roomFaces(level)].flatMap(([id, face]) =>
      face.sides.map(side => [`${side.wall.id} ${side.index}`, id] as const),
    ),
  )
  return {
    ...level,
    walls: level.walls.map(wall => {
      const rooms = [0, 1].map(index => level.rooms.find(({ id }) => id === sides.get(`${wall.id} ${index}`)))
      // A side without a room counts as the street, and an outdoor room does too. In the flat, the
      // wall between living room and kitchen is therefore inner, and the one along y = 0 is outer.
      const isOuter = rooms.some(room => !room || isOutdoor(room.type))
      // One wall of each room has a colour of its own.
      const cover = (room?: Room) =>
        room && !isOutdoor(room.type)
          ? covering(
              coveringOf(
                room.type === 3
                  ? choose.style.bath.wall
                  : isBack(level, wall) && room.type !== 11
                    ? choose.style.feature
                    : choose.style.wall,
              ),
            )
          : bare
      return {
        ...wall,
        thickness: isOuter ? wallThickness.outer : wallThickness.inner,
        sides: [cover(rooms[0]), cover(rooms[1])],
      }
    }),
  }
}

const isBack = ({ corners }: Level, { from, to }: Wall) =>
  corners.find(({ id }) => id === from)?.y === corners.find(({ id }) => id === to)?.y
