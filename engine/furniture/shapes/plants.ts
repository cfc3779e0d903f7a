import { cross, joined, normalsOf, sheet, smoothstep, unit, type Mesh, type Point } from './mesh'
import { randomly, waves } from './noise'
import { softened3, tube } from './turned'
import type { Detail } from '../types'

export interface Growth {
  height: number
  /** how far the branches reach */
  spread: number
  branches: number
  /** on each branch */
  leaves: number
  leaf: { length: number; width: number; droop?: number }
  /** radius of the stem at the foot */
  stem: number
  /** part of the height where branches begin */
  from?: number
  droop?: number
  /** side shoots of each branch: they fill a tree's crown */
  shoots?: number
  seed?: number
}

/** How many leaves are drawn for each metre that a plant is high; small ones count as half a metre. */
const mostLeaves = { far: 60, planner: 250, photo: Infinity }
/** Of a longer leaf (m) one sees the shape. */
const long = 0.08
/** Of plants with fewer leaves one sees each, and its outline. */
const fewLeaves = 400

/**
 * A stem with branches and their leaves. Where those are too many, one stands for several, in its own place and as large as
 * they are together: the plant keeps its shape, and its crown is as full.
 */
export function growth(
  detail: Detail,
  { height: h, spread, branches, leaves, leaf, stem, from = 0.35, droop = 0.2, shoots = 0, seed = 1 }: Growth,
): { wood: Mesh; leaves: Mesh } {
  const random = randomly(seed),
    isFine = detail === 'photo'
  const bent = (t: number): Point => [
    waves(t * 2.1 + 0.3, seed + 0.5) * 0.07 * h,
    t * h * 0.84,
    waves(t * 2.1 + 0.3, seed + 5.5) * 0.07 * h,
  ]
  const wood = [tube(detail, [0, 0.25, 0.5, 0.75, 1].map(bent), [stem, stem * 0.4], isFine ? {} : { steps: 1 })]
  const foliage: Mesh[] = []
  const onBranch = Math.round(leaves / (1 + shoots * 0.45)),
    onShoot = Math.round((leaves * 0.85) / (1 + shoots * 0.45))
  const each = Math.ceil((branches * (onBranch + shoots * onShoot)) / (mostLeaves[detail] * Math.max(0.5, h))) || 1,
    larger = Math.sqrt(each)
  const size = [leaf.length * larger, leaf.width * larger, leaf.droop] as const
  const isLarge = detail === 'planner' && each === 1 && leaf.length > long
  const one = isFine ? leafShape(detail, ...size, 0.4, branches * leaves < fewLeaves) : plainLeaf(...size, isLarge)
  let grown = 0
  const leafy = (points: Point[], many: number, first: number) => {
    const line = softened3(points, 4)
    for (let k = 0; k < many; k++) {
      const q = (first + ((1 - first) * k) / many) * (line.length - 1),
        i = Math.min(line.length - 2, Math.floor(q))
      const a = line[i],
        c = line[i + 1],
        f = q - i
      const along: Point = [c[0] - a[0], c[1] - a[1], c[2] - a[2]]
      const out: Point = [random() - 0.5, random() - 0.3, random() - 0.5]
      const length = Math.hypot(...along),
        other = Math.hypot(...out) || 1,
        spin = random() * 6.3,
        scale = 0.7 + random() * 0.5
      if (grown++ % each) continue
      foliage.push(
        aimed(
          one,
          [a[0] + along[0] * f, a[1] + along[1] * f, a[2] + along[2] * f],
          [
            (along[0] / length) * 0.75 + out[0] / other,
            (along[1] / length) * 0.75 + out[1] / other,
            (along[2] / length) * 0.75 + out[2] / other,
          ],
          spin,
          scale,
        ),
      )
    }
  }
  for (let b = 0; b < branches; b++) {
    const t = from + ((1 - from) * (b + random() * 0.6)) / branches,
      foot = bent(Math.min(1, t)),
      angle = b * 2.4 + random() * 0.6
    const reach = spread * (0.55 + random() * 0.6) * (1.15 - t * 0.45),
      up = 0.6 + random() * 0.5,
      turn = random() - 0.5
    const points: Point[] = [0, 0.25, 0.5, 0.75, 1].map(q => [
      foot[0] + Math.cos(angle + q * turn) * reach * q,
      foot[1] + reach * (q * 0.95 - q * q * droop * 1.6) * up,
      foot[2] + Math.sin(angle + q * turn) * reach * q,
    ])
    if (detail !== 'far')
      wood.push(
        tube(
          detail,
          isFine ? points : [points[0], points[2], points[4]],
          [stem * 0.26, stem * 0.1],
          isFine ? { sides: 5, steps: 3 } : { sides: 3, steps: 1 },
        ),
      )
    leafy(points, onBranch, 0.18)
    const line = softened3(points, 4)
    for (let k = 0; k < shoots; k++) {
      const start = line[Math.round((0.3 + (0.55 * (k + random() * 0.5)) / shoots) * (line.length - 1))],
        side = angle + (k % 2 ? 1 : -1) * (0.6 + random() * 0.6),
        long = reach * (0.5 - 0.07 * k)
      const shoot = [0, 0.5, 1].map((q): Point => [
        start[0] + Math.cos(side) * long * q,
        start[1] + long * (q * (0.5 + random() * 0.4) - q * q * droop),
        start[2] + Math.sin(side) * long * q,
      ])
      if (isFine) wood.push(tube(detail, shoot, [stem * 0.12, stem * 0.06], { sides: 4, steps: 2 }))
      leafy(shoot, onShoot, 0.1)
    }
  }
  return { wood: joined(wood), leaves: joined(foliage) }
}

/** Pointed, folded along its rib and hanging a little; its foot at the origin, its tip towards +y. */
export function leafShape(
  detail: Detail,
  length: number,
  width: number,
  droop?: number,
  fullest = 0.4,
  isSmooth = length > long,
): Mesh {
  const [nu, nv] = { far: [1, 1], planner: [2, 3], photo: [2, isSmooth ? 11 : 6] }[detail]
  const at = onLeaf(length, width, droop)
  return sheet(nu, nv, (a, b) => {
    // Closer together at both ends, where the outline turns most.
    const t = (1 + Math.cos(b * Math.PI)) / 2
    return at(t, (a - 0.5) * 2 * (detail === 'far' ? 0.7 : halfWidth(t, fullest)))
  })
}

/** How wide a leaf is at `t`, as a share of where it is fullest. */
const halfWidth = (t: number, fullest: number) =>
  Math.sin(Math.PI * Math.min(1, t ** (Math.log(0.5) / Math.log(fullest)) * 0.97 + 0.02)) ** 0.8

/** The same in two triangles, or in eight where it is large enough to be seen by itself. */
export function plainLeaf(length: number, width: number, droop?: number, isLarge = false): Mesh {
  const at = onLeaf(length, width, droop)
  const pairs = isLarge ? [0.08, 0.3, 0.6, 0.85].map(t => [t, halfWidth(t, 0.4)]) : [[0.4, 1]]
  const positions = [at(0, 0), ...pairs.flatMap(([t, half]) => [at(t, -half), at(t, half)]), at(1, 0)].flat()
  // A strip between both sides, from the foot to the tip.
  const indices = Array.from({ length: pairs.length * 2 }, (_, i) =>
    i % 2 ? [i, i + 1, i + 2] : [i, i + 2, i + 1],
  ).flat()
  return { positions, normals: normalsOf(positions, indices), indices }
}

/** `t` runs from its foot to its tip, `x` from -1 to 1 across where it is widest. */
const onLeaf =
  (length: number, width: number, droop = 0.3) =>
  (t: number, x: number): Point => [
    (x * width) / 2,
    t * length * (1 - t * droop * 0.3),
    Math.abs(x) * width * 0.16 - t * t * length * droop,
  ]

/** A copy of a mesh whose +y looks along `to`, turned about it and scaled. */
export function aimed(mesh: Mesh, at: Point, to: Point, spin = 0, scale = 1): Mesh {
  const length = Math.hypot(...to) || 1,
    y = to.map(v => v / length) as Point
  const help: Point = Math.abs(y[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0]
  const x0 = unit(cross(help, y)),
    z0 = cross(x0, y)
  const c = Math.cos(spin),
    s = Math.sin(spin)
  const x = x0.map((v, i) => v * c + z0[i] * s) as Point,
    z = z0.map((v, i) => v * c - x0[i] * s) as Point
  const turn = (list: number[], factor: number, offset: Point) => {
    const out = new Array<number>(list.length)
    for (let i = 0; i < list.length; i += 3)
      for (let k = 0; k < 3; k++)
        out[i + k] = (list[i] * x[k] + list[i + 1] * y[k] + list[i + 2] * z[k]) * factor + offset[k]
    return out
  }
  return { ...mesh, positions: turn(mesh.positions, scale, at), normals: turn(mesh.normals, 1, [0, 0, 0]) }
}

/** Long arching leaves from one heart: palms, ferns, grasses. */
export function rosette(
  detail: Detail,
  {
    count,
    length,
    width,
    rise,
    seed = 1,
  }: { count: number; length: number; width: number; rise: number; seed?: number },
): Mesh {
  const random = randomly(seed),
    list: Mesh[] = []
  const n = Math.max(5, Math.round(count * { far: 0.35, planner: 0.7, photo: 1 }[detail]))
  const wide = width * { far: 2, planner: 1.3, photo: 1 }[detail]
  for (let i = 0; i < n; i++) {
    const angle = i * 2.4 + random() * 0.5,
      l = length * (0.65 + random() * 0.45) * (detail === 'far' ? 0.55 : 1),
      up = rise * (0.5 + random() * 0.7)
    const [c, s] = [Math.cos(angle), Math.sin(angle)]
    list.push(
      sheet(detail === 'far' ? 1 : 2, { far: 2, planner: 4, photo: 12 }[detail], (a, b) => {
        const t = 1 - b,
          x = (a - 0.5) * wide * smoothstep(0, 0.25, t + 0.12) * (1 - t ** 2.2)
        const r = l * Math.sin(t * 1.35) * 0.85,
          y = l * (up * t * 1.3 - t * t * 0.95 * (1.3 - up * 0.35)) + Math.abs(a - 0.5) * wide * 0.4
        return [c * r - s * x, y, s * r + c * x]
      }),
    )
  }
  return joined(list)
}

interface Fronds {
  count: number
  reach: number
  tall: number
  pairs: number
  leaflet: { length: number; width: number }
  seed?: number
}

/** Feathered leaves arching from one heart: palms and ferns. */
export function fronds(
  detail: Detail,
  { count, reach, tall, pairs, leaflet, seed = 1 }: Fronds,
): { ribs: Mesh; leaves: Mesh } {
  const random = randomly(seed),
    leaves: Mesh[] = [],
    ribs: Mesh[] = []
  const n = Math.round(count * { far: 0.4, planner: 0.6, photo: 1 }[detail]),
    m = Math.max(3, Math.round(pairs * { far: 0.12, planner: 0.3, photo: 1 }[detail])),
    wide = { far: 5, planner: 2.6, photo: 1 }[detail]
  const one = leafShape(detail === 'photo' ? 'planner' : 'far', leaflet.length, leaflet.width * wide, 0.3, 0.35)
  for (let i = 0; i < n; i++) {
    // the inner ones stand, the outer ones bow to the ground
    const age = (i + 0.5) / n,
      a = i * 2.4 + random() * 0.4,
      far = reach * (0.35 + 0.65 * age) * (0.85 + random() * 0.3),
      high = tall * (1 - 0.45 * age) * (0.85 + random() * 0.2),
      bow = 0.55 + age * 0.75,
      twist = (random() - 0.5) * 0.5
    const at = (t: number): Point => [
      Math.cos(a + twist * t) * far * t ** 1.25,
      high * (Math.sin(Math.min(t, 1.05) * (1.25 + bow)) / Math.sin(Math.min(1.57, 1.25 + bow))),
      Math.sin(a + twist * t) * far * t ** 1.25,
    ]
    if (detail !== 'far')
      ribs.push(
        tube(detail, [0, 0.25, 0.5, 0.75, 1].map(at), [tall * 0.006 + 0.001, 0.0008], {
          sides: detail === 'photo' ? 5 : 3,
          steps: detail === 'photo' ? 4 : 1,
        }),
      )
    for (let k = 0; k < m; k++) {
      const t = 0.22 + (0.78 * (k + 0.5)) / m,
        q = at(t),
        next = at(t + 0.02),
        along = [next[0] - q[0], next[1] - q[1], next[2] - q[2]],
        l = Math.hypot(...along) || 1
      const size = Math.sin(Math.PI * (0.16 + t * 0.78)) ** 0.8
      for (const s of [-1, 1])
        leaves.push(
          aimed(
            one,
            q,
            [
              (along[0] / l) * 0.75 - Math.sin(a) * s,
              (along[1] / l) * 0.75 + 0.12,
              (along[2] / l) * 0.75 + Math.cos(a) * s,
            ],
            (s > 0 ? 0 : Math.PI) + (random() - 0.5) * 1.3,
            size * (0.92 + random() * 0.16),
          ),
        )
    }
  }
  return { ribs: joined(ribs), leaves: joined(leaves) }
}

/** Large heart-shaped leaves with slits, on long stems. */
export function monstera(
  detail: Detail,
  { reach, tall, count, seed = 1 }: { reach: number; tall: number; count: number; seed?: number },
): { stems: Mesh; leaves: Mesh } {
  const random = randomly(seed),
    stems: Mesh[] = [],
    leaves: Mesh[] = [],
    n = Math.round(count * { far: 0.45, planner: 0.8, photo: 1 }[detail]),
    size = reach * 0.82
  const [nu, nv] = { far: [2, 2], planner: [4, 12], photo: [12, 60] }[detail]
  const leaf = sheet(nu, nv, (u, v) => {
    const t = 1 - v,
      x = (u - 0.5) * 2,
      half = Math.sin(Math.PI * Math.min(1, t ** 0.62 * 0.96 + 0.04)) ** 0.7 * (1 - 0.18 * t)
    // slits run from the edge half way to the rib
    const slit =
        detail === 'far'
          ? 0
          : smoothstep(0.72, 0.95, Math.abs(Math.cos(t * Math.PI * 5.5))) *
            smoothstep(0.12, 0.25, t) *
            (1 - smoothstep(0.82, 0.95, t)),
      out = Math.abs(x) * half * (1 - 0.5 * slit)
    return [
      Math.sign(x) * out * size * 0.46,
      (t - 0.12 + (t < 0.2 ? -Math.abs(x) * 0.14 * (1 - t * 5) : 0) + Math.abs(x) * 0.07) * size,
      -((t * 0.9) ** 2) * size * 0.24 - out * out * size * 0.16 + Math.abs(x) * size * 0.05,
    ]
  })
  for (let i = 0; i < n; i++) {
    const a = i * 2.4 + random() * 0.5,
      age = i / n,
      far = reach * (0.25 + 0.6 * age),
      high = tall * (0.92 - 0.5 * age) * (0.88 + random() * 0.16)
    const end: Point = [Math.cos(a) * far, high, Math.sin(a) * far]
    stems.push(
      tube(detail, [[0, 0, 0], [end[0] * 0.3, high * 0.6, end[2] * 0.3], end], [0.007, 0.004], {
        sides: detail === 'photo' ? 8 : 3,
        steps: detail === 'photo' ? 8 : 2,
      }),
    )
    leaves.push(
      aimed(
        leaf,
        end,
        [Math.cos(a) * (0.8 + age), 0.35 - age * 0.7, Math.sin(a) * (0.8 + age)],
        Math.PI,
        (0.62 + 0.38 * random()) * (0.7 + 0.4 * (1 - Math.abs(age - 0.5))),
      ),
    )
  }
  return { stems: joined(stems), leaves: joined(leaves) }
}
