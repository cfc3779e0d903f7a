// Draws the app's icon and what shows while it starts, from the logo among the glyphs: node tools/appIcon.mjs
import { mkdirSync } from 'node:fs'

import sharp from 'sharp'

import { outline, SIDE } from './drawings.mjs'

const BRAND = '#304ee4'
const FOLDER = 'app/assets/appIcon'

/** The logo in the middle of a square; `share` is the part of the side that it takes. */
const drawn = (name, { pixels, share, colour, ground = 'none' }) => {
  const margin = SIDE * (1 / share - 1) / 2
  const side = SIDE / share
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="${-margin} ${-margin} ${side} ${side}">
    <rect x="${-margin}" y="${-margin}" width="${side}" height="${side}" fill="${ground}"/><path d="${outline('./iconLogo')}" fill="${colour}"/></svg>`
  return sharp(Buffer.from(svg)).png({ palette: true }).toFile(`${FOLDER}/${name}.png`)
}

mkdirSync(FOLDER, { recursive: true })
await drawn('icon', { pixels: 1024, share: 0.88, colour: '#fff', ground: BRAND })
// Android cuts a shape of its own out of the middle two thirds.
await drawn('foreground', { pixels: 1024, share: 0.62, colour: '#fff' })
await drawn('start', { pixels: 480, share: 1, colour: BRAND })
