import { chartLength, luxelLength, type Luxels } from './Luxels'
import { pointOf } from './pointOf'
import type { SceneThing } from '../rays/Setting'
import type { Packed, Roof } from '../rays/packed'
import { raysIn } from '../rays/rays'
import { isRoofed } from '../rays/roof'

/**
 * For each thing, the places of its light in the picture of the home's light, from 0 to 1. A corner whose light is a
 * single point of the picture has a place below 0; all others lie on surfaces that are spread out there.
 */
export interface Layout {
  width: number
  height: number
  /** Layouts by the ids of `wholeSetting`. */
  things: ReadonlyMap<string, ThingLayout>
  /** The mean light of the home, for things that came after it was baked. */
  anything: number
}

export interface ThingLayout {
  /** For each solid part, two numbers for each corner. */
  parts: Float32Array[]
  /** The first of six points, with the thing's mean light from the left, right, below, above, behind and in front. */
  mean: number
}

/** The number of points per square metre at which a flat surface is read for its mean light. */
const asked = 12

/** Which luxels a mean is made of, each with the area that it speaks for: six for each thing, then six for everything. */
export interface Means {
  luxels: Map<number, number>[]
  /** Luxels that nobody sees while the wall before them stands, each with the mean whose light it takes. */
  backs: Map<number, number>
}

/**
 * `things` as they were packed into the scene. Unless furniture `isExact`, which means as the view shows it from near, it
 * is only lit on the whole. `walls`: where those stand that can give way.
 */
export function layOut(
  things: readonly SceneThing[],
  scene: Packed,
  luxels: Luxels,
  isExact: boolean,
  walls?: Roof,
): { layout: Layout; means: Means } {
  const { width, count } = luxels
  const means: Means = { luxels: Array.from({ length: (things.length + 1) * 6 }, () => new Map()), backs: new Map() }
  const height = Math.ceil((count + means.luxels.length) / width)
  const places = placesOf(scene, luxels, height)
  const ends: number[] = []
  const known = new Map<string, ThingLayout>()
  let corner = 0
  things.forEach(({ id = '', parts, at }, i) => {
    const own = parts.map(({ positions, material }) => {
      const start = corner
      corner += positions.length / 3
      return material.opacity === 1 ? [places.slice(start * 2, corner * 2)] : []
    })
    ends.push(corner)
    known.set(id, { parts: at && !isExact ? [] : own.flat(), mean: count + i * 6 })
  })
  sample(scene, luxels, ends, means, walls)
  return { layout: { width, height, things: known, anything: count + things.length * 6 }, means }
}

function placesOf({ vertices, triangles }: Packed, luxels: Luxels, height: number): Float32Array {
  const { ofTriangle, charts, width, texel } = luxels
  const places = new Float32Array((vertices.reduce((most, v) => Math.max(most, v), 0) + 1) * 2)
  for (let i = 0; i < vertices.length; i++) {
    const luxel = ofTriangle[i]
    if (luxel >= 0) {
      places.set(pointOf({ width, height }, luxel), vertices[i] * 2)
      continue
    }
    const t = Math.floor(i / 3)
    const k = i % 3
    const o = ~luxel * chartLength
    let [x, y] = [charts[o + 9], charts[o + 10]]
    for (let c = 0; c < 3; c++) {
      const away = triangles[t * 9 + c] + (k ? triangles[t * 9 + k * 3 + c] : 0) - charts[o + c]
      x += (away * charts[o + 3 + c]) / texel
      y += (away * charts[o + 6 + c]) / texel
    }
    places[vertices[i] * 2] = x / width
    places[vertices[i] * 2 + 1] = y / height
  }
  return places
}

/** Notes which luxels of each thing face which side. */
function sample(scene: Packed, luxels: Luxels, ends: readonly number[], { luxels: found, backs }: Means, walls?: Roof) {
  const { vertices, triangles } = scene
  const { at, ofTriangle, charts, width, texel } = luxels
  const owners = new Uint32Array(ends.at(-1) ?? 0)
  ends.forEach((end, i) => owners.fill(i, i ? ends[i - 1] : 0, end))
  const isHidden = hiddenIn(scene, luxels, !!walls)
  const isAtWall = walls ? standingAt(walls, scene, luxels) : () => false
  /** Corners and charts that face a wall, each with the mean of its side. */
  const atWall = new Map<number, number>()
  const note = (thing: number, luxel: number, t: number, area: number, place: number) => {
    const way = [0, 1, 2].map(c => at[luxel * luxelLength + 3 + c])
    const axis = way.reduce((best, v, c) => (Math.abs(v) > Math.abs(way[best]) ? c : best), 0)
    if (!way[axis]) return
    const side = axis * 2 + (way[axis] > 0 ? 1 : 0)
    if (atWall.has(place)) return
    if (isAtWall(luxel, t)) return atWall.set(place, thing * 6 + side)
    if (side !== below && isHidden(luxel, t, axis, way[axis])) return
    const add = (mean: Map<number, number>) => mean.set(luxel, (mean.get(luxel) ?? 0) + area)
    add(found[thing * 6 + side])
    if (luxel % 7 === 0) add(found[found.length - 6 + side])
  }
  for (let t = 0; t < ofTriangle.length / 3; t++) {
    const thing = owners[vertices[t * 3]]
    const first = ofTriangle[t * 3]
    const [x, y, z, ax, ay, az, bx, by, bz] = triangles.subarray(t * 9, t * 9 + 9)
    const area = Math.hypot(ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx) / 2
    if (!area) continue
    if (first >= 0) {
      for (const luxel of ofTriangle.subarray(t * 3, t * 3 + 3)) note(thing, luxel, t, area / 3, luxel)
      continue
    }
    const o = ~first * chartLength
    const places = Math.ceil(area * asked)
    for (let i = 0; i < places; i++) {
      // Evenly over the triangle.
      let [u, v] = [(0.5 + i * 0.7548776662) % 1, (0.5 + i * 0.569840291) % 1]
      if (u + v > 1) [u, v] = [1 - u, 1 - v]
      const place = [x + ax * u + bx * v, y + ay * u + by * v, z + az * u + bz * v].map((p, c) => p - charts[o + c])
      const along = (k: number) => place.reduce((sum, p, c) => sum + p * charts[o + k + c], 0) / texel
      const luxel = (charts[o + 10] + Math.floor(along(6))) * width + charts[o + 9] + Math.floor(along(3))
      note(thing, luxel, t, area / places, first)
    }
  }
  for (const [place, mean] of atWall) {
    // The light of the thing's other sides takes its place.
    found[mean].clear()
    if (place >= 0) backs.set(place, mean)
    else {
      const [left, top, columns, rows] = charts.subarray(~place * chartLength + 9, ~place * chartLength + 13)
      for (let y = top; y < top + rows; y++) for (let x = left; x < left + columns; x++) backs.set(y * width + x, mean)
    }
  }
}

/** What faces a wall this near (m) is seen only from behind that wall. */
const nearWall = 0.3

/**
 * Leaves and cloth let more light through than this, and one sees both of their sides. Models that people bring are drawn from
 * both sides, too, as some lack backs, but they are solid.
 */
const throughCloth = 0.1

/** Tells whether a piece of furniture turns its back to a wall there. */
function standingAt(walls: Roof, scene: Packed, { at }: Luxels) {
  const { owners } = scene
  const rays = raysIn(scene)
  return (luxel: number, t: number) => {
    const [x, y, z, nx, ny, nz, thin] = at.subarray(luxel * luxelLength, (luxel + 1) * luxelLength)
    if (!owners[t] || thin > throughCloth || Math.abs(ny) > 0.4) return false
    let far = walls.cell
    while (!isRoofed(walls, x + nx * far, -1, z + nz * far)) if ((far += walls.cell) > nearWall) return false
    return !owners[rays.first(x + nx * 1e-3, y, z + nz * 1e-3, nx, ny, nz)] || rays.met[0] > far
  }
}

/** From this side one looks into the shades of lamps. */
const below = 2

/**
 * Tells whether a thing hides a luxel of its own from whoever looks at one of its sides. What lies in the dark under a
 * cushion would make an armchair black, and the inside of a lamp's shade would make its outside seem to glow.
 */
function hiddenIn(scene: Packed, { at }: Luxels, isOpen: boolean) {
  const { owners } = scene
  const rays = raysIn(scene)
  return (luxel: number, t: number, axis: number, way: number) => {
    if (!owners[t] && !isOpen) return false
    const [x, y, z] = at.subarray(luxel * luxelLength, luxel * luxelLength + 3)
    const [dx, dy, dz] = [0, 1, 2].map(c => (c === axis ? Math.sign(way) : 0))
    const other = rays.first(x + dx * 1e-3, y + dy * 1e-3, z + dz * 1e-3, dx, dy, dz)
    // Frames of doors and windows hide the end of their wall, which shows where that has given way.
    return owners[other] === owners[t] && (!!owners[t] || rays.met[0] < 0.1)
  }
}
