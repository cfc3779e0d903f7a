/*
 * Builds two fixed levels, a ground floor and a loft, and makes their contents addressable by
 * short text names. The helpers at the top turn compact tuples into rooms, pieces and openings,
 * and `plan` supplies the walls and corners. `everything` flattens both levels into named entries,
 * and `byName` indexes them for the lookups from name to thing or kind. `placeOf` and `onWall`
 * then turn a name into a point in plan millimetres, but they search the ground floor alone.
 */
import { covering } from '../../fixtures/products'
import { plan } from '../../plan/fixtures'
import { add, directionAt, normal, pointAt, rotate, type P } from '../../plan/geometry'
import { outlineOf } from '../../plan/outline'
import type { Item, Level, Opening, Ref, Room, Thing } from '../../plan/types'

/** A home in which nothing can be mistaken for anything else: hardly two walls, rooms or pieces are alike. */

/** The coverings of its walls and floors. */
export const finishes = {
  oak: covering('oakBoards'),
  clay: covering('plaster #c99b7d', 0.7),
  slate: covering('largeTiles #cfc8bb'),
}
const { oak, clay, slate } = finishes
/**
 * Accepts a finish whose `material` is absent and gives an empty id for it instead of throwing.
 */
export const idOf = ({ material }: { material?: Ref }) => material?.dbId ?? ''

/**
 * The id doubles as the name. `inside` is also the point that `placeOf` returns for the room, so
 * it has to lie within the room's walls. The ceiling is clay whatever the floor is.
 */
const room = (id: string, type: number, inside: [number, number], floor = oak): Room => {
  return { id, name: id, type, inside, floor, ceiling: clay }
}
const product = (dbId: string): Ref => ({ dbId, type: 'productFurniture' })
/**
 * Takes degrees and stores radians, so the sideboard's 180 becomes π. `size` is in the order x, y,
 * z, and z in the position is the height above the floor.
 */
const put = (id: string, kind: string, [x, y, z]: number[], degrees: number, size: number[]): Item => ({
  id,
  product: product(kind),
  pos: { x, y, z },
  angle: (degrees * Math.PI) / 180,
  size: { x: size[0], y: size[1], z: size[2] },
  values: {},
})
/**
 * The id serves as the product id as well, so two openings of one product can't be made here
 * without an override. `more` is spread last and therefore wins over the defaults, as with the
 * door, whose `openingSide` becomes -1.
 */
const set = (id: string, wall: string, at: number, size: number[], more: Partial<Opening> = {}): Opening => {
  // The order matters: [1300, 1150, 900] is a window 1300 wide and 1150 high that begins 900 above
  // the floor.
  const [width, height, altitude] = size
  return {
    id,
    product: product(id),
    wall,
    at,
    width,
    height,
    altitude,
    wallSide: 1,
    openingSide: 1,
    values: {},
    ...more,
  }
}

/**
 * Some numbers depend on each other. The television's z of 740 is the height of the sideboard
 * below it, and the lamp's 1900 + 800 reaches the level's 2700. The records in merging.ts take one
 * wall and one opening from here by index, so inserting or reordering entries changes what they
 * test.
 */
export const ground: Level = {
  ...plan(
    {
      a: [0, 0],
      b: [4300, 0],
      c: [7600, 0],
      d: [6700, 5100],
      e: [4300, 5100],
      f: [0, 5100],
      j: [-2300, 400],
      k: [-2600, 4700],
    },
    [
      ['a-b', { thickness: 300 }],
      ['b-c', { thickness: 260, height: 2350, sides: [clay, slate] }],
      ['c-d', { thickness: 340, height: 2480, slope: { height: 1900, depth: 600 } }],
      ['d-e', { thickness: 180, height: 1300 }],
      ['e-f', { thickness: 240, slope: { height: 1400, depth: 900 } }],
      ['f-a', { thickness: 400 }],
      ['b-e', { thickness: 110, sides: [slate, clay] }],
      ['a-j', { kind: 'exterior' }],
      ['j-k', { kind: 'exterior' }],
      ['k-f', { kind: 'exterior' }],
    ],
  ),
  id: 'ground',
  height: 2700,
  rooms: [
    room('living', 15, [2000, 2500]),
    room('study', 4, [5500, 2500], slate),
    room('terrace', 30, [-1300, 2500], slate),
  ],
  openings: [
    // The user has chosen its handle, which stays while they change something else.
    set('door', 'b-e', 1900, [830, 2050, 0], {
      openingSide: -1,
      values: { metal: { dbId: idOf(slate), type: 'productMaterial' } },
    }),
    set('window', 'a-b', 1600, [1300, 1150, 900], { wallSide: -1 }),
    set('slidingWindow', 'c-d', 2700, [1400, 1080, 1010]),
    set('patioDoor', 'f-a', 3400, [1750, 2140, 0], { wallSide: -1, openingSide: -1 }),
  ],
  items: [
    put('sofa', 'sofa', [1700, 3000, 0], 30, [1900, 900, 780]),
    put('sideboard', 'sideboard', [1200, 4725, 0], 180, [1500, 450, 740]),
    put('television', 'television', [1100, 4740, 740], 180, [950, 200, 600]),
    put('lamp', 'pendantLamp', [3000, 1500, 1900], 0, [500, 450, 800]),
    put('mirror', 'mirror', [4375, 700, 1000], -90, [600, 30, 1100]),
    put('chair', 'chair', [5500, 3300, 0], 75, [450, 520, 860]),
    put('stool', 'chair', [3300, 3900, 0], -20, [450, 520, 860]),
  ],
}
/**
 * Its ids must differ from those of the ground floor, because both levels share one index of
 * names. Things up here can be selected by name, but `placeOf` finds no point for them.
 */
export const loft: Level = {
  ...plan({ g: [0, 0], m: [2600, 0], h: [5200, 0], i: [4300, 4700], l: [300, 4600], n: [2600, 850] }, [
    // Without the wall between them, these two are one.
    ['g-m', { thickness: 220 }],
    ['m-h', { thickness: 220 }],
    ['m-n', { thickness: 90 }],
    ['h-i', { thickness: 280, bulge: 0.2 }],
    ['i-g', { kind: 'separator' }],
    ['g-l', { thickness: 160 }],
    ['l-i', { thickness: 320 }],
  ]),
  id: 'loft',
  name: 'Loft',
  levelNumber: 1,
  height: 2400,
  rooms: [room('attic', 4, [3500, 1500]), room('den', 18, [1200, 3500])],
  openings: [
    set('fixedWindow', 'g-l', 2900, [1100, 970, 1380]),
    set('archway', 'g-l', 1200, [890, 2120, 0]),
    set('frontDoor', 'm-h', 1500, [1010, 2080, 0]),
  ],
  items: [put('bed', 'bed', [3700, 2100, 0], -90, [1600, 2050, 950])],
  floorPlan: { url: 'picture', opacity: 0.4, mmPerPixel: 13, x: -500, y: -300, width: 600, height: 470 },
}

/** All that can be selected in it, by name and kind. "b-e" is a wall, "b-e/0" one of its sides. */
export interface Named {
  /**
   * The key in `byName`, so it must be unique across both levels.
   */
  name: string
  kind: string
  level: string
  /**
   * Carries the plain id without the suffix of the name: "living" and "living/ceiling" both have
   * the id "living", and only `type` tells them apart.
   */
  thing: Thing
}
/**
 * Ground floor entries come first, then the loft, each in the order of the lists below. A room
 * gives two entries and a wall three, namely itself and its two sides; the suffixes keep these
 * names apart.
 */
export const everything: Named[] = [ground, loft].flatMap(({ id: level, items, openings, walls, corners, rooms }) => {
  const named = (kind: string, name: string, thing: Thing): Named => ({ kind, name, level, thing })
  return [
    ...items.map(({ id }) => named('piece', id, { type: 'item', id })),
    ...openings.map(({ id }) => named('opening', id, { type: 'opening', id })),
    ...walls.map(({ id }) => named('wall', id, { type: 'wall', id })),
    ...corners.map(({ id }) => named('corner', id, { type: 'corner', id })),
    ...rooms.map(({ id }) => named('floor', id, { type: 'floor', id })),
    ...rooms.map(({ id }) => named('ceiling', `${id}/ceiling`, { type: 'ceiling', id })),
    ...walls.flatMap(({ id }) =>
      ([0, 1] as const).map(side => named('side', `${id}/${side}`, { type: 'wallSide', id, side })),
    ),
  ]
})

/**
 * If two entries had the same name, the later one would silently replace the earlier.
 */
const byName = new Map(everything.map(thing => [thing.name, thing]))
/** The things of "sofa + door". */
export const named = (names: string): Named[] =>
  names.split(' + ').flatMap(name => {
    // An empty name is allowed and stands for an empty selection, while a misspelt one fails here
    // rather than quietly selecting nothing.
    if (name && !byName.has(name)) throw new Error(`The home has no ${name}`)
    return byName.get(name) ?? []
  })
/**
 * Needs at least one name, since an empty selection has no first entry to read. Of several joined
 * names, only the first counts.
 */
export const thingOf = (name: string): Thing => named(name)[0].thing
/**
 * The inverse of `named`. A joined name such as "sofa + door" is no key of the index.
 */
export const nameOf = (things: Named[]) => things.map(({ name }) => name).join(' + ')
/** Several things have none. */
export const kindOf = (name: string) => byName.get(name)?.kind

// ---- Where a finger finds things ----

/** Where a finger grasps a thing of the ground floor: by a fifth of its size beside its middle, as few meet that. */
export function placeOf(name: string, beside = 0.2): P {
  // The comparisons below use the plain id, so a side gets the same point as its wall, and a
  // ceiling the same as its floor.
  const thing = thingOf(name)
  const item = ground.items.find(({ id }) => id === thing.id)
  const corner = ground.corners.find(({ id }) => id === thing.id)
  const opening = ground.openings.find(({ id }) => id === thing.id)
  // The offset turns with the piece. For the sofa, a fifth of 1900 by 900 is 380 by 180 mm, which
  // is then rotated by 30 degrees.
  if (item) return add([item.pos.x, item.pos.y], rotate([item.size.x, item.size.y], item.angle), beside)
  if (corner) return [corner.x, corner.y]
  // For the door this is 1900 + 830 × 0.2 = 2066 mm along b-e.
  if (opening) return onWall(opening.wall, opening.at + opening.width * beside)
  // Whatever is left is taken for a wall, so an id that the ground floor doesn't have ends in the
  // error of `onWall`.
  return ground.rooms.find(({ id }) => id === thing.id)?.inside ?? onWall(thing.id)
}
/** A place on a wall, so far (mm) from its start, or in its middle; and so far beside its axis. */
export function onWall(id: string, at?: number, beside = 0): P {
  const axis = outlineOf(ground).walls.get(id)?.axis
  if (!axis) throw new Error(`There is no wall ${id}`)
  // Compared with undefined because 0 is a valid distance, the very start of the wall. On an axis
  // 4300 long, 1075 gives 0.25. Nothing clamps the result, so a distance beyond the wall's length
  // gives more than 1.
  const t = at === undefined ? 0.5 : at / axis.length
  const [x, y] = pointAt(axis, t)
  // The normal is taken at the same t as the point, so the offset stays square to the axis there.
  // The sign of `beside` chooses the side of the wall.
  const [aside, down] = normal(directionAt(axis, t))
  return [x + aside * beside, y + down * beside]
}
export const by = ([x, y]: P, right: number, down: number): P => [x + right, y + down]
export const names = (things: { id: string }[]) => things.map(({ id }) => id)
