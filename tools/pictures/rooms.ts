import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'

import { photograph } from './photograph/photograph'
import { seenIn } from '../../sandbox/darkroom/pins'
import type { PhotoMap } from '../../sandbox/data/photos'
import { markOf, roomShots, type RoomShot } from '../../sandbox/data/rooms'

/**
 * Photographs the rooms of `sandbox/data/layouts` that have no picture yet or whose plan has changed since, one after
 * the
 * other, and deletes the pictures of rooms that are gone. It can be stopped at any time and goes on where it was. To
 * take
 * a picture anew, delete it.
 *   node tools/pictures/rooms.mjs [part of a name…]
 *   node tools/pictures/rooms.mjs --preview FOLDER [part of a name…]   quick small pictures, to judge a room
 * Needs Debian's `blender`, `python3-numpy` and `libopenblas0-pthread`.
 */
const {
  values: { preview },
  positionals,
} = parseArgs({ allowPositionals: true, options: { preview: { type: 'string' } } })
const kept = new URL('../../sandbox/data/photographs', import.meta.url).pathname,
  out = preview ?? kept
const quality = preview ? { width: 900, samples: 8 } : { width: 1600, samples: 16 }
const fileOf = ({ id }: RoomShot, ending: string) => join(out, `${id}.${ending}`)

function isTaken(shot: RoomShot) {
  if (preview || !existsSync(fileOf(shot, 'webp'))) return false
  return (JSON.parse(readFileSync(fileOf(shot, 'json'), 'utf8')) as PhotoMap).plan === markOf(shot)
}

mkdirSync(out, { recursive: true })
const shots = roomShots()
if (!preview)
  for (const file of readdirSync(out))
    if (!shots.some(({ id }) => id === file.replace(/\.\w+$/, ''))) rmSync(join(out, file))
for (const shot of shots) {
  if ((positionals.length && !positionals.some(part => shot.id.includes(part))) || isTaken(shot)) continue
  const start = Date.now(),
    width = shot.camera.shape === 'wide' ? quality.width : Math.round(quality.width * 0.675)
  const { picture, ids, height, items } = await photograph(
    shot,
    { ...quality, width },
    preview ? join(preview, 'data') : '.data/pictures',
  )
  if (preview) await picture.jpeg({ quality: 88 }).toFile(fileOf(shot, 'jpg'))
  else {
    const map: PhotoMap = { plan: markOf(shot), things: seenIn(ids, width, height, items) }
    await picture.webp({ quality: 74, effort: 6, smartSubsample: true }).toFile(fileOf(shot, 'new'))
    writeFileSync(fileOf(shot, 'json'), JSON.stringify(map))
    renameSync(fileOf(shot, 'new'), fileOf(shot, 'webp'))
  }
  console.log(`${shot.id}: ${Math.round((Date.now() - start) / 1000)} s`)
}
