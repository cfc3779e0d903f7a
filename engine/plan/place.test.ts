/*
 * Checks where furniture, pictures, windows and doors end up in small made-up levels, with results
 * that can be worked out by hand from wall thickness and item sizes. The shared room is 4000 by
 * 4000 mm between the axes of walls 200 mm thick, so its free floor runs from 100 to 3900. Tests
 * spread that room into a new level with their own items or openings and leave the original as it
 * is, so their order doesn't matter. Lengths are in millimetres, angles in radians.
 */
import { expect, it } from 'vitest'

import { door, flat, plan } from './fixtures'
import { distance } from './geometry'
import {
  beforeWalls,
  besideOriginal,
  footprint,
  freeOnWall,
  freePlace,
  hungBeside,
  nearestSide,
  overlap,
  placeNarrowed,
  placeOpening,
  snapToWalls,
} from './place'
import { bare, mayTouch } from './rooms'
import { surroundings } from './surroundings'
import { turnedOn, turnedTo } from './turned'
import type { Item, Level } from './types'
import { opening, put } from '../fixtures/products'

const room = plan({ a: [0, 0], b: [4000, 0], c: [4000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
  rooms: [{ id: 'room', name: '', type: 15, inside: [2000, 2000], floor: bare, ceiling: bare }],
})
/**
 * Both stand in the very middle of the room, so the sofa begins on top of the table and has to
 * give way.
 */
const [table, sofa] = [put('diningTable', 2000, 2000, 0), put('sofa', 2000, 2000, 0)]
const meets = (one: Item, { items }: Level) => items.some(other => overlap(footprint(one), footprint(other)))
const away = ({ pos }: Item) => Math.hypot(pos.x - 2000, pos.y - 2000)

it('finds the free floor nearest to the middle for what is new', () => {
  const level = { ...room, items: [{ ...table, size: { x: 1600, y: 2800, z: 750 } }] }
  const tall = { ...sofa, size: { x: 2600, y: 900, z: 800 } }
  // The table covers x 1200 to 2800 and y 600 to 3400. Along y that leaves 500 mm, too little for
  // a depth of 900, but along x there are 1100 on either side.
  const placed = freePlace(level, tall)
  expect(meets(placed, level)).toBe(false)
  // A quarter turn brings it beside the table, where it would otherwise have no room at all.
  expect(placed.angle).toBeCloseTo(Math.PI / 2)
  // Places are tried on rings 250 mm apart. The fifth, at 1250, is the first to clear the table:
  // 800 for half of it and 450 for half the turned sofa.
  expect(away(placed)).toBeLessThan(1500)

  // The floor kept clear at this door is 200 + 2 * 700 = 1600 mm deep, so it reaches 800 mm from
  // the wall's axis.
  const doors = { ...room, openings: [opening('door', 'a-b', 2000, 900, 2100, 0)] }
  const atDoor = { ...sofa, pos: { ...sofa.pos, y: 700 } }
  expect(freePlace(doors, atDoor).pos.y - atDoor.size.y / 2).toBeGreaterThan(700)

  const rug = put('rug', 2000, 2000, 0, { depth: 1200, height: 10, width: 1200 })
  // At 10 mm high the rug counts as flat and the table doesn't, so neither is in the other's way.
  expect(freePlace(level, rug)).toEqual(rug)
  expect(freePlace({ ...level, items: [rug] }, { ...rug, id: 'copy' }).pos).not.toEqual(rug.pos)

  const cabinet = put('baseCabinet', 1000, 400, 0, { width: 600, depth: 600 })
  // For a copy, one width to either side is tried right after the place itself: 1000 + 600 = 1600.
  // The edges touch there, which overlap doesn't count.
  expect(freePlace({ ...room, items: [cabinet] }, { ...cabinet, id: 'copy' }).pos).toEqual({ x: 1600, y: 400, z: 0 })
})

it('goes from a full room into the next one, or hides as little there as it can', () => {
  const [one, two] = [2000, 6000].map(x => ({
    ...room.rooms[0],
    id: `room at ${x}`,
    inside: [x, 2000] as [number, number],
  }))
  const level = {
    ...plan({ a: [0, 0], b: [4000, 0], c: [8000, 0], d: [8000, 4000], e: [4000, 4000], f: [0, 4000] }, [
      'a-b',
      'b-c',
      'c-d',
      'd-e',
      'e-f',
      'f-a',
      'b-e',
    ]),
    rooms: [one, two],
    items: [{ ...table, size: { x: 2400, y: 2400, z: 750 } }],
  }
  const chest = { ...sofa, size: { x: 1000, y: 1000, z: 800 } }
  // The table leaves 700 mm to each wall, too little for the chest. Beyond the wall between the
  // rooms, its middle can be at 4100 + 500 = 4600 at the earliest.
  expect(freePlace(level, chest).pos.x).toBeGreaterThan(4500)
  const terrace = { ...level, rooms: [{ ...one, type: 31 }, two] }
  expect(freePlace(terrace, chest).pos.x, 'from a terrace into the house').toBeLessThan(4000)
  const staying = freePlace(level, chest, true)
  expect(staying.pos.x).toBeLessThan(3500)
  // Against the middle of a wall the chest would be at most 1400 mm away, with 10 of its 25 sample
  // points over the table. Towards a corner fewer are covered, so the greater distance shows that
  // least cover wins over nearness.
  expect(away(staying)).toBeGreaterThan(1400)
})

it('stands before a wall what was put near it or into it, and lets go through what is pushed on', () => {
  const at = (y: number) => snapToWalls(room, { ...sofa, pos: { ...sofa.pos, y } }, 60).pos.y
  const [inner, half] = [room.walls[0].thickness / 2, sofa.size.y / 2]
  // Offsets count from standing exactly at the wall. A gap of 50 is within the 60 allowed;
  // negative ones are pushed out while the item's middle is still before the wall's face.
  for (const away of [50, -50, -400]) expect(at(inner + half + away)).toBeCloseTo(inner + half)
  expect(at(inner + half + 300)).toBe(inner + half + 300)
  // Here the middle lies inside the wall, behind the faces of both its sides, so neither side
  // pulls the item back.
  expect(at(-20)).toBeLessThan(0)
})

it('hangs pictures beside windows, curtains and other pictures, on the nearest wall', () => {
  const level = { ...room, openings: [opening('window', 'a-b', 2000, 1400, 1300, 900)] }
  const picture = put('picture', 2000, 900, 0, { width: 500, depth: 20, height: 600 }, 1200)
  const first = freeOnWall(level, picture)
  const second = first && freeOnWall({ ...level, items: [first] }, { ...picture, id: 'second' })
  expect(first?.pos.y).toBeCloseTo(110)
  // Window and picture share heights, 900 to 2200 and 1200 to 1800, so their middles must be (1400
  // + 500) / 2 = 950 mm apart.
  expect(Math.abs((first?.pos.x ?? 0) - 2000)).toBeGreaterThan(945)
  // If either picture found no place, this would be undefined instead of false, so it also proves
  // that both were hung.
  expect(first && second && meets(first, { ...level, items: [second] })).toBe(false)
  // There is room for a picture between a curtain and its wall, but nobody would see it.
  const curtain = put('curtain', 2000, 190, 0, { width: 2400, depth: 120, height: 2400 })
  // The picture's 20 mm would fit between the wall's face at 100 and the curtain at 130, but
  // freeOnWall tests with a depth of at least 100.
  const beside = freeOnWall({ ...level, items: [curtain] }, picture)
  expect(Math.abs((beside?.pos.x ?? 0) - 2000)).toBeGreaterThan(1445)
})

it('makes a window as narrow as the wall needs that was touched, but no narrower than it may be', () => {
  // The window takes 600 to 1600 of the wall. That leaves 100 to 600, with its middle at 350, and
  // 1600 to 3900, with its middle at 2750.
  const level = { ...room, openings: [opening('window', 'a-b', 1100, 1000, 1300, 900)] }
  const wide = opening('window', '', 0, 5000, 1300, 900)
  // Only `least` has to fit at first; the width of 5000 then gives way to that of the whole gap.
  const placed = (x: number, least: number) => placeNarrowed(level, wide, [x, 0], 100, () => true, least)
  expect(placed(3000, 300)).toMatchObject({ wall: 'a-b', at: 2750, width: 2300 })
  expect(placed(300, 300)).toMatchObject({ at: 350, width: 500 })
  expect(placed(300, 600)).toMatchObject({ at: 2750 })
  expect(placed(300, 2400)).toBeUndefined()
})

it('measures around a piece up to what is next to it, and nothing where it touches that', () => {
  const level = { ...room, items: [put('baseCabinet', 1000, 400, 0, { width: 600, depth: 600 })] }
  const measured = (y: number) => {
    const items = level.items.map(item => ({ ...item, pos: { ...item.pos, y } }))
    // One can walk on a rug: it is nothing to stand beside.
    const rug = put('rug', 1400, 1000, 0, { width: 2000, depth: 1400, height: 18 })
    // Nor is what hangs above it.
    const lamp = put('pendantLamp', 2000, y, 0, { width: 400, depth: 400, height: 300 }, 1900)
    const found = surroundings({ ...level, items: [...items, rug, lamp] }, { type: 'item', id: items[0].id })
    return found.map(({ from, to }) => Math.round(distance(from, to))).sort((a, b) => a - b)
  }
  // Behind 500 - 300 - 100 = 100, left 700 - 100 = 600, right 3900 - 1300 = 2600, before it 3900 -
  // 800 = 3100. Counting the lamp would cut the right one to 500.
  expect(measured(500)).toEqual([100, 600, 2600, 3100])
  // Up to 2 mm off the wall still counts as touching, so only three distances remain.
  for (const y of [398, 400, 402]) expect(measured(y), String(y)).toEqual([600, 2600, 3500 - y + 100])
})

it('keeps in its room what is turned at a wall or in a corner, and what hangs between the ends of its wall', () => {
  const inner = room.walls[0].thickness / 2 - 1
  const isInside = (item: Item) => footprint(item).every(p => p.every(at => at > inner && at < 4000 - inner))
  const beside = inner + 1 + sofa.size.y / 2
  for (const x of [2000, inner + 1 + sofa.size.x / 2])
    for (let eighth = 1; eighth < 8; eighth++)
      expect(turnedTo(room, put('sofa', x, beside, 0), (eighth * Math.PI) / 4)).toSatisfy(isInside)
  // Too long to lie across, a piece is turned round.
  const long = { ...sofa, size: { ...sofa.size, x: 3700 } }
  const narrow = plan({ a: [0, 0], b: [4000, 0], c: [4000, 2000], d: [0, 2000] }, ['a-b', 'b-c', 'c-d', 'd-a'])
  const lying = { ...long, pos: { x: 2000, y: 1000, z: 0 } }
  // Between the long walls there are only 1800 mm.
  expect(turnedTo(narrow, lying, Math.PI / 2)).toBeUndefined()
  expect(Math.abs(turnedOn(narrow, lying).angle)).toBeCloseTo(Math.PI)
  // So is what would leave its table for want of room.
  const table = put('tvUnit', 2000, inner + 211, 0, { width: 1800, depth: 420, height: 480 })
  const television = put('television', 2000, inner + 211, 0, { width: 1230, depth: 240, height: 760 }, 480)
  const turned = turnedOn({ ...room, items: [table, television] }, television)
  // A quarter turn would lay 1230 mm across a unit 420 deep, so the half turn is taken and the
  // position stays.
  expect([turned.pos, Math.abs(turned.angle)]).toEqual([television.pos, Math.PI])

  const shelf = put('shelf', 2000, 200, 0, { width: 900, depth: 250, height: 40 }, 1200)
  const hung = (x: number, aside: number) => {
    const wall = nearestSide(room, [x, 100])
    return wall && hungBeside(shelf, wall, aside)
  }
  expect(hung(2000, 300)?.pos.x).toBeCloseTo(2300)
  // From x 200 the wanted -400 becomes 350, the least that keeps half the shelf on the wall: its
  // middle is at 550 and its end at 100.
  for (const x of [200, 3800]) expect(isInside(hung(x, x < 2000 ? -400 : 400) ?? shelf)).toBe(true)
})

it('sets a thing that is carried among walls before the one that it meets, and leaves it where it is beside its end', () => {
  const level = plan({ a: [0, 0], b: [4000, 0] }, ['a-b'])
  const set = (x: number, y: number) => {
    const { pos } = beforeWalls(level, { ...put('chair', x, y, 0), size: { x: 500, y: 500, z: 900 } }, [x, y])
    return [pos.x, pos.y].map(Math.round)
  }
  // Out of the wall means 100 + 250 = 350 from its axis, on the side where the chair is held. At x
  // 5000 the held point is past the wall's end at 4000.
  expect([set(2000, 150), set(2000, -150), set(5000, 150)]).toEqual([
    [2000, 350],
    [2000, -350],
    [5000, 150],
  ])
})

it('copies a door beside it, and from a full wall into the nearest one as thick that has room and may be touched', () => {
  const [first] = flat.openings
  // The door keeps its id, so its own span doesn't count as taken and it can slide by 100.
  expect(placeOpening(flat, first, [6100, 0], 100, () => true)?.at).toBe(first.at + 100)

  // With another thickness, d-a is no choice for a copy that needs a wall like its original's.
  const walls = flat.walls.map(w => (w.id === 'd-a' ? { ...w, thickness: 300 } : w))
  const copyOf = (width: number, roomEdited?: string) => {
    const opening = { ...door('e-f', 3000), width }
    const level = { ...flat, walls, openings: [opening] }
    return besideOriginal(level, { ...opening, id: 'copy' }, thing => mayTouch(level, roomEdited, thing))
  }
  // The narrow copy goes to 3000 + 900 = 3900; 5000 mm fit nowhere beside the original.
  expect([copyOf(900), copyOf(5000)]).toMatchObject([{ wall: 'e-f', at: 3900 }, { wall: 'b-c' }])
  expect(copyOf(5000, flat.rooms.find(({ inside }) => inside[0] < 3000)?.id)).toBeUndefined()
})
