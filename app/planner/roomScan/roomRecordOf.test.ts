/*
 * Feeds an L-shaped scan with imprecise wall ends to `roomRecordOf`, once in each direction, and
 * checks corners, inside point, openings and items.
 */
import { expect, test } from 'vitest'

import { roomRecordOf, type Scan } from './roomRecordOf'

test('walls that nearly meet enclose a room, and what is in it keeps its place', () => {
  // An L whose upper left quarter is missing, walked around both ways.
  const outline = [
    [2, 0],
    [4, 0],
    [4, 4],
    [0, 4],
    [0, 2],
    [2, 2],
  ] as const
  // Each end is off by 0.1 m, so two ends at a corner lie about 141 mm apart, below the 300 mm at
  // which they merge. The modulo joins the last point to the first.
  const walls: Scan['walls'] = outline.map(([x, y], i) => {
    const [nextX, nextY] = outline[(i + 1) % outline.length]
    return { from: [x + 0.1, y], to: [nextX, nextY - 0.1], height: 2.5 }
  })
  const openings = [{ product: 'window', wall: 2, at: 1.5, width: 0.9, height: 1.2, altitude: 0.8 }]
  const objects: Scan['objects'] = [{ product: 'sofa', at: [3, 3, 0], angle: 1, size: [2, 0.9, 0.8] }]

  for (const way of [walls, walls.map(({ from, to, height }) => ({ from: to, to: from, height }))]) {
    const record = roomRecordOf({ walls: way, openings, objects })
    expect(record.corners).toHaveLength(6)
    for (const { id } of record.corners)
      expect(record.walls.filter(({ from, to }) => from === id || to === id)).toHaveLength(2)
    // The corner in which the arms of the L meet.
    const [x, y] = record.room.inside
    // In the exact L, 4 - a = √2 · (a - 2) gives a ≈ 2.83 m. The tolerance covers the shifted ends
    // and the 200 mm search grid.
    expect(Math.hypot(x - 2850, y - 2850)).toBeLessThan(300)
    const sizes = { width: 900, height: 1200, altitude: 800 }
    expect(record.openings).toEqual([expect.objectContaining({ wall: record.walls[2].id, at: 1500, ...sizes })])
    const place = { pos: { x: 3000, y: 3000, z: 0 }, angle: 1, size: { x: 2000, y: 900, z: 800 } }
    expect(record.items).toEqual([expect.objectContaining(place)])
  }
})
