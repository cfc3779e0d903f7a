import type { Detail } from '../types'
import { clamp, joined, mix, sheet, smoothed, smoothstep, type Mesh, type Point } from './mesh'
import { waves, waves3 } from './noise'
import { softened3 } from './turned'

/** A scatter cushion or bed pillow, standing on its edge: thin at the seams, full in the middle, drawn in at the corners. */
export function pillow(detail: Detail, w: number, h: number, thick: number, { seed = 1, chop = 0 } = {}): Mesh {
  const n = { far: 2, planner: 6, photo: 30 }[detail]
  const half = (side: number) =>
    sheet(n, n, (a, b) => {
      // rows closer together at the seams, where the cloth bends
      const u = Math.sin((a - 0.5) * Math.PI), v = Math.sin((0.5 - b) * Math.PI)
      const inside = clamp((1 - u * u) * (1 - v * v))
      const full = inside ** 0.42
      const wrinkles = detail === 'photo' ? (waves3(u * 1.7 + seed, v * 1.7, side) * 0.13 + (1 - Math.abs(waves3(u * 2.4 + seed * 3, v * 2.4, side))) * 0.12 * (1 - inside)) * Math.sqrt(inside) : 0
      const dent = chop * Math.exp(-9 * u * u) * smoothstep(-0.1, 1, v)
      return [
        ((u * w) / 2) * (1 - 0.11 * (1 - v * v) * u * u) + waves(v + seed, seed) * 0.008,
        h / 2 + ((v * h) / 2) * (1 - 0.12 * (1 - u * u) * v * v) - dent * h * 0.16,
        side * (thick / 2) * (full * 0.94 + wrinkles) * (1 - dent * 0.25),
      ]
    }, side < 0)
  const both = joined([half(1), half(-1)])
  return smoothed(both.positions, both.indices)
}

/** Cloth laid over something along a line of [height, depth] pairs and `w` wide: throws, the turned-back end of a sheet. */
export function drape(detail: Detail, w: number, line: [number, number][], { folds = 0.012, seed = 1, sway = 0.02 } = {}): Mesh {
  const nu = { far: 1, planner: 5, photo: 44 }[detail]
  const path = softened3(line.map(([y, z]) => [0, y, z]), { far: 1, planner: 2, photo: 12 }[detail])
  return sheet(nu, path.length - 1, (a, b) => {
    const j = Math.round(b * (path.length - 1)), t = b * 2.2
    const p = path[j], q = path[Math.max(0, j - 1)], r = path[Math.min(path.length - 1, j + 1)]
    const dy = r[1] - q[1], dz = r[2] - q[2], length = Math.hypot(dy, dz) || 1
    const x = (a - 0.5) * w
    const lift = detail === 'photo' ? Math.max(0, (1 - Math.abs(waves(x * 5 + seed * 3, t + seed))) ** 2 * folds * 1.6 + waves(x * 3 + 9, t * 2 + seed) * folds * 0.6) : 0
    return [x + waves(b * 2, seed + 0.5) * sway, p[1] + lift * Math.abs(dz / length) + 0.002, p[2] + lift * Math.abs(dy / length) * Math.sign(-dy || 1)]
  })
}

/** Hangs from y = h to the floor in pleats that open towards the hem. */
export function curtainCloth(detail: Detail, w: number, h: number, depth: number, { pleats = Math.max(3, Math.round(w / 0.09)), seed = 1 } = {}): Mesh {
  const steps = { far: 2, planner: 4, photo: 14 }[detail]
  return sheet(pleats * steps, { far: 1, planner: 2, photo: 26 }[detail], (a, t) => {
    const x = (a - 0.5) * w, phase = a * pleats * 2 * Math.PI
    if (detail !== 'photo') return [x, h * (1 - t), Math.sin(phase + 0.8) * depth * 0.4]
    const p = phase + waves(x * 2 + seed, t * 0.8) * 1.4 * t + seed
    const swing = depth * 0.5 * (0.55 + 0.45 * waves(x * 4 + seed * 5, 0.3)) * (0.65 + 0.5 * t)
    return [x + Math.sin(p * 2) * 0.01 + waves(seed, t + 0.4) * 0.015 * t, h * (1 - t), Math.sin(p) * swing + waves(x * 5, t * 2 + seed) * 0.01 * t]
  })
}

interface Bedding {
  /** the mattress it lies on */
  w: number
  l: number
  top: number
  /** how far from the head the cloth begins, and how long it is from there */
  from: number
  length: number
  /** how far it hangs down at the sides */
  hang: number
  lift?: number
  puff?: number
  seed?: number
}

/** A duvet or blanket: lies on the mattress, bends over its edges and hangs down. The head of the bed is at -z. */
export function blanket(detail: Detail, { w, l, top, from, length, hang, lift = 0, puff = 1, seed = 1 }: Bedding): Mesh {
  const bend = 0.07
  const side = w / 2 + 0.012, foot = l / 2 + 0.015
  const over = (at: number, edge: number): [number, number] => {
    if (at < edge - bend) return [at, 0]
    const k = at - (edge - bend), arc = (bend * Math.PI) / 2
    if (k < arc) return [edge - bend + bend * Math.sin(k / bend), bend * (1 - Math.cos(k / bend))]
    return [edge + (k - arc) * 0.08, bend + (k - arc)]
  }
  const [nu, nv] = { far: [4, 3], planner: [14, 12], photo: [130, 110] }[detail]
  const width = w + 2 * hang
  return sheet(nu, nv, (a, b): Point => {
    const u = (a - 0.5) * width, v = b * length
    const z = -l / 2 + from + v
    const [x, dx] = over(Math.abs(u), side)
    const [zz, dz] = z > 0 ? over(z, foot) : [z, 0]
    const down = Math.min(hang + bend, Math.max(dx, dz)), bent = Math.min(1, Math.max(dx, dz) / bend)
    const edge = Math.min(1, Math.min(v / 0.05, (length - v) / 0.04, (width / 2 - Math.abs(u)) / 0.04) * 0.8 + 0.15)
    let stuffed = 0.03 * puff + lift, swing = 0
    if (detail === 'photo') {
      // folds belong to the bed: what lies on top follows those below
      const q = from + v, s = waves(u * 0.7 + seed, q * 0.7) * 0.6
      const ridge = Math.exp(-((waves(u * 2 + s * 2 + q * 0.8 + seed, q * 1.5 + s) * 3.4) ** 2))
      const small = Math.exp(-((waves(u * 4.2 - q * 1.5 + s * 3, q * 3 + 7 + seed) * 3) ** 2))
      stuffed += (0.022 * ridge + 0.01 * small + waves(u * 1.3 + 5, q * 1.3 + seed) * 0.014) * puff
      swing = bent * waves((dx > dz ? q : u) * 5 + seed, 1.7 + Math.sign(u)) * 0.022 * (0.4 + down * 4)
    }
    const nx = Math.sign(u) * Math.min(1, dx / bend), nz = Math.min(1, dz / bend)
    const outwards = stuffed * edge * 0.7 + swing
    return [Math.sign(u) * x + nx * outwards, top - down + (1 - Math.min(1, down / bend)) * stuffed * edge, mix(zz, zz + outwards, nz)]
  })
}
