/*
 * Checks where the names of rooms are put, in plain rooms, after a wall was pushed and in an
 * L-shaped room.
 */
import { expect, it } from 'vitest'

import { edit, pushWall } from './edit'
import { flat, nameOf } from './fixtures'
import { shapedRoom } from './shapes'
import type { Level } from './types'

it('has the names of rooms in their middles, also after a wall moved, and clear of the walls around a corner', () => {
  const names = (level: Level) => level.rooms.map(({ inside }) => inside.map(Math.round)).sort(([a], [b]) => a - b)
  expect(names(flat)).toEqual([
    [1500, 3000],
    [5500, 3000],
  ])
  // The wall between the rooms moves by 1000, so each middle moves by half of that.
  expect(names(edit(flat, l => pushWall(l, 'e-f', [1000, 0]), nameOf))).toEqual([
    [2000, 3000],
    [6000, 3000],
  ])
  const { corners, room } = shapedRoom({ name: 'Kitchen', type: 12, shape: 'L270', surface: 12 })
  const [x, y] = room.inside
  expect(Math.min(...corners.map(corner => Math.hypot(corner.x - x, corner.y - y)))).toBeGreaterThan(1000)
})
