/*
 * Checks the meshes of walls, floors and ceilings by measuring them. `trianglesOf` reads a
 * geometry back into triangles, and the tests add up their areas, heights and normals and compare
 * the sums with what the plan gives. Plans are in millimetres with x and y on the ground; the
 * meshes are in metres, with the height second and the plan's y third.
 */
import type { BufferGeometry } from 'three'
import { describe, expect, it } from 'vitest'

import { ceilingGeometry, floorGeometry, wallGeometry } from './solids'
import { flat } from '../../fixtures/flat'
import { hardCases, plan } from '../fixtures'
import { areaOf } from '../geometry'
import { outlineOf, piecesOf, pieceOutline, roomFaces, straightSpan } from '../outline'
import { planar } from '../planar'
import type { Level, Opening } from '../types'

/** Triangles with their normals, in metres. */
function trianglesOf(geometry: BufferGeometry) {
  const at = geometry.getAttribute('position')
  const normals = geometry.getAttribute('normal')
  return Array.from({ length: at.count / 3 }, (_, t) => {
    const [a, b, c] = [0, 1, 2].map(i => [at.getX(3 * t + i), at.getY(3 * t + i), at.getZ(3 * t + i)])
    const [u, v] = [b.map((x, i) => x - a[i]), c.map((x, i) => x - a[i])]
    const cross = [u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]]
    const normal = [normals.getX(3 * t), normals.getY(3 * t), normals.getZ(3 * t)]
    const area = Math.hypot(...cross) / 2
    // `facing` is the cosine between the normal that follows from the order of the corners and the
    // stored one of the first corner: 1 if they agree, -1 if the triangle is wound the wrong way.
    // A triangle without area gets 0 instead of a division by zero.
    return { a, b, c, normal, area, facing: cross.reduce((s, x, i) => s + x * normal[i], 0) / (2 * area || 1) }
  })
}

/** The space enclosed, if triangles close a body and all face outwards (m³). */
const volumeOf = (geometry: BufferGeometry) =>
  trianglesOf(geometry).reduce(
    (sum, { a, b, c }) =>
      sum +
      (a[0] * (b[1] * c[2] - b[2] * c[1]) + a[1] * (b[2] * c[0] - b[0] * c[2]) + a[2] * (b[0] * c[1] - b[1] * c[0])) /
        6,
    0,
  )

/**
 * `at` is the middle of the opening along the wall. The id is made of wall and place, so two
 * openings at one place would share it.
 */
const opening = (wall: string, at: number, width: number, altitude: number, height: number): Opening => ({
  id: `${wall} ${at}`,
  product: { dbId: 'x', type: 'productFurniture' },
  wall,
  at,
  width,
  height,
  altitude,
  wallSide: 1,
  openingSide: 1,
  values: {},
})

const box = plan({ a: [0, 0], b: [6000, 0], c: [6000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
  height: 2500,
})
const withOpenings = (level: Level): Level => ({
  ...level,
  openings: level.walls.flatMap(wall => {
    const own = outlineOf(level).walls.get(wall.id)
    // A wall without an outline gets an empty span and so no openings.
    const [from, to] = own ? straightSpan(own) : [0, 0]
    const at = (share: number) => from + (to - from) * share
    // Above 2500 mm both fit: their middles lie more than 1000 mm apart, and the half widths of
    // 400 and 350 leave at least 250 mm of wall between them.
    return to - from > 2500 ? [opening(wall.id, at(0.3), 800, 0, 2000), opening(wall.id, at(0.7), 700, 900, 1200)] : []
  }),
})

const surfaces = { floor: box.walls[0].sides[0], ceiling: box.walls[0].sides[0] }

describe('walls', () => {
  const levels = { ...hardCases, 'a furnished home': flat.levels[0] }

  it.each(Object.entries(levels))('show their covered sides outwards: %s', (_, given) => {
    const level = withOpenings(planar(given))
    for (const wall of level.walls) {
      // Slivers of up to 1 mm² are passed over, as rounding can spoil their normals.
      for (const { facing, area } of trianglesOf(wallGeometry(level, wall)))
        if (area > 1e-6) expect(facing).toBeCloseTo(1, 3)
    }
  })

  // Where an arc touches a wall at its tangent, the outline of the stump between them crosses itself.
  it.each(Object.entries(levels).filter(([name]) => name !== 'round walls'))(
    'together fill just the space of the plan’s black parts: %s',
    (_, given) => {
      const level = withOpenings(planar(given))
      for (const wall of level.walls) {
        const pieces = piecesOf(level, wall)
        const filled = pieces.reduce(
          (sum, piece) => sum + (Math.abs(areaOf(pieceOutline(piece))) * (piece.z1 - piece.z0)) / 1e9,
          0,
        )
        const faces = trianglesOf(wallGeometry(level, wall))
        // The volume from level faces alone: tops add their area times their height, undersides
        // subtract theirs. Above a door of 0.8 × 0.2 m, from 2 m up to 2.5 m, that is 0.16 × 2.5 -
        // 0.16 × 2 = 0.08 m³. Upright faces add nothing, and an underside at height 0 wouldn't
        // either.
        const tops = faces.filter(f => f.normal[1] > 0.5).reduce((sum, f) => sum + f.area * f.a[1], 0)
        const bottoms = faces.filter(f => f.normal[1] < -0.5).reduce((sum, f) => sum + f.area * f.a[1], 0)
        expect(tops - bottoms).toBeCloseTo(filled, 2)
      }
    },
  )

  it('leave holes where doors and windows are, closed at their edges', () => {
    const level = { ...box, openings: [opening('a-b', 3000, 1000, 900, 1200)] }
    const wall = level.walls[0]
    // Only faces on one long side count, so that the hole of 1 × 1.2 m shows once.
    const [whole, cut] = [box, level].map(l =>
      trianglesOf(wallGeometry(l, wall))
        .filter(f => f.normal[2] > 0.9)
        .reduce((sum, f) => sum + f.area, 0),
    )
    expect(whole - cut).toBeCloseTo(1.2, 3)
    // The bounds on x leave out the wall's own ends, near 0 and 6 m.
    const jambs = trianglesOf(wallGeometry(level, wall)).filter(
      f => Math.abs(f.normal[0]) > 0.9 && f.a[0] > 1 && f.a[0] < 5,
    )
    expect(jambs.reduce((sum, f) => sum + f.area, 0)).toBeCloseTo(2 * 1.2 * 0.2, 3)
    // They look into the hole.
    for (const jamb of jambs) expect(Math.sign(jamb.normal[0])).toBe(Math.sign(3 - jamb.a[0]))
  })

  it('folded away, end below a window’s sill and leave the way through a door free', () => {
    const level = { ...box, openings: [opening('a-b', 1500, 900, 0, 2000), opening('a-b', 4000, 1000, 900, 1200)] }
    const faces = trianglesOf(wallGeometry({ ...level, walls: [level.walls[0]] }, level.walls[0], 100))
    expect(Math.max(...faces.flatMap(f => [f.a[1], f.b[1], f.c[1]]))).toBeCloseTo(0.1)
    // Whether the stub has a top at this place along the wall: some upward triangle must reach
    // across it.
    const over = (x: number) =>
      faces.some(f => f.normal[1] > 0.5 && Math.min(f.a[0], f.b[0], f.c[0]) < x && Math.max(f.a[0], f.b[0], f.c[0]) > x)
    // The door around 1.5 m starts at the floor and interrupts the stub. The window's sill at 0.9
    // m lies above the stub's 0.1 m, so the stub runs on below it.
    expect([over(1.5), over(4)]).toEqual([false, true])
  })

  it('end below the slant of a sloped wall beside them, and so does that wall', () => {
    const room = { id: 'r', name: '', type: 4, inside: [3000, 2000] as [number, number], ...surfaces }
    const walls = box.walls.map(wall => (wall.id === 'a-b' ? { ...wall, slope: { height: 1000, depth: 1500 } } : wall))
    const level = { ...box, walls, rooms: [room] }
    // The highest corner between two values of the plan's y, in metres. If no corner lies there
    // the result is -Infinity, so the check fails instead of passing unnoticed.
    const highest = (wall: number, from: number, to: number) =>
      Math.max(
        ...trianglesOf(wallGeometry(level, level.walls[wall]))
          .flatMap(f => [f.a, f.b, f.c])
          .flatMap(([, z, y]) => (y >= from - 1e-4 && y <= to + 1e-4 ? [z] : [])),
      )
    expect(highest(0, -1, 1)).toBeCloseTo(1)
    // The side wall is cut where it meets the sloped one and rises with the slant up to 0.1 + 1.5
    // = 1.6 m, where the next check needs a corner to lie.
    expect(highest(1, -1, 0.1)).toBeCloseTo(1)
    // The line of the sloped wall lies half its thickness before its axis.
    expect(highest(1, 1.6, 1.6)).toBeCloseTo(2.5)
    // The wall opposite meets no sloped wall and keeps its full height.
    expect(highest(2, 3, 5)).toBeCloseTo(2.5)
    for (const wall of level.walls)
      for (const { facing, area } of trianglesOf(wallGeometry(level, wall)))
        if (area > 1e-6) expect(facing).toBeCloseTo(1, 3)
  })

  it('a wall that stands alone is closed all around', () => {
    const level = plan({ a: [0, 0], b: [3000, 0] }, ['a-b'], { height: 2500 })
    // Its underside stands on the floor and is left out; measured from there it adds nothing.
    expect(volumeOf(wallGeometry(level, level.walls[0]))).toBeCloseTo(3 * 0.2 * 2.5, 3)
  })
})

describe('floors and ceilings', () => {
  it.each(Object.entries(hardCases))('cover each room, around what stands in it: %s', (_, given) => {
    const level = planar(given)
    for (const face of outlineOf(level).faces) {
      if (face.gross <= 1) continue
      const room = {
        id: 'r',
        name: '',
        type: 0,
        inside: [0, 0] as [number, number],
        ...surfaces,
      }
      // Floors must look up and ceilings down; `up` turns both into the same check.
      for (const [make, up] of [
        [floorGeometry, 1],
        [ceilingGeometry, -1],
      ] as const) {
        const faces = trianglesOf(make(level, room, face))
        expect(faces.reduce((sum, f) => sum + f.area, 0)).toBeCloseTo(face.area / 1e6, 2)
        for (const f of faces) expect(f.normal[1] * up).toBe(1)
        for (const f of faces) if (f.area > 1e-6) expect(f.facing).toBeCloseTo(1, 3)
      }
    }
  })

  it('reach under a door, each room up to the middle of the wall', () => {
    // This door replaces the flat's own openings, so no other one adds to the floors.
    const level = { ...flat.levels[0], openings: [opening('e-f', 2000, 900, 0, 2000)] }
    const faces = roomFaces(level)
    const areas = ['living', 'bedroom'].map(id => {
      const room = level.rooms.find(r => r.id === id)
      const face = faces.get(id)
      if (!room || !face) throw new Error(`${id} is not closed`)
      // What the floor covers beyond the room's face: 0.9 m of door times half the wall and the
      // overlap, 0.054 m, make 0.0486 m² for each room.
      return trianglesOf(floorGeometry(level, room, face)).reduce((sum, f) => sum + f.area, 0) - face.area / 1e6
    })
    // It lies over the room's own floor by 4 mm.
    for (const more of areas) expect(more).toBeCloseTo(0.9 * (0.05 + 0.004), 3)
  })

  it('slant down to a sloped wall, from one side wall to the other', () => {
    // `b-c` leans outwards by 2 m over 4 m, so the room gets wider away from the sloped wall.
    const level = plan({ a: [0, 0], b: [6000, 0], c: [8000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
      height: 2500,
    })
    level.walls = level.walls.map(wall =>
      wall.id === 'a-b' ? { ...wall, slope: { height: 1000, depth: 1500 } } : wall,
    )
    const [face] = outlineOf(level).faces
    const room = { id: 'r', name: '', type: 4, inside: [3000, 2000] as [number, number], ...surfaces }
    // The slant rises 1.5 m over 1.5 m, so the vertical part of its normals is about -0.71. The
    // flat rest of the ceiling has -1 and drops out.
    const slant = trianglesOf(ceilingGeometry(level, room, face)).filter(f => Math.abs(f.normal[1]) < 0.99)
    for (const { facing } of slant) expect(facing).toBeCloseTo(1, 3)
    // Seen from below, it covers the room between the wall's line and its depth, where the side walls lean outwards too.
    const below = slant.reduce((sum, f) => sum + f.area * -f.normal[1], 0)
    // Both ends are taken in the middle of the slant's depth, at y = 0.1 + 0.75 = 0.85 m, where
    // the width is the mean one. The right end lies at 6 + 0.425 - 0.112 ≈ 6.31 m, since half the
    // thickness of a leaning wall measures more along x. That makes about 6.21 × 1.5 ≈ 9.32 m².
    const [left, right] = [0.1, 6 + 0.85 * 0.5 - 0.1 * Math.hypot(1, 0.5)]
    expect(below).toBeCloseTo((right - left) * 1.5, 2)
  })
})
