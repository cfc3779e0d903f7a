// Draws the app's icon in all its forms and what shows while it starts: node tools/appIcon.mjs
import { mkdirSync } from 'node:fs'

import sharp from 'sharp'

const FOLDER = 'app/assets/appIcon'
const LIT = '#ffd08a'

/** The logo among the glyphs with a heavier line, as it is seen from afar, and light in its window. */
const logo = (colour, window) =>
  `<path d="M6 20V9.6L12 4.2l6 5.4c0 3-1.9 5-4.6 5H6M13.3 14.6L18 20" fill="none" stroke="${colour}" stroke-width="2.3" stroke-linecap="round" stroke-linejoin="round"/>${window ? `<circle cx="12" cy="9.9" r="1.35" fill="${window}"/>` : ''}`

/** `share` is the part of the side that the logo's square of 24 takes. */
async function draw(name, { pixels = 1024, share, colour = '#fff', window, ground = '' }) {
  const side = 24 / share,
    edge = 12 - side / 2
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="${edge} ${edge} ${side} ${side}">
    <defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#4a66f2"/><stop offset="1" stop-color="#2a45d2"/></linearGradient></defs>
    ${ground && `<rect x="${edge}" y="${edge}" width="${side}" height="${side}" fill="${ground}"/>`}${logo(colour, window)}</svg>`
  await sharp(Buffer.from(svg)).png({ compressionLevel: 9 }).toFile(`${FOLDER}/${name}.png`)
}

mkdirSync(FOLDER, { recursive: true })
await draw('icon', { share: 0.86, window: LIT, ground: 'url(#g)' })
// iOS lays its own dark ground, or its tint, under these two.
await draw('icon-dark', { share: 0.86, colour: '#8f9ff5', window: LIT })
await draw('icon-tinted', { share: 0.86, window: '#fff', ground: '#000' })
// Android cuts a shape of its own out of the middle two thirds.
await draw('foreground', { share: 0.6, window: LIT })
await draw('background', { share: 1, colour: 'none', ground: 'url(#g)' })
await draw('monochrome', { share: 0.6, window: '#fff' })
// Android shows what isn't transparent of it in one colour, beside a message.
await draw('notification', { pixels: 96, share: 1.05, window: '#fff' })
await draw('start', { pixels: 480, share: 1, colour: '#304ee4', window: '#f0a548' })
await draw('start-dark', { pixels: 480, share: 1, colour: '#a0aef3', window: LIT })
