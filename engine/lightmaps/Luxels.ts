import type { Packed } from '../rays/packed'
import { shared } from '../rays/shared'

/**
 * Where a scene keeps its light: large flat surfaces in the texels of one common picture, everything else at the corners
 * of its triangles. A place where light is kept is called a luxel; first come the texels, row by row, then the corners.
 */
export interface Luxels {
  count: number
  /** For each luxel its place (3), its direction (3; none where nothing is kept), and how much light comes through. */
  at: Float32Array
  /** For each triangle the luxels of its corners, or ~chart three times. */
  ofTriangle: Int32Array
  /**
   * For each chart the plane's origin, both directions along it, its left and upper edge in the picture, and its number
   * of columns and rows there.
   */
  charts: Float32Array
  width: number
  height: number
  /** The side of a texel, in metres. */
  texel: number
  isMixed: boolean
}
export const luxelLength = 7
export const chartLength = 13

type Scene = Pick<Packed, 'triangles' | 'corners' | 'vertices' | 'looks' | 'parts' | 'owners' | 'materials'>
type Point = readonly [number, number, number]

/** How closely luxels lie together. */
export interface Grain {
  /** The side of a texel, in metres. */
  texel: number
  /** Corners nearer to each other than this (m) share a luxel, if they look the same way. */
  near: number
  /** How many directions between straight ahead and sideways are told apart. */
  ways: number
  /** Smaller flat surfaces (m²) are exact enough at their corners. */
  leastChart: number
  /** Texels side by side look in different directions, and are averaged. Large ones each look everywhere. */
  isMixed: boolean
}
export const fineGrain = { near: 0.012, ways: 3, leastChart: 0.06, isMixed: true }

/** Finds the luxels of a scene where `isMeant`. */
export function luxelsOf(scene: Scene, grain: Grain, isMeant: (x: number, y: number, z: number) => boolean): Luxels {
  const { texel, isMixed } = grain
  const count = scene.looks.length
  const { charts, width, height } = arranged(planesOf(scene, isMeant).flatMap(plane => chartsOf(scene, plane, grain)))
  const texels = width * height
  const ofTriangle = new Int32Array(count * 3)
  const isFlat = new Uint8Array(count)
  charts.forEach((chart, i) => {
    for (const t of chart.triangles) {
      isFlat[t] = 1
      ofTriangle.fill(~i, t * 3, t * 3 + 3)
    }
  })
  const corners = cornersOf(scene, isFlat, ofTriangle, texels, grain, isMeant)
  const at = shared.floats(texels * luxelLength + corners.length)
  for (let i = 0; i < corners.length; i++) at[texels * luxelLength + i] = corners[i]
  const records = shared.floats(charts.length * chartLength)
  charts.forEach((chart, i) => {
    const { origin, across: right, down, x, y, columns, rows } = chart
    records.set([...origin, ...right, ...down, x, y, columns, rows], i * chartLength)
    fillTexels(scene, chart, texel, width, at)
  })
  return { count: at.length / luxelLength, at, ofTriangle, charts: records, width, height, texel, isMixed }
}

// ---- Flat surfaces ----

interface Plane {
  triangles: number[]
  way: Point
}

/** Triangles of one material that lie in one plane, if they are large and not shaded round, and long bevelled edges. */
function planesOf({ triangles, corners, looks, parts, materials }: Scene, isMeant: (...at: Point) => boolean): Plane[] {
  const planes = new Map<string, Plane>()
  for (let t = 0; t < looks.length; t++) {
    const e = t * 9
    const [x, y, z] = [triangles[e], triangles[e + 1], triangles[e + 2]]
    let way = across(edge(triangles, t, 0), edge(triangles, t, 1))
    const twice = Math.hypot(...way)
    if (twice < 0.002 || materials[looks[t]].isBackdrop || !isMeant(x, y, z)) continue
    const shadedWay = (k: number): Point => [0, 1, 2].map(c => corners[t * 15 + k * 3 + c]) as unknown as Point
    way = scaled(way, (dot(way, shadedWay(0)) < 0 ? -1 : 1) / twice)
    const bends = [0, 1, 2].map(k => dot(shadedWay(k), way))
    // The middle of a cushion is nearly flat. On a surface of its own it would be lit in another way than the cloth
    // around it, and show an edge.
    const isFlat = bends.every(bend => bend >= 0.9995)
    // Long edges need texels too: their ends may lie in the dark, as within the arms of a sofa. Pillars bend less, and
    // curtains have folds, so they are left out.
    const isEdge = isLong([t], triangles, 0.6) && bends.every(bend => bend < 0.85) && !materials[looks[t]].thin
    if (!isFlat && !isEdge) continue
    // Floors of two rooms meet under a door but must not share their light. Walls in one line may.
    const part = Math.abs(way[1]) > 0.9 ? parts[t] : -1
    const key = [looks[t], part, ...way.map(v => Math.round(v * 100)), Math.round(dot([x, y, z], way) * 250)].join(' ')
    const plane = planes.get(key)
    if (plane) plane.triangles.push(t)
    else planes.set(key, { triangles: [t], way })
  }
  return [...planes.values()]
}

/** A surface that gets a rectangle of the common picture. */
interface Chart extends Plane {
  origin: Point
  across: Point
  down: Point
  columns: number
  rows: number
  x: number
  y: number
}

/**
 * Parts of a plane that don't touch each other get charts of their own: a common one would be as large as the house.
 */
function chartsOf(scene: Scene, { triangles: all, way }: Plane, { texel, leastChart }: Grain): Chart[] {
  const { triangles, owners } = scene
  const flat = Math.abs(way[1]) > 0.9
  const level = Math.hypot(way[0], way[2])
  const right: Point = flat ? [1, 0, 0] : [way[2] / level, 0, -way[0] / level]
  const down = across(way, right)
  // A floor goes on under its doors.
  const isFloor = way[1] > 0.9 && !owners[all[0]] && Math.abs(triangles[all[0] * 9 + 1]) < touching
  return (isFloor ? [all] : apart(all, triangles))
    .filter(own => {
      const area = own.reduce((sum, t) => sum + areaOf(triangles, t), 0)
      return area > leastChart || (area > leastChart / 5 && isLong(own, triangles, Math.min(1, texel * 10)))
    })
    .map(own => {
      const points = own.flatMap(t => [0, 1, 2].map(k => cornerOf(triangles, t, k)))
      const range = (axis: Point) => {
        const places = points.map(p => dot(p, axis))
        const [least, most] = [places.reduce((a, b) => Math.min(a, b)), places.reduce((a, b) => Math.max(a, b))]
        // A narrow strip is placed in the middle of its texels.
        const margin = texel + Math.max(0, texel - most + least) / 2
        return [least - margin, most + margin]
      }
      const [left, end] = range(right)
      const [top, bottom] = range(down)
      const off = dot(points[0], way)
      const origin = [0, 1, 2].map(k => right[k] * left + down[k] * top + way[k] * off) as unknown as Point
      const [columns, rows] = [Math.ceil((end - left) / texel), Math.ceil((bottom - top) / texel)]
      return { triangles: own, way, origin, across: right, down, columns, rows, x: 0, y: 0 }
    })
}

/**
 * Whether a surface is too long for light that is only known at its corners: a skirting board is brighter in between,
 * and the leg of a table ends in the dark at its top and at its foot.
 */
const isLong = (own: readonly number[], triangles: Float32Array, metres: number) =>
  own.some(t => Math.hypot(...edge(triangles, t, 0)) > metres || Math.hypot(...edge(triangles, t, 1)) > metres)

/** Metres. */
const touching = 0.002

function apart(own: readonly number[], triangles: Float32Array): number[][] {
  const head = own.map((_, i) => i)
  const firstOf = (i: number): number => (head[i] === i ? i : (head[i] = firstOf(head[i])))
  const known = new Map<number, number>()
  own.forEach((t, i) => {
    for (const k of [0, 1, 2]) {
      const key = cellOf(cornerOf(triangles, t, k), touching, 2 ** 17)
      const other = known.get(key)
      if (other === undefined) known.set(key, i)
      else head[firstOf(i)] = firstOf(other)
    }
  })
  const groups = new Map<number, number[]>()
  own.forEach((t, i) => {
    const group = groups.get(firstOf(i))
    if (group) group.push(t)
    else groups.set(firstOf(i), [t])
  })
  return [...groups.values()]
}

/** Puts charts side by side in rows, the highest first. */
function arranged(charts: Chart[]): { charts: Chart[]; width: number; height: number } {
  charts.sort((a, b) => b.rows - a.rows)
  const area = charts.reduce((sum, { columns, rows }) => sum + columns * rows, 0)
  const width = charts.reduce((most, { columns }) => Math.max(most, columns), Math.ceil(Math.sqrt(area)))
  let [x, y, high] = [0, 0, 0]
  for (const chart of charts) {
    if (x + chart.columns > width) [x, y, high] = [0, y + high, 0]
    chart.x = x
    chart.y = y
    x += chart.columns
    high = Math.max(high, chart.rows)
  }
  return { charts, width, height: y + high }
}

/** The places of a texel that are tested for the surface: near its corners, best in its middle. */
const tries = [
  [0.8, 0.8],
  [0.2, 0.8],
  [0.8, 0.2],
  [0.2, 0.2],
  [0.5, 0.5],
]

/**
 * These places keep this far from the surface's edge, in texels. Right on it, as in the line where a wall meets the ceiling, half
 * of the rays would start behind the other surface and bring no light: a dark seam along the whole wall.
 */
const offEdge = 0.05

function fillTexels(
  { triangles, looks, materials }: Scene,
  chart: Chart,
  texel: number,
  width: number,
  at: Float32Array,
) {
  const { way, origin, across: right, down, columns, rows } = chart
  /** How good the place is that was found in each texel. */
  const known = new Uint8Array(columns * rows)
  for (const t of chart.triangles) {
    const corners = [0, 1, 2].map(k => {
      const p = cornerOf(triangles, t, k).map((v, c) => v - origin[c]) as unknown as Point
      return [dot(p, right) / texel, dot(p, down) / texel] as const
    })
    const [a, b, c] = corners
    const turn = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])
    const isIn = (x: number, y: number) =>
      corners.every(([px, py], i) => {
        const [qx, qy] = corners[(i + 1) % 3]
        const inside = ((qx - px) * (y - py) - (qy - py) * (x - px)) * Math.sign(turn)
        return inside > offEdge * Math.hypot(qx - px, qy - py)
      })
    const own = across(edge(triangles, t, 0), edge(triangles, t, 1))
    const [xs, ys] = [corners.map(([x]) => x), corners.map(([, y]) => y)]
    for (let y = Math.max(0, Math.floor(Math.min(...ys))); y < Math.min(rows, Math.max(...ys)); y++)
      for (let x = Math.max(0, Math.floor(Math.min(...xs))); x < Math.min(columns, Math.max(...xs)); x++) {
        if (known[y * columns + x] > tries.length) continue
        const found = tries.findLastIndex(([dx, dy]) => isIn(x + dx, y + dy))
        const [dx, dy] = found < 0 ? besideMiddle(corners, x, y) : tries[found]
        if (found + 2 <= known[y * columns + x] || Math.max(Math.abs(dx - 0.5), Math.abs(dy - 0.5)) > 0.5) continue
        known[y * columns + x] = found + 2
        const place = [0, 1, 2].map(k => origin[k] + (right[k] * (x + dx) + down[k] * (y + dy)) * texel)
        // Moved onto the triangle exactly: it may lean a little against others of its chart.
        const gap = [0, 1, 2].map(k => triangles[t * 9 + k] - place[k]) as unknown as Point
        const deep = dot(gap, own) / dot(way, own)
        const luxel = (chart.y + y) * width + chart.x + x
        at.set([...place.map((v, k) => v + way[k] * deep), ...way, materials[looks[t]].thin], luxel * luxelLength)
      }
  }
}

/**
 * The point on the edge of a triangle that is nearest to the middle of a texel. Narrow strips need it, because they can
 * run between all the other places that are tried.
 */
function besideMiddle(corners: readonly (readonly [number, number])[], x: number, y: number): [number, number] {
  let [dx, dy, least] = [0, 0, Infinity]
  corners.forEach(([px, py], i) => {
    const [qx, qy] = corners[(i + 1) % 3]
    const [ex, ey] = [qx - px, qy - py]
    const along = ((x + 0.5 - px) * ex + (y + 0.5 - py) * ey) / (ex * ex + ey * ey || 1)
    const part = Math.min(1, Math.max(0, along))
    const [ax, ay] = [px + ex * part - x, py + ey * part - y]
    const far = Math.hypot(ax - 0.5, ay - 0.5)
    if (far < least) [dx, dy, least] = [ax, ay, far]
  })
  const towardsMean = (axis: 0 | 1, from: number) =>
    ((corners[0][axis] + corners[1][axis] + corners[2][axis]) / 3 - from) * drawnIn
  return [dx + towardsMean(0, x + dx), dy + towardsMean(1, y + dy)]
}

/**
 * Edges and corners that touch a wall or the floor would see what lies behind it. They look from a place a little
 * nearer to the middle of their triangle: this share of the way.
 */
const drawnIn = 0.002

// ---- Everything else ----

/** Gives each triangle that isn't flat the luxels of its corners, and answers what is known of those luxels. */
function cornersOf(
  { triangles, corners, vertices, looks, materials }: Scene,
  isFlat: Uint8Array,
  ofTriangle: Int32Array,
  first: number,
  { near, ways }: Grain,
  isMeant: (...at: Point) => boolean,
): number[] {
  const spotOf = new Map<number, number>()
  const solidSpots = new Map<number, number>()
  const thinSpots = new Map<number, number>()
  const found: number[] = []
  for (let t = 0; t < looks.length; t++) {
    if (isFlat[t]) continue
    const { isBackdrop, thin } = materials[looks[t]]
    for (let k = 0; k < 3; k++) {
      const vertex = vertices[t * 3 + k]
      let luxel = spotOf.get(vertex)
      if (luxel === undefined) {
        const place = cornerOf(triangles, t, k)
        const way = [0, 1, 2].map(c => corners[t * 15 + k * 3 + c])
        const length = Math.hypot(...way) || 1
        const side = way.map(v => v / length) as unknown as Point
        const key = cellOf(place, near, 2 ** 14) * (2 * ways + 1) ** 3 + cellOf(side, 1 / ways, 2 * ways + 1)
        const spotNear = thin ? thinSpots : solidSpots
        luxel = spotNear.get(key)
        if (luxel === undefined) {
          luxel = first + found.length / luxelLength
          spotNear.set(key, luxel)
          const isKept = !isBackdrop && isMeant(...place)
          const mean = [0, 1, 2].map(c => [0, 1, 2].reduce((sum, i) => sum + cornerOf(triangles, t, i)[c] / 3, 0))
          const beside = place.map((v, c) => v + (mean[c] - v) * drawnIn)
          found.push(...beside, ...way.map(v => (isKept ? v / length : 0)), thin)
        }
        spotOf.set(vertex, luxel)
      }
      ofTriangle[t * 3 + k] = luxel
    }
  }
  return found
}

// ---- Vectors ----

/** A number for the cube in which a place lies. There are `span` cubes along each axis, around the origin. */
const cellOf = ([x, y, z]: Point, side: number, span: number): number => {
  const half = Math.floor(span / 2)
  return ((Math.round(x / side) + half) * span + Math.round(y / side) + half) * span + Math.round(z / side) + half
}

const dot = (a: Point, b: Point) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
const across = (a: Point, b: Point): Point => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
const scaled = (a: Point, times: number): Point => [a[0] * times, a[1] * times, a[2] * times]
const edge = (triangles: Float32Array, t: number, k: 0 | 1): Point => {
  const e = t * 9 + 3 + k * 3
  return [triangles[e], triangles[e + 1], triangles[e + 2]]
}
const cornerOf = (triangles: Float32Array, t: number, k: number): Point => {
  const e = t * 9
  return k
    ? [
        triangles[e] + triangles[e + k * 3],
        triangles[e + 1] + triangles[e + k * 3 + 1],
        triangles[e + 2] + triangles[e + k * 3 + 2],
      ]
    : [triangles[e], triangles[e + 1], triangles[e + 2]]
}
const areaOf = (triangles: Float32Array, t: number) =>
  Math.hypot(...across(edge(triangles, t, 0), edge(triangles, t, 1))) / 2
