import type { Negative } from './Negative'
import type { Lighting } from './view'

/**
 * How bright a picture is as a whole, measured over large blocks because single pixels are grainy. What lies around the
 * house doesn't count.
 */
export function typicalLight({ width, height, light, cover }: Negative): number {
  const side = Math.max(1, Math.ceil(width / 32))
  const columns = Math.ceil(width / side)
  const sums = new Float64Array(columns * Math.ceil(height / side))
  const counts = new Uint32Array(sums.length)
  for (let i = 0; i < cover.length; i++) {
    if (cover[i] < 128) continue
    const block = Math.floor(Math.floor(i / width) / side) * columns + Math.floor((i % width) / side)
    sums[block] += 0.2126 * light[i * 3] + 0.7152 * light[i * 3 + 1] + 0.0722 * light[i * 3 + 2]
    counts[block]++
  }
  const blocks = [...sums].flatMap((value, block) =>
    counts[block] >= (side * side) / 4 ? [value / counts[block]] : [],
  )
  return typicalOf(blocks)
}

/**
 * The middle of many samples of light. In a room that is light all over, it lies below that: measured by its middle, such
 * a room would come out grey.
 */
export function typicalOf(samples: number[]): number {
  if (!samples.length) return 0.18
  const middle = 2 ** (samples.reduce((sum, light) => sum + Math.log2(light + least), 0) / samples.length)
  const bright = samples.sort((a, b) => a - b)[Math.floor(samples.length * 0.85)]
  return Math.max(least, Math.min(middle, bright * 0.38))
}
/** Nothing is black: the grain is taken out of a picture compared to its light. */
const least = 1e-5

/**
 * The hour says how bright a picture is. A room with few windows or lamps gets some more light, as a photographer would
 * give it, and stays darker than others.
 */
export function exposureFor(typical: number, { exposure }: Pick<Lighting, 'exposure'>): number {
  const wanted = 2 ** exposure
  return wanted * Math.min(10, Math.max(0.5, (middling / (typical * wanted)) ** 0.9))
}

const middling = 0.27

/**
 * How much of the surroundings' light a picture shows that is exposed so. A photographer exposes for both: however much
 * more light a room gets, its windows show what lies outside in its colours, a little brighter than the room.
 */
export const outsideAt = (exposure: number): number => 1.5 / exposure

/** As on film, bright light is never burnt: the more there is, the less each bit adds. */
export function develop(light: ArrayLike<number>, from: number, pixels: Uint8Array, to: number, exposure: number) {
  const grey = 0.2126 * light[from] + 0.7152 * light[from + 1] + 0.0722 * light[from + 2]
  for (let k = 0; k < 3; k++) {
    const value = Math.max(0, light[from + k] * 0.9 + grey * 0.1) * exposure
    pixels[to + k] = Math.round((255 * value) / (value + 0.171))
  }
}

/** Rows of a picture without grain. */
export function developAll(negative: Negative, pixels: Uint8Array, exposure: number, from: number, to: number) {
  for (let i = from * negative.width; i < to * negative.width; i++) {
    develop(negative.light, i * 3, pixels, i * 4, exposure)
    pixels[i * 4 + 3] = 255
  }
}

export interface Backing {
  above: number
  below: number
  isTransparent: boolean
}

/**
 * Fills the pixels that show no thing with a plain colour, or makes them transparent. By row, as some grounds run from
 * one colour to another.
 */
export function back({ width, height, cover }: Negative, pixels: Uint8Array, { above, below, isTransparent }: Backing) {
  for (let y = 0; y < height; y++) {
    const share = y / Math.max(1, height - 1)
    const color = [16, 8, 0].map(shift => ((above >> shift) & 255) * (1 - share) + ((below >> shift) & 255) * share)
    for (let i = y * width; i < (y + 1) * width; i++) {
      const own = cover[i] / 255
      if (isTransparent) pixels[i * 4 + 3] = cover[i]
      else for (let k = 0; k < 3; k++) pixels[i * 4 + k] = Math.round(pixels[i * 4 + k] * own + color[k] * (1 - own))
    }
  }
}
