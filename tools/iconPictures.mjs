// Draws the small pictures that tools/icons/pictures.txt lists: node tools/iconPictures.mjs
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, extname, parse } from 'node:path'

import sharp from 'sharp'

import { outline, SIDE } from './drawings.mjs'

// The largest is shown 50 points wide on a screen of three pixels a point.
const PIXELS = 144

const lines = readFileSync('tools/icons/pictures.txt', 'utf8').split('\n').filter(line => line && !line.startsWith('#'))
for (const line of lines) {
  const [, file, drawing] = /^(\S+)\s+(.+)$/.exec(line)
  const path = file.includes('/') ? file : `app/theme/icons/png/${file}`
  mkdirSync(dirname(path), { recursive: true })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${PIXELS}" height="${PIXELS}" viewBox="0 0 ${SIDE} ${SIDE}"><path d="${outline(drawing)}"/></svg>`
  const picture = sharp(Buffer.from(svg))
  await (extname(path) === '.png' ? picture.png({ palette: true }) : picture.webp({ lossless: true })).toFile(path)
}

const own = lines.map(line => line.split(' ')[0]).filter(file => !file.includes('/'))
writeFileSync('app/theme/icons/pictures.ts', `// Written by tools/iconPictures.mjs.
export const pictures = {
${own.map(file => `  '${parse(file).name}': require('./png/${file}') as number,`).join('\n')}
}
`)

console.log(`${lines.length} pictures`)
