/** A point or a direction on the plan, in mm. */
export type P = readonly [x: number, y: number]

/**
 * `times` scales `b` alone, so a unit direction and a distance in mm give a point that far from
 * `a`.
 */
export const add = (a: P, b: P, times = 1): P => [a[0] + b[0] * times, a[1] + b[1] * times]
export const sub = (a: P, b: P): P => [a[0] - b[0], a[1] - b[1]]
export const dot = (a: P, b: P) => a[0] * b[0] + a[1] * b[1]
/**
 * Positive when `b` is turned clockwise from `a` on the plan. For unit vectors it is the sine of
 * the angle between them, hence near 0 for parallel ones, whichever way they run.
 */
export const cross = (a: P, b: P) => a[0] * b[1] - a[1] * b[0]
export const length = (a: P) => Math.hypot(a[0], a[1])
export const distance = (a: P, b: P) => Math.hypot(a[0] - b[0], a[1] - b[1])
export const middle = (a: P, b: P): P => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]
/** Turned by +90°, clockwise on the plan. */
export const normal = (a: P): P => [-a[1], a[0]]
export const unit = (a: P): P => {
  // A vector without length comes back as [0, 0] instead of NaN.
  const l = length(a) || 1
  return [a[0] / l, a[1] / l]
}
/**
 * The angle is in radians, and a positive one turns clockwise on the plan, as `normal` does: [1,
 * 0] by π/2 becomes [0, 1].
 */
export const rotate = (p: P, angle: number, about: P = [0, 0]): P => {
  const [x, y] = sub(p, about)
  const c = Math.cos(angle)
  const s = Math.sin(angle)
  return [about[0] + x * c - y * s, about[1] + x * s + y * c]
}

/** Positive when the outline runs clockwise on the plan. */
export function areaOf(outline: readonly P[]): number {
  let sum = 0
  // `j` trails `i` by one and starts at the last point, so the outline closes itself and needn't
  // repeat its first point.
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) sum += cross(outline[j], outline[i])
  return sum / 2
}

export function isWithin(p: P, outline: readonly P[]): boolean {
  let inside = false
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) {
    const a = outline[i]
    const b = outline[j]
    // Counts the edges that a ray from `p` towards greater x crosses; an odd number means inside.
    // The first test skips level edges, which would divide by zero, and counts a corner that the
    // ray hits for just one of two edges passing through it.
    if (a[1] > p[1] !== b[1] > p[1] && p[0] < ((b[0] - a[0]) * (p[1] - a[1])) / (b[1] - a[1]) + a[0]) inside = !inside
  }
  return inside
}

/**
 * `top` is the smallest y, as y runs downwards on the plan.
 */
export interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

export function boxOf(points: Iterable<P>): Box | undefined {
  const box = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }
  for (const [x, y] of points) {
    if (x < box.left) box.left = x
    if (x > box.right) box.right = x
    if (y < box.top) box.top = y
    if (y > box.bottom) box.bottom = y
  }
  // Without points the box is still inside out, with `left` at Infinity. A single point gives a
  // box of no size.
  return box.left <= box.right ? box : undefined
}

export const distanceToSegment = (p: P, a: P, b: P): number => {
  const d = sub(b, a)
  // Clamping keeps the nearest point between the ends. Where `a` and `b` coincide, `t` is 0 and
  // the distance is that to `a`.
  const t = Math.max(0, Math.min(1, dot(sub(p, a), d) / (dot(d, d) || 1)))
  return distance(p, add(a, d, t))
}

/** The line or arc that a wall stands on. Places on it run from 0 to 1. */
export interface Axis {
  /**
   * `length` is measured along the arc, not the chord. `start` is the angle of `a` seen from the
   * centre, and `sweep` is signed, both in radians.
   */
  a: P
  b: P
  length: number
  arc?: { centre: P; radius: number; start: number; sweep: number }
}

/** `bulge` = tan(sweep / 4); a positive one turns clockwise on the plan. */
export function axisOf(a: P, b: P, bulge: number): Axis {
  const d = sub(b, a)
  const chord = length(d)
  // A nearly flat arc would have its centre endlessly far away, so it counts as straight, as does
  // a chord with hardly any length.
  if (Math.abs(bulge) < 1e-4 || chord < 1e-6) return { a, b, length: chord }
  const sweep = 4 * Math.atan(bulge)
  // The centre lies on the perpendicular through the chord's middle, on the other side for a
  // negative bulge. From [0, 0] to [2000, 0] with bulge 1 the sweep is π, the centre [1000, 0],
  // the radius 1000 and the length about 3142.
  const centre = add(add(a, d, 0.5), normal(unit(d)), chord / 2 / Math.tan(sweep / 2))
  const radius = distance(a, centre)
  return {
    a,
    b,
    length: Math.abs(sweep) * radius,
    arc: { centre, radius, start: Math.atan2(a[1] - centre[1], a[0] - centre[0]), sweep },
  }
}

/**
 * The bulge doesn't divide evenly, but the sweep does: half of an arc with bulge 1 has tan(π/8),
 * about 0.41.
 */
export const bulgeOfPart = (axis: Axis, from: number, to: number) =>
  axis.arc ? Math.tan((axis.arc.sweep * (to - from)) / 4) : 0

export function pointAt({ a, b, arc }: Axis, t: number): P {
  if (!arc) return add(a, sub(b, a), t)
  const angle = arc.start + arc.sweep * t
  return [arc.centre[0] + arc.radius * Math.cos(angle), arc.centre[1] + arc.radius * Math.sin(angle)]
}

export function directionAt({ a, b, arc }: Axis, t: number): P {
  if (!arc) return unit(sub(b, a))
  const angle = arc.start + arc.sweep * t
  const way = Math.sign(arc.sweep)
  return [-Math.sin(angle) * way, Math.cos(angle) * way]
}

/** Place of the nearest point of the axis, beyond 0 and 1 for points past its ends. */
export function placeOf({ a, b, arc }: Axis, p: P): number {
  if (!arc) {
    const d = sub(b, a)
    return dot(sub(p, a), d) / (dot(d, d) || 1)
  }
  const full = 2 * Math.PI
  const sweep = Math.abs(arc.sweep)
  // The angle from the start, counted in the direction in which the arc runs. The next line brings
  // it into one full turn, since `%` keeps a minus sign.
  const turned = (Math.atan2(p[1] - arc.centre[1], p[0] - arc.centre[0]) - arc.start) * Math.sign(arc.sweep)
  const angle = ((turned % full) + full) % full
  // A point off the arc belongs to the nearer end. With a sweep of 90°, one at 350° is 10° before
  // the start and gives -10/90, about -0.11.
  return (angle > sweep && full - angle < angle - sweep ? angle - full : angle) / sweep
}

export const distanceToAxis = (p: P, axis: Axis) =>
  distance(p, pointAt(axis, Math.max(0, Math.min(1, placeOf(axis, p)))))

/** Chords of an arc stay within a few mm of it: one for every 0.1 rad. */
export const chordsOf = (axis: Axis, share = 1) =>
  axis.arc ? Math.max(1, Math.ceil((Math.abs(axis.arc.sweep) * share) / 0.1)) : 1

/** An endless line or a whole circle. */
type Curve = { through: P; along: P } | { centre: P; radius: number }

/** The axis moved sideways, towards its `normal`. */
export const beside = ({ a, b, arc }: Axis, by: number): Curve => {
  // The normal of a clockwise arc points at its centre, so moving that way makes the radius
  // smaller.
  if (arc) return { centre: arc.centre, radius: arc.radius - Math.sign(arc.sweep) * by }
  const along = unit(sub(b, a))
  return { through: add(a, normal(along), by), along }
}

export function meet(u: Curve, v: Curve): P[] {
  if ('along' in u) {
    if ('along' in v) {
      // Both directions are unit vectors, so this is the sine of their angle. Parallel lines have
      // no single meeting point, even if they are the same line.
      const k = cross(u.along, v.along)
      return Math.abs(k) < 1e-6 ? [] : [add(u.through, u.along, cross(sub(v.through, u.through), v.along) / k)]
    }
    const f = sub(u.through, v.centre)
    const b = dot(f, u.along)
    // The radius squared less the squared distance from the centre to the line: negative when the
    // line misses the circle. A line that just touches gives the same point twice.
    const q = b * b - dot(f, f) + v.radius * v.radius
    return q < 0 ? [] : [add(u.through, u.along, -b + Math.sqrt(q)), add(u.through, u.along, -b - Math.sqrt(q))]
  }
  if ('along' in v) return meet(v, u)
  const d = sub(v.centre, u.centre)
  const l = length(d)
  if (l < 1e-6) return []
  // How far from the first centre, towards the second, the line through both meeting points lies.
  // With two radii of 500 and centres 600 apart that is 300, and the points lie 400 to either
  // side.
  const k = (l * l + u.radius * u.radius - v.radius * v.radius) / 2 / l
  const q = u.radius * u.radius - k * k
  if (q < 0) return []
  const m = add(u.centre, d, k / l)
  const n = normal(unit(d))
  return [add(m, n, Math.sqrt(q)), add(m, n, -Math.sqrt(q))]
}
