import sharp from 'sharp'

import { portray } from './model/product'
import { kinds } from '../../engine/furniture/kinds'
import type { Detail, ShapeValues } from '../../engine/furniture/types'

/**
 * Shows a change to the furniture at a glance: every kind in every style on one sheet, with its number of triangles.
 *   npx tsx tools/pictures/sheet.ts out.png [photo|planner|far] [kind,kind…]
 */
const [out = 'sheet.png', detail = 'photo', only = ''] = process.argv.slice(2)
const wanted = only ? only.split(',') : Object.keys(kinds)
const size = 300

const shots = wanted.flatMap(kind => {
  const style = kinds[kind].parameters.find(p => p.type === 'choice')
  const values: ShapeValues[] = style?.type === 'choice' ? style.options.map(o => ({ [style.id]: o.value })) : [{}]
  return values.map(v => ({ kind, values: v }))
})
const pictures: sharp.OverlayOptions[] = []
const columns = Math.min(6, shots.length)
for (const [i, { kind, values }] of shots.entries()) {
  const { parts } = kinds[kind].build(values, detail as Detail)
  // Drawn larger than it is shown, which smooths the edges.
  const { pixels } = portray(parts, kinds[kind].place, size * 2)
  const count = parts.reduce((sum, part) => sum + part.indices.length / 3, 0)
  const label = Buffer.from(
    `<svg width="${size}" height="18"><text x="6" y="13" font-size="12" font-family="sans-serif" fill="#554">${kind} ${Object.values(values).join(' ')} · ${count}</text></svg>`,
  )
  const [left, top] = [(i % columns) * size, Math.floor(i / columns) * size]
  const raw = { width: size * 2, height: size * 2, channels: 3 } as const
  const input = await sharp(pixels, { raw }).resize(size).png().toBuffer()
  pictures.push({ input, left, top }, { input: label, left, top })
}
await sharp({
  create: { width: columns * size, height: Math.ceil(shots.length / columns) * size, channels: 3, background: '#fff' },
})
  .composite(pictures)
  .png()
  .toFile(out)
console.log(`${shots.length} pictures in ${out}`)
