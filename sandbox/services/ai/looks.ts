import { existsSync, readFileSync } from 'node:fs'
import { brotliDecompressSync } from 'node:zlib'
import sharp from 'sharp'

import { show } from './network'
import { labOf } from './vision'
import { thumbnailOf } from '../../data/thumbnails'

/** What a thing looks like, as numbers that can only be compared with those of another thing. */
export interface Look {
  /** What the network sees in the thing: first its parts, then the whole. */
  parts: Int8Array
  whole: Int8Array
  /** Which share of it has which colour. */
  colors: Uint8Array
  /** Width by height. */
  ratio: number
}

const side = 192
const grid = 3
const layers = ['tower_0/MobilenetV3/expanded_conv_8/add', 'tower_0/MobilenetV3/expanded_conv_11/add']

/**
 * Works out the look of a thing in a picture. `isAlone`: the thing stands before a white ground, as in the catalog;
 * otherwise it fills the middle of the picture.
 */
export async function lookOf(picture: Buffer, isAlone = false): Promise<Look> {
  const opaque = await sharp(picture).flatten({ background: '#ffffff' }).png({ compressionLevel: 0 }).toBuffer()
  const thing = isAlone
    ? await sharp(opaque)
        .trim({ threshold: 20 })
        .toBuffer()
        .catch(() => opaque)
    : opaque
  const { width = 1, height = 1 } = await sharp(thing).metadata()
  const [parts, whole] = await show(sharp(thing), side, layers, (early, late) => [
    averages(early.dataSync(), early.shape, grid),
    averages(late.dataSync(), late.shape, 1),
  ])
  return { parts, whole, colors: await colorsIn(thing, isAlone), ratio: width / height }
}

/** The mean of each channel in each field of a grid, scaled to whole numbers: only their relation counts. */
function averages(values: ArrayLike<number>, [, height = 1, width = 1, channels = 1]: number[], fields: number) {
  const sums = new Float32Array(fields * fields * channels)
  const fieldOf = (at: number, length: number) => Math.floor((at * fields) / length)
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const field = fieldOf(y, height) * fields + fieldOf(x, width)
      for (let c = 0; c < channels; c++) sums[field * channels + c] += values[(y * width + x) * channels + c]
    }
  const largest = sums.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-9)
  return Int8Array.from(sums, value => Math.round((value / largest) * 127))
}

const points = 24
/** Steps of lightness, and of the two directions of colour. */
const steps = [6, 8, 8] as const

async function colorsIn(picture: Buffer, isAlone: boolean): Promise<Uint8Array> {
  const pixels = await sharp(picture).removeAlpha().resize(points, points, { fit: 'fill' }).raw().toBuffer()
  const shares = new Float32Array(steps[0] * steps[1] * steps[2])
  for (let i = 0; i < points * points; i++) {
    const [red, green, blue] = pixels.subarray(i * 3, i * 3 + 3)
    if (isAlone && Math.min(red, green, blue) > 244) continue
    const fromMiddle = (at: number) => ((at / (points - 1)) * 2 - 1) ** 2
    const weight = Math.exp(-1.2 * (fromMiddle(i % points) + fromMiddle(Math.floor(i / points))))
    const [lightness, a, b] = labOf(red, green, blue)
    const places = [lightness / 20, (a + 42) / 12, (b + 42) / 12].map((place, k) =>
      Math.max(0, Math.min(steps[k] - 1.01, place)),
    )
    // A colour between two steps counts for both, so that a little more light doesn't make it another colour.
    for (let corner = 0; corner < 8; corner++) {
      const ups = [corner & 1, (corner >> 1) & 1, corner >> 2]
      const part = places.reduce((all, place, k) => all * (ups[k] ? place % 1 : 1 - (place % 1)), weight)
      const [l, m, n] = places.map((place, k) => Math.floor(place) + ups[k])
      shares[(l * steps[1] + m) * steps[2] + n] += part
    }
  }
  const sum = shares.reduce((all, share) => all + share, 0) || 1
  return Uint8Array.from(shares, share => Math.round(Math.sqrt(share / sum) * 255))
}

/** Finds the things that look most like the wanted one, the best first, with a likeness from 0 to 1. */
export function mostAlike<Thing>(wanted: Look, things: { thing: Thing; look: Look }[]) {
  const total = things.map(() => 0)
  const measures: [weight: number, (look: Look) => number][] = [
    [1, ({ parts }) => alike(parts, wanted.parts)],
    [1, ({ whole }) => alike(whole, wanted.whole)],
    [1, ({ colors }) => alike(colors, wanted.colors)],
    [0.5, ({ ratio }) => -Math.abs(Math.log(ratio / wanted.ratio))],
  ]
  // The measures have different scales, so what counts is how far a thing stands out among the others.
  for (const [weight, measure] of measures) {
    const values = things.map(({ look }) => measure(look))
    const mean = values.reduce((sum, value) => sum + value, 0) / values.length
    const spread = Math.sqrt(values.reduce((sum, value) => sum + (value - mean) ** 2, 0) / values.length) || 1
    values.forEach((value, i) => (total[i] += (weight * (value - mean)) / spread))
  }
  return things
    .map(({ thing }, i) => ({ thing, score: 1 / (1 + Math.exp(-total[i] / 2)) }))
    .sort((a, b) => b.score - a.score)
}

function alike(a: ArrayLike<number>, b: ArrayLike<number>): number {
  let [both, first, second] = [0, 0, 0]
  for (let i = 0; i < a.length; i++) {
    both += a[i] * b[i]
    first += a[i] ** 2
    second += b[i] ** 2
  }
  return both / (Math.sqrt(first * second) || 1)
}

// ---- Products ----

/**
 * The looks of all catalog products, written by `tools/pictures/looks.ts`: without this file the first search would
 * have to look at hundreds of pictures.
 */
const file = new URL('../../data/looks.br', import.meta.url)
type Kept = Record<string, { parts: string; whole: string; colors: string; ratio: number }>
let products: Map<string, Promise<Look>> | undefined

/** The look of a product, by the name of its picture. */
export function lookOfProduct(nk3UUID: string): Promise<Look> {
  products ??= new Map(Object.entries(keptLooks()).map(([id, look]) => [id, Promise.resolve(look)]))
  const look = products.get(nk3UUID) ?? lookOf(readFileSync(thumbnailOf(nk3UUID)), true)
  products.set(nk3UUID, look)
  return look
}

function keptLooks(): Record<string, Look> {
  if (!existsSync(file)) return {}
  const kept = JSON.parse(brotliDecompressSync(readFileSync(file)).toString()) as Kept
  const bytes = (text: string) => Buffer.from(text, 'base64')
  return Object.fromEntries(
    Object.entries(kept).map(([id, { parts, whole, colors, ratio }]) => [
      id,
      { parts: new Int8Array(bytes(parts)), whole: new Int8Array(bytes(whole)), colors: bytes(colors), ratio },
    ]),
  )
}
