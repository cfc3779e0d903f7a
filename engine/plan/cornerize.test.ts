/*
 * Checks that rounding every corner of a room keeps the covering on its inner side.
 */
import { expect, it } from 'vitest'

import { cornerize } from './cornerize'
import { paper, plan } from './fixtures'
import { outlineOf } from './outline'
import { bare } from './rooms'

it.each(['tangent', 'concentric'] as const)('rounds all corners of a room (%s) with its own covering inside', way => {
  // Two walls are drawn against the direction of the others, so their paper is on side 1, and arcs
  // made from them must swap sides.
  const room = plan({ a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }, [
    ['a-b', { sides: [paper, bare] }],
    ['c-b', { sides: [bare, paper] }],
    ['c-d', { sides: [paper, bare] }],
    ['a-d', { sides: [bare, paper] }],
  ])
  const rounded = cornerize(
    room,
    room.walls.map(({ id }) => id),
    way,
  )
  const seen = outlineOf(rounded).faces[0].sides.map(({ wall, index }) => wall.sides[index].material?.dbId ?? 'bare')
  // Four shortened walls and four arcs.
  expect(seen, 'coverings around the room').toEqual(Array.from({ length: 8 }, () => 'paper'))
})
