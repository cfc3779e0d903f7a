/*
 * Makes plants as meshes, either a stem with leafy branches or a tuft of arching leaves. For the
 * first, one leaf is shaped once, then copied, turned and scaled to its places along the branches;
 * the second bends a new strip for each leaf. Each plant takes its random numbers from one
 * sequence started by its seed, in the order of the code, so an added or moved draw changes what
 * is drawn after it.
 */
import { joined, sheet, smoothstep, type Mesh, type Point } from './mesh'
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
  /**
   * Bends the branches down: at 0.6 the tips already end lower than where they leave the stem, as
   * 0.95 - 0.6 * 1.6 is below 0.
   */
  droop?: number
  seed?: number
}

/** A stem with branches and their leaves. Fewer, larger leaves from afar keep the crown as full. */
export function growth(detail: Detail, { height: h, spread, branches, leaves, leaf, stem, from = 0.35, droop = 0.2, seed = 1 }: Growth): { wood: Mesh; leaves: Mesh } {
  const random = randomly(seed)
  const bent = (t: number): Point => [waves(t * 2.1 + 0.3, seed + 0.5) * 0.07 * h, t * h * 0.84, waves(t * 2.1 + 0.3, seed + 5.5) * 0.07 * h]
  const wood = [tube(detail, [0, 0.25, 0.5, 0.75, 1].map(bent), [stem, stem * 0.4])]
  const foliage: Mesh[] = []
  const share = { far: 0.12, planner: 0.2, photo: 1 }[detail], larger = { far: 2.6, planner: 2, photo: 1 }[detail]
  // The root goes to both counts, so their product shrinks by about the share: 10 branches of 20
  // leaves become 4 of 9 for the planner. Leaves twice as long and wide have four times the area,
  // which makes up for most of the loss.
  const perBranch = Math.max(2, Math.round(leaves * Math.sqrt(share))), count = Math.max(3, Math.round(branches * Math.sqrt(share)))
  const one = leafShape(detail, leaf.length * larger, leaf.width * larger, leaf.droop ?? 0.3)
  for (let b = 0; b < count; b++) {
    const t = from + ((1 - from) * (b + random() * 0.6)) / count, foot = bent(Math.min(1, t)), angle = b * 2.4 + random() * 0.6
    const reach = spread * (0.55 + random() * 0.6) * (1.15 - t * 0.45), up = 0.6 + random() * 0.5, turn = random() - 0.5
    const points: Point[] = [0, 0.25, 0.5, 0.75, 1].map(q => [
      foot[0] + Math.cos(angle + q * turn) * reach * q, foot[1] + reach * (q * 0.95 - q * q * droop * 1.6) * up, foot[2] + Math.sin(angle + q * turn) * reach * q,
    ])
    if (detail !== 'far') wood.push(tube(detail, points, [stem * 0.26, stem * 0.1], { sides: detail === 'photo' ? 5 : 3, steps: detail === 'photo' ? 3 : 1 }))
    const line = softened3(points, 4)
    for (let k = 0; k < perBranch; k++) {
      // Leaves begin at 0.18 of the branch, which keeps its foot bare, and stop short of the tip.
      // The whole part of q picks a segment, and the rest, f, the place within it.
      const q = (0.18 + (0.82 * k) / perBranch) * (line.length - 1), i = Math.min(line.length - 2, Math.floor(q))
      const a = line[i], c = line[i + 1], f = q - i
      const along: Point = [c[0] - a[0], c[1] - a[1], c[2] - a[2]]
      const out: Point = [random() - 0.5, random() - 0.3, random() - 0.5]
      const length = Math.hypot(...along), other = Math.hypot(...out) || 1
      foliage.push(aimed(one, [a[0] + along[0] * f, a[1] + along[1] * f, a[2] + along[2] * f], [along[0] / length * 0.75 + out[0] / other, along[1] / length * 0.75 + out[1] / other, along[2] / length * 0.75 + out[2] / other], random() * 6.3, 0.7 + random() * 0.5))
    }
  }
  return { wood: joined(wood), leaves: joined(foliage) }
}

/** Pointed, folded along its rib and hanging a little; its foot at the origin, its tip towards +y. */
export function leafShape(detail: Detail, length: number, width: number, droop = 0.3, fullest = 0.4): Mesh {
  const [nu, nv] = { far: [1, 1], planner: [2, 4], photo: [2, 5] }[detail]
  return sheet(nu, nv, (a, b) => {
    const t = 1 - b, x = (a - 0.5) * 2
    // The exponent sends t = fullest to 0.5, where the sine is largest: 0.4 to the power 0.756 is
    // 0.5. So `fullest` must lie between 0 and 1, both excluded. From afar a leaf has only its two
    // end rows, where the sine would leave almost no width, hence the fixed 0.7.
    const half = detail === 'far' ? 0.7 : Math.sin(Math.PI * Math.min(1, t ** (Math.log(0.5) / Math.log(fullest)) * 0.97 + 0.02)) ** 0.8
    return [(x * width * half) / 2, t * length * (1 - t * droop * 0.3), Math.abs(x) * width * 0.16 * half - t * t * length * droop]
  })
}

/** A copy of a mesh whose +y looks along `to`, turned about it and scaled. */
export function aimed(mesh: Mesh, at: Point, to: Point, spin = 0, scale = 1): Mesh {
  const length = Math.hypot(...to) || 1, y = to.map(v => v / length) as Point
  // The cross product of nearly parallel vectors is close to zero and gives no steady direction,
  // so a leaf pointing almost straight up or down takes the x axis as its helper.
  const help: Point = Math.abs(y[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0]
  const x0 = norm(cross(help, y)), z0 = cross(x0, y)
  const c = Math.cos(spin), s = Math.sin(spin)
  const x = x0.map((v, i) => v * c + z0[i] * s) as Point, z = z0.map((v, i) => v * c - x0[i] * s) as Point
  const turn = (list: number[], factor: number, offset: Point) => {
    const out = new Array<number>(list.length)
    for (let i = 0; i < list.length; i += 3) for (let k = 0; k < 3; k++) out[i + k] = (list[i] * x[k] + list[i + 1] * y[k] + list[i + 2] * z[k]) * factor + offset[k]
    return out
  }
  // Normals are only turned, as moving or scaling them would spoil their direction or length. The
  // indices stay shared with the source mesh, so they mustn't be changed in place.
  return { ...mesh, positions: turn(mesh.positions, scale, at), normals: turn(mesh.normals, 1, [0, 0, 0]) }
}
const cross = (a: Point, b: Point): Point => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]]
const norm = (v: Point): Point => {
  const length = Math.hypot(...v) || 1
  return [v[0] / length, v[1] / length, v[2] / length]
}

/** Long arching leaves from one heart: palms, ferns, grasses. */
export function rosette(detail: Detail, { count, length, width, rise, seed = 1 }: { count: number; length: number; width: number; rise: number; seed?: number }): Mesh {
  const random = randomly(seed), list: Mesh[] = []
  const n = Math.max(5, Math.round(count * { far: 0.35, planner: 0.7, photo: 1 }[detail]))
  const wide = width * { far: 2, planner: 1.3, photo: 1 }[detail]
  for (let i = 0; i < n; i++) {
    const angle = i * 2.4 + random() * 0.5, l = length * (0.65 + random() * 0.45) * (detail === 'far' ? 0.55 : 1), up = rise * (0.5 + random() * 0.7)
    const [c, s] = [Math.cos(angle), Math.sin(angle)]
    list.push(sheet(detail === 'far' ? 1 : 2, { far: 2, planner: 4, photo: 12 }[detail], (a, b) => {
      const t = 1 - b, x = (a - 0.5) * wide * smoothstep(0, 0.25, t + 0.12) * (1 - t ** 2.2)
      // With up = 1 the rib climbs to about 0.47 of l near t = 0.72 and is down to 0.4 at the tip.
      // The last term lifts the edges.
      const r = l * Math.sin(t * 1.35) * 0.85, y = l * (up * t * 1.3 - t * t * 0.95 * (1.3 - up * 0.35)) + Math.abs(a - 0.5) * wide * 0.4
      return [c * r - s * x, y, s * r + c * x]
    }))
  }
  return joined(list)
}
