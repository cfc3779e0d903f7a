/*
 * Builds small levels from a short notation and reads back from them what tests compare. `plan`
 * gives a raw level whose walls may cross or pass through corners; sending it through `edit`, as
 * `flat` does, splits them where they meet. The readers go through the outline of a level, so they
 * give rooms and places as they are after an edit, whichever wall carries an opening by then.
 */
import { edit } from './edit'
import { pointAt, type P } from './geometry'
import { emptyLevel } from './level'
import { outlineOf, roomFaces } from './outline'
import { bare } from './rooms'
import type { Item, Level, Opening, Surface, Wall } from './types'

/** A level from named corners and walls such as "a-b", for tests and the development page. */
export const plan = (
  corners: Record<string, P>,
  walls: (string | [string, Partial<Wall>])[],
  more: Partial<Level> = {},
): Level => ({
  ...emptyLevel('level', 'Ground floor', 0),
  corners: Object.entries(corners).map(([id, [x, y]]) => ({ id, x, y })),
  walls: walls.map(entry => {
    // A wall given as a pair can override any default, even its ends, because `own` is spread
    // last.
    const [id, own] = typeof entry === 'string' ? [entry, {}] : entry
    // The name is both the id and the two ends, so corner names must not contain a dash.
    const [from, to] = id.split('-')
    return { id, from, to, bulge: 0, thickness: 200, height: 'ceiling', kind: 'wall', sides: [bare, bare], ...own }
  }),
  ...more,
})

/**
 * Listed clockwise on the plan, so that the first side of the walls in `ring` faces into the
 * house.
 */
const square: Record<string, P> = { a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }
const ring = ['a-b', 'b-c', 'c-d', 'd-a']

/** Plans that have broken outlines before. */
export const hardCases: Record<string, Level> = {
  'thin wall ends on another': plan({ ...square, e: [4000, 0], f: [4000, 6000] }, [
    ...ring,
    ['e-f', { thickness: 70 }],
  ]),
  'room inside a room': plan({ ...square, e: [3000, 2000], f: [5000, 2000], g: [5000, 4000], h: [3000, 4000] }, [
    ...ring,
    'e-f',
    'f-g',
    'g-h',
    'h-e',
  ]),
  'loose walls': plan({ ...square, e: [3000, 3000], f: [5000, 3000], g: [0, 1500], h: [2000, 1500] }, [
    ...ring,
    'e-f',
    'g-h',
  ]),
  'walls cross': plan({ ...square, e: [-500, 3000], f: [8500, 3000], g: [4000, -500], h: [4000, 6500] }, [
    ...ring,
    'e-f',
    'g-h',
  ]),
  'not closed': plan({ ...square, e: [0, 500] }, ['a-b', 'b-c', 'c-d', 'd-e']),
  'any angle, any thickness': plan(
    { a: [0, 0], b: [6000, 0], c: [8000, 3000], d: [7000, 6000], e: [1000, 6000], f: [4000, 3000] },
    [
      ['a-b', { thickness: 400 }],
      ['b-c', { thickness: 100 }],
      ['c-d', { thickness: 300 }],
      ['d-e', { bulge: 0.35 }],
      ['e-a', { thickness: 500 }],
      ['e-f', { thickness: 70 }],
      ['f-b', { thickness: 150 }],
      ['f-d', { thickness: 300, bulge: -0.3 }],
      ['f-c', { thickness: 80 }],
    ],
  ),
  'round walls': plan({ ...square, e: [8000, 3000] }, [
    'a-b',
    ['b-c', { bulge: 1 }],
    'c-d',
    ['d-a', { bulge: -0.5, thickness: 350 }],
    ['a-e', { bulge: 0.2, thickness: 100 }],
  ]),
  'narrow angle': plan({ a: [0, 0], b: [8000, 0], c: [8000, 1200], d: [3000, 5000] }, [
    ['a-b', { thickness: 300 }],
    'b-c',
    ['c-a', { thickness: 300 }],
    'c-d',
    'd-a',
  ]),
}

// ---- A home of two rooms, what can be put into it, and what tests ask of it ----

export const nameOf = (type: number) => `type ${type}`
/**
 * `at` is the distance in mm from the wall's start to the middle of the door. The id keeps the
 * name of the first wall even when another one takes the door over, so tests can find it again.
 * Two doors made for one wall would share an id.
 */
export const door = (wall: string, at: number): Opening => ({
  id: `door ${wall}`,
  product: { dbId: 'd', type: 'productFurniture' },
  wall,
  at,
  width: 900,
  height: 2000,
  altitude: 0,
  wallSide: 1,
  openingSide: 1,
  values: {},
})
/**
 * The id comes from the position, so two things at the same spot need different ids before they go
 * into one level.
 */
export const thing = (x: number, y: number): Item => ({
  id: `at ${x},${y}`,
  product: { dbId: 'd', type: 'productFurniture' },
  pos: { x, y, z: 0 },
  angle: 0,
  size: { x: 500, y: 500, z: 500 },
  values: {},
})
export const paper: Surface = { ...bare, material: { dbId: 'paper', type: 'productMaterial' } }
/** Of all rooms, in m², the smallest first. */
export const areas = (level: Level) =>
  [...roomFaces(level).values()].map(f => Math.round(f.area / 1e4) / 100).sort((a, b) => a - b)
/** Where an opening stands on the plan, whatever wall carries it now. */
export const place = (level: Level, id: string) => {
  const opening = level.openings.find(o => o.id === id)
  // An opening that is gone, or whose wall is, gives undefined instead of a place.
  const axis = opening && outlineOf(level).walls.get(opening.wall)?.axis
  return axis && pointAt(axis, opening.at / axis.length).map(Math.round)
}

/**
 * `a-b` and `c-d` are split at `e` and `f`, which makes seven walls and rooms of 16.24 and 27.84
 * m². The door at 6000 on `a-b` then stands 3000 along the part from `e` to `b`.
 */
export const flat = edit(
  plan(
    { a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000], e: [3000, 0], f: [3000, 6000] },
    ['a-b', 'b-c', 'c-d', 'd-a', 'e-f'],
    { openings: [door('a-b', 6000), door('c-d', 2000)] },
  ),
  l => l,
  nameOf,
)
