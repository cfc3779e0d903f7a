/*
 * Checks how walls and their doors behave when a plan is changed, mostly on `flat`, a house of 8 ×
 * 6 m between wall axes with an inner wall at x = 3000. A test hands a change such as `pushWall`
 * or `stretchWall` to `edit`, which tidies the result, and then reads room areas, door places or
 * coverings from it. Areas are clear of the walls, so 200 mm of thickness comes off a distance
 * between axes. An edit with `l => l` changes nothing by itself and serves to split or merge walls
 * that a bare plan leaves crossing or lying on each other.
 */
import { expect, it } from 'vitest'

import { edit, pushWall, removeWalls, splitWall, stretchWall } from './edit'
import { areas, door, flat, hardCases, nameOf, place, plan } from './fixtures'
import type { P } from './geometry'
import { outlineOf } from './outline'
import { bare } from './rooms'
import type { Opening, Wall } from './types'
import { lengthOf, measuredSide } from './wallLength'

it('leaves a door where it is when an inner wall is pushed past it', () => {
  // The push by -1500 leaves `a-b` 1500 long, so a door at 2200 lies past its end. The one by
  // -3000 leaves no length at all, which `holdOpenings` has to handle without a usable axis.
  for (const by of [-1500, -3000]) {
    const house = { ...flat, openings: [door('a-b', 2200)] }
    const pushed = edit(house, l => pushWall(l, 'e-f', [by, 0]), nameOf)
    expect(place(pushed, 'door a-b')).toEqual([2200, 0])
  }
  // The wall that takes it over may run the other way.
  const parted = plan({ a: [0, 0], b: [8000, 0], e: [3000, 0], f: [3000, 6000] }, ['a-e', 'b-e', 'e-f'], {
    openings: [door('a-e', 2200)],
  })
  // `b-e` starts at x = 8000, so the same spot is 8000 - 2200 = 5800 along it. Both sides flip
  // because the new carrier runs against the old one.
  expect(edit(parted, l => pushWall(l, 'e-f', [-1500, 0]), nameOf).openings).toMatchObject([
    { wall: 'b-e', at: 5800, wallSide: -1, openingSide: -1 },
  ])
})

// Reversing the list puts `e-f` ahead of `d-a`, so the outer wall can't win by its place in the
// plan: `pushWall` has to move the pushed wall to the end. Both doors end up at (0, 3000), and the
// one of the outer wall remains.
it('lets an inner wall go into the outer one that it is pushed onto', () => {
  const walls = flat.walls.map(w => (w.id === 'e-f' ? { ...w, thickness: 70 } : w))
  const house = { ...flat, walls: walls.toReversed(), openings: [door('d-a', 3000), door('e-f', 3000)] }
  const pushed = edit(house, l => pushWall(l, 'e-f', [-3000, 0]), nameOf)
  expect(pushed.walls.map(({ id }) => id)).not.toContain('e-f')
  expect(pushed.walls.find(({ id }) => id === 'd-a')?.thickness).toBe(200)
  expect(pushed.openings.map(({ id }) => id)).toEqual(['door d-a'])
})

it('pushes an inner wall along the walls that it ends on', () => {
  // The 500 along the wall has no effect, as `pushWall` takes just the part of the push at right
  // angles to it. The wall lands at x = 4000 and gives two rooms of 3.8 × 5.8 m.
  const pushed = edit(flat, l => pushWall(l, 'e-f', [1000, 500]), nameOf)
  expect(areas(pushed)).toEqual([22.04, 22.04])
  expect(pushed.walls).toHaveLength(flat.walls.length)
  expect(place(pushed, 'door a-b')).toEqual(place(flat, 'door a-b'))
  expect(place(pushed, 'door c-d')).toEqual([6000, 6000])
})

it('builds a step where one part of a straight wall is pushed', () => {
  for (const by of [-1000, 1000]) {
    const pushed = edit(flat, l => pushWall(l, 'a-b', [0, by]), nameOf)
    // The left room is 2.8 m wide and becomes 6.8 or 4.8 m deep; the right one keeps its 4.8 × 5.8
    // m. An end left loose would mean that the step didn't close.
    expect(areas(pushed)).toEqual([by < 0 ? 19.04 : 13.44, 27.84])
    expect(outlineOf(pushed).loose).toEqual([])
  }
})

it('makes a wall as long as somebody reads it inside the room, by moving the one across its end', () => {
  const ends = [1, -1] as const
  const bent = plan({ a: [0, 0], b: [4000, 0], c: [8000, 1500], d: [8000, 6000], e: [4000, 6000], f: [0, 6000] }, [
    'a-b',
    'b-c',
    'c-d',
    'd-e',
    'e-f',
    'f-a',
    'b-e',
  ])
  for (const level of [flat, bent, hardCases['any angle, any thickness']])
    for (const { id, bulge } of level.walls)
      for (const end of ends) {
        // The side has to be read afresh for the level at hand, since `stretchWall` starts from
        // its present length. Bent walls are skipped because `stretchWall` returns the level
        // unchanged for them.
        const side = measuredSide(level, id)
        if (!side || bulge) continue
        const wanted = lengthOf(side) + 100
        const longer = edit(level, l => stretchWall(l, side, wanted, end), nameOf)
        const now = measuredSide(longer, id)
        // With 0 digits the length may be off by less than 0.5 mm, which leaves room for the 0.1
        // mm at which `stretchWall` stops.
        expect(now && lengthOf(now), `${id}, end ${end}`).toBeCloseTo(wanted, 0)
      }
  const [top] = flat.walls.filter(w => w.from === 'e' && w.to === 'b')
  const side = measuredSide(flat, top.id)
  // The side grows from 4800 to 5800 and takes the right outer wall along: 5.8 × 5.8 m = 33.64,
  // while the left room stays as it was.
  expect(side && areas(edit(flat, l => stretchWall(l, side, 5800, 1), nameOf))).toEqual([16.24, 33.64])
  // The outer wall on which an inner one ends stays straight.
  const inner = measuredSide(flat, 'e-f')
  expect(inner && areas(edit(flat, l => stretchWall(l, inner, 6800, 1), nameOf))).toEqual([19.04, 32.64])
  // One that ended in the room parts it once it is as long as the room.
  const corners: Record<string, P> = {
    a: [0, 0],
    b: [8000, 0],
    c: [8000, 6000],
    d: [0, 6000],
    e: [0, 2000],
    f: [5000, 2000],
  }
  const begun = edit(plan(corners, ['a-b', 'b-c', 'c-d', 'd-a', 'e-f']), l => l, nameOf)
  const open = measuredSide(begun, 'e-f')
  // From the inner face at x = 100, 7800 mm reach to the face of the opposite wall at 7900. The
  // room is parted only because `intoWall` then carries the loose end on to the axis at 8000.
  expect(open && areas(edit(begun, l => stretchWall(l, open, 7800, 1), nameOf))).toHaveLength(2)
  const slanted = plan({ a: [0, 0], b: [8000, 3000], e: [4000, 1500], f: [4000, 6000] }, ['a-b', 'e-f'])
  const parted = edit(slanted, l => l, nameOf)
  const short = measuredSide(parted, 'e-f')
  const longer = short && edit(parted, l => stretchWall(l, short, 5000, -1), nameOf)
  // The two halves of the slanted wall become one again only if they are still in line, so a
  // single wall left over proves that the stretch didn't bend it.
  expect(longer && edit(longer, l => removeWalls(l, ['e-f']), nameOf).walls).toHaveLength(1)
  // Between round walls, no place of its end makes this one so short: the end doesn't leave the house in search of it.
  const round = edit(hardCases['round walls'], l => l, nameOf)
  const between = outlineOf(round).walls.get('a-b')?.sides[0]
  const shorter = between && stretchWall(round, between, 128, 1)
  expect(shorter && Math.max(...shorter.corners.map(({ x }) => Math.abs(x)))).toBe(8000)
})

it('splits a wall beside its door, and joins it again when the wall that ended there goes', () => {
  const [carrier] = flat.openings
  // The door stands 3000 along a part of 5000 and is 900 wide. A cut in the middle, at 2500, is
  // 500 away from its centre and so just clears the 450 of its half width.
  const split = edit(flat, l => splitWall(l, carrier.wall), nameOf)
  expect(split.walls).toHaveLength(flat.walls.length + 1)
  expect(place(split, carrier.id)).toEqual(place(flat, carrier.id))
  const joined = edit(flat, l => removeWalls(l, ['e-f']), nameOf)
  expect(joined.walls).toHaveLength(4)
  expect(areas(joined)).toEqual([45.24])
  for (const o of flat.openings) expect(place(joined, o.id)).toEqual(place(flat, o.id))
  // A part that runs the other way gives up its direction, and its door still opens as it did. A wall that gets longer
  // at its start keeps its door where that is.
  const joinedFrom = (walls: string[], carrier: string) => {
    const parted = plan({ a: [0, 0], b: [8000, 0], e: [3000, 0], f: [3000, 6000] }, [...walls, 'e-f'], {
      openings: [door(carrier, 2000)],
    })
    return edit(parted, l => removeWalls(l, ['e-f']), nameOf).openings
  }
  // The door is at x = 8000 - 2000 = 6000. `a-e` comes first in the list, so it is the wall that
  // survives, and its direction counts.
  expect(joinedFrom(['a-e', 'b-e'], 'b-e')).toMatchObject([{ wall: 'a-e', at: 6000, wallSide: -1, openingSide: -1 }])
  // Here `e-b` survives and now starts at `a`, 3000 earlier, so 2000 becomes 5000.
  expect(joinedFrom(['e-b', 'a-e'], 'e-b')).toMatchObject([{ wall: 'e-b', at: 5000 }])
})

it.each<[string, string, boolean, Partial<Opening>]>([
  ['the other way', 'h-e', false, { at: 1000 }],
  ['the same way', 'e-h', true, { at: 2000, wallSide: -1, openingSide: -1 }],
])(
  'makes one wall of two between joined rooms that runs %s, with the covering and the door of both',
  (_, wall, isTurned, at) => {
    const [left, right] = ['left', 'right'].map(dbId => ({
      ...bare,
      material: { dbId, type: 'productMaterial' as const },
    }))
    // `b` and `e` share a place, as do `c` and `h`, so the rooms touch along two separate walls
    // that lie on each other.
    const corners: Record<string, P> = {
      ...{ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000] },
      ...{ e: [4000, 0], f: [8000, 0], g: [8000, 3000], h: [4000, 3000] },
    }
    // The first side faces into the room where a wall follows the ring clockwise. `e-h` runs
    // against the ring of the right room, so its covering goes on the second side.
    const walls = [
      ...['a-b', 'b-c', 'c-d', 'd-a'].map(id => [id, { sides: [left, bare] }]),
      ...['e-f', 'f-g', 'g-h'].map(id => [id, { sides: [right, bare] }]),
      [wall, { sides: isTurned ? [bare, right] : [right, bare] }],
    ] as [string, Partial<Wall>][]
    const joined = edit(plan(corners, walls, { openings: [{ ...door(wall, 0), ...at }] }), l => l, nameOf)
    const seen = outlineOf(joined).faces.map(({ sides }) =>
      sides.map(({ wall, index }) => wall.sides[index].material?.dbId).join(' '),
    )
    expect(seen.sort(), 'coverings around each room').toEqual(['left left left left', 'right right right right'])
    // `h-e` starts at y = 3000 and `e-h` at y = 0, so 1000 and 2000 are the same spot. `b-c` runs
    // like `e-h`, and therefore both cases must end with the same door.
    expect(joined.openings).toMatchObject([{ wall: 'b-c', at: 2000, wallSide: -1, openingSide: -1 }])
  },
)
