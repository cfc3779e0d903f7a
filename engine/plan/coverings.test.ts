/*
 * Checks which side of a wall a tap means, and how far a covering then spreads. Sides are told
 * apart by the face they look at, since their index depends on the direction in which the wall was
 * drawn. Faces are compared by identity, so these checks need `outlineOf` to give the same faces
 * again for the same level.
 */
import { expect, it } from 'vitest'

import { sideMeant, withSurface } from './coverings'
import { edit } from './edit'
import { flat, nameOf, paper, plan } from './fixtures'
import type { P } from './geometry'
import { outlineOf, roomFaces, type Side } from './outline'
import { bare } from './rooms'
import type { Thing } from './types'

it('covers the side of a wall that a finger is nearer to from above, but none that lies outside or beyond the edited room', () => {
  const faceAt = (wall: string, x: number, editedRoom?: string) => {
    const thing = sideMeant(flat, wall, [x, 2000], editedRoom)
    return thing.type === 'wallSide' ? outlineOf(flat).walls.get(wall)?.sides[thing.side].face : undefined
  }
  const [left, right] = [faceAt('e-f', 2990), faceAt('e-f', 3010)]
  expect(left).not.toBe(right)
  // An outer wall has a room on one side only, so that side is meant even when the finger is
  // beyond the axis.
  for (const x of [-90, 90]) expect(faceAt('d-a', x)).toBe(left)
  for (const x of [7910, 8090]) expect(faceAt('b-c', x)).toBe(right)
  // The edited room wins over the nearer side.
  for (const [room, face] of roomFaces(flat)) for (const x of [2990, 3010]) expect(faceAt('e-f', x, room)).toBe(face)

  const sidesWith = (thing: Thing) => withSurface(flat, thing, paper).walls.find(({ id }) => id === 'e-f')?.sides
  expect(sidesWith({ type: 'wallSide', id: 'e-f', side: 0 })).toEqual([paper, bare])
  expect(sidesWith({ type: 'wallSide', id: 'e-f', side: 1 })).toEqual([bare, paper])
  expect(sidesWith({ type: 'wall', id: 'e-f' })).toEqual([paper, paper])
})

it('covers a wall from end to end as one sees it from its room, though partitions behind it part it', () => {
  const room: Record<string, P> = {
    a: [0, 0],
    b: [9000, 0],
    c: [9000, 3000],
    d: [0, 3000],
    e: [9000, 6000],
    f: [0, 6000],
  }
  const partitions: Record<string, P> = { g: [2000, 3000], h: [2000, 6000], i: [5000, 3000], j: [5000, 6000] }
  const walls = ['a-b', 'b-c', 'c-d', 'd-a', 'c-e', 'e-f', 'f-d', 'g-h', 'i-j']
  const home = edit(plan({ ...room, ...partitions }, walls), l => l, nameOf)
  const all = [...outlineOf(home).walls.values()].flatMap(({ sides }) => sides)
  // The two sides of a wall run in opposite directions, so this picks one side of each part: from
  // x 9000 by way of 5000 and 2000 to 0, which gives 4000, 3000 and 2000.
  const parts = all.filter(({ axis: { a, b } }) => a[1] === 3000 && b[1] === 3000 && a[0] > b[0])
  const lengths = (sides: Side[]) => sides.map(({ axis }) => axis.length).sort()
  const coveredWith = ({ wall: { id }, index: side }: Side) => {
    const covered = withSurface(home, { type: 'wallSide', id, side }, paper).walls
    // Looks through the sides of all walls, so that paper which spread too far would show up as
    // well.
    return lengths(all.filter(({ wall, index }) => covered.find(w => w.id === wall.id)?.sides[index] === paper))
  }
  expect(lengths(parts)).toEqual([2000, 3000, 4000])
  for (const part of parts) {
    expect(coveredWith(part), 'parts of the wall covered from its room').toEqual(lengths(parts))
    // From behind, the next side around the room is a partition at a right angle, which ends the
    // straight run after one part.
    expect(coveredWith(part.other), 'parts covered from behind').toEqual(lengths([part]))
  }
})
