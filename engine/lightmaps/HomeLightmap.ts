import { DataUtils } from 'three'

import type { BakedScene, Sources } from './Irradiance'
import { layOut, type Layout, type Means } from './Layout'
import { LightmapSampler } from './LightmapSampler'
import { fineGrain, luxelLength, luxelsOf, type Grain } from './Luxels'
import { Switches } from './Switches'
import { bakeLight, type Team, type BakedLight } from './bakeLight'
import { meanColors } from './meanColors'
import type { LightSource, Part } from '../furniture/types'
import { footGeometry } from '../plan/built/solids'
import { eyeHeight, obstaclesOf, placesIn } from '../plan/built/walking'
import { boxOf } from '../plan/geometry'
import { roomFaces } from '../plan/outline'
import type { Level } from '../plan/types'
import { linear } from '../rays/Lights'
import { wholeSetting, type Setting, type ShapeOf } from '../rays/Setting'
import { exposureFor, typicalOf } from '../rays/develop'
import { ceilingLamps, halfWhite, lightingOf } from '../rays/lighting'
import { pack, type Packed } from '../rays/packed'
import { raysIn } from '../rays/rays'
import { roofOf } from '../rays/roof'
import { cameraAt, toScene, type Lighting, type CameraView } from '../rays/view'

export type Camera = Required<Pick<CameraView, 'eye' | 'ahead' | 'edges'>>

/** How exactly light is baked: the finer, the longer it takes. */
interface Care {
  /** How many luxels flat surfaces get: in a small home they lie closer together, until they are as near as `grain` says. */
  texels: number
  grain: Grain
  /** Rays, compared to a film's light. */
  quality: number
}
const cares = {
  /** Ready within a second. Each piece of furniture has one light for each of its six sides. */
  first: { texels: 5_000, grain: { texel: 0.25, near: 0.2, ways: 1, leastChart: 0.3, isMixed: false }, quality: 0.45 },
  fine: { texels: 100_000, grain: { ...fineGrain, texel: 0.04 }, quality: 0.6 },
} satisfies Record<string, Care>
/** In a level with more things than this, each thing has one light for each of its sides only. */
const mostThings = 150
/** How exactly it is known where walls stand (m). Thinner ones may be missed. */
const footing = 0.04
/** Places of the view whose brightness is asked for. */
const glances = { columns: 32, rows: 18 }

/** The sky's light comes first, then the sun's, then that of each lamp. */
const sunSource = 1
const firstLamp = 2
/**
 * The light of a substitute lamp in a dark room without any: as much as others have by day, since one looks from one into
 * the other.
 */
const plain = 0.2
/** Its light where the room's own lamps are off: dim, so that one sees that they are. */
const dim = 0.1

/**
 * The lightmap of a level, baked apart by where it comes from: another mood or a lamp that is switched needs no new one, only
 * another mixture.
 */
export class HomeLightmap {
  readonly layout: Layout
  private readonly means: Means
  private readonly key: string
  private readonly place: BakedScene
  private readonly lamps: Setting['lamps']
  /** The lamps whose light is baked apart. For any other lamp, switching it means baking anew. */
  private readonly switches: Switches
  /** The zone of each luxel, see `Switches`. */
  private readonly zones: Uint16Array
  /**
   * Zones that no daylight reaches, with the strength of the substitute lamp that shines there while their own are off,
   * or missing.
   */
  private readonly darkZones: ReadonlyMap<number, number>
  private known?: BakedLight
  /** The light of the level as it is now. */
  lighting: Lighting
  /** Three numbers for each luxel: its light as it is now. */
  private mixture = new Float32Array()
  /** For each room the cameras that measure how bright it is. */
  private looks?: ReadonlyMap<string, readonly Camera[]>

  constructor(
    private readonly level: Level,
    private readonly isInside: boolean,
    shapeOf: ShapeOf,
    readonly care: keyof typeof cares,
  ) {
    const { texels, grain } = cares[care]
    const switches = (this.switches = new Switches(level, shapeOf))
    this.key = this.keyOf(level, shapeOf)
    const lit = {
      ...level,
      items: level.items.map(item => (switches.lamps.has(item.id) ? { ...item, lightOn: true } : item)),
    }
    const detail = care === 'first' || level.items.length > mostThings ? 'far' : 'planner'
    const setting = wholeSetting(lit, isInside, shapeOf, detail)
    const things = setting.things.map(thing => ({ ...thing, parts: thing.parts.map(withFlatsApart) }))
    const scene = pack(things, roofOf(setting.lid), 1)
    this.lamps = setting.lamps
    const { substitutes, darkZones } = isInside
      ? darkRoomsIn(level, setting.panes, switches)
      : { substitutes: [], darkZones: new Map<number, number>() }
    this.darkZones = darkZones
    const texel = Math.max(grain.texel, Math.sqrt(areaOf(scene) / texels))
    const luxels = luxelsOf(scene, { ...grain, texel }, (_x, y) => y > -0.05)
    this.zones = Uint16Array.from({ length: luxels.count }, (_, i) => {
      const [x, , z, nx, , nz] = luxels.at.subarray(i * luxelLength, i * luxelLength + 6)
      return switches.zoneBefore(x, z, nx, nz)
    })
    this.lighting = lightingOf(level.light, setting.lamps, !isInside)
    this.place = {
      scene,
      panes: setting.panes,
      luxels,
      colors: meanColors(scene),
      lighting: {
        ...this.lighting,
        sky: [1, 1, 1],
        sun: [1, 1, 1],
        lampStrength: 1,
        lamps: [...setting.lamps, ...substitutes].map(lamp => ({ ...lamp, color: halfWhite(lamp.color) })),
      },
      sources: sourcesIn(level, switches, setting.lamps, substitutes.length),
      zones: this.zones,
    }
    const walls = isInside ? undefined : roofOf(footGeometry(level), footing)
    const { layout, means } = layOut(things, scene, luxels, detail === 'planner', walls)
    this.layout = layout
    this.means = means
  }

  /** Whether this light fits the level. The hour and the switched lamps don't matter. */
  isOf(level: Level, shapeOf: ShapeOf): boolean {
    return this.keyOf(level, shapeOf) === this.key
  }

  /** Whether this light was baked for the level's hour. */
  isOfHour({ light }: Level): boolean {
    const { sun, sunAt } = lightingOf(light, [], !this.isInside)
    return !sun.some(v => v > 0) || sunAt.every((v, c) => v === this.lighting.sunAt[c])
  }

  async workOut(team: Team) {
    this.known = await bakeLight(team, this.place, cares[this.care].quality)
  }

  /** Bakes the sun's light anew for another hour; all other light stays. */
  async turnSun(team: Team, { light: hour }: Level) {
    const { known, place } = this
    if (!known) throw new Error('The light is not known yet')
    const { sunAt } = lightingOf(hour, [], !this.isInside)
    const { light, sun } = await bakeLight(
      team,
      {
        ...place,
        lighting: { ...place.lighting, sunAt, sky: [0, 0, 0], lamps: [] },
        // Only the sun may shine while its light is baked.
        colors: place.colors.map((value, i) => (i % 6 < 3 ? value : 0)),
        sources: { count: 1, sun: 0, ofLamps: [], ofOwners: new Uint8Array(place.sources.ofOwners.length) },
      },
      cares[this.care].quality,
    )
    const numbers = place.sources.count * 3
    for (let i = 0; i < place.luxels.count; i++)
      for (let c = 0; c < 3; c++) known.light[i * numbers + sunSource * 3 + c] = light[i * 3 + c]
    known.sun = sun
    this.lighting = { ...this.lighting, sunAt }
  }

  /** The picture of the light as the level is lit now: four half-precise numbers for each point. */
  pictureFor(level: Level): Uint16Array<ArrayBuffer> {
    const { known, place, means, layout, zones } = this
    if (!known) throw new Error('The light is not known yet')
    const { count } = place.luxels
    // Until the light of another hour is worked out, the sun shines from where it stood.
    this.lighting = { ...lightingOf(level.light, this.lamps, !this.isInside), sunAt: this.lighting.sunAt }
    const sharesIn = this.sharesFor(level)
    const numbers = place.sources.count * 3
    const mixture = new Float32Array((count + means.luxels.length) * 3)
    for (let i = 0; i < count; i++) {
      const shares = sharesIn[zones[i]]
      for (let c = 0; c < 3; c++) {
        let sum = 0
        for (let s = c; s < numbers; s += 3) sum += known.light[i * numbers + s] * shares[s]
        mixture[i * 3 + c] = sum
      }
    }
    means.luxels.forEach((luxels, i) => {
      // A side without luxels of its own, as under a thing, takes the mean of the others.
      const first = i - (i % 6)
      const asked = luxels.size ? [...luxels] : means.luxels.slice(first, first + 6).flatMap(others => [...others])
      const whole = asked.reduce((sum, [, area]) => sum + area, 0)
      for (const [luxel, area] of asked)
        for (let c = 0; c < 3; c++) mixture[(count + i) * 3 + c] += (mixture[luxel * 3 + c] * area) / whole
    })
    for (const [luxel, mean] of means.backs) mixture.copyWithin(luxel * 3, (count + mean) * 3, (count + mean + 1) * 3)
    const picture = new Uint16Array(layout.width * layout.height * 4)
    for (let i = 0; i < mixture.length / 3; i++)
      for (let c = 0; c < 3; c++) picture[i * 4 + c] = DataUtils.toHalfFloat(Math.min(1000, mixture[i * 3 + c]))
    // The view draws the sun by itself; the camera sees both.
    known.sun.forEach((value, i) => (mixture[i] += value * this.lighting.sun[i % 3]))
    this.mixture = mixture
    return picture
  }

  /** How much light a camera needs there: as much as for a photograph. */
  exposureFrom(...cameras: Camera[]): number {
    return exposureFor(typicalOf(cameras.flatMap(camera => this.lightBefore(camera))), this.lighting)
  }

  private lightBefore({ eye, ahead, edges: { right, up } }: Camera): number[] {
    const { scene, luxels, colors } = this.place
    const rays = raysIn(scene)
    const kept = new LightmapSampler(luxels, this.mixture)
    const seen: number[] = []
    for (let i = 0; i < glances.columns * glances.rows; i++) {
      const a = (((i % glances.columns) + 0.5) / glances.columns) * 2 - 1
      const b = 1 - ((Math.floor(i / glances.columns) + 0.5) / glances.rows) * 2
      let [x, y, z] = eye
      const way = [0, 1, 2].map(c => ahead[c] + right[c] * a + up[c] * b)
      const [dx, dy, dz] = way.map(v => v / Math.hypot(...way))
      for (let step = 0; step < 6; step++) {
        const t = rays.first(x, y, z, dx, dy, dz)
        if (t < 0) break
        const [far, u, v] = rays.met
        x += dx * far
        y += dy * far
        z += dz * far
        const look = scene.looks[t]
        if (scene.materials[look].opacity === 1) {
          kept.read(t, u, v, x, y, z)
          const [red, green, blue] = colors.subarray(look * 6, look * 6 + 3)
          seen.push(0.2126 * kept.red * red + 0.7152 * kept.green * green + 0.0722 * kept.blue * blue)
          break
        }
        x += dx * 1e-4
        y += dy * 1e-4
        z += dz * 1e-4
      }
    }
    return seen
  }

  /** The exposure for a picture of each room, by the room's id. */
  exposures(): Map<string, number> {
    this.looks ??= looksIn(this.level)
    return new Map([...this.looks].map(([room, cameras]) => [room, this.exposureFrom(...cameras)]))
  }

  /**
   * A text that changes when the light must be baked anew. The hour and the lamps that are kept apart aren't part of
   * it.
   */
  private keyOf({ height, corners, walls, rooms, openings, items }: Level, shapeOf: ShapeOf): string {
    const switched = items.map(item => ({ ...item, lightOn: !this.switches.lamps.has(item.id) && !!item.lightOn }))
    const shapes = [...items, ...openings].map(({ product }) => shapeOf(product))
    return JSON.stringify([height, corners, walls, rooms, openings, switched, shapes])
  }

  /** For every zone, the strength of each light source in each colour. */
  private sharesFor(level: Level): number[][] {
    const { sources, lighting: worked } = this.place
    const { lighting } = this
    const isOn = new Set(level.items.filter(item => item.lightOn).map(item => item.id))
    const dark = [...lighting.sky, ...lighting.sun, ...new Array<number>((sources.count - firstLamp) * 3).fill(0)]
    const shares = Array.from({ length: this.zones.reduce((most, zone) => Math.max(most, zone), 0) + 1 }, () => [
      ...dark,
    ])
    const unlit = new Map(this.darkZones)
    lighting.lamps.forEach(({ color }, i) => {
      const { id } = this.level.items[this.lamps[i].item]
      const lamp = this.switches.lamps.get(id)
      if (lamp && !isOn.has(id)) return
      if (lamp) unlit.delete(lamp.zone)
      const before = linear(worked.lamps[i].color)
      const own = linear(color).map((value, c) => (value / before[c]) * lighting.lampStrength)
      for (const zone of lamp ? [shares[lamp.zone]] : shares) zone.splice(sources.ofLamps[i] * 3, 3, ...own)
    })
    for (const [zone, strength] of unlit) shares[zone]?.fill(lighting.lampStrength * strength, (sources.count - 1) * 3)
    return shares
  }
}

/** Rooms that no daylight reaches, and the lamps that shine there while their own are off, or missing. */
function darkRoomsIn(level: Level, panes: Setting['panes'], switches: Switches) {
  const bright = new Set(
    // 30 cm into the room, as a window may lie deep within its wall.
    panes.map(({ at: [x, , z], inwards: [nx, nz] }) => switches.zoneBefore(x + nx * 0.3, z + nz * 0.3, nx, nz)),
  )
  const switched = new Set([...switches.lamps.values()].map(({ zone }) => zone))
  const zoneOf = ({ x, z }: LightSource) => switches.zoneBefore(x, z, 0, 0)
  const substitutes = ceilingLamps(level).filter(lamp => zoneOf(lamp) && !bright.has(zoneOf(lamp)))
  const darkZones = new Map(substitutes.map(zoneOf).map(zone => [zone, switched.has(zone) ? dim : plain]))
  return { substitutes, darkZones }
}

/** Lamps that can't be switched by themselves share a source behind the others; those of dark rooms have the last one. */
function sourcesIn({ items }: Level, switches: Switches, lamps: Setting['lamps'], substitutes: number): Sources {
  const ofOthers = firstLamp + switches.count
  const ofSubstitutes = ofOthers + 1
  const ofItems = items.map(({ id }) => {
    const lamp = switches.lamps.get(id)
    return lamp ? firstLamp + lamp.number : ofOthers
  })
  return {
    count: substitutes ? ofSubstitutes + 1 : ofSubstitutes,
    sun: sunSource,
    ofLamps: [...lamps.map(({ item }) => ofItems[item]), ...new Array<number>(substitutes).fill(ofSubstitutes)],
    ofOwners: Uint8Array.from([0, ...ofItems]),
  }
}

/** For each room some cameras that look towards its middle, as visitors do. */
function looksIn(level: Level): Map<string, Camera[]> {
  const obstacles = obstaclesOf(level)
  return new Map(
    [...roomFaces(level)].map(([id, face]) => {
      const { left, right, top, bottom } = boxOf(face.outline) ?? { left: 0, right: 0, top: 0, bottom: 0 }
      const middle = toScene({ x: (left + right) / 2, y: (top + bottom) / 2, z: 1000 })
      const places = placesIn(face, obstacles, 16)
      return [id, places.map(([x, y]) => cameraAt(toScene({ x, y, z: eyeHeight }), middle, 43, 16 / 9))]
    }),
  )
}

/** Large triangles find their light on a surface, small ones at their corners: they must not share any. */
function withFlatsApart(part: Part): Part {
  const { positions, normals, uvs, indices } = part
  if (!hasLarge(part)) return part
  const each = (list: Float32Array, size: number) =>
    Float32Array.from(
      { length: indices.length * size },
      (_, i) => list[indices[Math.floor(i / size)] * size + (i % size)],
    )
  return {
    ...part,
    positions: each(positions, 3),
    normals: each(normals, 3),
    uvs: each(uvs, 2),
    indices: indices.map((_, i) => i),
  }
}

/** The smallest area of a surface of its own, a little reduced because positions are rounded. */
const large = 0.0019

function hasLarge({ positions, indices }: Part): boolean {
  for (let i = 0; i < indices.length; i += 3) {
    const [a, b, c] = [indices[i] * 3, indices[i + 1] * 3, indices[i + 2] * 3]
    const edge = (from: number, to: number) => [0, 1, 2].map(k => positions[to + k] - positions[from + k])
    if (twice(edge(a, b), edge(a, c)) >= large) return true
  }
  return false
}

function areaOf({ triangles }: Packed): number {
  let sum = 0
  for (let e = 0; e < triangles.length; e += 9)
    sum += twice(triangles.subarray(e + 3, e + 6), triangles.subarray(e + 6, e + 9)) / 2
  return sum
}

/** Twice the area between two edges. */
const twice = (
  [ax, ay, az]: ArrayLike<number> & Iterable<number>,
  [bx, by, bz]: ArrayLike<number> & Iterable<number>,
) => Math.hypot(ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx)
