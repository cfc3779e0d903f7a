/*
 * Checks where a pointing finger lands on the walls of one room. Each case sends a ray from an eye
 * through a target, hands it to `pointedAt` with the room's sides, and compares the wall and place
 * found.
 */
import { expect, it } from 'vitest'

import { pointedAt } from './onWalls'
import { plan } from '../fixtures'
import { outlineOf } from '../outline'
import { nearestSide } from '../place'
import type { Vec } from '../types'

// Two rooms of 4 × 3 m beside each other; the eye sees the lower walls from behind.
const level = plan({ a: [0, 0], b: [4000, 0], c: [8000, 0], d: [8000, 3000], e: [4000, 3000], f: [0, 3000] }, [
  'a-b',
  'b-c',
  'c-d',
  'd-e',
  'e-f',
  'f-a',
  'b-e',
])
const room = outlineOf(level)
  .walls.get('a-b')
  ?.sides.find(({ face }) => face)?.face
const above: Vec = { x: 2000, y: 9000, z: 9000 }
const inside: Vec = { x: 2000, y: 2000, z: 1600 }
const wallLine = level.walls[0].thickness / 2

// `at` lists just the coordinates that matter to a case. In the corner, the place is kept 1 mm off
// the wall's end, hence `wallLine + 1`.
it.each<[finger: string, eye: Vec, towards: Vec, wall: string, at: Partial<Vec>, own?: string]>([
  ['on the wall', above, { x: 1000, y: wallLine, z: 1500 }, 'a-b', { x: 1000, y: wallLine, z: 1500 }],
  ['over its top', above, { x: 1000, y: wallLine, z: 4000 }, 'a-b', { x: 1000, y: wallLine, z: level.height }],
  ['on the floor before it', above, { x: 1000, y: 500, z: 0 }, 'a-b', { y: wallLine, z: 0 }],
  [
    'round the corner',
    above,
    { x: 4000 - wallLine, y: 1500, z: 1000 },
    'b-e',
    { x: 4000 - wallLine, y: 1500, z: 1000 },
  ],
  ['in a corner', above, { x: wallLine, y: wallLine, z: 1000 }, 'f-a', { x: wallLine, y: wallLine + 1 }],
  ['on a wall that turns its back', above, { x: 2000, y: 3000, z: 100 }, 'a-b', { z: 0 }],
  ['over the top of its own wall', above, { x: 1000, y: 3000 - wallLine, z: 1500 }, 'e-f', { x: 1000, z: 1500 }, 'e-f'],
  ['at eye height', inside, { x: 3000, y: wallLine, z: 2000 }, 'a-b', { x: 3000, z: 2000 }],
  ['at the ceiling', inside, { x: 3000, y: 1000, z: level.height }, 'a-b', { z: level.height }],
])('what hangs stays in the room with the finger %s', (_, eye, towards, wall, at, own) => {
  // Not normalised: the ray reaches the target at 1 and runs on beyond it. So a finger on the
  // floor meets the wall below 0, and the height is clamped to 0.
  const way = { x: towards.x - eye.x, y: towards.y - eye.y, z: towards.z - eye.z }
  const sides = room?.sides ?? []
  const hungOn = sides.find(side => side.wall.id === own)
  const found = pointedAt(sides, level.height, eye, way, 0, hungOn)
  expect(found?.side.wall.id).toBe(wall)
  // Where two walls meet, what is dragged would else go round the corner.
  expect(found && nearestSide(level, [found.at.x, found.at.y])?.side).toBe(found?.side)
  for (const [axis, value] of Object.entries(at)) expect(found?.at[axis as keyof Vec]).toBeCloseTo(value, 0)
})

it('tells a height only on walls that show more than their edge', () => {
  const shown = (eye: Vec, x: number) => {
    const way = { x: x - eye.x, y: 100 - eye.y, z: 1500 - eye.z }
    return pointedAt(room?.sides.filter(side => side.wall.id === 'a-b') ?? [], level.height, eye, way, 0)?.showsHeight
  }
  expect(shown(above, 1000)).toBe(true)
  // The ray goes 500 mm towards the wall but 8000 along it while falling 7500: 500 × 10,977 ≈ 5.5
  // million stays below 0.18 × 8000 × 7500 = 10.8 million. The next eye is as close to the wall,
  // but almost level with its target, so up and along stay apart.
  expect(shown({ x: 9000, y: 600, z: 9000 }, 1000)).toBe(false)
  expect(shown({ x: 3500, y: 600, z: 1600 }, 1000)).toBe(true)
})
