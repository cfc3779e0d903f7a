/*
 * Checks that walls turn into outlines without gaps or overlaps, and that rooms and openings
 * survive changes to the walls. The first group builds levels from corners and wall pairs and
 * compares counts, areas and straightness. The second edits a settled level and looks at the
 * names, faces and openings that come out. Both use `unaccounted`, the share by which walls and
 * faces together differ from the enclosed area. Random cases come from a seeded generator, so a
 * failure repeats on the next run.
 */
import { describe, expect, it } from 'vitest'

import { moveCorners, edit } from './edit'
import { door, flat, hardCases, nameOf, plan } from './fixtures'
import { areaOf, type P } from './geometry'
import { outlineOf, pieceOutline, piecesOf, roomFaces } from './outline'
import { planar } from './planar'
import { keepRooms } from './rooms'
import type { Level } from './types'

const settle = (level: Level) => keepRooms(level, planar(level), nameOf)
/**
 * The seed is the running state, so an additional draw anywhere shifts the cases after it. It must
 * not be 0, which would stay 0.
 */
const random = (seed: number) => () => {
  seed = (seed * 16807) % 2147483647
  return seed / 2147483647
}

/** Walls and faces together fill exactly what the outermost line encloses: nothing overlaps, nothing gapes. */
function unaccounted(level: Level): number {
  const outline = outlineOf(level)
  // Piece outlines run in the direction that areaOf counts as negative, hence the subtraction; the
  // outer line below is treated alike.
  const walls = level.walls.reduce(
    (sum, wall) => sum + piecesOf(level, wall).reduce((s, piece) => s - areaOf(pieceOutline(piece)), 0),
    0,
  )
  const faces = outline.faces.reduce((sum, face) => sum + face.area, 0)
  // Sides that look into none of the outline's faces make up the outer border.
  const outside = new Set(
    [...outline.walls.values()].flatMap(w => w.sides).filter(side => !side.face || !outline.faces.includes(side.face)),
  )
  let around = 0
  while (outside.size) {
    const [first] = outside
    const line: P[] = []
    // The delete is also the end test: it returns false once `next` leads back to a side already
    // taken. Walls that don't hang together give several such lines, one for each round of the
    // outer loop.
    for (let side = first; outside.delete(side); side = side.next)
      line.push(...side.line, ...side.end.slice(1, -1).reverse())
    around -= areaOf(line)
  }
  return Math.abs(around - walls - faces) / around
}

describe('outlines', () => {
  it.each([
    ['thin wall ends on another', 7, [22.42, 22.42], 0],
    ['room inside a room', 8, [3.24, 40.4], 0],
    ['loose walls', 7, [44.46], 3],
    ['walls cross', 16, [10.64, 10.64, 10.64, 10.64], 4],
    ['not closed', 4, [], 2],
    ['any angle, any thickness', 9, undefined, 0],
    ['round walls', 7, undefined, 1],
    ['narrow angle', 5, undefined, 0],
  ] as const)('%s', (name, walls, areas, loose) => {
    const level = settle(hardCases[name])
    const outline = outlineOf(level)
    expect(level.walls).toHaveLength(walls)
    expect(outline.loose).toHaveLength(loose)
    // From square millimetres to square metres with two decimals, sorted so that the order of
    // faces doesn't matter. Rows with undefined areas skip this check.
    if (areas) expect(outline.faces.map(f => Math.round(f.area / 1e4) / 100).sort((a, b) => a - b)).toEqual(areas)
    expect(level.rooms).toHaveLength(outline.faces.length)
    expect(unaccounted(level)).toBeLessThan(1e-3)
  })

  it.each([0, -130, 40])('keeps walls straight where a room beside the house begins %d mm off its corner', top => {
    const house: Record<string, P> = {
      a: [0, 0],
      b: [6000, 0],
      c: [6000, 6000],
      d: [0, 6000],
      e: [0, 3000],
      f: [6000, 3000],
    }
    // There is no wall g-j, because b-c of the house closes this room. Its walls meet b-c close to
    // corner b and 70 mm past f, so neighbouring joints run into each other.
    const room: Record<string, P> = { g: [6000, top], h: [9000, top], i: [9000, 3070], j: [6000, 3070] }
    const level = settle(plan({ ...house, ...room }, ['a-b', 'b-c', 'c-d', 'd-a', 'e-f', 'g-h', 'h-i', 'i-j']))
    const sides = [...outlineOf(level).walls.values()].flatMap(wall => wall.sides)
    // These walls run along x or y, so one of the two coordinates has to agree at both ends of a
    // line.
    const isStraight = ({ line: [[x, y], [toX, toY]] }: (typeof sides)[number]) =>
      Math.min(Math.abs(x - toX), Math.abs(y - toY)) < 0.01
    // Comparing the crooked lines with an empty list, rather than counting them, shows their
    // coordinates when it fails.
    expect(sides.filter(side => !isStraight(side)).map(side => side.line)).toEqual([])
    expect(unaccounted(level)).toBeLessThan(1e-6)
  })

  it('meets cleanly for walls of any thickness at any angle from 15° on', () => {
    const r = random(11)
    for (let k = 0; k < 1500; k++) {
      const count = 2 + Math.floor(r() * 4)
      const angles = Array.from({ length: count }, () => r() * 2 * Math.PI).sort((a, b) => a - b)
      // The last angle is compared with the first across the full turn: 0.1 and 6.2 are only 0.18
      // apart.
      const narrowest = Math.min(...angles.map((a, i) => (i + 1 < count ? angles[i + 1] : angles[0] + 2 * Math.PI) - a))
      // 15° is about 0.262 rad.
      if (narrowest < 0.26) continue
      const corners: Record<string, P> = { o: [0, 0] }
      angles.forEach((a, i) => (corners[`p${i}`] = [Math.cos(a) * 3000, Math.sin(a) * 3000]))
      const level = plan(
        corners,
        angles.map((_, i) => [`o-p${i}`, { thickness: [70, 100, 200, 350, 500][Math.floor(r() * 5)] }]),
      )
      // Angles and thicknesses go into the message, since they are all that is needed to rebuild a
      // failing case.
      expect(unaccounted(level), JSON.stringify(level.walls.map((w, i) => [angles[i], w.thickness]))).toBeLessThan(1e-6)
    }
  })
})

describe('rooms', () => {
  const named = {
    ...flat,
    rooms: flat.rooms.map(room => ({ ...room, name: room.inside[0] < 3000 ? 'Kitchen' : 'Living' })),
  }
  // Areas are in whole square metres, and a room without a face shows 0.
  const names = (level: Level) =>
    level.rooms.map(r => `${r.name} ${Math.round((roomFaces(level).get(r.id)?.area ?? 0) / 1e6)}`).sort()

  it('hands an opening on to its part of a split wall', () => {
    // It was put into a-b, 6 m from a.
    const wall = flat.walls.find(w => w.id === flat.openings[0].wall)
    expect(wall?.id).not.toBe('a-b')
    // The part begins 3000 mm from a, so 6000 along the whole wall becomes 3000 along the part.
    expect(flat.openings[0].at).toBeCloseTo(3000)
  })

  it.each([
    ['narrower where the wall is short', 4000, { at: 2000, width: 2400 }, 2000, { at: 1000, width: 1800 }],
    ['beside it where there is space', 8000, { at: 1200, width: 1600 }, 1300, { at: 900, width: 1600 }],
  ])('keeps a window that a new wall is drawn up to, %s', (_, length, place, to, expected) => {
    const window = { ...door('a-b', 0), ...place, id: 'window', altitude: 900 }
    const before = settle(
      plan({ a: [0, 0], b: [length, 0], c: [length, 3000], d: [0, 3000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
        openings: [window],
      }),
    )
    const drawn = plan({ e: [to, 0], f: [to, 3000] }, ['e-f'])
    const after = edit(before, l => ({
      ...l,
      corners: [...l.corners, ...drawn.corners],
      walls: [...l.walls, ...drawn.walls],
    }))
    expect(after.rooms).toHaveLength(2)
    // In the first case 100 to 1900 is left before the new wall, so 2400 shrinks to 1800 around
    // 1000. In the second, 100 to 1200 is too short for 1600, but past the wall the window fits
    // from 1400 to 3000; its middle at 2200 is 900 from the new corner at 1300.
    expect(after.openings).toEqual([expect.objectContaining({ id: 'window', ...expected })])
  })

  it('keeps names when a room is split, joined, opened and closed again', () => {
    const split = edit(named, l => ({
      ...l,
      corners: [...l.corners, { id: 'g', x: 3000, y: 2000 }, { id: 'h', x: 8000, y: 2000 }],
      walls: [...l.walls, { ...l.walls[0], id: 'new', from: 'g', to: 'h' }],
    }))
    // The larger part keeps the name and the smaller one gets a new one.
    expect(names(split)).toEqual(['Kitchen 16', 'Living 18', 'Room 9'])
    expect(names(edit(split, l => ({ ...l, walls: l.walls.filter(w => w.id !== 'new') })))).toEqual([
      'Kitchen 16',
      'Living 28',
    ])
    const open = edit(named, l => ({ ...l, walls: l.walls.filter(w => w.id !== 'd-a') }))
    // An opened room stays in the list without a face, so its name is still there when the wall
    // returns.
    expect(names(open)).toEqual(['Kitchen 0', 'Living 28'])
    expect(names(edit(open, l => ({ ...l, walls: [...l.walls, ...named.walls.filter(w => w.id === 'd-a')] })))).toEqual(
      ['Kitchen 16', 'Living 28'],
    )
  })

  it('knows its rooms while walls are dragged over their middles', () => {
    const r = random(3)
    const corners: Record<string, P> = {}
    const walls: string[] = []
    for (let x = 0; x <= 5; x++)
      for (let y = 0; y <= 4; y++) {
        corners[`${x}${y}`] = [x * 4000, y * 3500]
        if (x) walls.push(`${x - 1}${y}-${x}${y}`)
        if (y) walls.push(`${x}${y - 1}-${x}${y}`)
      }
    const base = settle(plan(corners, walls))
    const former = roomFaces(base)
    for (let k = 0; k < 120; k++) {
      const wall = base.walls[Math.floor(r() * base.walls.length)]
      // Between 1200 and 2400 mm either way: enough to pass the middle of a room of 4000 by 3500,
      // too little to reach its far wall.
      const by = (r() < 0.5 ? -1 : 1) * (1200 + r() * 1200)
      // Corner ids are two digits with x first. Equal first digits mean a wall along y, which has
      // to move along x.
      const upright = wall.from[0] === wall.to[0]
      // Each round starts from `base` again, so shifts don't add up.
      const moved = edit(base, l => moveCorners(l, [wall.from, wall.to], upright ? by : 0, upright ? 0 : by))
      const faces = roomFaces(moved)
      // No two rooms may end up with the same face.
      expect(new Set(faces.values()).size).toBe(faces.size)
      expect(unaccounted(moved)).toBeLessThan(1e-3)
      for (const room of base.rooms) {
        // Wall id and side index together tell the two sides of a wall apart, so a room that
        // jumped to its neighbour wouldn't match by their common wall. The dragged wall doesn't
        // count.
        const rest = former
          .get(room.id)
          ?.sides.filter(s => s.wall.id !== wall.id)
          .map(s => `${s.wall.id} ${s.index}`)
        const now = faces.get(room.id)?.sides.map(s => `${s.wall.id} ${s.index}`)
        // One former side is enough, as others may be lost to the drag. A room without a face
        // gives undefined and fails.
        expect(
          now?.some(side => rest?.includes(side)),
          `${room.id} after ${wall.id} by ${by}`,
        ).toBe(true)
      }
    }
  })
})
