import { texture } from '../../../sandbox/furniture/textures/textures'
import type { Material, Part, Texture } from '../../../sandbox/furniture/types'

/**
 * Makes pictures of solid things without a graphics card: a depth buffer, one sun with soft shadows, light from the sky,
 * and darker corners. Metres; x to the right, y up, z towards the front.
 */
export type Vector = [x: number, y: number, z: number]

export interface Thing {
  parts: Part[]
  at?: Vector
  /** About y, as three.js turns. */
  turn?: number
  /** Told apart in `things` of the result, from 1. */
  id?: number
}

export interface View { eye: Vector; at: Vector; /** Where the picture's top is; upwards without it. */ up?: Vector; /** Vertical, degrees. */ fov: number; width: number; height: number }
export interface Light { /** Towards the sun. */ sun: Vector; /** Colour behind everything, 0xRRGGBB. */ backdrop: number }

/** This thing's own colour doesn't show: it darkens what is behind it where shadows fall. */
export const shadowCatcher = 65535
/** It keeps no light away: a ceiling, seen from within. */
export const shadowless = 65534

interface Triangles { count: number; positions: Float32Array; normals: Float32Array; uvs: Float32Array; materials: Uint16Array; ids: Uint16Array; looks: Material[] }

export interface Picture { width: number; height: number; pixels: Uint8Array; things: Uint16Array }

export function rasterize(things: Thing[], view: View, light: Light): Picture {
  const all = gather(things)
  const { looks } = all
  const { width, height } = view
  const camera = cameraOf(view)
  const sun = sunOf(light.sun, all, Math.min(1536, width))
  const shadow = draw(all, sun.project, sun.size, sun.size, t => all.ids[t] < shadowless && looks[all.materials[t]].opacity === 1 && looks[all.materials[t]].thin < 0.5)
  const solid = draw(all, camera.project, width, height, t => looks[all.materials[t]].opacity === 1)
  const corners = occlusion(solid, all, camera, width, height)
  const pixels = shade({ all, solid, shadow, sun, corners, width, height, light })
  blendGlass(all, solid, camera, pixels, width, height)

  const seen = new Uint16Array(width * height)
  for (let i = 0; i < seen.length; i++) seen[i] = solid.triangle[i] >= 0 ? all.ids[solid.triangle[i]] % shadowless : 0
  return { width, height, pixels, things: seen }
}

function gather(things: Thing[]): Triangles {
  const count = things.reduce((sum, { parts }) => sum + parts.reduce((n, part) => n + part.indices.length / 3, 0), 0)
  const looks: Material[] = []
  const numbers = new Map<string, number>()
  const all: Triangles = { count, positions: new Float32Array(count * 9), normals: new Float32Array(count * 9), uvs: new Float32Array(count * 6), materials: new Uint16Array(count), ids: new Uint16Array(count), looks }
  let triangle = 0
  for (const { parts, at = [0, 0, 0], turn = 0, id = 0 } of things) {
    const [c, s] = [Math.cos(turn), Math.sin(turn)]
    for (const { positions, normals, uvs, indices, material } of parts) {
      const look = numbers.get(material.key) ?? looks.push(material) - 1
      numbers.set(material.key, look)
      for (let i = 0; i < indices.length; i += 3, triangle++) {
        for (let corner = 0; corner < 3; corner++) {
          const from = indices[i + corner]
          const to = triangle * 9 + corner * 3
          const [x, z, nx, nz] = [positions[from * 3], positions[from * 3 + 2], normals[from * 3], normals[from * 3 + 2]]
          all.positions[to] = at[0] + x * c + z * s
          all.positions[to + 1] = at[1] + positions[from * 3 + 1]
          all.positions[to + 2] = at[2] - x * s + z * c
          all.normals[to] = nx * c + nz * s
          all.normals[to + 1] = normals[from * 3 + 1]
          all.normals[to + 2] = -nx * s + nz * c
          all.uvs[triangle * 6 + corner * 2] = uvs[from * 2]
          all.uvs[triangle * 6 + corner * 2 + 1] = uvs[from * 2 + 1]
        }
        all.materials[triangle] = look
        all.ids[triangle] = id
      }
    }
  }
  return all
}

// ---- From the scene to the picture: x and y in pixels, and how far away ----

type Project = (x: number, y: number, z: number, out: Float64Array, at: number) => void

interface Camera { project: Project; right: Vector; up: Vector; ahead: Vector; eye: Vector; scale: number }

function cameraOf({ eye, at, up: top = [0, 1, 0], fov, width, height }: View): Camera {
  const ahead = unit([at[0] - eye[0], at[1] - eye[1], at[2] - eye[2]])
  const right = unit(cross(ahead, top))
  const up = cross(right, ahead)
  const scale = height / 2 / Math.tan((fov * Math.PI) / 360)
  return {
    eye, ahead, right, up, scale,
    project(x, y, z, out, i) {
      const [dx, dy, dz] = [x - eye[0], y - eye[1], z - eye[2]]
      const depth = dx * ahead[0] + dy * ahead[1] + dz * ahead[2]
      out[i] = width / 2 + ((dx * right[0] + dy * right[1] + dz * right[2]) * scale) / depth
      out[i + 1] = height / 2 - ((dx * up[0] + dy * up[1] + dz * up[2]) * scale) / depth
      out[i + 2] = depth
    },
  }
}

/** The scene as the sun sees it: without perspective, just large enough for everything. */
function sunOf(direction: Vector, { positions, ids }: Triangles, shadowSize: number) {
  const towards = unit(direction)
  const right = unit(cross([0, 1, 0], towards))
  const up = cross(towards, right)
  let [left, most, low, high] = [Infinity, -Infinity, Infinity, -Infinity]
  for (let i = 0; i < positions.length; i += 3) {
    if (ids[Math.floor(i / 9)] === shadowCatcher) continue
    const u = positions[i] * right[0] + positions[i + 1] * right[1] + positions[i + 2] * right[2]
    const v = positions[i] * up[0] + positions[i + 1] * up[1] + positions[i + 2] * up[2]
    left = Math.min(left, u); most = Math.max(most, u); low = Math.min(low, v); high = Math.max(high, v)
  }
  const scale = shadowSize / Math.max(most - left, high - low, 0.1)
  const project: Project = (x, y, z, out, i) => {
    out[i] = (x * right[0] + y * right[1] + z * right[2] - left) * scale
    out[i + 1] = (x * up[0] + y * up[1] + z * up[2] - low) * scale
    out[i + 2] = 1000 - (x * towards[0] + y * towards[1] + z * towards[2])
  }
  return { project, towards, scale, size: shadowSize }
}

interface Buffer3D { depth: Float32Array; triangle: Int32Array; u: Float32Array; v: Float32Array }

/** For each pixel the nearest triangle, and where on it. */
function draw(all: Triangles, project: Project, width: number, height: number, isWanted: (triangle: number) => boolean, behind?: Float32Array): Buffer3D {
  const size = width * height
  const out: Buffer3D = { depth: new Float32Array(size).fill(Infinity), triangle: new Int32Array(size).fill(-1), u: new Float32Array(size), v: new Float32Array(size) }
  const p = new Float64Array(9)
  for (let t = 0; t < all.count; t++) {
    if (!isWanted(t)) continue
    for (let corner = 0; corner < 3; corner++) project(all.positions[t * 9 + corner * 3], all.positions[t * 9 + corner * 3 + 1], all.positions[t * 9 + corner * 3 + 2], p, corner * 3)
    const [ax, ay, az, bx, by, bz, cx, cy, cz] = p
    // Large triangles around an eye in their middle were cut up before; what still reaches behind it can't be in the picture.
    if (az <= 0.01 || bz <= 0.01 || cz <= 0.01) continue
    const area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
    if (Math.abs(area) < 1e-9) continue
    const left = Math.max(0, Math.floor(Math.min(ax, bx, cx) - 0.5))
    const right = Math.min(width - 1, Math.ceil(Math.max(ax, bx, cx)))
    const top = Math.max(0, Math.floor(Math.min(ay, by, cy) - 0.5))
    const bottom = Math.min(height - 1, Math.ceil(Math.max(ay, by, cy)))
    // The shares of the corners grow evenly from pixel to pixel.
    const bx1 = (cy - ay) / area
    const by1 = -(cx - ax) / area
    const cx1 = -(by - ay) / area
    const cy1 = (bx - ax) / area
    const [ia, ib, ic] = [1 / az, 1 / bz, 1 / cz]
    for (let y = top; y <= bottom; y++) {
      let share1 = (left + 0.5 - ax) * bx1 + (y + 0.5 - ay) * by1
      let share2 = (left + 0.5 - ax) * cx1 + (y + 0.5 - ay) * cy1
      for (let x = left, i = y * width + left; x <= right; x++, i++, share1 += bx1, share2 += cx1) {
        if (share1 < 0 || share2 < 0 || share1 + share2 > 1) continue
        // Depth is even in its inverse; so are the places on the triangle.
        const depth = 1 / ((1 - share1 - share2) * ia + share1 * ib + share2 * ic)
        if (depth >= out.depth[i] || (behind && depth >= behind[i])) continue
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

/** Twelve points spread evenly over a disc. */
const aroundX = Float64Array.from({ length: 12 }, (_, i) => Math.cos(i * 2.399963) * Math.sqrt((i + 0.5) / 12))
const aroundY = Float64Array.from({ length: 12 }, (_, i) => Math.sin(i * 2.399963) * Math.sqrt((i + 0.5) / 12))

/** How open a point is to the sky and the room, at a quarter of the pixels. */
function occlusion(solid: Buffer3D, all: Triangles, { scale }: Camera, width: number, height: number) {
  const [w, h] = [Math.ceil(width / 2), Math.ceil(height / 2)]
  const open = new Float32Array(w * h).fill(1)
  const reach = 0.32
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      const i = Math.min(height - 1, y * 2) * width + Math.min(width - 1, x * 2)
      const depth = solid.depth[i]
      if (depth === Infinity) continue
      const radius = (reach * scale) / depth
      const turn = ((x * 7 + y * 13) % 16) * 0.39
      const c = Math.cos(turn)
      const s = Math.sin(turn)
      let hidden = 0
      for (let k = 0; k < aroundX.length; k++) {
        const dx = Math.round((aroundX[k] * c - aroundY[k] * s) * radius)
        const dy = Math.round((aroundX[k] * s + aroundY[k] * c) * radius)
        // Beyond the picture's edge nobody knows: such a pair counts as open.
        if (Math.min(x * 2 - Math.abs(dx), y * 2 - Math.abs(dy)) < 0 || x * 2 + Math.abs(dx) >= width || y * 2 + Math.abs(dy) >= height) continue
        const sx = x * 2 + dx
        const sy = y * 2 + dy
        const ox = x * 2 - dx
        const oy = y * 2 - dy
        const one = solid.depth[sy * width + sx]
        const two = solid.depth[oy * width + ox]
        // What is far before or behind this point has no part in its corner.
        if (Math.abs(one - depth) > reach || Math.abs(two - depth) > reach) continue
        // On a flat face inverse depth is even: only what bends towards the eye hides light.
        const bend = (1 / one + 1 / two - 2 / depth) * depth * depth
        if (bend > 0.012) hidden += Math.min(1, bend / (reach * 0.5))
      }
      open[y * w + x] = 1 - Math.min(0.75, (hidden / aroundX.length) * 1.25)
    }
  }
  return { open: smooth(open, w, h), w, h }
}

function smooth(values: Float32Array, w: number, h: number) {
  const once = (source: Float32Array, step: number) => source.map((_, i) => {
    let [sum, count] = [0, 0]
    for (let k = -2; k <= 2; k++) {
      const j = i + k * step
      if (j < 0 || j >= w * h) continue
      sum += source[j]
      count++
    }
    return sum / count
  })
  return once(once(values, 1), w)
}

interface Shading { all: Triangles; solid: Buffer3D; shadow: Buffer3D; sun: ReturnType<typeof sunOf>; corners: ReturnType<typeof occlusion>; width: number; height: number; light: Light }

function shade({ all, solid, shadow, sun, corners, width, height, light }: Shading): Uint8Array {
  const pixels = new Uint8Array(width * height * 3)
  const painted = all.looks.map(look => paintOf(look))
  const { positions, normals, uvs, materials, looks } = all
  const [sunX, sunY, sunZ] = sun.towards
  const at = new Float64Array(3)
  const color = new Float64Array(3)
  const backdrop = [16, 8, 0].map(shift => (light.backdrop >> shift) & 255)
  const isWhite = light.backdrop === 0xffffff
  const spread = 0.045 * sun.scale
  for (let i = 0; i < width * height; i++) {
    const t = solid.triangle[i]
    const x = i % width
    const y = (i - x) / width
    if (t < 0) {
      const fade = isWhite ? 1 : 1.04 - 0.14 * (y / height)
      for (let k = 0; k < 3; k++) pixels[i * 3 + k] = Math.min(255, backdrop[k] * fade)
      continue
    }
    const b = solid.u[i]
    const c = solid.v[i]
    const a = 1 - b - c
    const n = t * 9
    const look = looks[materials[t]]
    let nx = a * normals[n] + b * normals[n + 3] + c * normals[n + 6]
    let ny = a * normals[n + 1] + b * normals[n + 4] + c * normals[n + 7]
    let nz = a * normals[n + 2] + b * normals[n + 5] + c * normals[n + 8]
    const length = Math.sqrt(nx * nx + ny * ny + nz * nz) || 1
    nx /= length
    ny /= length
    nz /= length
    const m = t * 6
    painted[materials[t]](a * uvs[m] + b * uvs[m + 2] + c * uvs[m + 4], a * uvs[m + 1] + b * uvs[m + 3] + c * uvs[m + 5], color)

    let facing = nx * sunX + ny * sunY + nz * sunZ
    if (look.thin) facing = Math.abs(facing)
    let lit = 0
    if (facing > 0) {
      const off = 0.02 + 0.03 * (1 - facing)
      sun.project(a * positions[n] + b * positions[n + 3] + c * positions[n + 6] + nx * off, a * positions[n + 1] + b * positions[n + 4] + c * positions[n + 7] + ny * off,
        a * positions[n + 2] + b * positions[n + 5] + c * positions[n + 8] + nz * off, at, 0)
      const turn = (x * 5 + y * 11) % 8
      const cos = turnsX[turn] * spread
      const sin = turnsY[turn] * spread
      let looked = 0
      // The outermost points come first: where they agree, the others would too.
      for (let k = aroundX.length - 1; k >= 0 && !(looked === 4 && (lit === 0 || lit === 4)); k--, looked++) {
        const sx = Math.round(at[0] + aroundX[k] * cos - aroundY[k] * sin)
        const sy = Math.round(at[1] + aroundX[k] * sin + aroundY[k] * cos)
        if (sx < 0 || sy < 0 || sx >= sun.size || sy >= sun.size || shadow.depth[sy * sun.size + sx] >= at[2]) lit++
      }
      lit = (lit / looked) * facing
    }
    const open = corners.open[(y >> 1) * corners.w + (x >> 1)]
    const sky = (0.5 + 0.2 * ny + 0.06 * nz) * open
    if (all.ids[t] === shadowCatcher) {
      const fade = (isWhite ? 1 : 1.04 - 0.14 * (y / height)) * Math.min(1, 0.35 + (0.72 * (lit + sky)) / (sunY + 0.7))
      for (let k = 0; k < 3; k++) pixels[i * 3 + k] = Math.min(255, backdrop[k] * fade)
      continue
    }
    const glow = look.glow * 0.3
    for (let k = 0; k < 3; k++) {
      const strength = lit * warm[k] + sky * cool[k] + glow
      const value = linear[color[k] | 0] * strength * 1.08
      pixels[i * 3 + k] = developed[Math.min(4095, (value * 2048) | 0)]
    }
  }
  return pixels
}

/** The sun is warm, the sky cool. */
const warm = [1.02, 0.94, 0.82]
const cool = [0.94, 0.98, 1.04]
/** From light (0 to 2) to what a screen shows; bright parts are held back. */
const developed = Uint8Array.from({ length: 4096 }, (_, i) => {
  const value = i / 2048
  return 255 * Math.min(1, (value * (1 + value * 0.06)) / (1 + value * 0.3)) ** (1 / 2.2)
})
const turnsX = Float64Array.from({ length: 8 }, (_, i) => Math.cos(i * 0.7))
const turnsY = Float64Array.from({ length: 8 }, (_, i) => Math.sin(i * 0.7))
const linear = Float64Array.from({ length: 256 }, (_, i) => (i / 255) ** 2.2)

const textures = new Map<string, Texture>()
const textureSize = 256

/** A surface's colour at a place, in metres. */
function paintOf({ texture: name, color }: Material): (u: number, v: number, out: Float64Array) => void {
  const tint = [16, 8, 0].map(shift => (color >> shift) & 255)
  if (!name) return (_u, _v, out) => { out[0] = tint[0]; out[1] = tint[1]; out[2] = tint[2] }
  const found = textures.get(name) ?? texture(name, textureSize)
  textures.set(name, found)
  const { size, metres, color: pixels } = found
  return (u, v, out) => {
    const x = Math.floor((u / metres - Math.floor(u / metres)) * size) % size
    const y = Math.floor((1 - (v / metres - Math.floor(v / metres))) * size) % size
    const i = (y * size + x) * 4
    for (let k = 0; k < 3; k++) out[k] = (pixels[i + k] * tint[k]) / 255
  }
}

/** What can be seen through lies over the rest. */
function blendGlass(all: Triangles, solid: Buffer3D, camera: Camera, pixels: Uint8Array, width: number, height: number) {
  if (all.looks.every(({ opacity }) => opacity === 1)) return
  const glass = draw(all, camera.project, width, height, t => all.looks[all.materials[t]].opacity < 1, solid.depth)
  for (let i = 0; i < width * height; i++) {
    const t = glass.triangle[i]
    if (t < 0) continue
    const { color, opacity } = all.looks[all.materials[t]]
    const part = Math.max(0.16, opacity * 0.8)
    for (let k = 0; k < 3; k++) pixels[i * 3 + k] = pixels[i * 3 + k] * (1 - part) + ((color >> (16 - 8 * k)) & 255) * part
  }
}

export const unit = ([x, y, z]: Vector): Vector => {
  const length = Math.hypot(x, y, z) || 1
  return [x / length, y / length, z / length]
}
const cross = (a: Vector, b: Vector): Vector => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]]
