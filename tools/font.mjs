// Builds the icon font and the app's list of its glyphs from tools/icons/glyphs.txt: node tools/font.mjs
import { readFileSync, writeFileSync } from 'node:fs'

import svg2ttf from 'svg2ttf'

import { outline, SIDE } from './drawings.mjs'

const FIRST = 0xe900

const glyphs = readFileSync('tools/icons/glyphs.txt', 'utf8')
  .split('\n')
  .filter(line => line && !line.startsWith('#'))
  .map((line, i) => {
    const [, name, drawing] = /^(\S+)\s+(.+)$/.exec(line)
    return { name, drawing, code: (FIRST + i).toString(16) }
  })

// The baseline is at the bottom of the drawing's square, so that a glyph fills its line exactly.
const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="NimoIcon" horiz-adv-x="${SIDE}">
<font-face font-family="NimoIcon" units-per-em="${SIDE}" ascent="${SIDE}" descent="0"/><missing-glyph/>
${glyphs.map(({ name, drawing, code }) => `<glyph glyph-name="${name}" unicode="&#x${code};" d="${outline(drawing, { forFont: true })}"/>`).join('\n')}
</font></defs></svg>`
const ttf = svg2ttf(font, { ts: 0, copyright: 'Contains drawings of Material Symbols, Apache License 2.0' })
writeFileSync('app/assets/fonts/NimoIcon.ttf', ttf.buffer)

writeFileSync(
  'app/components/pictures/glyphs.ts',
  `// Written by tools/font.mjs.
export const glyphs = {
${glyphs.map(({ name, code }) => `  ${/^\w+$/.test(name) ? name : `'${name}'`}: '\\u${code}',`).join('\n')}
}
`,
)

console.log(`${glyphs.length} glyphs, ${Math.round(ttf.buffer.length / 1024)} KB`)
