import { add, directionAt, distance, dot, normal, placeOf, pointAt, sub, unit, type P } from '../geometry'
import { isSolid, type Side } from '../outline'
import type { Vec } from '../types'

export interface Pointed {
  /** The place on the wall's visible line, and how high up the wall. */
  at: Vec
  side: Side
  /** How far beside all these walls somebody points (rad). */
  aside: number
  /** Whether a finger can tell up from along: on a wall seen almost edge-on, both lead the same way over the screen. */
  showsHeight: boolean
}

/**
 * Where on walls somebody points who looks from `eye` along `way`, at what stands out from them by `depth`. Beside all
 * walls, above and below them, it is the nearest place that is seen: what is dragged there stays at the wall's end. Only
 * `own` counts also from behind: the side on which it hangs, seen over the top of its wall.
 */
export function pointedAt(
  sides: readonly Side[],
  height: number,
  eye: Vec,
  way: Vec,
  depth: number,
  own?: Side,
): Pointed | undefined {
  const from: P = [eye.x, eye.y]
  const heading: P = [way.x, way.y]
  let best: (Pointed & { away: number }) | undefined
  for (const side of sides) {
    if (!isSolid(side.wall)) continue
    for (const [i, b] of side.line.slice(1).entries()) {
      const a = side.line[i]
      const along = unit(sub(b, a))
      const out = normal(along)
      const away = dot(sub(add(a, out, depth), from), out) / dot(heading, out)
      // Its back is turned, or it lies behind the eye.
      if ((dot(heading, out) >= 0 && side !== own) || !(away > 0 && away < Infinity)) continue
      const onLine = between(dot(sub(add(from, heading, away), a), along), distance(a, b))
      // Around an outer corner the line is longer than the wall's axis, and no thing hangs there.
      const { length } = side.axis
      const place = between(placeOf(side.axis, add(a, along, onLine)) * length, length) / length
      const [x, y] = add(pointAt(side.axis, place), normal(directionAt(side.axis, place)), side.wall.thickness / 2)
      const at = { x, y, z: Math.max(0, Math.min(height, eye.z + way.z * away)) }
      const aside = angleBetween(way, { x: x + out[0] * depth - eye.x, y: y + out[1] * depth - eye.y, z: at.z - eye.z })
      const isNearer = !best || aside < best.aside - same || (aside < best.aside + same && away < best.away)
      const [flat, steep] = [dot(heading, out) * Math.hypot(way.x, way.y, way.z), dot(heading, along) * way.z]
      if (isNearer) best = { at, side, aside, away, showsHeight: Math.abs(flat) > tellable * Math.abs(steep) }
    }
  }
  return best
}

/** The tangent of the least angle between two ways over the screen that a hand tells apart, 10°. */
const tellable = 0.18

/** Angles that differ by less are the same (rad). */
const same = 1e-5

/** A place between the ends of a line (mm). The corner itself lies on the next wall, too. */
const between = (place: number, length: number) => Math.max(1, Math.min(length - 1, place))

function angleBetween(a: Vec, b: Vec): number {
  const across = Math.hypot(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x)
  return Math.atan2(across, a.x * b.x + a.y * b.y + a.z * b.z)
}
