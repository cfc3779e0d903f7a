import sharp from 'sharp'

import { openStudio } from './browser'
import { kinds } from '../../engine/furniture/kinds'
import type { Detail, ShapeValues } from '../../engine/furniture/types'

/**
 * For whoever works on the furniture: every kind in every style on one sheet.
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
const studio = await openStudio('studio.ts')
const pictures: sharp.OverlayOptions[] = []
const columns = Math.min(6, shots.length)
for (const [i, shot] of shots.entries()) {
  const url = await studio.call<string>('shoot', { ...shot, size, detail, frames: 14 })
  const count = kinds[shot.kind]
    .build(shot.values, detail as Detail)
    .parts.reduce((sum, part) => sum + part.indices.length / 3, 0)
  const label = Buffer.from(
    `<svg width="${size}" height="18"><text x="6" y="13" font-size="12" font-family="sans-serif" fill="#554">${shot.kind} ${Object.values(shot.values).join(' ')} · ${count}</text></svg>`,
  )
  const [left, top] = [(i % columns) * size, Math.floor(i / columns) * size]
  pictures.push({ input: Buffer.from(url.split(',')[1], 'base64'), left, top }, { input: label, left, top })
}
await studio.close()
await sharp({
  create: { width: columns * size, height: Math.ceil(shots.length / columns) * size, channels: 3, background: '#fff' },
})
  .composite(pictures)
  .png()
  .toFile(out)
console.log(`${shots.length} pictures in ${out}`)
