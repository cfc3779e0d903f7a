import { createHash } from 'node:crypto'

import { paintOf } from './paint'
import { reflected } from './reflected'
import { lit, type Places, type StudioLight } from '../../../engine/furniture/light/lamps'
import { gather, shadowCatcher, type PortraitThing, type Triangles } from '../../../engine/furniture/light/triangles'
import { cross, dot, unit, type Vector } from '../../../engine/furniture/light/vectors'
import type { PortraitView } from '../../../engine/furniture/light/view'

export interface Picture {
  width: number
  height: number
  pixels: Uint8Array
  things: Uint16Array
}

/**
 * Makes pictures of solid things without a graphics card. The light comes from many lamps with a shadow each, which
 * together look as soft as a photographer's. Metres; x to the right, y up, z towards the front.
 */
export function rasterize(things: PortraitThing[], view: PortraitView, studio: StudioLight): Picture {
  const all = gather(things)
  const { looks } = all
  const { width, height } = view
  const camera = cameraOf(view)
  const solid = draw(all, camera, width, height, t => looks[all.materials[t]].opacity === 1)
  const pixels = shade({ all, solid, camera, width, height, studio })
  blendGlass(all, solid, camera, pixels, width, height)

  const seen = new Uint16Array(width * height)
  for (let i = 0; i < seen.length; i++)
    seen[i] = solid.triangle[i] >= 0 ? all.ids[solid.triangle[i]] % shadowCatcher : 0
  return { width, height, pixels, things: seen }
}

// ---- From the scene to the picture ----

export interface Camera {
  right: Vector
  up: Vector
  ahead: Vector
  eye: Vector
  scale: number
}

function cameraOf({ eye, at, fov, height }: PortraitView): Camera {
  const ahead = unit([at[0] - eye[0], at[1] - eye[1], at[2] - eye[2]])
  const right = unit(cross(ahead, [0, 1, 0]))
  return { eye, ahead, right, up: cross(right, ahead), scale: height / 2 / Math.tan((fov * Math.PI) / 360) }
}

export interface Seen {
  depth: Float32Array
  triangle: Int32Array
  u: Float32Array
  v: Float32Array
}

/** Finds for each pixel the nearest triangle, and the place on it. */
function draw(
  all: Triangles,
  { eye, ahead, right, up, scale }: Camera,
  width: number,
  height: number,
  isWanted: (triangle: number) => boolean,
  before?: Float32Array,
): Seen {
  const size = width * height
  const out: Seen = {
    depth: new Float32Array(size).fill(Infinity),
    triangle: new Int32Array(size).fill(-1),
    u: new Float32Array(size),
    v: new Float32Array(size),
  }
  const p = new Float64Array(9)
  for (let t = 0; t < all.count; t++) {
    if (!isWanted(t)) continue
    for (let i = 0, from = t * 9; i < 9; i += 3, from += 3) {
      const [dx, dy, dz] = [
        all.positions[from] - eye[0],
        all.positions[from + 1] - eye[1],
        all.positions[from + 2] - eye[2],
      ]
      const depth = dx * ahead[0] + dy * ahead[1] + dz * ahead[2]
      p[i] = width / 2 + ((dx * right[0] + dy * right[1] + dz * right[2]) * scale) / depth
      p[i + 1] = height / 2 - ((dx * up[0] + dy * up[1] + dz * up[2]) * scale) / depth
      p[i + 2] = depth
    }
    const [ax, ay, az, bx, by, bz, cx, cy, cz] = p
    if (az <= 0.01 || bz <= 0.01 || cz <= 0.01) continue
    const area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
    if (Math.abs(area) < 1e-9) continue
    const first = Math.max(0, Math.floor(Math.min(ax, bx, cx) - 0.5))
    const last = Math.min(width - 1, Math.ceil(Math.max(ax, bx, cx)))
    const top = Math.max(0, Math.floor(Math.min(ay, by, cy) - 0.5))
    const bottom = Math.min(height - 1, Math.ceil(Math.max(ay, by, cy)))
    // Each corner's share of a place grows evenly from pixel to pixel, so it is only added up.
    const bx1 = (cy - ay) / area
    const by1 = -(cx - ax) / area
    const cx1 = -(by - ay) / area
    const cy1 = (bx - ax) / area
    const [ia, ib, ic] = [1 / az, 1 / bz, 1 / cz]
    for (let y = top; y <= bottom; y++) {
      let share1 = (first + 0.5 - ax) * bx1 + (y + 0.5 - ay) * by1
      let share2 = (first + 0.5 - ax) * cx1 + (y + 0.5 - ay) * cy1
      for (let x = first, i = y * width + first; x <= last; x++, i++, share1 += bx1, share2 += cx1) {
        if (share1 < 0 || share2 < 0 || share1 + share2 > 1) continue
        // In perspective the inverse of the depth changes evenly over the triangle, not the depth itself.
        const depth = 1 / ((1 - share1 - share2) * ia + share1 * ib + share2 * ic)
        if (depth >= out.depth[i] || (before && depth >= before[i])) continue
        out.depth[i] = depth
        out.triangle[i] = t
        out.u[i] = share1 * ib * depth
        out.v[i] = share2 * ic * depth
      }
    }
  }
  return out
}

// ---- Light ----

interface Shading {
  all: Triangles
  solid: Seen
  camera: Camera
  width: number
  height: number
  studio: StudioLight
}

function shade({ all, solid, camera, width, height, studio }: Shading): Uint8Array {
  const pixels = new Uint8Array(width * height * 3)
  const { materials, looks, ids } = all
  const { ahead } = camera,
    backdrop = [16, 8, 0].map(shift => (studio.backdrop >> shift) & 255)
  const { colors, normals, eyes, place, places } = look(all, solid, camera, width, height)
  const light = lightOf(all, places, studio, camera),
    mirrored = new Float64Array(3),
    [lx, ly, lz] = unit([studio.key[0], studio.key[1] * 1.5, studio.key[2]]),
    { facing: smoothly } = places
  for (let i = 0, n = 0; i < width * height; i++, n += 3) {
    const t = solid.triangle[i],
      from = place[i] * 4
    if (t < 0 || ids[t] === shadowCatcher) {
      for (let k = 0; k < 3; k++)
        pixels[n + k] =
          t < 0 ? backdrop[k] : Math.min(255, backdrop[k] * Math.max(0.08, light[from + k]) ** (1 / 2.2) + 0.5)
      continue
    }
    const { roughness, metalness, sheen, glow } = looks[materials[t]]
    const [nx, ny, nz, ex, ey, ez] = [normals[n], normals[n + 1], normals[n + 2], eyes[n], eyes[n + 1], eyes[n + 2]]
    const facing = Math.max(0, nx * ex + ny * ey + nz * ez)
    // the studio that is mirrored is near, so the reflection changes along a flat front
    const near = 1.6,
      [mx, my, mz] = [ex + (ex + ahead[0]) * near, ey + (ey + ahead[1]) * near, ez + (ez + ahead[2]) * near]
    reflected(2 * facing * nx - mx, 2 * facing * ny - my, 2 * facing * nz - mz, roughness, mirrored)
    const smooth = 1 - roughness,
      plain = 0.012 + 0.028 * smooth,
      edge = (1 - facing) ** 5 * 0.7 * Math.max(0, smooth - plain)
    const velvet = sheen * 0.16 * (1 - facing) ** 2
    // the light was worked out for smooth surfaces; this adds the relief of cloth and wood
    const p = place[i] * 3,
      even = smoothly[p] * lx + smoothly[p + 1] * ly + smoothly[p + 2] * lz
    const relief = Math.max(0.6, Math.min(1.5, (nx * lx + ny * ly + nz * lz + 0.7) / (even + 0.7)))
    const grey = colors[n] * 0.21 + colors[n + 1] * 0.72 + colors[n + 2] * 0.07
    for (let k = 0; k < 3; k++) {
      // white things are made a little darker, or they would vanish on the white ground; colours are a little stronger,
      // as screens need it
      const own = Math.max(0, grey + (colors[n + k] - grey) * 1.12) * 0.93,
        mirrors = plain + (own - plain) * metalness + edge
      // bright things light up their own corners
      const here = light[from + k] * relief,
        there = here + Math.max(0, 1 - here) * own * 0.28
      const value =
        ((own + velvet * (0.25 + own)) * there * (1 - mirrors) + own * glow * glowing[k]) * (1 - metalness) +
        mirrors * mirrored[k] * light[from + 3]
      pixels[n + k] = developed[Math.min(4095, (value * 2048) | 0)]
    }
  }
  return pixels
}

let known: { form: string; light: Float32Array } | undefined

/** The light on a thing. It is remembered, because the same thing in another colour is lit in the same way. */
function lightOf(all: Triangles, places: Places, studio: StudioLight, camera: Camera): Float32Array {
  const hash = createHash('sha1').update(
    JSON.stringify([
      studio.key,
      studio.ground,
      camera.eye,
      camera.scale,
      places.count,
      all.looks.map(({ thin, opacity }) => [thin, opacity]),
    ]),
  )
  for (const list of [all.points, all.corners, all.materials])
    hash.update(new Uint8Array(list.buffer, list.byteOffset, list.byteLength))
  const form = hash.digest('hex')
  if (known?.form !== form) known = { form, light: lit(all, places, studio) }
  return known.light
}

/**
 * Works out what each pixel shows, and the places whose light is needed. Neighbours that face the same way share a
 * place.
 */
function look(all: Triangles, solid: Seen, { eye, scale }: Camera, width: number, height: number) {
  const size = width * height,
    { positions, materials, looks, ids } = all,
    paints = looks.map(paintOf)
  const colors = new Float32Array(size * 3),
    normals = new Float32Array(size * 3),
    eyes = new Float32Array(size * 3),
    place = new Int32Array(size).fill(-1)
  const places: Places = {
    count: 0,
    at: new Float32Array(size * 3),
    facing: new Float32Array(size * 3),
    isThin: new Uint8Array(size),
  }
  const color = new Float64Array(3),
    normal = new Float64Array(3),
    smooth = new Float64Array(3)
  for (let i = 0; i < size; i++) {
    const t = solid.triangle[i]
    if (t < 0) continue
    const x = i % width,
      y = (i - x) / width,
      n = t * 9,
      b = solid.u[i],
      c = solid.v[i],
      a = 1 - b - c
    const isGround = ids[t] === shadowCatcher,
      first = i - (x & 1) - (y & 1) * width
    for (let k = 0; k < 3; k++)
      normal[k] = a * all.normals[n + k] + b * all.normals[n + 3 + k] + c * all.normals[n + 6 + k]
    const long = Math.sqrt(normal[0] * normal[0] + normal[1] * normal[1] + normal[2] * normal[2]) || 1
    for (let k = 0; k < 3; k++) smooth[k] = normal[k] /= long
    if (!isGround) paints[materials[t]](all, t, b, c, color, normal)
    const px = a * positions[n] + b * positions[n + 3] + c * positions[n + 6]
    const py = a * positions[n + 1] + b * positions[n + 4] + c * positions[n + 7]
    const pz = a * positions[n + 2] + b * positions[n + 5] + c * positions[n + 8]
    const ex = eye[0] - px,
      ey = eye[1] - py,
      ez = eye[2] - pz,
      away = Math.sqrt(ex * ex + ey * ey + ez * ez)
    // leaves and cloth are seen from both sides, so their normal is turned; on a round edge only the smoothed normal
    // points away, and it stays
    if (normal[0] * ex + normal[1] * ey + normal[2] * ez < 0 && isBehind(all, n, ex, ey, ez)) {
      for (let k = 0; k < 3; k++) {
        normal[k] = -normal[k]
        smooth[k] = -smooth[k]
      }
    }
    normals.set(normal, i * 3)
    colors.set(color, i * 3)
    eyes[i * 3] = ex / away
    eyes[i * 3 + 1] = ey / away
    eyes[i * 3 + 2] = ez / away

    const known = place[first],
      near = solid.triangle[first],
      k = known * 3
    if (known >= 0 && materials[near] === materials[t] && ids[near] === ids[t]) {
      const isTurned =
        places.facing[k] * smooth[0] + places.facing[k + 1] * smooth[1] + places.facing[k + 2] * smooth[2] < 0.985
      const step =
        (px - places.at[k]) * smooth[0] + (py - places.at[k + 1]) * smooth[1] + (pz - places.at[k + 2]) * smooth[2]
      if (!isTurned && Math.abs(step) < (away / scale) * 0.7) {
        place[i] = known
        continue
      }
    }
    const own = places.count++
    place[i] = own
    places.at[own * 3] = px
    places.at[own * 3 + 1] = py
    places.at[own * 3 + 2] = pz
    places.facing.set(smooth, own * 3)
    places.isThin[own] = looks[materials[t]].thin > 0 ? 1 : 0
  }
  return { colors, normals, eyes, place, places }
}

/** Whether the back of a triangle is seen. Its front is where the normals of its corners point. */
function isBehind({ positions: p, normals }: Triangles, n: number, ex: number, ey: number, ez: number) {
  const face = cross(
    [p[n + 3] - p[n], p[n + 4] - p[n + 1], p[n + 5] - p[n + 2]],
    [p[n + 6] - p[n], p[n + 7] - p[n + 1], p[n + 8] - p[n + 2]],
  )
  return (
    dot(face, [ex, ey, ez]) *
      dot(face, [
        normals[n] + normals[n + 3] + normals[n + 6],
        normals[n + 1] + normals[n + 4] + normals[n + 7],
        normals[n + 2] + normals[n + 5] + normals[n + 8],
      ]) <
    0
  )
}

/** The colour that lit lamps add: bright, but not white. */
const glowing = [0.3, 0.23, 0.13]

/** Turns light (0 to 2) into screen values, with a little more contrast and less of the brightest parts. */
const developed = Uint8Array.from({ length: 4096 }, (_, i) => {
  const value = i / 2048,
    held = value < 0.72 ? value : 0.72 + 0.27 * (1 - Math.exp(-(value - 0.72) / 0.27))
  const shown = held ** (1 / 2.2)
  return Math.round(255 * (shown + 0.12 * (shown * shown * (3 - 2 * shown) - shown)))
})

/** Draws glass over the rest. It mirrors more, the flatter the angle is at which one looks at it. */
function blendGlass(all: Triangles, solid: Seen, camera: Camera, pixels: Uint8Array, width: number, height: number) {
  if (all.looks.every(({ opacity }) => opacity === 1)) return
  const glass = draw(all, camera, width, height, t => all.looks[all.materials[t]].opacity < 1, solid.depth)
  const shine = new Float64Array(3)
  for (let i = 0; i < width * height; i++) {
    const t = glass.triangle[i]
    if (t < 0) continue
    const { color, opacity, roughness } = all.looks[all.materials[t]],
      n = t * 9
    const [a, b, c] = [1 - glass.u[i] - glass.v[i], glass.u[i], glass.v[i]]
    const mix = (list: Float32Array, k: number) => a * list[n + k] + b * list[n + 3 + k] + c * list[n + 6 + k]
    const to = unit([
      camera.eye[0] - mix(all.positions, 0),
      camera.eye[1] - mix(all.positions, 1),
      camera.eye[2] - mix(all.positions, 2),
    ])
    let face = unit([mix(all.normals, 0), mix(all.normals, 1), mix(all.normals, 2)])
    if (dot(face, to) < 0) face = [-face[0], -face[1], -face[2]]
    const facing = dot(face, to)
    reflected(
      2 * facing * face[0] - to[0],
      2 * facing * face[1] - to[1],
      2 * facing * face[2] - to[2],
      roughness,
      shine,
    )
    const part = Math.min(0.9, opacity * 0.55 + 0.55 * (1 - facing) ** 3)
    for (let k = 0; k < 3; k++) {
      const tint = ((color >> (16 - 8 * k)) & 255) / 255
      pixels[i * 3 + k] = pixels[i * 3 + k] * (1 - part) + 255 * part * tint * (0.55 + 0.45 * shine[k]) ** (1 / 2.2)
    }
  }
}
