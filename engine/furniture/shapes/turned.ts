import type { Detail } from '../types'
import { cross, normalsOf, sheet, smoothed, unit, type Mesh, type Point } from './mesh'

const around = { far: 8, planner: 16, photo: 48 }

/** What is small is round enough with fewer sides, save in a photograph. */
function sidesOf(detail: Detail, r: number, wanted = around[detail]) {
  if (detail === 'photo') return wanted
  const enough = detail === 'planner' ? (r < 0.06 ? 10 : wanted) : r < 0.05 ? 4 : r < 0.15 ? 6 : wanted
  return Math.min(wanted, enough)
}

/**
 * Turned on a lathe from a profile of [radius, height] pairs, from the bottom up. Corners sharper than 40° stay sharp.
 * `curved` draws a soft line through the points: vases, bowls, lamp feet. Solid faces are seen from their front only:
 * where `isSolid`, a hood gets its inside.
 */
export function turned(
  detail: Detail,
  profile: [number, number][],
  { curved = false, sides: wanted, isSolid = false }: { curved?: boolean; sides?: number; isSolid?: boolean } = {},
): Mesh {
  const sides = sidesOf(detail, Math.max(...profile.map(([r]) => r)), wanted)
  const line = curved ? softened(profile, { far: 1, planner: 2, photo: 6 }[detail]) : profile
  const mesh: Mesh = { positions: [], normals: [], indices: [] }
  turn(mesh, line, sides)
  if (isSolid && isHood(profile))
    turn(mesh, line.map(([r, y]): [number, number] => [Math.max(0, r - sheetMetal), y]).reverse(), sides)
  return mesh
}

/** Metres. */
const sheetMetal = 0.001

/** The shade of a lamp, or a bell: open below, where it is widest, so that one looks into it. */
function isHood(profile: [number, number][]): boolean {
  const [first, last] = [profile[0][0], profile[profile.length - 1][0]]
  return last < first / 2 && profile.every(([r]) => r < first * 1.1)
}

function turn(mesh: Mesh, line: [number, number][], sides: number) {
  // each piece of the profile has rows of its own, so a hard edge costs nothing; soft ones share the slope
  const slopes = line.slice(1).map((p, i) => {
    const dr = p[0] - line[i][0],
      dy = p[1] - line[i][1],
      length = Math.hypot(dr, dy) || 1
    return [dy / length, -dr / length]
  })
  const shared = (i: number, other: number) => {
    const a = slopes[i],
      b = slopes[other]
    if (!b || a[0] * b[0] + a[1] * b[1] < 0.76) return a
    const length = Math.hypot(a[0] + b[0], a[1] + b[1])
    return [(a[0] + b[0]) / length, (a[1] + b[1]) / length]
  }
  for (let i = 0; i < slopes.length; i++) {
    const base = mesh.positions.length / 3
    for (const [point, slope] of [
      [line[i], shared(i, i - 1)],
      [line[i + 1], shared(i, i + 1)],
    ]) {
      for (let k = 0; k <= sides; k++) {
        const angle = (k / sides) * 2 * Math.PI
        mesh.positions.push(point[0] * Math.cos(angle), point[1], point[0] * Math.sin(angle))
        mesh.normals.push(slope[0] * Math.cos(angle), slope[1], slope[0] * Math.sin(angle))
      }
    }
    for (let k = 0; k < sides; k++) {
      const a = base + k,
        b = a + sides + 1
      if (line[i][0] > 1e-6) mesh.indices.push(a, b, a + 1)
      if (line[i + 1][0] > 1e-6) mesh.indices.push(a + 1, b, b + 1)
    }
  }
}

/** A ring of round section, lying flat: `r` from its middle to the middle of its section. */
export function ring(
  detail: Detail,
  r: number,
  thick: number,
  { round = { far: 3, planner: 5, photo: 12 }[detail], sides: wanted }: { round?: number; sides?: number } = {},
): Mesh {
  const sides = sidesOf(detail, r, wanted)
  const mesh = sheet(sides, round, (u, v) => {
    const a = u * 2 * Math.PI,
      b = v * 2 * Math.PI,
      out = r + thick * Math.cos(b)
    return [Math.cos(a) * out, thick * (1 + Math.sin(b)), Math.sin(a) * out]
  })
  return smoothed(mesh.positions, mesh.indices)
}

/** A round leg, post or disc, wider or narrower towards the top. */
export const cylinder = (detail: Detail, bottom: number, top: number, height: number, sides?: number) =>
  turned(
    detail,
    [
      [0, 0],
      [bottom, 0],
      [top, height],
      [0, height],
    ],
    { sides },
  )

/** A bent rod through the points; `r` is its radius at both ends, or at the first and the last. */
export function tube(
  detail: Detail,
  points: Point[],
  r: number | [number, number],
  { sides = { far: 4, planner: 6, photo: 12 }[detail], steps = { far: 1, planner: 3, photo: 10 }[detail] } = {},
): Mesh {
  const line = softened3(points, points.length > 2 ? steps : 1)
  const [r0, r1] = typeof r === 'number' ? [r, r] : r
  const positions: number[] = []
  const indices: number[] = []
  let side: Point = [0, 0, 0]
  line.forEach((p, i) => {
    const a = line[Math.max(0, i - 1)],
      b = line[Math.min(line.length - 1, i + 1)]
    const along = unit([b[0] - a[0], b[1] - a[1], b[2] - a[2]])
    if (i === 0) side = Math.abs(along[1]) < 0.9 ? unit(cross(along, [0, 1, 0])) : unit(cross(along, [0, 0, 1]))
    // carried along, so the rod does not twist
    const dot = side[0] * along[0] + side[1] * along[1] + side[2] * along[2]
    side = unit([side[0] - along[0] * dot, side[1] - along[1] * dot, side[2] - along[2] * dot])
    const other = cross(along, side)
    const radius = r0 + ((r1 - r0) * i) / (line.length - 1)
    for (let k = 0; k < sides; k++) {
      const angle = (k / sides) * 2 * Math.PI,
        c = Math.cos(angle) * radius,
        s = Math.sin(angle) * radius
      positions.push(
        p[0] + side[0] * c + other[0] * s,
        p[1] + side[1] * c + other[1] * s,
        p[2] + side[2] * c + other[2] * s,
      )
    }
    if (!i) return
    const base = (i - 1) * sides
    for (let k = 0; k < sides; k++) {
      const q = (k + 1) % sides
      indices.push(base + k, base + q, base + sides + k, base + q, base + sides + q, base + sides + k)
    }
  })
  const normals = normalsOf(positions, indices)
  const mesh: Mesh = { positions, normals, indices }
  for (const end of [0, line.length - 1]) {
    const base = positions.length / 3,
      a = line[end],
      b = line[end ? end - 1 : 1]
    const out = unit([a[0] - b[0], a[1] - b[1], a[2] - b[2]])
    for (let k = 0; k < sides; k++) {
      positions.push(...positions.slice((end * sides + k) * 3, (end * sides + k) * 3 + 3))
      normals.push(...out)
    }
    for (let k = 1; k < sides - 1; k++)
      indices.push(base, ...(end ? [base + k, base + k + 1] : [base + k + 1, base + k]))
  }
  return mesh
}

const between = (a: number, b: number, c: number, d: number, t: number) =>
  0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t)

function softened(points: [number, number][], steps: number): [number, number][] {
  return softened3(
    points.map(([r, y]) => [r, y, 0]),
    steps,
  ).map(([r, y]) => [Math.max(0, r), y])
}

/** A soft line through all points. */
export function softened3(points: Point[], steps: number): Point[] {
  const out: Point[] = [points[0]]
  for (let i = 0; i < points.length - 1; i++) {
    const a = points[Math.max(0, i - 1)],
      b = points[i],
      c = points[i + 1],
      d = points[Math.min(points.length - 1, i + 2)]
    for (let k = 1; k <= steps; k++) {
      const t = k / steps
      out.push([
        between(a[0], b[0], c[0], d[0], t),
        between(a[1], b[1], c[1], d[1], t),
        between(a[2], b[2], c[2], d[2], t),
      ])
    }
  }
  return out
}
