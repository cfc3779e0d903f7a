/*
 * Turns a material into a function that colours one place of a triangle and bends its normal
 * there. Without a texture it only sets the tint. With one, it mixes four pixels, multiplies them
 * by the tint and, if there is relief, tilts the normal along the texture's directions. Textures
 * are kept by name, and the working arrays are reused between calls.
 */
import type { Triangles } from '../../../engine/furniture/light/triangles'
import { texture } from '../../../engine/furniture/textures/textures'
import type { Material, Texture } from '../../../engine/furniture/types'

/**
 * Writes the colour of a surface at a place of a triangle into `color` (as light, not as screen values), and bends its
 * normal.
 */
export type Paint = (
  all: Triangles,
  triangle: number,
  b: number,
  c: number,
  color: Float64Array,
  normal: Float64Array,
) => void

const textures = new Map<string, Texture>()
/**
 * Screen values as light: 128 becomes about 0.22. Mixing and tinting need these.
 */
const linear = Float64Array.from({ length: 256 }, (_, i) => (i / 255) ** 2.2)

export function paintOf({ texture: name, color: tint, relief }: Material): Paint {
  const own = [16, 8, 0].map(shift => linear[(tint >> shift) & 255])
  if (!name)
    return (_all, _t, _b, _c, color, normal) => {
      color.set(own)
      straighten(normal)
    }
  const painted = textures.get(name) ?? texture(name, 512)
  textures.set(name, painted)
  const { size, metres, color: colors, normal: bumps } = painted
  const found = new Float64Array(5)
  return ({ uvs, positions }, t, b, c, color, normal) => {
    const m = t * 6,
      a = 1 - b - c
    const u = (a * uvs[m] + b * uvs[m + 2] + c * uvs[m + 4]) / metres,
      v = (a * uvs[m + 1] + b * uvs[m + 3] + c * uvs[m + 5]) / metres
    // mixes the four pixels around the place
    const x = (u - Math.floor(u)) * size,
      y = (1 - (v - Math.floor(v))) * size
    const [x0, y0] = [Math.floor(x), Math.floor(y)],
      [fx, fy] = [x - x0, y - y0]
    found.fill(0)
    for (let k = 0; k < 4; k++) {
      const share = (k & 1 ? fx : 1 - fx) * (k & 2 ? fy : 1 - fy)
      // The remainder joins opposite edges: at size 512, x = 511.5 mixes columns 511 and 0. A
      // whole v gives y = size, which becomes row 0.
      const i = (((y0 + (k >> 1)) % size) * size + ((x0 + (k & 1)) % size)) * 4
      found[0] += share * linear[colors[i]]
      found[1] += share * linear[colors[i + 1]]
      found[2] += share * linear[colors[i + 2]]
      found[3] += share * (bumps[i] / 127.5 - 1)
      found[4] += share * (bumps[i + 1] / 127.5 - 1)
    }
    for (let k = 0; k < 3; k++) color[k] = found[k] * own[k]
    straighten(normal)
    if (!relief) return
    // the direction in which the texture runs on this triangle
    const [u1, v1, u2, v2] = [
      uvs[m + 2] - uvs[m],
      uvs[m + 3] - uvs[m + 1],
      uvs[m + 4] - uvs[m],
      uvs[m + 5] - uvs[m + 1],
    ]
    const turn = u1 * v2 - u2 * v1
    // Without an area in the texture there is no direction to bend in, and the division below
    // would blow up.
    if (Math.abs(turn) < 1e-12) return
    const n = t * 9
    let [alongU, alongV] = [0, 0]
    for (let k = 0; k < 3; k++) {
      const [p, q] = [positions[n + 3 + k] - positions[n + k], positions[n + 6 + k] - positions[n + k]]
      // Solves the two sides p and q for the steps in space that belong to one step in u and in v.
      rightward[k] = (p * v2 - q * v1) / turn
      upward[k] = (q * u1 - p * u2) / turn
      alongU += rightward[k] ** 2
      alongV += upward[k] ** 2
    }
    // Both directions are scaled to length 1, so a stretched texture doesn't change how strong the
    // relief is.
    for (let k = 0; k < 3; k++)
      normal[k] +=
        relief * ((found[3] * rightward[k]) / Math.sqrt(alongU || 1) + (found[4] * upward[k]) / Math.sqrt(alongV || 1))
    straighten(normal)
  }
}

const rightward = new Float64Array(3),
  upward = new Float64Array(3)

function straighten(normal: Float64Array) {
  // A normal of length 0 stays 0 instead of becoming NaN.
  const length = Math.hypot(normal[0], normal[1], normal[2]) || 1
  for (let k = 0; k < 3; k++) normal[k] /= length
}
