import { existsSync, mkdirSync, readFileSync, statSync } from 'node:fs'
import { rename, writeFile } from 'node:fs/promises'
import sharp from 'sharp'

import type { World } from './World'
import { digest } from '../data/ids'

/** A file, or a drawing made when somebody wants to see it. */
export type Source = { file: string } | { name: string; draw: () => string }

export interface Wanted { width?: number; height?: number; format: 'jpg' | 'webp' | 'png' }

const types = { jpg: 'image/jpeg', webp: 'image/webp', png: 'image/png' }
const underWay = new Map<string, Promise<Buffer>>()

/** The picture in the size and format asked for. Each is made once and kept. */
export async function pictureAnswer(world: World, source: Source, wanted: Wanted) {
  const folder = world.path('pictures')
  const key = 'file' in source ? `${source.file} ${statSync(source.file).mtimeMs}` : source.name
  const path = `${folder}/${digest(`${key} ${JSON.stringify(wanted)}`).slice(0, 32)}.${wanted.format}`
  const made = existsSync(path) ? readFileSync(path) : await (underWay.get(path) ?? start(path, source, wanted, folder))
  return new Response(new Uint8Array(made), { headers: { 'content-type': types[wanted.format] } })
}

function start(path: string, source: Source, wanted: Wanted, folder: string) {
  const work = make(source, wanted).then(async picture => {
    mkdirSync(folder, { recursive: true })
    await writeFile(`${path}.new`, picture)
    await rename(`${path}.new`, path)
    return picture
  }).finally(() => underWay.delete(path))
  underWay.set(path, work)
  return work
}

function make(source: Source, { width, height, format }: Wanted) {
  const picture = 'file' in source ? sharp(source.file).rotate() : drawn(source.draw(), width)
  const sized = width || height ? picture.resize({ width, height, fit: 'cover' }) : picture
  return format === 'webp' ? sized.webp({ quality: 82 }).toBuffer() : format === 'png' ? sized.png().toBuffer() : sized.flatten({ background: '#ffffff' }).jpeg({ quality: 86 }).toBuffer()
}

/** Drawn no larger than it is wanted: that takes a tenth of the time. */
function drawn(svg: string, width?: number) {
  const full = Number(/width="(\d+)"/.exec(svg)?.[1] ?? width)
  return sharp(Buffer.from(svg), { density: 72 * Math.min(1, (width ?? full) / full) })
}

const sizes = new Set(['300', '400', '468', '540', '600', '960', '1920'])

/** "a/b_600_600.webp" is "a/b.jpg" as a square of 600. */
export function readName(path: string): { original: string; wanted: Wanted } | undefined {
  const [, base, first, second, format] = /^(.+?)(?:_(\d+))?(?:_(\d+))?\.(jpg|webp|png)$/.exec(path) ?? []
  if (!base || !format) return undefined
  const isResized = first && sizes.has(first) && (!second || sizes.has(second))
  return {
    original: isResized ? `${base}.jpg` : path,
    wanted: { format: format as Wanted['format'], ...(isResized && { width: Number(first), height: second ? Number(second) : undefined }) },
  }
}
