// Draws the pictures of app/assets that are drawings, not photographs: symbols, error and placeholder
// illustrations, the scrim under captions. `node tools/pictures/illustrations.mjs`
import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'

import sharp from 'sharp'

const out = 'app/assets/images/source/png/'
const blue = '#304EE4'

/** @param {string} name @param {number} width @param {number} height @param {string} content */
async function draw(name, width, height, content) {
  const path = name.startsWith('app/') ? name : out + name
  mkdirSync(dirname(path), { recursive: true })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
  const picture = sharp(Buffer.from(svg))
  await (path.endsWith('.png') ? picture.png({ compressionLevel: 9 }) : picture.webp({ quality: 88, alphaQuality: 100 })).toFile(path)
}

// Symbols are one colour on nothing: the banner tints them.
const disc = inside => `<path fill="#000" fill-rule="evenodd" d="M60 6a54 54 0 1 0 0 108A54 54 0 0 0 60 6Zm0 9a45 45 0 1 1 0 90 45 45 0 0 1 0-90Z"/><g fill="none" stroke="#000" stroke-width="9" stroke-linecap="round" stroke-linejoin="round">${inside}</g>`
await draw('validate.webp', 120, 120, disc('<path d="M39 62l15 15 28-32"/>'))
await draw('error.webp', 120, 120, disc('<path d="M60 36v28"/><path d="M60 82v.1" stroke-width="11"/>'))
await draw('infos.webp', 120, 120, disc('<path d="M60 57v27"/><path d="M60 39v.1" stroke-width="11"/>'))
await draw('message.webp', 120, 120, '<path fill="none" stroke="#000" stroke-width="9" stroke-linejoin="round" stroke-linecap="round" d="M28 20h64a14 14 0 0 1 14 14v40a14 14 0 0 1-14 14H58L36 106V88h-8a14 14 0 0 1-14-14V34a14 14 0 0 1 14-14ZM38 46h44M38 62h28"/>')
await draw('tileBottomScrim.png', 4, 256, '<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#000" stop-opacity="0"/><stop offset=".45" stop-color="#000" stop-opacity=".22"/><stop offset="1" stop-color="#000" stop-opacity=".66"/></linearGradient></defs><rect width="4" height="256" fill="url(#g)"/>')

// A calm little room, in the light of the error screens.
const wall = '#E9E6F4', floor = '#D8C7B4', wood = '#A9825F', cloth = '#8C9BEA'
const plant = (x, y) => `<g transform="translate(${x} ${y})"><path d="M0 0c-4-34-30-40-40-62 26 2 40 22 42 42C4-46 22-66 44-70 38-42 14-34 6 0Z" fill="#7FA68B"/><path d="M2-6C2-40-6-64 2-92c14 26 8 56 4 86Z" fill="#92B89C"/><path d="M-18 0h42l-6 40h-30Z" fill="#fff"/></g>`
const lamp = (x, y, lit) => `<g transform="translate(${x} ${y})"><path d="M0 0v190" stroke="#3B3F55" stroke-width="5"/><path d="M-24 190h48" stroke="#3B3F55" stroke-width="7" stroke-linecap="round"/>${lit ? '<path d="M-60 0h120l70 210h-260Z" fill="#FFE9B8" opacity=".35"/>' : ''}<path d="M-30-44h60L44 4h-88Z" fill="${lit ? '#FFE3A3' : '#C9CCDA'}"/></g>`
const sofa = (x, y) => `<g transform="translate(${x} ${y})"><path d="M14 96l-6 26M226 96l6 26" stroke="${wood}" stroke-width="8" stroke-linecap="round"/><rect x="16" y="0" width="208" height="80" rx="22" fill="${cloth}"/><rect x="0" y="34" width="40" height="70" rx="18" fill="#7887DE"/><rect x="200" y="34" width="40" height="70" rx="18" fill="#7887DE"/><rect x="34" y="56" width="86" height="44" rx="12" fill="#A3AFF2"/><rect x="120" y="56" width="86" height="44" rx="12" fill="#A3AFF2"/></g>`
const room = inside => `<defs><clipPath id="r"><rect x="40" y="40" width="520" height="420" rx="36"/></clipPath></defs><g clip-path="url(#r)"><rect x="40" y="40" width="520" height="420" fill="${wall}"/><rect x="40" y="372" width="520" height="90" fill="${floor}"/><rect x="40" y="364" width="520" height="8" fill="#fff"/>${inside}</g>`
await draw('noNetwork.webp', 600, 500, room(`<rect x="96" y="96" width="150" height="170" rx="8" fill="#fff"/><rect x="106" y="106" width="130" height="150" fill="#27305E"/><circle cx="200" cy="140" r="16" fill="#F6E7BC"/><path d="M171 106v150M106 181h130" stroke="#fff" stroke-width="7"/>${lamp(470, 196, false)}${sofa(176, 268)}${plant(118, 350)}
  <g transform="translate(326 118)" fill="none" stroke="${blue}" stroke-width="13" stroke-linecap="round"><path d="M-56 4a80 80 0 0 1 112 0M-34 28a48 48 0 0 1 68 0"/><path d="M0 54v.1" stroke-width="19"/><path d="M-52 62L52-30" stroke="${wall}" stroke-width="30"/><path d="M-52 62L52-30"/></g>`))
await draw('unavailable.webp', 600, 500, room(`<path d="M40 40h210v324H40Z" fill="#C9D0F7"/><path d="M250 40l-26 40 20 44-30 50 26 56-18 62 28 72" fill="#C9D0F7"/>
  <g stroke="${wood}" stroke-width="10" stroke-linecap="round"><path d="M404 136l-48 236M424 136l48 236"/><path d="M392 196h44M382 246h64M372 296h84" stroke-width="8"/></g><rect x="394" y="124" width="40" height="16" rx="5" fill="${wood}"/>
  <g transform="translate(250 168) rotate(-14)"><rect x="-64" y="-20" width="128" height="36" rx="16" fill="${blue}"/><path d="M64 0h20v44H8v26" fill="none" stroke="#3B3F55" stroke-width="7"/><rect x="0" y="68" width="17" height="62" rx="7" fill="#F3B562"/></g>
  <g transform="translate(150 336)"><path d="M-36 0h72l-8 60h-56Z" fill="#fff"/><ellipse rx="36" ry="9" fill="${cloth}"/></g>`))
await draw('rendering_placeholder.webp', 900, 600, `<rect width="900" height="600" fill="#ECEAF5"/><rect y="430" width="900" height="170" fill="#DDD6DC"/><g transform="translate(330 290) scale(1)">${sofa(0, 40)}</g><g opacity=".9">${lamp(640, 256, true)}</g>`)
await draw('favorite-empty.png', 400, 300, `<rect width="400" height="300" fill="#ECEAF5"/><path d="M200 212c-62-42-86-68-86-102a46 46 0 0 1 86-22 46 46 0 0 1 86 22c0 34-24 60-86 102Z" fill="none" stroke="#B9BFE6" stroke-width="13" stroke-linejoin="round"/>`)
await draw('floor.png', 512, 512, `<rect width="512" height="512" fill="#CDB08E"/>${Array.from({ length: 8 }, (_, row) => Array.from({ length: 3 }, (_, n) => `<rect x="${n * 256 - (row % 2) * 128}" y="${row * 64}" width="254" height="62" fill="hsl(${30 + ((row * 5 + n * 7) % 4)} ${34 + ((row * 3 + n) % 5)}% ${64 + ((row * 7 + n * 5) % 9)}%)"/>`).join('')).join('')}`)

// A project without a cover: a house in one colour, tinted by whoever shows it.
const house = colour => `<g fill="none" stroke="${colour}" stroke-width="14" stroke-linejoin="round" stroke-linecap="round"><path d="M250 300v-96l110-84 110 84v96Z"/><path d="M330 300v-62h60v62"/></g>`
await draw('app/assets/shared/placeholder-mobile.png', 720, 420, `<rect width="720" height="420" fill="#ECEAF5"/>${house('#8C9BEA')}`)
await draw('app/assets/shared/placeholder-mobile-light.webp', 720, 420, house('#000'))
