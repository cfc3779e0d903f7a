import { existsSync, mkdirSync, statSync } from 'node:fs'
import { rename, rm, writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { Turns } from './Turns'
import type { World } from './World'
import { refuse } from './answers'
import { fileAnswer, freeBytes, keepLatest } from './files'
import { colors, mixed } from '../data/colors'
import { digest } from '../data/ids'

/**
 * Where a picture comes from: a file, or a function that draws it when it is asked for. `maker` is the user who added it,
 * if one did: those of the others don't wait until all of theirs are drawn.
 */
export type Source = { maker?: number } & (
  { file: string } | { name: string; draw: () => string } | { name: string; compose: () => Promise<Buffer> }
)

export interface Wanted {
  width?: number
  height?: number
  format: 'jpg' | 'webp' | 'png'
}

const types = { jpg: 'image/jpeg', webp: 'image/webp', png: 'image/png' }
const underWay = new Map<string, Promise<Buffer>>()
/** How many pictures of one user, or of all guests, may wait to be read: they fill the memory. */
const mostWaiting = 50
/**
 * Pictures are read and drawn by the same four threads that check tokens and write files: two of them stay free for
 * that.
 */
export const reading = new Turns(1, mostWaiting)
const drawing = new Turns(1)

/** A picture that comes with the first data. */
export const seedFile = (path: string) => fileURLToPath(new URL(`../data/${path}`, import.meta.url))

/** The picture in the size and format asked for. Each is made once and kept. */
export async function pictureAnswer(world: World, source: Source, wanted: Wanted) {
  const folder = world.path('resized')
  const key = 'file' in source ? `${source.file} ${statSync(source.file).mtimeMs}` : source.name
  const path = `${folder}/${digest(`${key} ${JSON.stringify(wanted)}`).slice(0, 32)}.${wanted.format}`
  // A power cut may have left an empty file.
  if (existsSync(path) && statSync(path).size) return fileAnswer(path, types[wanted.format])
  const made = await (underWay.get(path) ?? start(path, source, wanted, folder))
  return new Response(new Uint8Array(made), { headers: { 'content-type': types[wanted.format] } })
}

/** Pixels of the largest picture that phones take, and of the longest side of those that are shown. */
const [mostPixels, longestSide] = [110_000_000, 8192]

/**
 * Reads an uploaded picture and refuses a damaged one, since others will see it, perhaps in place of a good one. It is
 * drawn anew: without the place where it was taken, without anything that a file can carry beside its picture, and no
 * larger than its readers can bear. Whoever sends many lets others go first.
 */
export async function pictureIn(file: Blob, sender: number | undefined, longest = longestSide): Promise<Uint8Array> {
  const bytes = Buffer.from(await file.arrayBuffer())
  return reading.take(sender, () => redrawn(bytes, longest))
}

/** Cameras and browsers write ten. */
const mostScans = 100
/** Where a scan begins. Phones put a film behind the photo, in which the first two of these bytes stand by chance. */
const scan = /\xff\xda\0[\x08-\x0e][\x01-\x04]/

/**
 * Opens a photo that somebody sent. Drawings, and photos that are refined without end, can ask for hours of work, a
 * drawing even for its size: nothing looks into them.
 */
export function photoFrom(file: Uint8Array): sharp.Sharp {
  const bytes = Buffer.from(file.buffer, file.byteOffset, file.length)
  const start = bytes.toString('latin1', 0, 8)
  const isPhoto = /^(\xff\xd8|\x89PNG|GIF8|RIFF|II|MM)/.test(start) || (bytes[0] === 0 && start.endsWith('ftyp'))
  if (!isPhoto || (start.startsWith('\xff\xd8') && bytes.toString('latin1').split(scan).length > mostScans))
    throw new Error('This takes too long to draw')
  return sharp(bytes, { limitInputPixels: mostPixels })
}

async function redrawn(bytes: Buffer, longest: number): Promise<Uint8Array> {
  try {
    const picture = photoFrom(bytes)
    const { hasAlpha } = await picture.metadata()
    const drawn = picture.rotate().resize(longest, longest, { fit: 'inside', withoutEnlargement: true })
    return await (hasAlpha ? drawn.png() : drawn.jpeg({ quality: 92 })).toBuffer()
  } catch {
    return refuse(400, { message: 'The picture can’t be read' })
  }
}

function start(path: string, source: Source, wanted: Wanted, folder: string) {
  const work = drawing
    .take(source.maker, () => make(source, wanted))
    .then(async picture => {
      // Several services may share this folder, so each writes to a name of its own first.
      const part = `${path}.${process.pid}`
      try {
        mkdirSync(folder, { recursive: true })
        if (freeBytes(folder) < leastFree) throw new Error('The rest of the disk is for what users save')
        await writeFile(part, picture)
        await rename(part, path)
        if (++made % 200 === 0) keepLatest(folder, mostKept, size => size)
      } catch {
        // The picture is shown all the same, and made again next time. Older ones make room for what can't be.
        await rm(part, { force: true }).catch(() => {})
        if (statSync(folder, { throwIfNoEntry: false })?.isDirectory()) keepLatest(folder, mostKept / 4, size => size)
      }
      return picture
    })
    .finally(() => underWay.delete(path))
  underWay.set(path, work)
  return work
}

/** Bytes of all sizes that are kept; each can be made again. */
const mostKept = 2 * 2 ** 30
/** With fewer bytes free on the disk, no more are kept. */
const leastFree = 200 * 2 ** 20
let made = 0

async function make(source: Source, { width, height, format }: Wanted) {
  const picture =
    'file' in source
      ? sharp(source.file).rotate()
      : 'draw' in source
        ? drawn(source.draw(), width)
        : sharp(await source.compose())
  // A picture that is as thin as a thread would become endlessly long in the wanted width.
  const sized = height
    ? picture.resize(width, height, { fit: 'cover' })
    : width
      ? picture.resize(width, longestSide, { fit: 'inside' })
      : picture
  return format === 'webp'
    ? sized.webp({ quality: 82 }).toBuffer()
    : format === 'png'
      ? sized.png().toBuffer()
      : sized.flatten({ background: '#ffffff' }).jpeg({ quality: 86 }).toBuffer()
}

/** Draws an SVG no larger than it is wanted, which takes a tenth of the time. */
function drawn(svg: string, width?: number) {
  const full = Number(/width="(\d+)"/.exec(svg)?.[1] ?? width)
  return sharp(Buffer.from(svg), { density: 72 * Math.min(1, (width ?? full) / full) })
}

const sizes = new Set(['300', '400', '468', '540', '600', '960', '1920'])

/** Reads size and format from a name: "a/b_600_600.webp" is "a/b.jpg" as a square of 600. */
export function readName(path: string): { original: string; wanted: Wanted } | undefined {
  const [, base, first, second, format] = /^(.+?)(?:_(\d+))?(?:_(\d+))?\.(jpg|webp|png)$/.exec(path) ?? []
  if (!base || !format) return undefined
  const isResized = first && sizes.has(first) && (!second || sizes.has(second))
  return {
    original: isResized ? `${base}.jpg` : path,
    wanted: {
      format: format as Wanted['format'],
      ...(isResized && { width: Number(first), height: second ? Number(second) : undefined }),
    },
  }
}

/**
 * Makes the cover of a brand: some of its products in a row, on a ground of its colour. They stand in the middle third,
 * so that wide and narrow frames show them whole. The wall behind them is darker at the top, where the app writes the
 * brand's name in white.
 */
export async function brandCover(id: number, files: string[]): Promise<Buffer> {
  const [width, height, floor] = [1600, 640, 450]
  const [column, widest, highest] = [375, 345, 245]
  // The ground is light, so that the products keep their colours where their white background is blended with it.
  const ground = mixed(Object.values(colors)[(id * 7) % 12], 0.7)
  const pieces = await Promise.all(
    files.map(async (file, i) => {
      // Cuts off the pale margin around the product.
      const { info } = await sharp(file)
        .trim({ background: '#ffffff', threshold: 70 })
        .toBuffer({ resolveWithObject: true })
      const scale = Math.min(widest / info.width, highest / info.height)
      const side = Math.round(512 * scale)
      const [left = 0, top = 0] = [info.trimOffsetLeft, info.trimOffsetTop]
      return {
        input: await sharp(file)
          .resize(side)
          .composite([{ input: Buffer.from(whiteEdges(side)) }])
          .linear(1.07, 0)
          .toBuffer(),
        blend: 'multiply' as const,
        left: Math.round(width / 2 + (i - (files.length - 1) / 2) * column + (left - info.width / 2) * scale),
        top: Math.round(floor + (top - info.height) * scale),
      }
    }),
  )
  return sharp({ create: { width, height, channels: 3, background: ground } })
    .composite([...pieces, { input: Buffer.from(shadeAbove(width, height)), blend: 'multiply' }])
    .png()
    .toBuffer()
}

const shadeAbove = (width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <linearGradient id="shade" x2="0" y2="1">
      <stop offset="0" stop-color="#827c78"/><stop offset="0.2" stop-color="#8f8985"/>
      <stop offset="0.4" stop-color="#d9d6d4"/><stop offset="0.55" stop-color="#fff"/>
    </linearGradient>
    <rect width="100%" height="100%" fill="url(#shade)"/>
  </svg>`

/** Fades the edges of a product's picture to white, because its shadow may reach them. */
function whiteEdges(side: number) {
  const stops = [
    [0, 1],
    [0.08, 0],
    [0.85, 0],
    [0.92, 0.2],
    [0.96, 0.7],
    [0.99, 1],
  ].map(([at, cover]) => `<stop offset="${at}" stop-color="#fff" stop-opacity="${cover}"/>`)
  const band = (id: string, x: number, y: number) =>
    `<linearGradient id="${id}" x2="${x}" y2="${y}">${stops.join('')}</linearGradient>`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}">
    ${band('across', 1, 0)}${band('down', 0, 1)}
    <rect width="100%" height="100%" fill="url(#across)"/><rect width="100%" height="100%" fill="url(#down)"/>
  </svg>`
}
