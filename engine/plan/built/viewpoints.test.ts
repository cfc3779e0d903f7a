import { expect, it } from 'vitest'

import { viewpointsOf } from './viewpoints'
import { obstaclesOf, rayTo, walked } from './walking'
import { flat } from '../../fixtures/flat'
import { distance } from '../geometry'
import { roomAt } from '../rooms'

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
