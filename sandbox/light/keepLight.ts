import { mixed, type Place } from './Receiver'
import { spotLength, type Spots } from './Spots'
import type { LightTask } from './tasks'
import { shared } from '../darkroom/packed'

export interface Team {
  all(task: LightTask): Promise<void>
  share(tasks: readonly LightTask[], done?: () => void): Promise<void>
}

/** Rays of each round: every one adds a bounce, and only the last is seen. */
const rounds = [16, 16, 32, 64]
/** A spot whose rays mostly end at once lies inside of things, or behind the house's walls. */
const tooBuried = 0.6

/**
 * Works out the light of a scene that stands still: first what comes straight, then what surfaces send to each other. The
 * sun's own light isn't in it, as its edges are sharp: whoever looks at the scene finds out where it falls.
 */
export async function keepLight(team: Team, place: Place, quality: number): Promise<Float32Array> {
  const { spots, lighting } = place
  const { count, at } = spots
  const known = { direct: shared.floats(count * 3), sun: shared.floats(count * 3), gathered: shared.floats(count * 3) }
  const all = shared.floats(count * 3)
  const buried = shared.floats(count).fill(1)
  await team.all({ kind: 'light', place, ...known, all, buried })

  let awake = Uint32Array.from({ length: count }, (_, i) => i).filter(i =>
    [3, 4, 5].some(k => at[i * spotLength + k] !== 0),
  )
  const parts = () =>
    // Copies: a view would take the whole list along to a thread.
    Array.from({ length: Math.ceil(awake.length / 500) }, (_, i) => awake.slice(i * 500, i * 500 + 500))
  const gather = async (rays: number) => {
    await team.all({ kind: 'round', rays })
    await team.share(parts().map(own => ({ kind: 'gather', spots: own })))
    awake = awake.filter(i => buried[i] < tooBuried)
  }

  // A first look around, in the dark, tells which spots nobody sees from within.
  await gather(8)
  await team.share(parts().map(own => ({ kind: 'direct', spots: own })))
  for (const [round, rays] of rounds.entries()) {
    for (let i = 0; i < all.length; i++) all[i] = known.direct[i] + known.sun[i] + known.gathered[i]
    spread(spots, all, buried, 2)
    await gather(Math.max(1, Math.round(rays * quality)))
    if (round === rounds.length - 1) for (let i = 0; i < all.length; i++) known.gathered[i] += known.direct[i]
    blend(spots, known.gathered, buried, (mixed - 1) / 2)
  }
  blend(spots, known.gathered, buried, 1)
  soften(spots, known.gathered, buried)
  soften(spots, known.gathered, buried)
  spread(spots, known.gathered, buried, 5)
  // Outside, nobody was asked how much light there is.
  for (let i = 0; i < count; i++)
    if (buried[i] >= tooBuried && !known.gathered[i * 3])
      for (let c = 0; c < 3; c++) known.gathered[i * 3 + c] = lighting.sky[c] * 0.2
  return known.gathered
}

/** Neighbouring texels looked in different directions: their average has seen all. */
function blend({ width, height }: Spots, light: Float32Array, buried: Float32Array, reach: number) {
  const texels = width * height
  const before = light.slice(0, texels * 3)
  for (let i = 0; i < texels; i++) {
    if (buried[i] >= tooBuried) continue
    let [r, g, b, count] = [0, 0, 0, 0]
    for (let y = -reach; y <= reach; y++)
      for (let x = -reach; x <= reach; x++) {
        const j = i + y * width + x
        if (j < 0 || j >= texels || buried[j] >= tooBuried) continue
        r += before[j * 3]
        g += before[j * 3 + 1]
        b += before[j * 3 + 2]
        count++
      }
    light[i * 3] = r / count
    light[i * 3 + 1] = g / count
    light[i * 3 + 2] = b / count
  }
}

/** The same for corners: each takes something of those beside it. */
function soften({ count, ofTriangle }: Spots, light: Float32Array, buried: Float32Array) {
  const sums = new Float32Array(count * 4)
  for (let t = 0; t < ofTriangle.length; t += 3) {
    if (ofTriangle[t] < 0) continue
    for (let a = 0; a < 3; a++)
      for (let b = 0; b < 3; b++) {
        const from = ofTriangle[t + b]
        if (buried[from] >= tooBuried) continue
        const to = ofTriangle[t + a] * 4
        for (let c = 0; c < 3; c++) sums[to + c] += light[from * 3 + c]
        sums[to + 3]++
      }
  }
  for (let i = 0; i < count; i++)
    if (sums[i * 4 + 3] && buried[i] < tooBuried)
      for (let c = 0; c < 3; c++) light[i * 3 + c] = sums[i * 4 + c] / sums[i * 4 + 3]
}

/** Spots inside of things, and texels beside a surface, take the light of their neighbours, step by step. */
function spread({ width, height, count, ofTriangle }: Spots, light: Float32Array, buried: Float32Array, steps: number) {
  const isKnown = Uint8Array.from(buried, b => (b < tooBuried ? 1 : 0))
  const texels = width * height
  const sums = new Float32Array(count * 4)
  const around = [-1, 1, -width, width, -width - 1, -width + 1, width - 1, width + 1]
  for (let step = 0; step < steps; step++) {
    const found: number[] = []
    const give = (to: number, from: number) => {
      if (isKnown[to] || !isKnown[from]) return
      if (!sums[to * 4 + 3]++) found.push(to)
      for (let c = 0; c < 3; c++) sums[to * 4 + c] += light[from * 3 + c]
    }
    for (let i = width + 1; i < texels - width - 1; i++) if (!isKnown[i]) for (const off of around) give(i, i + off)
    for (let t = 0; t < ofTriangle.length; t += 3) {
      if (ofTriangle[t] < 0) continue
      for (let a = 0; a < 3; a++) for (let b = 0; b < 3; b++) give(ofTriangle[t + a], ofTriangle[t + b])
    }
    for (const to of found) {
      for (let c = 0; c < 3; c++) light[to * 3 + c] = sums[to * 4 + c] / sums[to * 4 + 3]
      sums.fill(0, to * 4, to * 4 + 4)
      isKnown[to] = 1
    }
  }
}
