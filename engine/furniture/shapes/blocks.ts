import type { Detail } from '../types'
import { clamp, sheet, smoothed, smoothstep, type Mesh } from './mesh'
import { waves, waves3 } from './noise'
import { once, settle, volumeOf, type Fabric } from './settle'
import { softened3 } from './turned'

/** All shapes stand on y = 0, their middle over the origin. */

/**
 * A board, post or box. Nothing made by hand has sharp edges: each gets a bevel of `r` that borrows the normals of its
 * neighbours, so it looks round with 44 triangles.
 */
export function block(detail: Detail, w: number, h: number, d: number, r = 0.003): Mesh {
  // the fine edges of books, slats and handles are seen in a photograph only
  if (detail === 'far' || (detail === 'planner' && r < 0.005 && Math.max(w, h, d) < 0.45)) return box(w, h, d)
  r = Math.min(r, w / 2.1, h / 2.1, d / 2.1)
  if (detail === 'photo' && r > 0.012) return rounded(w, h, d, r, 4)
  const half = [w / 2, h / 2, d / 2]
  const mesh: Mesh = { positions: [], normals: [], indices: [] }
  const { positions, normals, indices } = mesh
  // corner number: one bit per axis; three vertices each, one on every face that meets there
  for (let corner = 0; corner < 8; corner++) {
    for (let axis = 0; axis < 3; axis++) {
      for (let c = 0; c < 3; c++) {
        const sign = corner & (1 << c) ? 1 : -1
        positions.push(sign * (half[c] - (c === axis ? 0 : r)) + (c === 1 ? h / 2 : 0))
        normals.push(c === axis ? sign : 0)
      }
    }
  }
  const at = (corner: number, axis: number) => corner * 3 + axis
  for (let axis = 0; axis < 3; axis++) {
    const a = 1 << axis,
      b = 1 << ((axis + 1) % 3),
      c = 1 << ((axis + 2) % 3)
    quad(indices, at(a, axis), at(a | b, axis), at(a | b | c, axis), at(a | c, axis))
    quad(indices, at(0, axis), at(c, axis), at(b | c, axis), at(b, axis))
    // the four edges along this axis join the faces of the two others
    const p = (axis + 1) % 3,
      q = (axis + 2) % 3
    for (const side of [0, b, c, b | c]) {
      const flip = side === b || side === c
      const list = [at(side, p), at(side | a, p), at(side | a, q), at(side, q)] as const
      if (flip) quad(indices, ...list)
      else quad(indices, list[3], list[2], list[1], list[0])
    }
  }
  for (let corner = 0; corner < 8; corner++) {
    const odd = ((corner & 1) + ((corner >> 1) & 1) + ((corner >> 2) & 1)) % 2
    if (odd) indices.push(at(corner, 0), at(corner, 1), at(corner, 2))
    else indices.push(at(corner, 0), at(corner, 2), at(corner, 1))
  }
  return mesh
}

const quad = (indices: number[], a: number, b: number, c: number, d: number) => indices.push(a, b, c, a, c, d)

function box(w: number, h: number, d: number): Mesh {
  const mesh: Mesh = { positions: [], normals: [], indices: [] }
  const half = [w / 2, h / 2, d / 2]
  for (let axis = 0; axis < 3; axis++) {
    for (const sign of [1, -1]) {
      const base = mesh.positions.length / 3
      for (const [s, t] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ]) {
        const p = [0, 0, 0]
        p[axis] = sign * half[axis]
        p[(axis + 1) % 3] = s * half[(axis + 1) % 3] * sign
        p[(axis + 2) % 3] = t * half[(axis + 2) % 3]
        mesh.positions.push(p[0], p[1] + h / 2, p[2])
        mesh.normals.push(axis === 0 ? sign : 0, axis === 1 ? sign : 0, axis === 2 ? sign : 0)
      }
      quad(mesh.indices, base, base + 1, base + 2, base + 3)
    }
  }
  return mesh
}

interface Stuffing {
  /** radius of the edges */
  r?: number
  /** how far the upper side stands out in the middle */
  crown?: number
  /** how deep the cloth lies in folds */
  crease?: number
  seed?: number
}

/** Upholstery: full edges, a bulging top and, in a photograph, a little disorder. */
export function cushion(
  detail: Detail,
  w: number,
  h: number,
  d: number,
  { r = 0.06, crown = 0.02, crease = 0.006, seed = 1 }: Stuffing = {},
): Mesh {
  r = Math.min(r, w / 2.02, h / 2.02, d / 2.02)
  if (detail === 'far') return box(w, h, d)
  if (detail === 'photo' && crown > 0.008 && crease > 0.001) return stuffed(w, h, d, { r, crown, crease, seed })
  const isFull = crown > 0.012
  if (detail === 'planner' && !isFull && r < 0.05) return block(detail, w, h, d, r)
  // while planning, only the side that bulges has corners to spare
  const mesh =
    detail === 'photo'
      ? grid(w, h, d, r, 5, [20, 5, 20])
      : grid(w, h, d, r, 1, isFull ? [3, 1, isUpright(h, d) ? 1 : 3] : [1, 1, 1])
  const p = mesh.positions
  for (let i = 0; i < p.length; i += 3) {
    bulge(p, i, w, h, d, crown)
    if (detail === 'photo' && crease) {
      const x = p[i],
        y = p[i + 1],
        z = p[i + 2]
      const fold =
        waves3(x * 4.5 + seed * 3.7, y * 4.5, z * 4.5 + seed) * 0.6 +
        (1 - Math.abs(waves3(x * 8 + seed, y * 4, z * 8))) * 0.4
      const length = Math.hypot(x, (y - h / 2) * 2, z) || 1
      p[i] += (x / length) * fold * crease
      p[i + 1] += (((y - h / 2) * 2) / length) * fold * crease
      p[i + 2] += (z / length) * fold * crease
    }
  }
  return smoothed(mesh.positions, mesh.indices)
}

const isUpright = (h: number, d: number) => d < h * 0.7

/** Filled, its top stands up in the middle and its sides stand out. */
function bulge(p: number[], i: number, w: number, h: number, d: number, crown: number) {
  const u = (p[i] / w) * 2,
    k = (p[i + 1] / h) * 2 - 1,
    t = (p[i + 2] / d) * 2
  // a back cushion is full in front and sinks down a little
  if (isUpright(h, d)) {
    p[i + 2] += Math.sign(t) * crown * (1 - u * u) * (1 - k * k) * (1.25 - k * 0.35)
    if (k > 0) p[i + 1] += crown * 0.4 * (1 - u * u) - crown * 0.35 * u ** 4
    return
  }
  p[i + 1] += crown * (1 - u * u) * (1 - t * t) * (k > 0 ? 1 : -0.15)
  p[i] += Math.sign(u) * crown * 0.35 * (1 - k * k) * u * u
  p[i + 2] += Math.sign(t) * crown * 0.5 * (1 - k * k) * t * t
}

/** A cover over a filling: a little too large for it, so it lies in soft wrinkles and puckers at its seams. */
function stuffed(w: number, h: number, d: number, { r, crown, crease, seed }: Required<Stuffing>): Mesh {
  return once(`stuffed ${[w, h, d, r, crown, crease, seed].map(v => v.toFixed(4)).join()}`, () => {
    const cells = [w, h, d].map(size => Math.max(2, Math.round((size - 2 * r) / 0.026))) as [number, number, number]
    const { positions, indices } = smoothed(...flat(grid(w, h, d, r, 4, cells)))
    const high = h - r * (1 - Math.SQRT1_2),
      low = h - high
    for (let i = 0; i < positions.length; i += 3) bulge(positions, i, w, h, d, crown)
    const links: Fabric['links'] = [],
      seen = new Set<number>(),
      count = positions.length / 3
    const apart = (a: number, b: number) =>
      Math.hypot(
        positions[a * 3] - positions[b * 3],
        positions[a * 3 + 1] - positions[b * 3 + 1],
        positions[a * 3 + 2] - positions[b * 3 + 2],
      )
    const isSeam = (a: number) =>
      Math.min(Math.abs(positions[a * 3 + 1] - high), Math.abs(positions[a * 3 + 1] - low)) < 0.012 &&
      (Math.abs(positions[a * 3]) > w / 2 - r || Math.abs(positions[a * 3 + 2]) > d / 2 - r)
    for (let i = 0; i < indices.length; i += 3) {
      for (let k = 0; k < 3; k++) {
        const [a, b] = [indices[i + k], indices[i + ((k + 1) % 3)]],
          key = Math.min(a, b) * count + Math.max(a, b)
        if (seen.has(key)) continue
        seen.add(key)
        // threads run loose in the middle of a panel and are held short at its seams
        const [x, z] = [positions[a * 3], positions[a * 3 + 2]],
          loose = isSeam(a) && isSeam(b) ? 0.985 : 1 + crease * (4.5 + 3.5 * waves(x * 3 + seed * 2.7, z * 3 + seed))
        links.push([a, b, apart(a, b) * loose, 0])
      }
    }
    return smoothed(
      settle(
        { positions, triangles: indices, links },
        { steps: 45, volume: volumeOf(positions, indices) * 1.012, lively: 0.8, soft: 0.6 },
      ),
      indices,
    )
  })
}
const flat = ({ positions, indices }: Pick<Mesh, 'positions' | 'indices'>): [number[], number[]] => [positions, indices]

/** A box with edges that are really round: bathtubs, appliances, thick table tops. */
function rounded(w: number, h: number, d: number, r: number, segments = 4): Mesh {
  r = Math.min(r, w / 2.02, h / 2.02, d / 2.02)
  const mesh = grid(w, h, d, r, segments, [1, 1, 1])
  return smoothed(mesh.positions, mesh.indices)
}

/** Six grids whose outer rows are pulled onto the rounding. */
function grid(w: number, h: number, d: number, r: number, segments: number, middle: [number, number, number]) {
  const size = [w, h, d]
  const cuts = size.map((length, axis) => {
    const list: number[] = []
    for (let i = 0; i < segments; i++) list.push(-length / 2 + r * (1 - Math.cos((i / segments) * (Math.PI / 2))))
    for (let i = 0; i <= middle[axis]; i++) list.push(-length / 2 + r + ((length - 2 * r) * i) / middle[axis])
    for (let i = segments - 1; i >= 0; i--) list.push(length / 2 - r * (1 - Math.cos((i / segments) * (Math.PI / 2))))
    return list
  })
  const positions: number[] = []
  const indices: number[] = []
  for (let axis = 0; axis < 3; axis++) {
    const s = (axis + 1) % 3,
      t = (axis + 2) % 3
    for (const sign of [1, -1]) {
      const base = positions.length / 3
      for (const b of cuts[t]) {
        for (const a of cuts[s]) {
          const p = [0, 0, 0]
          p[axis] = (sign * size[axis]) / 2
          p[s] = a
          p[t] = b
          const inner = p.map((v, c) => clamp(v, -size[c] / 2 + r, size[c] / 2 - r))
          const out = p.map((v, c) => v - inner[c])
          const length = Math.hypot(out[0], out[1], out[2]) || 1
          positions.push(
            inner[0] + (out[0] / length) * r,
            inner[1] + (out[1] / length) * r + h / 2,
            inner[2] + (out[2] / length) * r,
          )
        }
      }
      const n = cuts[s].length
      for (let j = 0; j < cuts[t].length - 1; j++) {
        for (let i = 0; i < n - 1; i++) {
          const a = base + j * n + i
          if (sign > 0) indices.push(a, a + 1, a + n + 1, a, a + n + 1, a + n)
          else indices.push(a, a + n + 1, a + 1, a, a + n, a + n + 1)
        }
      }
    }
  }
  return { positions, indices }
}

/**
 * Padding pulled in by buttons, on a surface along x that follows a line of [height, depth] pairs: backs and arms of
 * old club sofas.
 */
export function tufted(
  detail: Detail,
  length: number,
  line: [number, number][],
  { each = 0.17, deep = 0.032, from = 0, to = 1 } = {},
): Mesh {
  const path = softened3(
      line.map(([y, z]) => [0, y, z]),
      { far: 1, planner: 2, photo: 14 }[detail],
    ),
    far = [0]
  for (let i = 1; i < path.length; i++)
    far.push(far[i - 1] + Math.hypot(path[i][1] - path[i - 1][1], path[i][2] - path[i - 1][2]))
  const count = Math.max(1, Math.round(length / each)),
    all = far[far.length - 1]
  return sheet(
    detail === 'far' ? 1 : count * (detail === 'photo' ? 14 : 2),
    path.length - 1,
    (u, v) => {
      const j = Math.round(v * (path.length - 1)),
        p = path[j],
        before = path[Math.max(0, j - 1)],
        after = path[Math.min(path.length - 1, j + 1)]
      const dy = after[1] - before[1],
        dz = after[2] - before[2],
        l = Math.hypot(dy, dz) || 1,
        share = far[j] / all
      const a = u * count,
        b = far[j] / (each * 0.62),
        full = (Math.abs(Math.sin((Math.PI * (a + b)) / 2)) * Math.abs(Math.sin((Math.PI * (a - b)) / 2))) ** 0.36
      const on = smoothstep(from - 0.04, from + 0.06, share) * (1 - smoothstep(to - 0.06, to + 0.04, share)),
        out = detail === 'far' ? 0 : (full - 1) * deep * on
      return [(u - 0.5) * length, p[1] - (dz / l) * out, p[2] + (dy / l) * out]
    },
    true,
  )
}

/** A bar along x whose section is a convex outline of [height, depth] pairs. */
export function prism(length: number, outline: [y: number, z: number][]): Mesh {
  const mesh: Mesh = { positions: [], normals: [], indices: [] }
  const area = outline.reduce(
      (sum, [y, z], i) => sum + y * outline[(i + 1) % outline.length][1] - outline[(i + 1) % outline.length][0] * z,
      0,
    ),
    way = Math.sign(area)
  const face = (corners: [number, number, number][], normal: [number, number, number], flip: boolean) => {
    const base = mesh.positions.length / 3
    for (const corner of corners) {
      mesh.positions.push(...corner)
      mesh.normals.push(...normal)
    }
    for (let k = 1; k < corners.length - 1; k++)
      mesh.indices.push(base, ...(flip ? [base + k + 1, base + k] : [base + k, base + k + 1]))
  }
  outline.forEach(([y, z], i) => {
    const [y2, z2] = outline[(i + 1) % outline.length],
      l = Math.hypot(y2 - y, z2 - z) || 1
    face(
      [
        [-length / 2, y, z],
        [length / 2, y, z],
        [length / 2, y2, z2],
        [-length / 2, y2, z2],
      ],
      [0, (way * (z2 - z)) / l, (-way * (y2 - y)) / l],
      way > 0,
    )
  })
  for (const s of [-1, 1])
    face(
      outline.map(([y, z]) => [(s * length) / 2, y, z]),
      [s, 0, 0],
      s * way < 0,
    )
  return mesh
}

interface Tub {
  w: number
  d: number
  h: number
  thick: number
  /** How far round it reaches: 1.57 is half a circle. */
  reach: number
  /** How much lower the ends are. */
  fall: number
  lean?: number
}

/** A padded back that runs round into the arms: armchairs and dining chairs with a hug. */
export function tub(detail: Detail, { w, d, h, thick, reach, fall, lean = 0.1 }: Tub): Mesh {
  const [n, m] = { far: [4, 4], planner: [10, 8], photo: [56, 20] }[detail]
  const rx = w / 2 - thick / 2,
    rz = d / 2 - thick / 2,
    arms = Math.max(0, d / 2 - 0.06)
  const positions: number[] = [],
    indices: number[] = []
  for (let i = 0; i <= n; i++) {
    const t = (i / n) * 2 - 1,
      angle = t * reach
    // beyond a half circle the arms go straight on
    const turn = clamp(angle, -1.45, 1.45),
      on = (Math.abs(angle) - Math.abs(turn)) * arms
    const cx = Math.sin(turn) * rx,
      cz = -Math.cos(turn) * rz + on
    const top = h - fall * Math.sin(Math.min(1, Math.abs(t) * 1.1) * (Math.PI / 2)) ** 2.2,
      closed = Math.min(1, (1 - Math.abs(t)) * n * 0.55 + 0.35)
    for (let k = 0; k < m; k++) {
      const a = (k / m) * 2 * Math.PI,
        c = Math.cos(a),
        s = Math.sin(a)
      // a flat loop with round ends: inwards and outwards by c, up and down by s
      const side = (Math.sign(c) * Math.abs(c) ** 0.55 * thick * closed) / 2,
        y = top / 2 + (Math.sign(s) * Math.abs(s) ** 0.32 * top) / 2
      const back = lean * (y / h) * Math.cos(turn) * d * 0.5
      positions.push(cx + Math.sin(turn) * (side + back * 0.2), y, cz - Math.cos(turn) * side - back * 0.2)
      if (i === n) continue
      const p = i * m + k,
        q = i * m + ((k + 1) % m)
      indices.push(p, q, p + m, q, q + m, p + m)
    }
  }
  for (const [row, flip] of [
    [0, true],
    [n * m, false],
  ] as const)
    for (let k = 1; k < m - 1; k++) indices.push(row, ...(flip ? [row + k + 1, row + k] : [row + k, row + k + 1]))
  return smoothed(positions, indices)
}
