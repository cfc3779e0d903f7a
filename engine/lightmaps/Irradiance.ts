import { nearestLuxel } from './LightmapSampler'
import { luxelLength, type Luxels } from './Luxels'
import { Reach } from './Reach'
import { linear, skyShare } from '../rays/Lights'
import type { Look, Packed } from '../rays/packed'
import { raysIn } from '../rays/rays'
import { isRoofed } from '../rays/roof'
import type { Lighting, Triple, CameraView } from '../rays/view'

/** A lit scene with the luxels where it keeps its light. */
export interface BakedScene {
  scene: Packed
  lighting: Lighting
  panes: CameraView['panes']
  luxels: Luxels
  /** For each material the colour that it reflects (3) and the light that it emits (3), averaged over its texture. */
  colors: Float32Array
  sources: Sources
  /** The zone of each luxel, see `Switches`: in each, the same sources stand for other lamps. */
  zones?: Uint16Array
}

/**
 * The light sources whose light is kept apart. Each has a number, and three values in every luxel. The sky is source 0.
 */
export interface Sources {
  count: number
  sun: number
  /** The source of each lamp. */
  ofLamps: readonly number[]
  /** For each thing the source whose light it sends on if it is a lamp's shade. */
  ofOwners: Uint8Array
}

/** Whether the way to the sun is free of walls: under a roof it leads through a window. */
export function seesSun({ scene, panes }: BakedScene, [sx, sy, sz]: Triple, x: number, y: number, z: number): boolean {
  if (!isRoofed(scene.roof, x, y, z)) return true
  return panes.some(({ at, inwards: [ix, iz], width, height }) => {
    const against = -(sx * ix + sz * iz)
    const far = ((x - at[0]) * ix + (z - at[2]) * iz) / against
    return (
      against > 1e-6 &&
      far > 0 &&
      Math.abs(y + sy * far - at[1]) <= height / 2 &&
      Math.abs((x - at[0] + sx * far) * iz - (z - at[2] + sz * far) * ix) <= width / 2
    )
  })
}

/** Whether a ray in this direction meets a triangle from its invisible back. */
function isBehind({ triangles }: Packed, t: number, dx: number, dy: number, dz: number): boolean {
  const e = t * 9
  return (
    (triangles[e + 4] * triangles[e + 8] - triangles[e + 5] * triangles[e + 7]) * dx +
      (triangles[e + 5] * triangles[e + 6] - triangles[e + 3] * triangles[e + 8]) * dy +
      (triangles[e + 3] * triangles[e + 7] - triangles[e + 4] * triangles[e + 6]) * dz >
    0
  )
}

/** Whether a surface is the shade of a lamp that is on. */
const isShade = ({ light, castsShadow }: Look) => light[0] > 0 && !castsShadow

/**
 * Texels in a block of this many by this many look in different directions. Together they see as much as one that looks
 * everywhere.
 */
export const mixed = 5
const ways = mixed * mixed
/** Points of a lamp that a corner, or a block of texels, asks for its light. */
const lampPoints = { corner: 12, texel: 5 }

/** Irradiance: the light that arrives at luxels, as the share that a white surface would send on. */
export class Irradiance {
  private readonly rays: ReturnType<typeof raysIn>
  private readonly reach: Reach
  private readonly sun: Triple
  private readonly lampColors: Triple[]
  /** The points of a lamp that a corner asks, then those that each texel of a block asks. */
  private readonly lampSets = [
    ball(lampPoints.corner),
    ...Array.from({ length: ways }, (_, i) => ball(lampPoints.texel * ways, i, ways)),
  ]
  private readonly shades: Shade[]
  private kept?: Float32Array
  private raySets: Float64Array[] = []

  constructor(private readonly place: BakedScene) {
    const { scene, lighting } = place
    this.rays = raysIn(scene)
    this.shades = shadesIn(place)
    this.reach = new Reach(this.rays.open, place.panes, [...lighting.lamps, ...this.shades])
    const length = Math.hypot(...lighting.sunAt)
    this.sun = lighting.sunAt.map(v => v / length) as Triple
    this.lampColors = lighting.lamps.map(({ color, watt }) =>
      linear(color).map(v => (v * watt * lighting.lampStrength) / (4 * Math.PI)),
    ) as Triple[]
  }

  /** Begins a round: surfaces send on `light`, or none when it is absent, and each luxel sends out this many rays. */
  begin(light: Float32Array | undefined, rays: number) {
    this.kept = light
    this.raySets = [ball(rays * 2), ...Array.from({ length: ways }, (_, i) => ball(rays * ways, i, ways))]
  }

  /** Adds what comes straight to a luxel from lamps and the sky in windows to `light`, and from the sun to `sun`. */
  direct(luxel: number, light: Float32Array, to: number, sun: Float32Array, toSun: number) {
    this.eachSide(luxel, (x, y, z, nx, ny, nz, share) => {
      this.fromPanes(luxel, x, y, z, nx, ny, nz, share / Math.PI, light, to)
      this.fromLamps(luxel, x, y, z, nx, ny, nz, share / Math.PI, light, to)
      this.fromShades(luxel, x, y, z, nx, ny, nz, share / Math.PI, light, to)
      this.fromSun(x, y, z, nx, ny, nz, share / Math.PI, sun, toSun)
    })
  }

  /**
   * Adds what other surfaces send to a luxel. Answers how many of its rays are blocked at once, or leave the house: nobody
   * sees such a luxel from within.
   */
  gather(luxel: number, light: Float32Array, to: number): number {
    const set = this.raySets[this.wayOf(luxel) + 1]
    const count = set.length / 3
    let buried = 0
    let isThere = false
    this.eachSide(luxel, (x, y, z, nx, ny, nz, share) => {
      isThere = true
      for (let j = 0; j < count * 3; j += 3) {
        const dx = nx + set[j]
        const dy = ny + set[j + 1]
        const dz = nz + set[j + 2]
        const length = Math.sqrt(dx * dx + dy * dy + dz * dz)
        buried += this.ask(x, y, z, dx / length, dy / length, dz / length, share / count, light, to)
      }
    })
    return isThere ? buried / count : 1
  }

  /**
   * Follows one ray and adds the light it brings. Answers how much the ray suggests that nobody sees this luxel, from 0
   * to 1.
   */
  private ask(
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
    share: number,
    light: Float32Array,
    to: number,
  ): number {
    const { scene, lighting, colors, sources, luxels } = this.place
    const { met } = this.rays
    const { kept } = this
    let way = 0
    for (let step = 0; step < 4; step++) {
      const t = this.rays.first(x, y, z, dx, dy, dz)
      const look = scene.looks[t]
      if (t < 0 || scene.materials[look].isBackdrop) {
        // A ray that leaves from below a roof went through a window, whose sky was counted already.
        if (isRoofed(scene.roof, x, y, z)) return 0.75
        for (let c = 0; c < 3; c++) light[to + c] += lighting.sky[c] * share
        return 0
      }
      const far = met[0]
      const u = met[1]
      const v = met[2]
      way += far
      x += dx * far
      y += dy * far
      z += dz * far
      const { opacity, thin } = scene.materials[look]
      if (opacity < 1) {
        x += dx * 1e-4
        y += dy * 1e-4
        z += dz * 1e-4
        continue
      }
      // Walls are hollow: a luxel that sees one from behind lies within it, where the light of the room doesn't reach.
      if (!scene.owners[t] && isBehind(scene, t, dx, dy, dz)) return 1
      if (kept) {
        const m = look * 6
        const red = colors[m] * share
        const green = colors[m + 1] * share
        const blue = colors[m + 2] * share
        const numbers = sources.count * 3
        const from = nearestLuxel(luxels, t, u, v, x, y, z) * numbers
        for (let s = 0; s < numbers; s += 3) {
          light[to + s] += kept[from + s] * red
          light[to + s + 1] += kept[from + s + 1] * green
          light[to + s + 2] += kept[from + s + 2] * blue
        }
        if (!isShade(scene.materials[look])) {
          const own = to + sources.ofOwners[scene.owners[t]] * 3
          for (let c = 0; c < 3; c++) light[own + c] += colors[m + 3 + c] * share
        }
      }
      // A large texel covers the wall beside a picture and behind it, where it is too dark: what lies this near doesn't
      // count.
      return way < Math.max(0.02, luxels.texel / 6) && !thin ? 1 : 0
    }
    return 0
  }

  private fromPanes(
    luxel: number,
    x: number,
    y: number,
    z: number,
    nx: number,
    ny: number,
    nz: number,
    share: number,
    light: Float32Array,
    to: number,
  ) {
    const { panes, lighting, luxels } = this.place
    if (!lighting.sky.some(v => v > 0)) return
    const way = this.wayOf(luxel)
    const [columns, rows] = way < 0 && luxels.isMixed ? [5, 6] : [2, 3]
    // Neighbouring texels look at different points of a window.
    const offX = way < 0 ? 0.5 : (way * 0.7548776662 + 0.1) % 1
    const offY = way < 0 ? 0.5 : (way * 0.569840291 + 0.3) % 1
    for (const [i, { at, inwards, width, height }] of panes.entries()) {
      if ((x - at[0]) * inwards[0] + (z - at[2]) * inwards[1] <= 0 || this.reach.isHidden(i, x, y, z)) continue
      for (let a = 0; a < columns; a++)
        for (let b = 0; b < rows; b++) {
          const p = ((a + offX) / columns - 0.5) * width
          const q = ((b + ((offY + a * 0.4) % 1)) / rows - 0.5) * height
          const dx = at[0] + inwards[1] * p - x
          const dy = at[1] + q - y
          const dz = at[2] - inwards[0] * p - z
          const square = dx * dx + dy * dy + dz * dz
          const far = Math.sqrt(square)
          const towards = (dx * nx + dy * ny + dz * nz) / far
          const against = -(dx * inwards[0] + dz * inwards[1]) / far
          if (towards <= 0 || against <= 0) continue
          const size = Math.min(1.5, (against * width * height) / columns / rows / square)
          const k =
            share *
            towards *
            size *
            skyShare(dy / far) *
            this.rays.open(x, y, z, dx / far, dy / far, dz / far, far - 2e-4)
          for (let c = 0; c < 3; c++) light[to + c] += lighting.sky[c] * k
        }
    }
  }

  private fromLamps(
    luxel: number,
    x: number,
    y: number,
    z: number,
    nx: number,
    ny: number,
    nz: number,
    share: number,
    light: Float32Array,
    to: number,
  ) {
    const points = this.lampSets[this.wayOf(luxel) + 1]
    const count = points.length / 3
    const { lighting, sources, panes } = this.place
    lighting.lamps.forEach((lamp, l) => {
      if (this.reach.isHidden(panes.length + l, x, y, z)) return
      const own = to + sources.ofLamps[l] * 3
      for (let j = 0; j < count * 3; j += 3) {
        const dx = lamp.x + points[j] * lamp.radius - x
        const dy = lamp.y + points[j + 1] * lamp.radius - y
        const dz = lamp.z + points[j + 2] * lamp.radius - z
        const square = Math.max(1e-3, dx * dx + dy * dy + dz * dz)
        const far = Math.sqrt(square)
        const towards = (dx * nx + dy * ny + dz * nz) / far
        if (towards <= 0) continue
        const open = this.rays.open(x, y, z, dx / far, dy / far, dz / far, far - 2e-4)
        const k = ((share * towards) / square / count) * open
        for (let c = 0; c < 3; c++) light[own + c] += this.lampColors[l][c] * k
      }
    })
  }

  private fromShades(
    luxel: number,
    x: number,
    y: number,
    z: number,
    nx: number,
    ny: number,
    nz: number,
    share: number,
    light: Float32Array,
    to: number,
  ) {
    const way = this.wayOf(luxel)
    const [first, step] = way < 0 ? [0, cornerStep] : [way, ways]
    this.shades.forEach(({ points, power, source }, i) => {
      if (this.reach.isHidden(this.place.panes.length + this.lampColors.length + i, x, y, z)) return
      const own = to + source * 3
      const asked = Math.ceil((points.length / 6 - first) / step)
      for (let p = first * 6; p < points.length; p += step * 6) {
        const dx = points[p] - x
        const dy = points[p + 1] - y
        const dz = points[p + 2] - z
        const square = Math.max(1e-3, dx * dx + dy * dy + dz * dz)
        const far = Math.sqrt(square)
        const towards = (dx * nx + dy * ny + dz * nz) / far
        const against = -(dx * points[p + 3] + dy * points[p + 4] + dz * points[p + 5]) / far
        if (towards <= 0 || against <= 0) continue
        const open = this.rays.open(x, y, z, dx / far, dy / far, dz / far, far - 2e-4)
        const k = ((share * towards * against) / square / asked) * open
        for (let c = 0; c < 3; c++) light[own + c] += power[c] * k
      }
    })
  }

  /**
   * Adds the sun's light. It is tested at nine points around the luxel, which makes edges as soft as the texels are
   * large.
   */
  private fromSun(
    x: number,
    y: number,
    z: number,
    nx: number,
    ny: number,
    nz: number,
    share: number,
    light: Float32Array,
    to: number,
  ) {
    const { lighting, scene, luxels } = this.place
    const [sx, sy, sz] = this.sun
    const towards = sx * nx + sy * ny + sz * nz
    if (towards <= 0 || !lighting.sun.some(v => v > 0)) return
    const isLevel = Math.abs(ny) > 0.9
    const length = isLevel ? 1 : Math.hypot(nx, nz)
    const ux = isLevel ? 1 : nz / length
    const uz = isLevel ? 0 : -nx / length
    const [vx, vy, vz] = [ny * uz, nz * ux - nx * uz, -ny * ux]
    const reach = luxels.texel / 3
    const isIndoors = isRoofed(scene.roof, x, y, z)
    for (let a = -1; a <= 1; a++)
      for (let b = -1; b <= 1; b++) {
        const px = x + (ux * a + vx * b) * reach
        const py = y + vy * b * reach
        const pz = z + (uz * a + vz * b) * reach
        // Some of the nine points beside the upper edge of a wall lie above the ceiling.
        if (isIndoors && !isRoofed(scene.roof, px, py, pz)) continue
        if (!seesSun(this.place, this.sun, px, py, pz)) continue
        const k = ((share * towards) / 9) * this.rays.open(px, py, pz, sx, sy, sz, 1e4)
        for (let c = 0; c < 3; c++) light[to + c] += lighting.sun[c] * k
      }
  }

  /**
   * Calls back for each side of a luxel that takes light: one, or both for cloth and leaves. A luxel without a
   * direction keeps no light.
   */
  private eachSide(
    luxel: number,
    visit: (x: number, y: number, z: number, nx: number, ny: number, nz: number, share: number) => void,
  ) {
    const { at } = this.place.luxels
    const o = luxel * luxelLength
    const thin = at[o + 6]
    if (!at[o + 3] && !at[o + 4] && !at[o + 5]) return
    for (const side of thin ? [1, -1] : [1]) {
      const nx = at[o + 3] * side
      const ny = at[o + 4] * side
      const nz = at[o + 5] * side
      const share = thin ? (side > 0 ? 1 - thin : thin) : 1
      visit(at[o] + nx * 1e-3, at[o + 1] + ny * 1e-3, at[o + 2] + nz * 1e-3, nx, ny, nz, share)
    }
  }

  /** The place of a texel in its block; -1 for a luxel that looks in all directions by itself. */
  private wayOf(luxel: number): number {
    const { width, height, isMixed } = this.place.luxels
    if (!isMixed || luxel >= width * height) return -1
    return (Math.floor(luxel / width) % mixed) * mixed + ((luxel % width) % mixed)
  }
}

/**
 * The shade of a lamp that is on. It is too small for random rays, which would light one luxel and miss the next, so
 * each luxel asks for its light directly.
 */
interface Shade {
  /** Points spread evenly over the shade, each with its direction. */
  points: Float64Array
  /** The light of the whole shade, in each colour. */
  power: Triple
  source: number
  /** The middle of the shade. */
  x: number
  y: number
  z: number
  radius: number
}

const shadePoints = 4 * ways
/** A corner asks only one in this many points of a shade. */
const cornerStep = 9

function shadesIn({ scene, colors, sources }: BakedScene): Shade[] {
  const { looks, materials, triangles, corners, owners } = scene
  const found = new Map<number, number[]>()
  looks.forEach((look, t) => {
    if (!isShade(materials[look])) return
    const own = found.get(owners[t])
    if (own) own.push(t)
    else found.set(owners[t], [t])
  })
  const all = [...found].map(([owner, own]): Shade => {
    const areas = own.map(t => {
      const [ax, ay, az, bx, by, bz] = triangles.subarray(t * 9 + 3, t * 9 + 9)
      return Math.hypot(ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx) / 2
    })
    const area = areas.reduce((sum, value) => sum + value, 0)
    const points = new Float64Array(shadePoints * 6)
    let passed = 0
    let k = 0
    for (let i = 0; i < shadePoints; i++) {
      while (k < own.length - 1 && passed + areas[k] < ((i + 0.5) / shadePoints) * area) passed += areas[k++]
      const t = own[k]
      for (let c = 0; c < 3; c++) {
        points[i * 6 + c] = triangles[t * 9 + c] + (triangles[t * 9 + 3 + c] + triangles[t * 9 + 6 + c]) / 3
        points[i * 6 + 3 + c] = corners[t * 15 + c]
      }
    }
    const power = [3, 4, 5].map(c => colors[looks[own[0]] * 6 + c] * area) as Triple
    const range = [0, 1, 2].map(c => {
      const along = points.filter((_, i) => i % 6 === c)
      return [along.reduce((a, b) => Math.min(a, b)), along.reduce((a, b) => Math.max(a, b))]
    })
    const [x, y, z] = range.map(([least, most]) => (least + most) / 2)
    const radius = Math.max(...range.map(([least, most]) => most - least)) / 2
    return { points, power, source: sources.ofOwners[owner], x, y, z, radius }
  })
  return all.filter(({ power }) => power[0] > 0)
}

/** Points evenly over a ball: one in `step` of `count`, beginning with `first`. */
function ball(count: number, first = 0, step = 1): Float64Array {
  const points = new Float64Array(Math.floor(count / step) * 3)
  for (let i = 0; i < points.length; i += 3) {
    const j = (i / 3) * step + first
    const up = 1 - (2 * j + 1) / count
    const flat = Math.sqrt(1 - up * up)
    const turn = j * 2.399963229728653
    // A direction exactly opposite to a luxel's own would cancel it: its length is a little less than 1.
    points.set([flat * Math.cos(turn) * 0.9995, up * 0.9995, flat * Math.sin(turn) * 0.9995], i)
  }
  return points
}
