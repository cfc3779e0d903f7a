/*
 * Draws a lid's triangles, seen from above, into a grid with one byte for each cell. A later
 * question about a point then costs one lookup and no ray. Both functions must agree on the
 * origin, the cell size and the row-by-row order of the bytes.
 */
import type { BufferGeometry } from 'three'

import type { Roof } from './packed'

/**
 * Which places a lid covers: under it the sun comes through windows only, and most rays towards it can be spared. `cell`: how
 * exactly they are known (m).
 */
export function roofOf(lid: BufferGeometry | undefined, cell = 0.1): Roof {
  const corners = lid?.getAttribute('position').array ?? []
  // Zero columns and rows make `isRoofed` false everywhere, and `least` would throw on an empty
  // list.
  if (!corners.length) return { x: 0, z: 0, cell, columns: 0, rows: 0, height: 0, covers: new Uint8Array() }
  const along = (axis: number) => Array.from({ length: corners.length / 3 }, (_, i) => corners[i * 3 + axis])
  const [xs, zs] = [along(0), along(2)]
  const [x, z] = [least(xs), least(zs)]
  const columns = Math.ceil((greatest(xs) - x) / cell)
  const rows = Math.ceil((greatest(zs) - z) / cell)
  const covers = new Uint8Array(columns * rows)
  for (let i = 0; i < xs.length; i += 3) {
    const [a, b, c] = [0, 1, 2].map(k => [(xs[i + k] - x) / cell, (zs[i + k] - z) / cell] as const)
    // The sign of this tells which way round the triangle runs; multiplied by it, the edge tests
    // accept both ways.
    const way = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])
    const isIn = (column: number, row: number) =>
      [
        [a, b],
        [b, c],
        [c, a],
      ].every(([p, q]) => ((q[0] - p[0]) * (row - p[1]) - (q[1] - p[1]) * (column - p[0])) * way >= 0)
    const [left, right] = [Math.min(a[0], b[0], c[0]), Math.max(a[0], b[0], c[0])]
    const [top, bottom] = [Math.min(a[1], b[1], c[1]), Math.max(a[1], b[1], c[1])]
    for (let row = Math.max(0, Math.floor(top)); row < Math.min(rows, bottom); row++)
      for (let column = Math.max(0, Math.floor(left)); column < Math.min(columns, right); column++)
        if (isIn(column + 0.5, row + 0.5)) covers[row * columns + column] = 1
  }
  // The first corner's height stands for the whole lid.
  return { x, z, cell, columns, rows, height: corners[1], covers }
}

export function isRoofed(
  { x: left, z: top, cell, columns, rows, height, covers }: Roof,
  x: number,
  y: number,
  z: number,
) {
  // Rounding down matters left of the grid: -0.05 m at a cell of 0.1 gives -1, which is refused,
  // not 0.
  const column = Math.floor((x - left) / cell)
  const row = Math.floor((z - top) / cell)
  return y < height && column >= 0 && row >= 0 && column < columns && row < rows && !!covers[row * columns + column]
}

const least = (values: readonly number[]) => values.reduce((a, b) => Math.min(a, b))
const greatest = (values: readonly number[]) => values.reduce((a, b) => Math.max(a, b))
