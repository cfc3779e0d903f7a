import sharp from 'sharp'

import { colors } from '../../data/colors'

/** What pictures look like: their shape and their colours. */

type Lab = [number, number, number]

/** Pixels of a side: of the picture in which a thing is looked for, and of the outline that is compared. */
const [measured, side] = [96, 24]

/**
 * The outline of a thing that is cut out, or stands before a white ground: for each point of a grid, how much of the
 * thing is there. Colours and materials make no difference.
 */
export async function shapeOf(picture: Buffer): Promise<number[]> {
  const pixels = await sharp(picture)
    .ensureAlpha()
    .resize(measured, measured, { fit: 'contain', background: '#ffffff00' })
    .raw()
    .toBuffer()
  const { hasAlpha: isCutOut } = await sharp(picture).metadata()
  const mask = Uint8Array.from({ length: measured * measured }, (_, i) => {
    const at = i * 4
    const least = Math.min(pixels[at], pixels[at + 1], pixels[at + 2])
    const most = Math.max(pixels[at], pixels[at + 1], pixels[at + 2])
    // Shadows are grey and never black, so they don't count as part of the thing.
    const isThing = isCutOut || least < 120 || most - least > 24
    return isThing && pixels[at + 3] > 127 ? 255 : 0
  })
  const seen = [...mask.keys()].filter(i => mask[i])
  if (!seen.length) return Array<number>(side * side).fill(0)
  const rangeOf = (places: number[]) => [
    places.reduce((a, b) => Math.min(a, b)),
    places.reduce((a, b) => Math.max(a, b)) + 1,
  ]
  const [left, right] = rangeOf(seen.map(i => i % measured))
  const [top, bottom] = rangeOf(seen.map(i => Math.floor(i / measured)))
  const shape = await sharp(mask, { raw: { width: measured, height: measured, channels: 1 } })
    .extract({ left, top, width: right - left, height: bottom - top })
    .resize(side, side, { fit: 'contain', background: '#000000' })
    .greyscale()
    .raw()
    .toBuffer()
  return [...shape].map(value => value / 255)
}

/** How far two outlines agree, from 0 to 1. A thing seen from the other side counts as the same. */
export const likeness = (a: number[], b: number[]) => Math.max(shared(a, b), shared(mirrored(a), b))

const mirrored = (shape: number[]) => shape.map((_, i) => shape[i - (i % side) + side - 1 - (i % side)])

function shared(a: number[], b: number[]): number {
  const sum = (pick: (x: number, y: number) => number) => a.reduce((all, value, i) => all + pick(value, b[i]), 0)
  return sum(Math.min) / (sum(Math.max) || 1)
}

/** The catalog's colours in a picture, with the share that each covers. White margins don't count. */
export async function colorsOf(picture: Buffer): Promise<{ id: number; score: number }[]> {
  const data = await sharp(picture).flatten({ background: '#ffffff' }).resize(32, 32, { fit: 'fill' }).raw().toBuffer()
  const counts = new Map<number, number>()
  let counted = 0
  for (let i = 0; i < data.length; i += 3) {
    if (data[i] > 248 && data[i + 1] > 248 && data[i + 2] > 248) continue
    const color = labOf(data[i], data[i + 1], data[i + 2])
    const [nearest] = palette
      .map(({ id, lab }) => ({ id, distance: difference(lab, color) }))
      .sort((a, b) => a.distance - b.distance)
    counts.set(nearest.id, (counts.get(nearest.id) ?? 0) + 1)
    counted++
  }
  return [...counts]
    .map(([id, count]) => ({ id, score: count / counted }))
    .filter(({ score }) => score > 0.08)
    .sort((a, b) => b.score - a.score)
}

const hex = (color: string) => [1, 3, 5].map(i => parseInt(color.slice(i, i + 2), 16)) as Lab
/** From 65 on come what is transparent or custom: no colours to compare. */
const palette = Object.entries(colors)
  .filter(([id]) => Number(id) < 65)
  .map(([id, color]) => ({ id: Number(id), lab: labOf(...hex(color)) }))

const difference = (a: Lab, b: Lab) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2])

/** Turns a colour into the Lab space, where the distance of two colours is how different they look. */
export function labOf(red: number, green: number, blue: number): Lab {
  const [r, g, b] = [red, green, blue]
    .map(value => value / 255)
    .map(value => (value > 0.04045 ? ((value + 0.055) / 1.055) ** 2.4 : value / 12.92))
  const [x, y, z] = [
    (0.4124 * r + 0.3576 * g + 0.1805 * b) / 0.95047,
    0.2126 * r + 0.7152 * g + 0.0722 * b,
    (0.0193 * r + 0.1192 * g + 0.9505 * b) / 1.08883,
  ].map(value => (value > 0.008856 ? Math.cbrt(value) : 7.787 * value + 16 / 116))
  return [116 * y - 16, 500 * (x - y), 200 * (y - z)]
}
