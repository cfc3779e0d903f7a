import { normalsOf, smoothed, type Mesh, type Point } from './mesh'
import { waves } from './noise'

/**
 * Cloth that finds its own shape: its threads keep their length while it falls onto what is below, or is stuffed until
 * it is full. Folds and puckers come from that. The same cloth always settles in the same way.
 */
export interface Fabric {
  positions: number[]
  triangles: number[]
  /**
   * pairs of corners with their length and how much they give: 0 = a thread, larger = only stiffness against bending
   */
  links: [a: number, b: number, length: number, give: number][]
  /** where two pieces are sewn together, side by side */
  seam?: number[][]
}

/** How high things reach, seen from above: what cloth lies on. */
export interface Heights {
  x: number
  z: number
  cell: number
  columns: number
  rows: number
  y: Float32Array
}

interface Settling {
  steps: number
  /** m/s², downwards */
  pull?: number
  /** what the stuffing fills, m³: only for closed bodies */
  volume?: number
  below?: Heights
  /** the cloth's own thickness */
  gap?: number
  /** 0 = slides like silk, 1 = stays where it touches */
  grip?: number
  /** a cushion's seams: piping keeps them near z = 0 and from crinkling */
  seam?: number[][]
  /** the part of its speed that it keeps */
  lively?: number
  /** 0 = can't be pushed together at all */
  soft?: number
}

const step = 1 / 180

export function settle(
  { positions, triangles, links }: Fabric,
  { steps, pull = 0, volume = 0, below, gap = 0.004, grip = 0.5, seam = [], lively = 0.97, soft = 1 }: Settling,
): number[] {
  const p = Float64Array.from(positions),
    speed = new Float64Array(p.length),
    before = new Float64Array(p.length),
    slope = new Float64Array(p.length)
  const from = Int32Array.from(links, l => l[0] * 3),
    to = Int32Array.from(links, l => l[1] * 3),
    rest = Float64Array.from(links, l => l[2]),
    give = Float64Array.from(links, l => l[3] / (step * step))
  const start = volume ? volumeOf(p, triangles) : 0
  for (let n = 0; n < steps; n++) {
    before.set(p)
    for (let i = 0; i < p.length; i += 3) {
      speed[i + 1] -= pull * step
      for (let c = 0; c < 3; c++) p[i + c] += speed[i + c] * step
    }
    if (volume) fill(p, slope, triangles, start + (volume - start) * Math.min(1, (n + 1) / (steps * 0.6)))
    for (let k = 0; k < from.length; k++) {
      const a = from[k],
        b = to[k],
        x = p[b] - p[a],
        y = p[b + 1] - p[a + 1],
        z = p[b + 2] - p[a + 2]
      const length = Math.sqrt(x * x + y * y + z * z) || 1e-9
      // pushed together, cloth wrinkles finer than its threads here: it resists less than when it is pulled
      const share = (length - rest[k]) / (length * (2 + give[k] + (length < rest[k] ? soft : 0)))
      p[a] += x * share
      p[a + 1] += y * share
      p[a + 2] += z * share
      p[b] -= x * share
      p[b + 1] -= y * share
      p[b + 2] -= z * share
    }
    for (const side of seam) straighten(p, side)
    if (below) keepAbove(p, before, below, gap, grip)
    for (let i = 0; i < p.length; i++) speed[i] = Math.min(3, Math.max(-3, (p[i] - before[i]) / step)) * lively
  }
  return [...p]
}

function straighten(p: Float64Array, side: number[]) {
  const last = side.length - 1
  for (const i of side) p[i * 3 + 2] *= 0.8
  for (let k = 1; k < last; k++) {
    const reach = Math.min(5, k, last - k),
      a = side[k - reach] * 3,
      b = side[k] * 3,
      c = side[k + reach] * 3
    for (const n of [0, 1]) p[b + n] += ((p[a + n] + p[c + n]) / 2 - p[b + n]) * 0.3
  }
}

/** Out of what is below by the shortest way: up, or aside where it is steep. */
function keepAbove(
  p: Float64Array,
  before: Float64Array,
  { x, z, cell, columns, rows, y }: Heights,
  gap: number,
  grip: number,
) {
  const high = (i: number, j: number) => (i < 0 || j < 0 || i >= columns || j >= rows ? 0 : y[j * columns + i])
  for (let k = 0; k < p.length; k += 3) {
    const a = (p[k] - x) / cell,
      b = (p[k + 2] - z) / cell,
      i = Math.floor(a),
      j = Math.floor(b),
      s = a - i,
      t = b - j
    const floor =
      (high(i, j) * (1 - s) + high(i + 1, j) * s) * (1 - t) +
      (high(i, j + 1) * (1 - s) + high(i + 1, j + 1) * s) * t +
      gap
    const deep = floor - p[k + 1]
    if (deep <= 0) continue
    let aside = deep,
      [dx, dz] = [0, 0]
    if (deep > cell) {
      for (let r = 1; r <= 5 && r * cell < aside; r++) {
        for (const [ux, uz] of around) {
          if (high(Math.round(a + ux * r), Math.round(b + uz * r)) + gap > p[k + 1]) continue
          aside = r * cell
          ;[dx, dz] = [ux * cell, uz * cell]
          break
        }
      }
    }
    if (dx || dz) {
      p[k] += dx * 0.6
      p[k + 2] += dz * 0.6
      p[k + 1] -= (p[k + 1] - before[k + 1]) * grip * 0.3
    } else {
      p[k + 1] += Math.min(deep, 0.03)
      p[k] -= (p[k] - before[k]) * grip
      p[k + 2] -= (p[k + 2] - before[k + 2]) * grip
    }
  }
}
const around = Array.from({ length: 8 }, (_, i) => [Math.cos((i * Math.PI) / 4), Math.sin((i * Math.PI) / 4)])

export function heightAt({ x, z, cell, columns, rows, y }: Heights, px: number, pz: number): number | undefined {
  const column = Math.round((px - x) / cell),
    row = Math.round((pz - z) / cell)
  return column >= 0 && row >= 0 && column < columns && row < rows ? y[row * columns + column] : undefined
}

export function heightsOf(meshes: Pick<Mesh, 'positions' | 'indices'>[], cell: number): Heights {
  const low = [Infinity, Infinity],
    high = [-Infinity, -Infinity]
  for (const { positions: p } of meshes) {
    for (let i = 0; i < p.length; i += 3) {
      low[0] = Math.min(low[0], p[i])
      high[0] = Math.max(high[0], p[i])
      low[1] = Math.min(low[1], p[i + 2])
      high[1] = Math.max(high[1], p[i + 2])
    }
  }
  const [x, z] = [low[0] - cell, low[1] - cell],
    columns = Math.ceil((high[0] - x) / cell) + 2,
    rows = Math.ceil((high[1] - z) / cell) + 2,
    y = new Float32Array(columns * rows)
  for (const { positions: p, indices } of meshes) {
    for (let t = 0; t < indices.length; t += 3) {
      const a = indices[t] * 3,
        b = indices[t + 1] * 3,
        c = indices[t + 2] * 3
      const ax = (p[a] - x) / cell,
        az = (p[a + 2] - z) / cell,
        bx = (p[b] - x) / cell,
        bz = (p[b + 2] - z) / cell,
        cx = (p[c] - x) / cell,
        cz = (p[c + 2] - z) / cell
      const area = (bx - ax) * (cz - az) - (cx - ax) * (bz - az)
      // only what looks up carries anything
      if (area > -1e-9) continue
      for (let j = Math.ceil(Math.min(az, bz, cz)); j <= Math.max(az, bz, cz); j++) {
        for (let i = Math.ceil(Math.min(ax, bx, cx)); i <= Math.max(ax, bx, cx); i++) {
          const u = ((i - ax) * (cz - az) - (cx - ax) * (j - az)) / area,
            v = ((bx - ax) * (j - az) - (i - ax) * (bz - az)) / area
          if (u < -1e-6 || v < -1e-6 || u + v > 1.000001) continue
          const at = j * columns + i
          y[at] = Math.max(y[at], p[a + 1] + u * (p[b + 1] - p[a + 1]) + v * (p[c + 1] - p[a + 1]))
        }
      }
    }
  }
  // a cell wider at each step down: cloth doesn't cling to an edge
  const wider = y.map((v, at) =>
    Math.max(v, y[at - 1] ?? 0, y[at + 1] ?? 0, y[at - columns] ?? 0, y[at + columns] ?? 0),
  )
  return { x, z, cell, columns, rows, y: wider }
}

export function volumeOf(p: ArrayLike<number>, t: number[]) {
  let sum = 0
  for (let i = 0; i < t.length; i += 3) {
    const a = t[i] * 3,
      b = t[i + 1] * 3,
      c = t[i + 2] * 3
    sum +=
      p[a] * (p[b + 1] * p[c + 2] - p[b + 2] * p[c + 1]) +
      p[a + 1] * (p[b + 2] * p[c] - p[b] * p[c + 2]) +
      p[a + 2] * (p[b] * p[c + 1] - p[b + 1] * p[c])
  }
  return sum / 6
}

/** Presses the skin outwards until the body holds as much as wanted. */
function fill(p: Float64Array, slope: Float64Array, t: number[], wanted: number) {
  slope.fill(0)
  for (let i = 0; i < t.length; i += 3) {
    const a = t[i] * 3,
      b = t[i + 1] * 3,
      c = t[i + 2] * 3
    const ux = p[b] - p[a],
      uy = p[b + 1] - p[a + 1],
      uz = p[b + 2] - p[a + 2],
      vx = p[c] - p[a],
      vy = p[c + 1] - p[a + 1],
      vz = p[c + 2] - p[a + 2]
    const nx = uy * vz - uz * vy,
      ny = uz * vx - ux * vz,
      nz = ux * vy - uy * vx
    for (const k of [a, b, c]) {
      slope[k] += nx
      slope[k + 1] += ny
      slope[k + 2] += nz
    }
  }
  let sum = 0
  for (let i = 0; i < slope.length; i++) sum += slope[i] * slope[i]
  const share = ((wanted - volumeOf(p, t)) * 6 * 0.25) / (sum || 1)
  for (let i = 0; i < p.length; i++) p[i] += slope[i] * share
}

/** A flat piece of `across` × `down` cells with its threads; `at` says where it begins, `size` how large it is cut. */
export function cut(
  across: number,
  down: number,
  [w, l]: [number, number],
  at: (u: number, v: number) => Point,
  stiff = 2e-5,
): Fabric {
  const positions: number[] = [],
    triangles: number[] = [],
    row = across + 1
  for (let j = 0; j <= down; j++) for (let i = 0; i <= across; i++) positions.push(...at(i / across, j / down))
  for (let j = 0; j < down; j++) {
    for (let i = 0; i < across; i++) {
      const a = j * row + i,
        b = a + 1,
        c = a + row,
        d = c + 1
      triangles.push(...((i + j) % 2 ? [a, c, b, b, c, d] : [a, c, d, a, d, b]))
    }
  }
  return { positions, triangles, links: threads(across, down, w / across, l / down, (i, j) => j * row + i, stiff) }
}

function threads(
  across: number,
  down: number,
  x: number,
  y: number,
  index: (i: number, j: number) => number,
  stiff: number,
): Fabric['links'] {
  const links: Fabric['links'] = [],
    slant = Math.hypot(x, y)
  for (let j = 0; j <= down; j++) {
    for (let i = 0; i <= across; i++) {
      const a = index(i, j)
      if (i < across) links.push([a, index(i + 1, j), x, 0])
      if (j < down) links.push([a, index(i, j + 1), y, 0])
      if (i < across && j < down)
        links.push([a, index(i + 1, j + 1), slant, 2e-6], [index(i + 1, j), index(i, j + 1), slant, 2e-6])
      if (i < across - 1) links.push([a, index(i + 2, j), x * 2, stiff])
      if (j < down - 1) links.push([a, index(i, j + 2), y * 2, stiff])
    }
  }
  return links
}

/** Two equal pieces sewn together at their edges, in x and y. */
export function sewn(
  across: number,
  down: number,
  w: number,
  h: number,
  { seed = 1, stiff = 2e-5, thick = 0.01, taper = 0 } = {},
): Fabric {
  const positions: number[] = [],
    triangles: number[] = [],
    front = new Map<number, number>(),
    back = new Map<number, number>(),
    row = across + 1
  const add = (i: number, j: number, side: number) => {
    const u = i / across,
      v = j / down,
      rim = i === 0 || j === 0 || i === across || j === down
    // cut a little narrower towards the corners, as tailors do, or they would stand out like ears
    const [s, t] = [u * 2 - 1, 1 - v * 2]
    const x = (s * w * (1 - taper * t ** 4 * s * s)) / 2,
      y = (t * h * (1 - taper * s ** 4 * t * t)) / 2,
      z = rim
        ? 0
        : ((side * thick) / 2) *
          ((1 - s * s) * (1 - t * t)) ** 0.5 *
          (1 + 0.25 * waves(u * 6 + seed * 3.1, v * 6 + side + seed))
    positions.push(x, y, z)
    return positions.length / 3 - 1
  }
  for (let j = 0; j <= down; j++) {
    for (let i = 0; i <= across; i++) {
      const rim = i === 0 || j === 0 || i === across || j === down,
        key = j * row + i,
        first = add(i, j, 1)
      front.set(key, first)
      back.set(key, rim ? first : add(i, j, -1))
    }
  }
  const at = (side: Map<number, number>) => (i: number, j: number) => side.get(j * row + i) ?? 0
  const [f, b] = [at(front), at(back)]
  for (let j = 0; j < down; j++) {
    for (let i = 0; i < across; i++) {
      // Each triangle reaches into its piece: one with all corners on the seam would lie in that of the other piece.
      const isCorner = (!i && !j) || (i === across - 1 && j === down - 1)
      const [one, two, three, four] = [
        [i, j],
        [i + 1, j],
        [i, j + 1],
        [i + 1, j + 1],
      ]
      const halves = isCorner
        ? [
            [one, three, four],
            [one, four, two],
          ]
        : [
            [one, three, two],
            [two, three, four],
          ]
      for (const half of halves) {
        triangles.push(...half.map(([column, line]) => f(column, line)))
        triangles.push(...half.toReversed().map(([column, line]) => b(column, line)))
      }
    }
  }
  const links = [f, b].flatMap(side => threads(across, down, w / across, h / down, side, stiff))
  for (const link of links)
    link[2] = Math.hypot(
      positions[link[0] * 3] - positions[link[1] * 3],
      positions[link[0] * 3 + 1] - positions[link[1] * 3 + 1],
    )
  return {
    positions,
    triangles,
    links,
    seam: [
      Array.from({ length: row }, (_, i) => f(i, 0)),
      Array.from({ length: row }, (_, i) => f(i, down)),
      Array.from({ length: down + 1 }, (_, j) => f(0, j)),
      Array.from({ length: down + 1 }, (_, j) => f(across, j)),
    ],
  }
}

/**
 * A sheet with a second side, `thick` apart and closed at its hem. Of what lies on something only the hem is seen from
 * below: `onlyHem` leaves out the rest.
 */
export function thickened(
  positions: number[],
  across: number,
  down: number,
  thick: (u: number, v: number) => number,
  onlyHem = false,
): Mesh {
  const row = across + 1,
    count = row * (down + 1),
    triangles: number[] = []
  for (let j = 0; j < down; j++) {
    for (let i = 0; i < across; i++) {
      const a = j * row + i,
        b = a + 1,
        c = a + row,
        d = c + 1
      triangles.push(a, c, b, b, c, d)
    }
  }
  const normals = normalsOf(positions, triangles)
  const side = (sign: number) =>
    positions.map((v, i) => {
      const corner = Math.floor(i / 3)
      return v + (sign * normals[i] * thick((corner % row) / across, Math.floor(corner / row) / down)) / 2
    })
  const both = [...triangles]
  for (let i = 0; i < triangles.length; i += 3) {
    const cell = Math.floor(i / 6),
      column = cell % across,
      line = Math.floor(cell / across)
    if (onlyHem && column && line && column < across - 1 && line < down - 1) continue
    both.push(triangles[i] + count, triangles[i + 2] + count, triangles[i + 1] + count)
  }
  const rim = [
    ...Array.from({ length: across }, (_, i) => i),
    ...Array.from({ length: down }, (_, j) => j * row + across),
    ...Array.from({ length: across }, (_, i) => down * row + across - i),
    ...Array.from({ length: down }, (_, j) => (down - j) * row),
  ]
  rim.forEach((a, k) => {
    const b = rim[(k + 1) % rim.length]
    both.push(a, b, a + count, b, b + count, a + count)
  })
  return smoothed([...side(1), ...side(-1)], both)
}

const kept = new Map<string, Mesh>()
/** What has settled once is kept: a room has the same cushion several times. */
export function once(key: string, make: () => Mesh): Mesh {
  let mesh = kept.get(key)
  if (!mesh) kept.set(key, (mesh = make()))
  return mesh
}
