import { mixed, type BakedScene } from './Irradiance'
import { chartLength, luxelLength, type Luxels } from './Luxels'
import type { BakeTask } from './bakeTasks'
import { shared } from '../rays/shared'

export interface Team {
  all(task: BakeTask): Promise<void>
  share(tasks: readonly BakeTask[], done?: () => void): Promise<void>
}

/** Rays of each round that adds a bounce. A sample of the luxels is enough for them: those between take what it found. */
const bounces = [16, 16, 32]
/** Rays of the last round, which is seen. */
const seen = 64
/** A luxel whose rays mostly end at once lies inside of things, or behind the house's walls. */
const tooBuried = 0.6
/**
 * Surfaces send on no more light than this, about twice that of a sunny floor. The inside of a lamp's head is far brighter
 * but so small that only a few rays find it: each would leave a bright spot on walls and cushions.
 */
const brightest = 3
/** How far around a dark corner its light may be taken from (m). */
const around = [0.2, 0.8]

export interface BakedLight {
  /** For each luxel and source three numbers. The sun's own light isn't in it. */
  light: Float32Array
  /** For each luxel three numbers: what comes straight from the sun. */
  sun: Float32Array
}

/**
 * Bakes the global illumination of a scene that stands still: first what comes straight, then what
 * surfaces send to each other. The sun's own light is kept apart, as its edges are sharp: the live view works out for each
 * pixel whether it falls there.
 */
export async function bakeLight(team: Team, place: BakedScene, quality: number): Promise<BakedLight> {
  const { luxels, lighting, sources, zones } = place
  const { count } = luxels
  const reach = luxels.isMixed ? (mixed - 1) / 2 : 1
  const numbers = sources.count * 3
  const direct = shared.floats(count * numbers)
  const sun = shared.floats(count * 3)
  const gathered = shared.floats(count * numbers)
  const all = shared.floats(count * numbers)
  const buried = shared.floats(count).fill(1)
  await team.all({ kind: 'light', place, direct, sun, gathered, all, buried })

  const work = (kind: 'gather' | 'direct', own: Uint32Array) =>
    team.share(
      // Each thread gets a copy of its own luxels: a view on the list would send it the whole list.
      Array.from({ length: Math.ceil(own.length / 500) }, (_, i) => ({
        kind,
        luxels: own.slice(i * 500, i * 500 + 500),
      })),
    )
  /** Gathers light from other surfaces. Answers the luxels that can be seen from within. */
  const gather = async (own: Uint32Array, rays: number, isDark = false) => {
    await team.all({ kind: 'round', rays, isDark })
    await work('gather', own)
    return own.filter(i => buried[i] < tooBuried)
  }
  /**
   * Finds out with a few rays, before there is any light, which luxels can be seen from within. Only these then ask
   * lamps and windows.
   */
  const wake = async (own: Uint32Array) => {
    const awake = await gather(own, 8, true)
    await work('direct', awake)
    return awake
  }
  const sum = () => {
    for (let i = 0; i < all.length; i++) all[i] = Math.min(brightest, direct[i] + gathered[i])
    for (let i = 0; i < count; i++) for (let c = 0; c < 3; c++) all[i * numbers + sources.sun * 3 + c] += sun[i * 3 + c]
    spread(luxels, all, seenFromWithin(buried), 2)
  }
  const kept = Uint32Array.from({ length: count }, (_, i) => i).filter(i => isKept(luxels, i))
  const isSampled = (i: number) =>
    i < luxels.width * luxels.height
      ? (i % luxels.width) % 2 === 0 && Math.floor(i / luxels.width) % 2 === 0
      : i % 3 === 0
  let awake = await wake(kept.filter(isSampled))
  for (const rays of bounces) {
    sum()
    awake = await gather(awake, Math.max(1, Math.round(rays * quality)))
    blend(luxels, gathered, buried, reach)
  }
  sum()
  await wake(kept.filter(i => !isSampled(i)))
  await gather(
    kept.filter(i => buried[i] < tooBuried),
    Math.round(seen * quality),
  )
  const add = () => direct.forEach((value, i) => (gathered[i] += value))
  // Neighbours in a block asked different points of lamps and windows, so that direct light is averaged between them
  // too.
  if (luxels.isMixed) add()
  blend(luxels, gathered, buried, reach)
  if (!luxels.isMixed) add()
  return { light: finished(gathered), sun }

  function finished(light: Float32Array): Float32Array {
    if (luxels.isMixed) blend(luxels, light, buried, 1)
    soften(luxels, light, buried)
    soften(luxels, light, buried)
    const isKnown = seenFromWithin(buried)
    spread(luxels, light, isKnown, 5, zones)
    for (const reach of around) lend(place, light, buried, isKnown, reach)
    for (const i of kept) {
      if (isKnown[i]) continue
      // The outside of the house was not baked: it takes a part of the sky's light.
      light.fill(0, i * numbers, (i + 1) * numbers)
      light.set(
        lighting.sky.map(value => value * 0.2),
        i * numbers,
      )
      isKnown[i] = 1
    }
    // Luxels beside the outer ones may still have no light.
    spread(luxels, light, isKnown, 1, zones)
    // The upper end of a lamp's post is right beside the bulb: it would light the whole post, down to the floor.
    for (let i = luxels.width * luxels.height * numbers; i < light.length; i++) light[i] = Math.min(brightest, light[i])
    return light
  }
}

/** A luxel in a corner, where all rays end at once, is as bright as what lies around it in its zone. */
function lend(
  { luxels, zones }: BakedScene,
  light: Float32Array,
  buried: Float32Array,
  isKnown: Uint8Array,
  reach: number,
) {
  const { at, count } = luxels
  const numbers = light.length / count
  const cell = (value: number) => Math.round(value / reach) + 2048
  const cellOf = (i: number) => {
    const o = i * luxelLength
    return (((zones?.[i] ?? 0) * 4096 + cell(at[o])) * 4096 + cell(at[o + 1])) * 4096 + cell(at[o + 2])
  }
  const dark: number[] = []
  for (let i = 0; i < count; i++) if (!isKnown[i] && isKept(luxels, i)) dark.push(i)
  // The darkest neighbour lends its light: behind a wall the sun may shine.
  const lenders = new Map<number, { luxel: number; bright: number }>(
    dark.map(i => [cellOf(i), { luxel: -1, bright: Infinity }]),
  )
  for (let i = 0; i < count; i++) {
    const lender = buried[i] < tooBuried ? lenders.get(cellOf(i)) : undefined
    if (!lender) continue
    let bright = 0
    for (let c = 0; c < numbers; c++) bright += light[i * numbers + c]
    if (bright && bright < lender.bright) Object.assign(lender, { luxel: i, bright })
  }
  for (const i of dark) {
    const luxel = lenders.get(cellOf(i))?.luxel ?? -1
    if (luxel < 0) continue
    light.copyWithin(i * numbers, luxel * numbers, (luxel + 1) * numbers)
    isKnown[i] = 1
  }
}

/** Whether a luxel keeps light. A texel that lies beside its surface has no direction, and keeps none. */
function isKept({ at }: Luxels, luxel: number): boolean {
  const o = luxel * luxelLength + 3
  return at[o] !== 0 || at[o + 1] !== 0 || at[o + 2] !== 0
}

/**
 * Averages the texels of each block: they looked in different directions, and together have seen everything. Those of
 * another surface are left out, because what lies beside this one in the picture may be right before a window.
 */
function blend({ count, width, height, charts }: Luxels, light: Float32Array, buried: Float32Array, reach: number) {
  const numbers = light.length / count
  const before = light.slice(0, width * height * numbers)
  const sums = new Float64Array(numbers)
  for (let o = 0; o < charts.length; o += chartLength) {
    const [left, top, columns, rows] = charts.subarray(o + 9, o + 13)
    for (let y = 0; y < rows; y++)
      for (let x = 0; x < columns; x++) {
        const i = (top + y) * width + left + x
        if (buried[i] >= tooBuried) continue
        sums.fill(0)
        let seen = 0
        for (let b = Math.max(0, y - reach); b <= Math.min(rows - 1, y + reach); b++)
          for (let a = Math.max(0, x - reach); a <= Math.min(columns - 1, x + reach); a++) {
            const j = (top + b) * width + left + a
            if (buried[j] >= tooBuried) continue
            for (let c = 0; c < numbers; c++) sums[c] += before[j * numbers + c]
            seen++
          }
        for (let c = 0; c < numbers; c++) light[i * numbers + c] = sums[c] / seen
      }
  }
}

/** Evens out the light of corners: each takes something of those beside it. */
function soften({ count, width, height, ofTriangle, at }: Luxels, light: Float32Array, buried: Float32Array) {
  const first = width * height
  const numbers = light.length / count
  const sums = new Float32Array((count - first) * numbers)
  const seen = new Uint32Array(count - first)
  for (let t = 0; t < ofTriangle.length; t += 3) {
    if (ofTriangle[t] < 0) continue
    for (let a = 0; a < 3; a++)
      for (let b = 0; b < 3; b++) {
        const from = ofTriangle[t + b]
        if (buried[from] >= tooBuried || isFar(at, from, ofTriangle[t + a])) continue
        const to = ofTriangle[t + a] - first
        for (let c = 0; c < numbers; c++) sums[to * numbers + c] += light[from * numbers + c]
        seen[to]++
      }
  }
  seen.forEach((times, i) => {
    if (!times || buried[first + i] >= tooBuried) return
    for (let c = 0; c < numbers; c++) light[(first + i) * numbers + c] = sums[i * numbers + c] / times
  })
}

/** Whether two corners are too far apart to share light, as the two ends of a curtain's fold or of a table's leg. */
function isFar(at: Float32Array, one: number, other: number): boolean {
  const [a, b] = [one * luxelLength, other * luxelLength]
  return Math.hypot(at[a] - at[b], at[a + 1] - at[b + 1], at[a + 2] - at[b + 2]) > beside
}
/** The least distance of corners that don't share their light, in metres. */
const beside = 0.3

/**
 * Luxels inside of things, and texels beside a surface, take the light of their neighbours, step by step. Texels ask those
 * of their own surface: what lies beside it in the picture may be another room. They take its zone with it:
 * elsewhere the same numbers stand for other lamps.
 */
function spread(
  { width, count, charts, ofTriangle }: Luxels,
  light: Float32Array,
  isKnown: Uint8Array,
  steps: number,
  zones?: Uint16Array,
) {
  const numbers = light.length / count
  const times = new Uint32Array(count)
  for (let step = 0; step < steps; step++) {
    const found: number[] = []
    const give = (to: number, from: number) => {
      if (isKnown[to] || !isKnown[from]) return
      if (!times[to]++) {
        found.push(to)
        light.fill(0, to * numbers, (to + 1) * numbers)
        if (zones) zones[to] = zones[from]
      }
      for (let c = 0; c < numbers; c++) light[to * numbers + c] += light[from * numbers + c]
    }
    for (let o = 0; o < charts.length; o += chartLength) {
      const [left, top, columns, rows] = charts.subarray(o + 9, o + 13)
      for (let y = 0; y < rows; y++)
        for (let x = 0; x < columns; x++) {
          const to = (top + y) * width + left + x
          if (isKnown[to]) continue
          for (let b = Math.max(0, y - 1); b <= Math.min(rows - 1, y + 1); b++)
            for (let a = Math.max(0, x - 1); a <= Math.min(columns - 1, x + 1); a++)
              give(to, (top + b) * width + left + a)
        }
    }
    for (let t = 0; t < ofTriangle.length; t += 3) {
      if (ofTriangle[t] < 0) continue
      const there = isKnown[ofTriangle[t]] + isKnown[ofTriangle[t + 1]] + isKnown[ofTriangle[t + 2]]
      if (!there || there === 3) continue
      for (let a = 0; a < 3; a++) for (let b = 0; b < 3; b++) give(ofTriangle[t + a], ofTriangle[t + b])
    }
    for (const to of found) {
      for (let c = 0; c < numbers; c++) light[to * numbers + c] /= times[to]
      times[to] = 0
      isKnown[to] = 1
    }
  }
}

/** Whether a luxel is seen from within the house: only these know their light. */
const seenFromWithin = (buried: Float32Array) => Uint8Array.from(buried, b => (b < tooBuried ? 1 : 0))
