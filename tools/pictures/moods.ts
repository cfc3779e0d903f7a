import { mkdirSync } from 'node:fs'

import { photograph } from './photograph/photograph'
import { sampleRoom } from './sample'
import type { RoomShot } from '../../sandbox/data/rooms'

/** Photographs one living room in each light that the studio offers: `npx tsx tools/pictures/moods.ts [mood…]` */
const out = new URL('../../app/assets/studio-photo/moods/', import.meta.url).pathname
const room = sampleRoom()

/** The sun's angle from the zenith, and what differs from the light of an hour. */
interface Mood {
  sun: number
  hour: RoomShot['hour']
  outside: RoomShot['outside']
  light?: Parameters<typeof photograph>[3]
  gain?: [red: number, green: number, blue: number]
}
const moods: Record<string, Mood> = {
  default: { sun: 0.95, hour: 'noon', outside: 'garden' },
  golden_hour: { sun: 1.3, hour: 'evening', outside: 'autumn', gain: [1.06, 0.97, 0.84] },
  night: {
    sun: Math.PI,
    hour: 'evening',
    outside: 'dusk',
    light: { sun: 0, sky: 0.05, skyColor: [0.35, 0.5, 1], outside: 0.4, lamps: 1.7, exposure: 1.5 },
  },
  nordic: { sun: 1.15, hour: 'morning', outside: 'winter', gain: [0.98, 1.02, 1.08] },
}

mkdirSync(out, { recursive: true })
const asked = process.argv.slice(2)
for (const [name, { sun, hour, outside, light, gain = [1, 1, 1] }] of Object.entries(moods)) {
  if (asked.length && !asked.includes(name)) continue
  const levels = room.doc.levels.map(level => ({ ...level, light: { ...level.light, polarAngle: sun } }))
  const { picture } = await photograph(
    { ...room, hour, outside, doc: { levels } },
    { width: 720, samples: 16 },
    '.data/pictures/moods',
    light,
  )
  // shown 170 points wide, 16 to 9
  await picture
    .removeAlpha()
    .linear(gain, [0, 0, 0])
    .resize(512, 288)
    .jpeg({ quality: 84, mozjpeg: true })
    .toFile(`${out}${name}.jpg`)
  console.log(name)
}
