import { existsSync, mkdirSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { photograph } from './photograph/photograph'
import { seenIn } from './photograph/pins'
import { roomShots } from '../../sandbox/data/rooms'

/**
 * Photographs the rooms of `sandbox/data/rooms.ts` that have no picture yet, one after the other. It can be stopped at
 * any time and goes on where it was. To take a picture anew, delete it.
 *   node tools/pictures/rooms.mjs [part of a name]
 * Needs Debian's `blender` and `python3-numpy`.
 */
const out = new URL('../../sandbox/data/photographs', import.meta.url).pathname
const only = process.argv[2] ?? ''
const quality = { width: Number(process.env.WIDTH ?? 1600), samples: Number(process.env.SAMPLES ?? 38) }

mkdirSync(out, { recursive: true })
for (const shot of roomShots()) {
  const file = join(out, `${shot.id}.webp`)
  if (existsSync(file) || !shot.id.includes(only)) continue
  const start = Date.now()
  const { picture, ids, width, height, items } = await photograph(shot, { ...quality, width: shot.camera.shape === 'wide' ? quality.width : Math.round(quality.width * 0.675) }, '.data/pictures')
  writeFileSync(join(out, `${shot.id}.json`), JSON.stringify(seenIn(ids, width, height, items)))
  await picture.webp({ quality: 80, smartSubsample: true }).toFile(`${file}.new`)
  renameSync(`${file}.new`, file)
  console.log(`${shot.id}: ${Math.round((Date.now() - start) / 1000)} s`)
}
