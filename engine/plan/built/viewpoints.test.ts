/*
 * Checks viewpointsOf in two kinds of room: those of the shared flat, whose obstacles are worked
 * out once, and small plans built on the spot with one opening each. Where direction matters, the
 * tests get it from a view's eye and sight and compare it with walls, a door leaf or footprints.
 * The last cases project footprints through a three.js camera, so that height counts too. Tests
 * that take only the first view depend on the list being sorted best first.
 */
import { PerspectiveCamera, Vector3 } from 'three'
import { expect, it } from 'vitest'

import { viewpointsOf } from './viewpoints'
import { footprintOf, obstaclesOf, rayTo, walked } from './walking'
import { flat } from '../../fixtures/flat'
import { put } from '../../fixtures/products'
import { plan } from '../fixtures'
import { distance, type P } from '../geometry'
import { bare, roomAt } from '../rooms'

const [level] = flat.levels
const obstacles = obstaclesOf(level)
const walls = obstacles.filter(({ isWall }) => isWall)

it('finds a place to look at every room from, inside it and clear of its furniture', () => {
  for (const room of level.rooms) {
    const views = viewpointsOf(level, room, 3, obstacles)
    // Holds even if no place on the grid is free, as viewpointsOf then falls back to the room's
    // `inside`; a room without a face would give none.
    expect(views.length).toBeGreaterThan(0)
    for (const { eye } of views) {
      expect(roomAt(level, [eye.x, eye.y])?.id).toBe(room.id)
      // The step is zero, so any shift comes from `walked` itself and not from walking.
      const stays = walked([eye.x, eye.y], [0, 0], obstacles)
      expect(distance(stays, [eye.x, eye.y])).toBeLessThan(5)
    }
  }
})

it.each([
  ['living', 'sofa'],
  ['bedroom', 'bed'],
  ['kitchen', 'kitchenIsland'],
])('has the room before the camera in the %s, never a wall, and shows the %s first', (id, kind) => {
  const room = level.rooms.find(other => other.id === id)
  const views = (room ? viewpointsOf(level, room, 3, obstacles) : []).map(({ eye, sight }) => ({
    at: [eye.x, eye.y] as const,
    turn: Math.atan2(sight.y - eye.y, sight.x - eye.x),
  }))
  for (const { at, turn } of views)
    for (const aside of [-0.25, 0, 0.25]) {
      // 0.25 rad is about 14° to either side, well within the 35° that half a picture spans.
      const way = [Math.cos(turn + aside), Math.sin(turn + aside)] as const
      expect(Math.min(...walls.map(({ outline }) => rayTo(at, way, outline)))).toBeGreaterThan(2500)
    }
  // If the room's id is unknown, `views` is empty and the loop above checks nothing, but this line
  // throws.
  const [{ at, turn }] = views
  // The cosine makes directions on both sides of ±π compare as near: 3.1 and -3.1 differ by 6.2,
  // yet its cosine is 0.997.
  const isInView = level.items
    .filter(item => item.id.startsWith(`${kind}-`) && roomAt(level, [item.pos.x, item.pos.y]) === room)
    .map(({ pos }) => Math.cos(Math.atan2(pos.y - at[1], pos.x - at[0]) - turn) > Math.cos(0.6))
  // Exactly one such thing must be in the room, with its middle in view; an empty list fails too.
  expect(isInView).toEqual([true])
})

it('leaves a door that opens into a small kitchen out of the picture, and offers no view twice', () => {
  const [sample] = flat.levels[0].items
  // The door's middle is at x 1700 and its width 830, so it spans x 1285 to 2115, and the leaf
  // below hangs from 2115.
  const kitchen = plan({ a: [0, 0], b: [3400, 0], c: [3400, 3000], d: [0, 3000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'kitchen', name: '', type: 12, inside: [1600, 1500], floor: bare, ceiling: bare }],
    items: [{ ...sample, angle: 0, pos: { x: 1600, y: 400, z: 0 }, size: { x: 2400, y: 630, z: 900 } }],
    openings: [{ ...flat.levels[0].openings[0], wall: 'c-d', at: 1700, width: 830, altitude: 0, wallSide: 1 }],
  })
  const views = viewpointsOf(kitchen, kitchen.rooms[0])
  // Its hinge is at the right, seen from the room.
  const leaf: P[] = [
    [2115, 2900],
    [1930, 2090],
  ]
  for (const { eye, sight } of views)
    for (const aside of [-0.5, -0.25, 0, 0.25, 0.5]) {
      const turn = Math.atan2(sight.y - eye.y, sight.x - eye.x) + aside
      // Infinity means that the ray misses the leaf altogether.
      expect(rayTo([eye.x, eye.y], [Math.cos(turn), Math.sin(turn)], leaf)).toBe(Infinity)
    }
  // A Set compares objects by identity, so views are compared as text.
  expect(new Set(views.map(view => JSON.stringify(view))).size).toBe(views.length)
})

it('always has something in front in a nearly empty room, and cuts neither the chair nor the picture on the wall', () => {
  const [sample] = flat.levels[0].items
  // The chair is worth about 0.87 and the picture 0.3, together far below `fewThings`, so steeper
  // pictures are tried as well.
  const chair = { ...sample, angle: -0.8, pos: { x: 1000, y: 1000, z: 0 }, size: { x: 700, y: 750, z: 800 } }
  const picture = {
    ...sample,
    id: 'picture',
    angle: 0,
    pos: { x: 3300, y: 120, z: 1300 },
    size: { x: 500, y: 30, z: 700 },
  }
  const room = plan({ a: [0, 0], b: [5200, 0], c: [5200, 4400], d: [0, 4400] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [2600, 2200], floor: bare, ceiling: bare }],
    items: [chair, picture],
    openings: [{ ...flat.levels[0].openings[0], wall: 'd-a', at: 2200, width: 1400, height: 1300, altitude: 900 }],
  })
  const views = viewpointsOf(room, room.rooms[0])
  const cornersSeen = views.map(({ eye, sight }) =>
    [chair, picture].map(
      item =>
        footprintOf(item).filter(([x, y]) => {
          const turn = Math.atan2(y - eye.y, x - eye.x) - Math.atan2(sight.y - eye.y, sight.x - eye.x)
          return Math.cos(turn) > Math.cos((35 * Math.PI) / 180)
        }).length,
    ),
  )
  expect(views.length).toBeGreaterThan(1)
  for (const [ofChair, ofPicture] of cornersSeen) {
    expect(ofChair).toBe(4)
    // The picture may be missing or whole, but a count from 1 to 3 means that the edge cuts it.
    expect([0, 4]).toContain(ofPicture)
  }
})

it('shows the whole bed of a small bedroom first, not its wardrobe', () => {
  const [sample] = flat.levels[0].items
  // The bed is worth about 2.26 and the wardrobe 0.51. Their sum of 2.78 is just under 3, which
  // gives an `extra` of only 0.4.
  const bed = { ...sample, angle: 0, pos: { x: 2225, y: 1180, z: 0 }, size: { x: 1680, y: 2120, z: 1050 } }
  const wardrobe = {
    ...sample,
    id: 'wardrobe',
    angle: Math.PI / 2,
    pos: { x: 4040, y: 1725, z: 0 },
    size: { x: 1800, y: 600, z: 2200 },
  }
  const room = plan({ a: [0, 0], b: [4450, 0], c: [4450, 3450], d: [0, 3450] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 4, inside: [700, 2800], floor: bare, ceiling: bare }],
    items: [bed, wardrobe],
    openings: [{ ...flat.levels[0].openings[0], wall: 'a-b', at: 2225, width: 1800, height: 1300, altitude: 900 }],
  })
  const [{ eye, sight }] = viewpointsOf(room, room.rooms[0])
  const turn = Math.atan2(sight.y - eye.y, sight.x - eye.x)
  const isInPicture = ([x, y]: P) => Math.cos(Math.atan2(y - eye.y, x - eye.x) - turn) > Math.cos((35 * Math.PI) / 180)
  expect(footprintOf(bed).filter(isInPicture).length).toBe(4)
  expect(footprintOf(wardrobe).filter(isInPicture).length).toBe(0)
})

const square = (width: number): P[] => [
  [0, 0],
  [width, 0],
  [width, width],
  [0, width],
]
const angled: P[] = [
  [0, 0],
  [5200, 0],
  [5200, 2240],
  [2240, 2240],
  [2240, 4480],
  [0, 4480],
]

// In the narrow ones, the foot nearest to the camera may be cut off.
it.each([
  ['toilet in the middle of a small bathroom', square(2600), 1, 3, put('toilet', 1650, 1900, 0)],
  ['toilet before a wall', square(2600), 1, 4, put('toilet', 2150, 1900, 90)],
  ['sofa in a living room', square(5100), 0, 4, put('sofa', 2550, 650, 0)],
  ['sofa in an angled kitchen', angled, 5, 3, put('sofa', 1130, 2270, 90)],
])('shows the only thing in a room down to its feet: a %s', (_name, outline, windowed, feet, thing) => {
  const names = outline.map((_, i) => String(i))
  // Wall i runs from corner i to the next, and the modulo closes the outline: with six corners the
  // last is `5-0`. `windowed` is an index into this list.
  const walls = names.map((name, i) => `${name}-${names[(i + 1) % names.length]}`)
  const room = plan(Object.fromEntries(outline.map((corner, i) => [names[i], corner])), walls, {
    rooms: [{ id: 'room', name: '', type: 15, inside: [500, 500], floor: bare, ceiling: bare }],
    items: [thing],
    openings: [
      { ...flat.levels[0].openings[0], wall: walls[windowed], at: 1300, width: 1200, height: 1300, altitude: 900 },
    ],
  })
  const [{ eye, sight }] = viewpointsOf(room, room.rooms[0])
  // Half of 43° has a tangent of 0.394, the `half` of viewpoints.ts; times 16/9 it is 0.7, or 35°
  // to either side.
  const camera = new PerspectiveCamera(43, 16 / 9, 10, 10_000)
  // In three.js y points up, in the plan z does, so the two are swapped. That mirrors the picture,
  // which doesn't matter to the symmetric limits below.
  camera.position.set(eye.x, eye.z, eye.y)
  camera.lookAt(sight.x, sight.z, sight.y)
  // `project` reads the camera's inverse world matrix, which `lookAt` alone leaves out of date.
  camera.updateMatrixWorld()
  const seen = footprintOf(thing).filter(([x, y]) => {
    const at = new Vector3(x, 0, y).project(camera)
    // Corners behind the camera can also land between -1 and 1 across the picture, but their z is
    // above 1.
    return Math.abs(at.x) < 1 && Math.abs(at.y) < 1 && at.z < 1
  })
  expect(seen.length).toBeGreaterThanOrEqual(feet)
})
