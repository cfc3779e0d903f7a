import { shadowCatcher, type Triangles } from './triangles'
import { cross, dot, unit, type Vector } from './vectors'

export interface StudioLight {
  /** Towards the large lamp. */
  key: Vector
  /** Colour behind everything, 0xRRGGBB. */
  backdrop: number
  /** The direction in which the ground or wall that catches the shadows faces; up when absent. */
  ground?: Vector
}

/** Places that light falls on: x, y, z, and the way they face. Cloth and leaves are lit from behind, too. */
export interface Places {
  count: number
  at: Float32Array
  facing: Float32Array
  isThin: Uint8Array
}

/** How much of the ground's light comes from the large lamp. */
const keyPart = 0.62
const warm = [1.03, 0.995, 0.95],
  cool = [0.97, 1.005, 1.06]

/**
 * Lights a thing with a large lamp and a bright sky, as many small lamps that each throw a sharp shadow; simple things
 * are drawn quickly and get more of them. A free surface that faces as the ground does gets 1. Answers four numbers for
 * each place: the light in three colours, and how open the place is. `size` is the side of a lamp's shadow, in pixels.
 */
export function lit(
  all: Triangles,
  places: Places,
  { key, ground = [0, 1, 0] }: StudioLight,
  size = 448,
): Float32Array {
  const count = Math.round(Math.max(34, Math.min(46, 2_400_000 / all.count)))
  const keys = Math.round(count * 0.45),
    skies = count - keys
  const [towards, up] = [unit(key), unit(ground)]
  const side = unit(cross([0, 1, 0], towards)),
    over = cross(towards, side)
  const lamps = Array.from({ length: count }, (_, i): Vector => {
    if (i < keys) {
      const far = 0.24 * Math.sqrt((i + 0.5) / keys),
        turn = i * 2.399963
      return unit(
        towards.map((value, k) => value + far * (Math.cos(turn) * side[k] + Math.sin(turn) * over[k])) as Vector,
      )
    }
    // all around, more of them overhead
    const high = Math.sqrt((i - keys + 0.5) / skies),
      flat = Math.sqrt(1 - high * high),
      turn = i * 2.399963 + 1
    return [flat * Math.cos(turn), high, flat * Math.sin(turn)]
  })
  const sky = lamps.slice(keys).reduce((sum, to) => sum + Math.max(0, dot(to, up)), 0)
  const strengths = lamps.map((_, i) => (i < keys ? keyPart / keys / dot(towards, up) : (1 - keyPart) / sky))

  const possible = new Float32Array(places.count),
    fromKey = new Float32Array(places.count),
    fromSky = new Float32Array(places.count)
  const shadow = new Float32Array(size * size)
  lamps.forEach((to, i) =>
    shine(drawShadow(all, to, i * 0.7, shadow, size), to, strengths[i], places, possible, i < keys ? fromKey : fromSky),
  )

  // the ground stays white where nothing shades it
  const free = warm.map((_, k) =>
    lamps.reduce((sum, to, i) => sum + Math.max(0, dot(to, up)) * strengths[i] * (i < keys ? warm : cool)[k], 0),
  )
  const out = new Float32Array(places.count * 4)
  for (let p = 0; p < places.count; p++) {
    const open = possible[p] && (fromKey[p] + fromSky[p]) / possible[p],
      height = places.facing[p * 3 + 1]
    // the white ground sends light back, where it gets some
    const back = height < 0.99 ? 0.26 * (1 - height) * (0.2 + 0.8 * Math.min(1, possible[p] * 2.5) * open) : 0
    for (let k = 0; k < 3; k++) out[p * 4 + k] = (fromKey[p] * warm[k] + fromSky[p] * cool[k]) / free[k] + back
    out[p * 4 + 3] = 0.25 + 0.75 * open
  }
  return out
}

interface Shadow {
  right: Vector
  above: Vector
  left: number
  low: number
  scale: number
  size: number
  depth: Float32Array
}

function shine(
  { right: [rx, ry, rz], above: [ax, ay, az], left, low, scale, size, depth }: Shadow,
  [tx, ty, tz]: Vector,
  strength: number,
  { count, at, facing, isThin }: Places,
  possible: Float32Array,
  reached: Float32Array,
) {
  const off = 1.6 / scale,
    slack = 1.3 / scale
  for (let p = 0, i = 0; p < count; p++, i += 3) {
    const nx = facing[i],
      ny = facing[i + 1],
      nz = facing[i + 2]
    let turned = nx * tx + ny * ty + nz * tz
    if (turned < 0 && isThin[p]) turned *= -0.55
    if (turned <= 0) continue
    const light = turned * strength,
      x = at[i] + nx * off,
      y = at[i + 1] + ny * off,
      z = at[i + 2] + nz * off
    possible[p] += light
    const column = Math.floor((x * rx + y * ry + z * rz - left) * scale),
      row = Math.floor((x * ax + y * ay + z * az - low) * scale)
    if (
      column < 0 ||
      row < 0 ||
      column >= size ||
      row >= size ||
      depth[row * size + column] >= -(x * tx + y * ty + z * tz) - slack
    )
      reached[p] += light
  }
}

/** The things as a lamp far away sees them: without perspective, just large enough for all. */
function drawShadow(
  { count, points, corners, ids, materials, looks }: Triangles,
  to: Vector,
  turn: number,
  depth: Float32Array,
  size: number,
): Shadow {
  // each shadow is turned in its own way: what its pixels get wrong about narrow slats then evens out
  const side = unit(cross([0, 1, 0], to)),
    over = cross(to, side),
    [cos, sin] = [Math.cos(turn), Math.sin(turn)]
  const right = side.map((value, k) => value * cos + over[k] * sin) as Vector,
    above = cross(to, right)
  const [rx, ry, rz] = right,
    [ax, ay, az] = above,
    [tx, ty, tz] = to
  const isWanted = looks.map(look => look.opacity === 1 && look.thin < 0.65)
  const flat = new Float32Array(points.length)
  for (let i = 0; i < points.length; i += 3) {
    const x = points[i],
      y = points[i + 1],
      z = points[i + 2]
    flat[i] = x * rx + y * ry + z * rz
    flat[i + 1] = x * ax + y * ay + z * az
    flat[i + 2] = -(x * tx + y * ty + z * tz)
  }
  let left = Infinity,
    most = -Infinity,
    low = Infinity,
    high = -Infinity
  for (let c = 0; c < corners.length; c++) {
    if (ids[Math.floor(c / 3)] === shadowCatcher) continue
    const i = corners[c] * 3,
      u = flat[i],
      v = flat[i + 1]
    if (u < left) left = u
    if (u > most) most = u
    if (v < low) low = v
    if (v > high) high = v
  }
  const scale = size / Math.max(most - left, high - low, 0.05)
  depth.fill(Infinity)
  for (let t = 0; t < count; t++) {
    if (ids[t] === shadowCatcher || !isWanted[materials[t]]) continue
    const i = corners[t * 3] * 3,
      j = corners[t * 3 + 1] * 3,
      k = corners[t * 3 + 2] * 3
    const x0 = (flat[i] - left) * scale,
      y0 = (flat[i + 1] - low) * scale
    const bx = (flat[j] - left) * scale - x0,
      by = (flat[j + 1] - low) * scale - y0,
      cx = (flat[k] - left) * scale - x0,
      cy = (flat[k + 1] - low) * scale - y0
    const area = bx * cy - by * cx
    // only what faces the lamp keeps its light away
    if (area < 1e-9) continue
    const first = Math.max(0, Math.ceil(x0 + Math.min(0, bx, cx) - 0.5)),
      last = Math.min(size - 1, Math.floor(x0 + Math.max(0, bx, cx) - 0.5))
    const bottom = Math.max(0, Math.ceil(y0 + Math.min(0, by, cy) - 0.5)),
      top = Math.min(size - 1, Math.floor(y0 + Math.max(0, by, cy) - 0.5))
    if (first > last) continue
    const z0 = flat[i + 2],
      bz = flat[j + 2] - z0,
      cz = flat[k + 2] - z0
    const [bStep, cStep] = [cy / area, -by / area],
      zStep = bStep * bz + cStep * cz
    for (let y = bottom; y <= top; y++) {
      const dx = first + 0.5 - x0,
        dy = y + 0.5 - y0
      let b = (dx * cy - dy * cx) / area,
        c = (dy * bx - dx * by) / area,
        far = z0 + b * bz + c * cz
      for (let at = y * size + first, end = y * size + last; at <= end; at++, b += bStep, c += cStep, far += zStep) {
        if (b >= 0 && c >= 0 && b + c <= 1 && far < depth[at]) depth[at] = far
      }
    }
  }
  return { right, above, left, low, scale, size, depth }
}
