import sharp from 'sharp'

import { colors } from '../../data/colors'

/** What pictures look like: their shape and their colours. */

type Lab = [number, number, number]

const side = 20

/** What a picture looks like from afar: its shape in grey, without its margins. */
export async function shapeOf(picture: Buffer): Promise<number[]> {
  const opaque = await sharp(picture).flatten({ background: '#ffffff' }).toBuffer()
  const trimmed = await sharp(opaque)
    .trim({ threshold: 12 })
    .toBuffer()
    .catch(() => opaque)
  const data = [
    ...(await sharp(trimmed)
      .resize(side, side, { fit: 'contain', background: '#ffffff' })
      .greyscale()
      .raw()
      .toBuffer()),
  ]
  const mean = data.reduce((sum, value) => sum + value, 0) / data.length
  const length = Math.hypot(...data.map(value => value - mean)) || 1
  return data.map(value => (value - mean) / length)
}

/** 0 to 1. */
export const likeness = (a: number[], b: number[]) => (a.reduce((sum, value, i) => sum + value * b[i], 0) + 1) / 2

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
    .filter(({ score }) => score > 0.15)
    .sort((a, b) => b.score - a.score)
}

const hex = (color: string) => [1, 3, 5].map(i => parseInt(color.slice(i, i + 2), 16)) as Lab
const palette = Object.entries(colors)
  .filter(([id]) => Number(id) < 65)
  .map(([id, color]) => ({ id: Number(id), lab: labOf(...hex(color)) }))

const difference = (a: Lab, b: Lab) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2])

/** In this space the distance of two colours is how different they look. */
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
