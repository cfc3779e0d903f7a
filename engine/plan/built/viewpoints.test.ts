import { expect, it } from 'vitest'

import { viewpointsOf } from './viewpoints'
import { obstaclesOf, rayTo, walked } from './walking'
import { flat } from '../../fixtures/flat'
import { plan } from '../fixtures'
import { distance, type P } from '../geometry'
import { bare, roomAt } from '../rooms'

const [level] = flat.levels
const obstacles = obstaclesOf(level)
const walls = obstacles.filter(({ isWall }) => isWall)

it('finds a place to look at every room from, inside it and clear of its furniture', () => {
  for (const room of level.rooms) {
    const views = viewpointsOf(level, room, 3, obstacles)
    expect(views.length).toBeGreaterThan(0)
    for (const { eye } of views) {
      expect(roomAt(level, [eye.x, eye.y])?.id).toBe(room.id)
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
      const way = [Math.cos(turn + aside), Math.sin(turn + aside)] as const
      expect(Math.min(...walls.map(({ outline }) => rayTo(at, way, outline)))).toBeGreaterThan(2500)
    }
  const [{ at, turn }] = views
  const isInView = level.items
    .filter(item => item.id.startsWith(`${kind}-`) && roomAt(level, [item.pos.x, item.pos.y]) === room)
    .map(({ pos }) => Math.cos(Math.atan2(pos.y - at[1], pos.x - at[0]) - turn) > Math.cos(0.6))
  expect(isInView).toEqual([true])
})

it('leaves a door that opens into a small kitchen out of the picture, and offers no view twice', () => {
  const [sample] = flat.levels[0].items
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
      expect(rayTo([eye.x, eye.y], [Math.cos(turn), Math.sin(turn)], leaf)).toBe(Infinity)
    }
  expect(new Set(views.map(view => JSON.stringify(view))).size).toBe(views.length)
})
