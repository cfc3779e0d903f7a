// Draws the small pictures that tools/icons/pictures.txt lists: node tools/iconPictures.mjs
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, extname, parse } from 'node:path'

import sharp from 'sharp'

import { outline, SIDE } from './drawings.mjs'

// The side of a picture: enough for 48 points on a screen with three pixels a point. Larger pictures have their side in
// the list.
const PIXELS = 144

const lists = {}
let list
for (const line of readFileSync('tools/icons/pictures.txt', 'utf8')
  .split('\n')
  .filter(text => text && !text.startsWith('#'))) {
  if (line.endsWith(':')) {
    list = lists[line.slice(0, -1)] = []
    continue
  }
  const [, file, pixels, drawing] = /^(\S+)\s+(?:(\d+)\s+)?(\S.*)$/.exec(line)
  const isElsewhere = file.includes('/')
  if (!isElsewhere) list.push(file)
  await draw(isElsewhere ? file : `app/theme/icons/png/${file}`, drawing, Number(pixels ?? PIXELS))
}

for (const [name, files] of Object.entries(lists)) {
  writeFileSync(
    `app/theme/icons/${name}.ts`,
    `// Written by tools/iconPictures.mjs.
export const ${name} = {
${files.map(file => `  ${keyOf(parse(file).name)}: require('./png/${file}') as number,`).join('\n')}
}
`,
  )
  console.log(`${files.length} ${name}`)
}

/** Writes a key with quotes only where needed, as the formatter would; the lint step checks that. */
function keyOf(name) {
  return /^\w+$/.test(name) ? name : `'${name}'`
}

async function draw(path, drawing, pixels) {
  mkdirSync(dirname(path), { recursive: true })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="0 0 ${SIDE} ${SIDE}"><path d="${outline(drawing)}"/></svg>`
  const picture = sharp(Buffer.from(svg))
  await (extname(path) === '.png' ? picture.png({ palette: true }) : picture.webp({ lossless: true })).toFile(path)
}
