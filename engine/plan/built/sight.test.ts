/*
 * Checks what `unseenFrom` leaves out of a furnished flat, seen from the living room and from
 * outside.
 */
import { expect, it } from 'vitest'

import { unseenFrom } from './sight'
import { flat } from '../../fixtures/flat'

const level = flat.levels[0]
/**
 * Only openings whose id starts with 'door' are ever closed; the others still let one look
 * through.
 */
const wallsOf = (closed: boolean, x: number, y: number) =>
  unseenFrom(level, [x, y], opening => closed && opening.id.startsWith('door'))

it('leaves out what closed doors hide, and only that', () => {
  const unseen = wallsOf(true, 3000, 6000)
  // Kitchen and hall are open to the living room.
  expect([...(unseen?.rooms ?? [])].sort()).toEqual(['bath', 'bedroom', 'study'])
  // A wall goes only if the rooms on both its sides are hidden. `e-f` borders the living room and
  // stays.
  expect(unseen?.walls.has('c-h')).toBe(true)
  expect(unseen?.walls.has('e-f')).toBe(false)
  // Seen through a window, an outer wall must not be missing.
  expect(unseen?.walls.has('a-b')).toBe(false)
  const left = level.items.filter(item => !unseen?.items.has(item.id)).map(item => item.id)
  expect(left).toContain('sofa-1')
  expect(left.some(id => id.startsWith('bathtub'))).toBe(false)
})

it('shows the whole house when its doors are open, or from outside', () => {
  expect(wallsOf(false, 3000, 6000)?.rooms.size).toBe(0)
  // No indoor room contains this eye, so the answer is undefined, not empty sets.
  expect(wallsOf(true, 3000, 9800)).toBeUndefined()
})
