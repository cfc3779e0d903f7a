import type { P } from '../plan/geometry'
import type { Item } from '../plan/types'

/**
 * The rectangle that a piece covers on the floor, at any angle: its middle, the direction of its width, and half its
 * width and depth.
 */
export interface Rect {
  x: number
  y: number
  c: number
  s: number
  w: number
  d: number
}

/** A piece's rectangle, enlarged by these distances before it, behind it and on both sides. */
export function rectOf(
  { pos, size, angle }: Pick<Item, 'pos' | 'size' | 'angle'>,
  front = 0,
  behind = 0,
  beside = 0,
): Rect {
  const [c, s, forward] = [Math.cos(angle), Math.sin(angle), (front - behind) / 2]
  return {
    x: pos.x - s * forward,
    y: pos.y + c * forward,
    c,
    s,
    w: size.x / 2 + beside,
    d: (size.y + front + behind) / 2,
  }
}

/** Whether two rectangles share more than an edge. */
export function overlaps(a: Rect, b: Rect, slack = 5): boolean {
  const [dx, dy] = [b.x - a.x, b.y - a.y]
  const far = a.w + a.d + b.w + b.d
  if (dx > far || dx < -far || dy > far || dy < -far) return false
  const c = Math.abs(a.c * b.c + a.s * b.s),
    s = Math.abs(a.c * b.s - a.s * b.c)
  return (
    Math.abs(dx * a.c + dy * a.s) < a.w + b.w * c + b.d * s - slack &&
    Math.abs(dy * a.c - dx * a.s) < a.d + b.w * s + b.d * c - slack &&
    Math.abs(dx * b.c + dy * b.s) < b.w + a.w * c + a.d * s - slack &&
    Math.abs(dy * b.c - dx * b.s) < b.d + a.w * s + a.d * c - slack
  )
}

export const gapTo = ({ x, y, c, s, w, d }: Rect, px: number, py: number): number => {
  const [dx, dy] = [px - x, py - y]
  const across = Math.max(0, Math.abs(dx * c + dy * s) - w),
    along = Math.max(0, Math.abs(dy * c - dx * s) - d)
  return Math.sqrt(across * across + along * along)
}

/** The distance between two pieces, measured from their corners, which is exact enough. */
export const gapBetween = (a: Rect, b: Rect): number =>
  overlaps(a, b, 0)
    ? 0
    : Math.min(...cornersOf(a).map(p => gapTo(b, p[0], p[1])), ...cornersOf(b).map(p => gapTo(a, p[0], p[1])))

export const cornersOf = ({ x, y, c, s, w, d }: Rect): P[] =>
  [
    [-w, -d],
    [w, -d],
    [w, d],
    [-w, d],
  ].map(([u, v]) => [x + c * u - s * v, y + s * u + c * v])

/** Whether a line between two points crosses the rectangle. */
export function isCrossed({ x, y, c, s, w, d }: Rect, [ax, ay]: P, [bx, by]: P, slack = 5): boolean {
  const [hw, hd] = [w - slack, d - slack]
  const u = (ax - x) * c + (ay - y) * s,
    v = (ay - y) * c - (ax - x) * s
  const du = (bx - ax) * c + (by - ay) * s,
    dv = (by - ay) * c - (bx - ax) * s
  let [from, to] = [0, 1]
  for (const [at, by1, half] of [
    [u, du, hw],
    [v, dv, hd],
  ]) {
    if (Math.abs(by1) < 1e-9) {
      if (Math.abs(at) >= half) return false
      continue
    }
    const one = (-half - at) / by1,
      two = (half - at) / by1
    from = Math.max(from, Math.min(one, two))
    to = Math.min(to, Math.max(one, two))
    if (from >= to) return false
  }
  return true
}
