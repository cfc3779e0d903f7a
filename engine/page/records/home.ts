import { covering } from '../../fixtures/products'
import { plan } from '../../plan/fixtures'
import type { Item, Level, Opening, Ref, Room, Thing } from '../../plan/types'

/** A home in which nothing can be mistaken for anything else: no two walls, rooms or pieces are alike. */

/** The coverings of its walls and floors. */
export const finishes = {
  oak: covering('oakBoards'),
  clay: covering('plaster #c99b7d', 0.7),
  slate: covering('largeTiles #cfc8bb'),
}
const { oak, clay, slate } = finishes
export const idOf = ({ material }: { material?: Ref }) => material?.dbId ?? ''

const room = (id: string, type: number, inside: [number, number], floor = oak): Room => {
  return { id, name: id, type, inside, floor, ceiling: clay }
}
const product = (dbId: string): Ref => ({ dbId, type: 'productFurniture' })
const put = (id: string, kind: string, [x, y, z]: number[], degrees: number, size: number[]): Item => ({
  id,
  product: product(kind),
  pos: { x, y, z },
  angle: (degrees * Math.PI) / 180,
  size: { x: size[0], y: size[1], z: size[2] },
  values: {},
})
const set = (id: string, wall: string, at: number, size: number[], more: Partial<Opening>): Opening => {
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

export const ground: Level = {
  ...plan({ a: [0, 0], b: [4300, 0], c: [7600, 0], d: [6700, 5100], e: [4300, 5100], f: [0, 5100] }, [
    ['a-b', { thickness: 300 }],
    ['b-c', { thickness: 260, sides: [clay, slate] }],
    ['c-d', { thickness: 340 }],
    ['d-e', { thickness: 180, height: 1300 }],
    ['e-f', { thickness: 220 }],
    ['f-a', { thickness: 400, slope: { height: 1400, depth: 900 } }],
    ['b-e', { thickness: 120, sides: [slate, clay] }],
  ]),
  id: 'ground',
  height: 2700,
  rooms: [room('living', 15, [2000, 2500]), room('study', 4, [5500, 2500], slate)],
  openings: [
    set('door', 'b-e', 1900, [830, 2050, 0], { openingSide: -1 }),
    set('window', 'a-b', 1600, [1300, 1150, 900], { wallSide: -1 }),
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
export const loft: Level = {
  ...plan({ g: [0, 0], h: [5200, 0], i: [4300, 4700] }, ['g-h', ['h-i', { bulge: 0.2 }], 'i-g']),
  id: 'loft',
  name: 'Loft',
  levelNumber: 1,
  height: 2400,
  rooms: [room('attic', 4, [3500, 1500])],
  floorPlan: { url: 'picture', opacity: 0.4, mmPerPixel: 13, x: -500, y: -300, width: 600, height: 470 },
}

/** A thing of the ground floor by its name: "b-e" is a wall, "b-e/0" one of its sides, "living/ceiling" what it says. */
export function thingOf(name: string): Thing {
  const [id, part] = name.split('/')
  const has = (things: { id: string }[]) => things.some(thing => thing.id === id)
  if (part === 'ceiling') return { type: 'ceiling', id }
  if (part) return { type: 'wallSide', id, side: part === '0' ? 0 : 1 }
  if (has(ground.items)) return { type: 'item', id }
  if (has(ground.openings)) return { type: 'opening', id }
  if (has(ground.walls)) return { type: 'wall', id }
  return { type: has(ground.corners) ? 'corner' : 'floor', id }
}
