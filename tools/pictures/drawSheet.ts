/*
 * Lays out pictures and their captions first, gathering the layers and the size that they need,
 * and only then creates the white sheet and composites them onto it as a PNG.
 */
import sharp, { type OverlayOptions } from 'sharp'

export interface Tile {
  picture: Buffer
  width: number
  height: number
  /** What stands below the picture. */
  lines: readonly string[]
  /** Whether it looks different than before. */
  isMarked: boolean
}

const lineHeight = 15

/** Draws pictures in rows, each with its lines below it. */
export async function drawSheet(rows: readonly (readonly Tile[])[], out: string) {
  const placed: OverlayOptions[] = []
  let [width, top] = [0, 0]
  for (const row of rows) {
    let [left, high] = [0, 0]
    for (const tile of row) {
      // Two lines need 2 * 15 + 5 = 35 pixels; their baselines are at 13 and 28.
      const caption = tile.lines.length * lineHeight + 5
      const texts = tile.lines.map((line, i) => `<text x="5" y="${(i + 1) * lineHeight - 2}">${line}</text>`)
      const label = `<svg width="${tile.width}" height="${caption}" font-size="12" font-family="sans-serif">
        <rect width="100%" height="100%" fill="${tile.isMarked ? '#fc6' : '#fff'}"/>${texts.join('')}</svg>`
      placed.push({ input: tile.picture, left, top }, { input: Buffer.from(label), left, top: top + tile.height })
      left += tile.width
      // The tallest tile with its caption decides where the next row begins.
      high = Math.max(high, tile.height + caption)
    }
    width = Math.max(width, left)
    top += high
  }
  await sharp({ create: { width, height: top, channels: 3, background: '#fff' } })
    .composite(placed)
    .png()
    .toFile(out)
}

/**
 * Seven pictures in three columns give rows of 3, 3 and 1.
 */
export const inRows = <Shown>(all: readonly Shown[], columns: number): Shown[][] =>
  Array.from({ length: Math.ceil(all.length / columns) }, (_, i) => all.slice(i * columns, (i + 1) * columns))
