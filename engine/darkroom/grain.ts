import { setWasmPaths } from '@tensorflow/tfjs-backend-wasm'
import {
  concat,
  fused,
  image,
  maxPool,
  ready,
  setBackend,
  slice,
  tensor1d,
  tensor4d,
  tidy,
  type Tensor1D,
  type Tensor4D,
} from '@tensorflow/tfjs-core'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'

import type { Negative } from '../rays/Negative'
import { develop } from '../rays/develop'

/** A part of a picture. */
export interface Tile {
  left: number
  top: number
  width: number
  height: number
}

export interface Development {
  negative: Negative
  pixels: Uint8Array
  tile: Tile
  /** The typical brightness of the whole picture. */
  typical: number
  /** How much brighter the picture is to become. */
  exposure: number
  isCutOut: boolean
  /** Whether the picture is a 360° view, whose left edge continues its right one. */
  isAround: boolean
}

/** Seen around a tile, so that neighbours meet without a seam. */
const edge = 32

/**
 * Takes the grain out of a part of a picture, and develops it into `pixels`, four bytes each. A small convolutional
 * network that was trained on rendered pictures sees, beside the grainy light, the clean colours and directions of the
 * surfaces.
 */
export async function clean({ negative, pixels, tile, typical, exposure, isCutOut, isAround }: Development) {
  const { left, top, width, height } = tile
  const layers = await (known ??= load())
  const w = Math.ceil((width + 2 * edge) / 16) * 16
  const h = Math.ceil((height + 2 * edge) / 16) * 16
  // The network knows pictures of middling brightness.
  const scale = 0.18 / typical
  const input = new Float32Array(w * h * 9)
  for (let y = 0; y < h; y++) {
    const row = mirrored(top - edge + y, negative.height) * negative.width
    for (let x = 0; x < w; x++) {
      const column = left - edge + x
      const from = (row + (isAround ? wrapped : mirrored)(column, negative.width)) * 3
      const to = (y * w + x) * 9
      for (let k = 0; k < 3; k++) {
        input[to + k] = seen(Math.min(brightest, negative.light[from + k] * scale)) / most
        input[to + 3 + k] = negative.color[from + k] / 255
        input[to + 6 + k] = (negative.way[from + k] / 127) * 0.5 + 0.5
      }
    }
  }
  const clear = tidy(() =>
    slice(run(tensor4d(input, [1, h, w, 9]), layers), [0, edge, edge, 0], [1, height, width, 3]).dataSync(),
  )
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const from = (y * width + x) * 3
      const pixel = (top + y) * negative.width + left + x
      // Where a thing covers only a part of a pixel, the rest is dark. Dividing by the covered part gives the thing's
      // own light.
      const cover = isCutOut ? Math.max(1, negative.cover[pixel]) / 255 : 1
      for (let k = 0; k < 3; k++) clear[from + k] = unseen(clear[from + k] * most) / scale / cover
      develop(clear, from, pixels, pixel * 4, exposure)
      pixels[pixel * 4 + 3] = 255
    }
}

const wrapped = (i: number, length: number) => ((i % length) + length) % length

/** A picture goes on beyond its edges, as in a mirror. */
function mirrored(i: number, length: number) {
  if (length === 1) return 0
  const place = Math.abs(i) % (2 * length - 2)
  return place < length ? place : 2 * length - 2 - place
}

// ---- The network sees light as an eye does: a logarithm, straight in the dark ----

const brightest = 65504
const seen = (y: number) =>
  y <= 1.5794576e-6
    ? 1412.83765 * y
    : y <= 0.0322087631
      ? 1.64593172 * y ** 0.431384981 - 0.00294139609
      : 0.192653254 * Math.log(y + 0.00626026094) + 0.998620152
const unseen = (x: number) =>
  x <= 0.00223151711
    ? x / 1412.83765
    : x <= 0.370974749
      ? ((x + 0.00294139609) / 1.64593172) ** (1 / 0.431384981)
      : Math.exp((x - 0.998620152) / 0.192653254) - 0.00626026094
const most = seen(brightest)

// ---- Its layers ----

type Layers = ReadonlyMap<string, readonly [Tensor4D, Tensor1D]>
let known: Promise<Layers> | undefined

function run(whole: Tensor4D, layers: Layers): Tensor4D {
  const conv = (a: Tensor4D, name: string, isBent = true) => {
    const layer = layers.get(name)
    if (!layer) throw new Error(`The network has no layer ${name}`)
    const [filter, bias] = layer
    return fused.conv2d({ x: a, filter, strides: 1, pad: 'same', bias, activation: isBent ? 'relu' : 'linear' })
  }
  const chain = (a: Tensor4D, ...names: string[]) => names.reduce((b, name) => after(conv(b, name), b), a)

  const first = conv(whole, 'enc_conv0')
  const second = after(conv(first, 'enc_conv1'), first)
  const steps = [whole, after(halved(second), second)]
  for (const name of ['enc_conv2', 'enc_conv3', 'enc_conv4']) {
    const next = conv(steps[steps.length - 1], name)
    steps.push(after(halved(next), next))
  }
  const smallest = steps.splice(4)
  let a = chain(smallest[0], 'enc_conv5a', 'enc_conv5b')
  for (const [i, before] of steps.reverse().entries()) {
    const up = after(doubled(a), a)
    a = chain(after(concat([up, before], 3), up, before), `dec_conv${4 - i}a`, `dec_conv${4 - i}b`)
  }
  return after(conv(a, 'dec_conv0', false), a)
}

/** Gives pictures' memory back as soon as nothing needs them. */
function after<T>(result: T, ...before: Tensor4D[]): T {
  for (const a of before) a.dispose()
  return result
}
const halved = (a: Tensor4D) => maxPool(a, 2, 2, 'same')
const doubled = (a: Tensor4D) => image.resizeNearestNeighbor(a, [a.shape[1] * 2, a.shape[2] * 2])

async function load(): Promise<Layers> {
  setWasmPaths(join(createRequire(import.meta.url).resolve('@tensorflow/tfjs-backend-wasm'), '..', '/'))
  await setBackend('wasm')
  await ready()
  const tensors = readTensors(readFileSync(new URL('denoiser/weights.tza', import.meta.url)))
  const get = (name: string) => {
    const found = tensors.get(name)
    if (!found) throw new Error(`The network has no ${name}`)
    return found
  }
  const names = [...tensors.keys()].flatMap(name => (name.endsWith('.weight') ? [name.replace('.weight', '')] : []))
  return new Map(
    names.map(name => {
      const {
        shape: [to, from],
        values,
      } = get(`${name}.weight`)
      const turned = new Float32Array(values.length)
      for (let o = 0; o < to; o++)
        for (let i = 0; i < from; i++)
          for (let k = 0; k < 9; k++) turned[(k * from + i) * to + o] = values[(o * from + i) * 9 + k]
      return [name, [tensor4d(turned, [3, 3, from, to]), tensor1d(get(`${name}.bias`).values)]]
    }),
  )
}

/** A table at the end of the file says where each tensor begins. */
function readTensors(data: Buffer) {
  const tensors = new Map<string, { shape: number[]; values: Float32Array }>()
  let at = Number(data.readBigUInt64LE(4))
  const count = data.readUInt32LE(at)
  at += 4
  for (let i = 0; i < count; i++) {
    const length = data.readUInt16LE(at)
    const name = data.toString('utf8', at + 2, at + 2 + length)
    at += 2 + length
    const dimensions = data[at]
    const shape = Array.from({ length: dimensions }, (_, k) => data.readUInt32LE(at + 1 + k * 4))
    at += 2 + 5 * dimensions
    const start = Number(data.readBigUInt64LE(at))
    at += 8
    const values = Float32Array.from({ length: shape.reduce((a, b) => a * b) }, (_, k) =>
      half(data.readUInt16LE(start + k * 2)),
    )
    tensors.set(name, { shape, values })
  }
  return tensors
}

function half(bits: number) {
  const sign = bits & 0x8000 ? -1 : 1
  const exponent = (bits >> 10) & 31
  const part = bits & 1023
  return sign * (exponent ? 2 ** (exponent - 15) * (1 + part / 1024) : 2 ** -14 * (part / 1024))
}
