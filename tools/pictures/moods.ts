import { fileURLToPath } from 'node:url'

import { photograph } from './photograph'
import { sampleRoom } from './sample'
import { moods } from '../../engine/commands/studio'

/** Photographs one living room in each light that the studio offers: `npx tsx tools/pictures/moods.ts [mood…]` */
const out = fileURLToPath(new URL('../../app/assets/studio-photo/moods/', import.meta.url))
const room = sampleRoom()
const asked = process.argv.slice(2)

/** What is seen through the window in each light. */
const outsides = { default: 'garden', golden_hour: 'autumn', night: 'dusk', nordic: 'winter' } as const

for (const mood of ['default', 'golden_hour', 'night', 'nordic'] as const) {
  if (asked.length && !asked.includes(mood)) continue
  const levels = room.doc.levels.map(level => ({
    ...level,
    light: { ...level.light, polarAngle: moods[mood], mood },
  }))
  const { picture } = await photograph(
    { ...room, outside: outsides[mood], doc: { levels } },
    { width: 720, samples: 16 },
  )
  // The app shows it 170 points wide, in 16 to 9.
  await picture.resize(512, 288).jpeg({ quality: 84, mozjpeg: true }).toFile(`${out}${mood}.jpg`)
  console.log(mood)
}
