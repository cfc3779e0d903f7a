/*
 * Reads pictures as raw pixels and answers three questions: which pieces of furniture stand where,
 * what the outline looks like, and which catalog colours cover it. For furniture, the picture is
 * shrunk, labOf turns pixels into a space where difference is a plain distance, patches joins
 * neighbours of similar colour, and labelOf names each patch by colour, proportions, height and
 * size. The vectors of shapeOf are made to be compared by likeness. Only the palette, computed on
 * loading, is shared between calls.
 */
import sharp from 'sharp'

import { colors } from '../data/drawings/furniture'

/** Finds out from its pixels what a picture shows. Coarse, but it really looks. */

export interface Region { box: [left: number, top: number, right: number, bottom: number]; label: Label; score: number }
export type Label = keyof typeof typesOfLabel

/** The catalog's type tags behind what the eye tells apart. */
export const typesOfLabel = {
  sofa: [204, 412, 413, 414], armchair: [7, 102, 379], lamp: [136, 208, 79], plant: [176, 239], rug: [190], painting: [278, 419, 32], table: [92, 104, 200, 100], cabinet: [72, 67, 12, 110, 214],
}

type Lab = [number, number, number]
const grid = 96
const most = 8

/** Patches of one colour that are neither wall nor floor, the surest first. */
export async function findFurniture(picture: Buffer): Promise<Region[]> {
  const { width: fullWidth = 1, height: fullHeight = 1 } = await sharp(picture).metadata()
  // The rest relies on three bytes a pixel, hence no alpha. The median removes specks that would
  // break up a patch.
  const { data, info: { width, height } } = await sharp(picture).removeAlpha().toColourspace('srgb').resize(grid, grid, { fit: 'inside' }).median(3).raw().toBuffer({ resolveWithObject: true })
  const pixels = Array.from({ length: width * height }, (_, i) => labOf(data[i * 3], data[i * 3 + 1], data[i * 3 + 2]))
  const regions = patches(pixels, width).flatMap(({ members, mean }): Region[] => {
    const xs = members.map(i => i % width)
    const ys = members.map(i => Math.floor(i / width))
    // Right and bottom lie one past the last pixel, so a patch of one pixel still has an area of
    // 1.
    const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs) + 1, Math.min(...ys), Math.max(...ys) + 1]
    const [share, fill] = [members.length / pixels.length, members.length / ((right - left) * (bottom - top))]
    const edges = [left === 0, top === 0, right === width, bottom === height].filter(Boolean).length
    // Of 96 x 64 pixels, a patch needs 74 to 1843. One that touches two edges counts as wall or
    // floor, and one that fills little of its box is too ragged.
    if (share < 0.012 || share > 0.3 || edges > 1 || fill < 0.35) return []
    const scale = fullWidth / width
    // A patch with fill 0.8 and share 0.05 scores 0.35 + 0.36 + 0.1 = 0.81. The shrunk height is
    // rounded, so the scaled bottom could pass the picture's edge without the limit.
    return [{
      box: [left * scale, top * scale, right * scale, Math.min(fullHeight, bottom * scale)], score: Math.min(0.99, 0.35 + fill * 0.45 + Math.min(0.2, share * 2)),
      label: labelOf((right - left) / (bottom - top), (top + bottom) / 2 / height, share, mean),
    }]
  })
  return regions.sort((a, b) => b.score - a.score).filter((region, i, all) => all.slice(0, i).every(other => overlap(region.box, other.box) < 0.4)).slice(0, most)
}

/**
 * The first rule that fits wins, so their order matters: with ratio 2 and share 0.08, a middle of
 * 0.3 gives a painting, but 0.6 a sofa.
 */
function labelOf(ratio: number, middle: number, share: number, [, a, b]: Lab): Label {
  if (a < -9 && b > 4) return 'plant'
  if (ratio < 0.55) return share > 0.05 ? 'cabinet' : 'lamp'
  if (ratio > 3 && middle > 0.7) return 'rug'
  if (middle < 0.4) return 'painting'
  if (ratio > 1.7) return share > 0.05 ? 'sofa' : 'table'
  return ratio > 1.15 ? 'table' : 'armchair'
}

/** Grows patches from pixel to pixel while the colour stays the same. */
function patches(pixels: Lab[], width: number) {
  const seen = new Uint8Array(pixels.length)
  return pixels.flatMap((start, first) => {
    if (seen[first]) return []
    const members = [first]
    const mean: Lab = [...start]
    seen[first] = 1
    // The list is also the queue: pixels added below are visited by this same loop.
    for (let next = 0; next < members.length; next++) {
      const i = members[next]
      const x = i % width
      // At the ends of a row, -1 stands for the missing neighbour; otherwise a patch would run on
      // into the next row.
      for (const j of [x > 0 ? i - 1 : -1, x < width - 1 ? i + 1 : -1, i - width, i + width]) {
        // The limit of 7 between neighbours lets soft shading pass, and that of 20 from the mean
        // stops a slow drift into another colour.
        if (j < 0 || j >= pixels.length || seen[j] || difference(pixels[j], pixels[i]) > 7 || difference(pixels[j], mean) > 20) continue
        seen[j] = 1
        members.push(j)
        // The new pixel is already counted: a mean of 50 with 56 as third member becomes 52.
        for (const k of [0, 1, 2] as const) mean[k] += (pixels[j][k] - mean[k]) / members.length
      }
    }
    return [{ members, mean }]
  })
}

/**
 * Measured against the smaller box, so a small one wholly inside a large one gives 1.
 */
const overlap = (a: Region['box'], b: Region['box']) => {
  const shared = Math.max(0, Math.min(a[2], b[2]) - Math.max(a[0], b[0])) * Math.max(0, Math.min(a[3], b[3]) - Math.max(a[1], b[1]))
  const area = (box: Region['box']) => (box[2] - box[0]) * (box[3] - box[1])
  return shared / Math.min(area(a), area(b))
}

// ---- Likeness ----

const side = 20

/** What a picture looks like from afar: its shape in grey, without its margins. */
export async function shapeOf(picture: Buffer): Promise<number[]> {
  const opaque = await sharp(picture).flatten({ background: '#ffffff' }).toBuffer()
  const trimmed = await sharp(opaque).trim({ threshold: 12 }).toBuffer().catch(() => opaque)
  const data = [...await sharp(trimmed).resize(side, side, { fit: 'contain', background: '#ffffff' }).greyscale().raw().toBuffer()]
  const mean = data.reduce((sum, value) => sum + value, 0) / data.length
  // Unit length makes brightness and contrast irrelevant. A picture of one grey has length 0;
  // dividing by 1 leaves it all zeros.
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
    const [nearest] = palette.map(({ id, lab }) => ({ id, distance: difference(lab, color) })).sort((a, b) => a.distance - b.distance)
    counts.set(nearest.id, (counts.get(nearest.id) ?? 0) + 1)
    counted++
  }
  // An all-white picture leaves no counts and gives an empty list.
  return [...counts].map(([id, count]) => ({ id, score: count / counted })).filter(({ score }) => score > 0.15).sort((a, b) => b.score - a.score)
}

const hex = (color: string) => [1, 3, 5].map(i => parseInt(color.slice(i, i + 2), 16)) as Lab
/**
 * Runs while the module loads, so hex must be defined above it.
 */
const palette = Object.entries(colors).filter(([id]) => Number(id) < 65).map(([id, color]) => ({ id: Number(id), lab: labOf(...hex(color)) }))

const difference = (a: Lab, b: Lab) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2])

/** In this space the distance of two colours is how different they look. */
function labOf(red: number, green: number, blue: number): Lab {
  const [r, g, b] = [red, green, blue].map(value => value / 255).map(value => value > 0.04045 ? ((value + 0.055) / 1.055) ** 2.4 : value / 12.92)
  const [x, y, z] = [(0.4124 * r + 0.3576 * g + 0.1805 * b) / 0.95047, 0.2126 * r + 0.7152 * g + 0.0722 * b, (0.0193 * r + 0.1192 * g + 0.9505 * b) / 1.08883]
    .map(value => value > 0.008856 ? Math.cbrt(value) : 7.787 * value + 16 / 116)
  return [116 * y - 16, 500 * (x - y), 200 * (y - z)]
}
