import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { setPriority } from 'node:os'
import { basename, dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import type { Sharp } from 'sharp'

import { photograph } from './photograph'
import { seenIn } from '../../engine/darkroom/pins'
import type { PhotoMap } from '../../sandbox/data/photos'
import { markOf } from '../../sandbox/data/rooms'
import { photographs, type Wanted } from '../../sandbox/data/shots'

/**
 * Photographs rooms of the seeded homes and those of `sandbox/data/layouts`, some of them all around, one after the
 * other: what has no picture yet, what has changed since, and what was taken in an older way. Pictures of rooms that are
 * gone are deleted. It can be stopped at any time and goes on where it was. Then `app.ts` cuts the app's own pictures.
 *   npx tsx tools/pictures/rooms.ts [part of a name…]
 *   npx tsx tools/pictures/rooms.ts --list                               only says what is out of date
 *   npx tsx tools/pictures/rooms.ts --preview FOLDER [part of a name…]   quick small pictures, to judge a room
 * It leaves the machine to others. Alone on it, THREADS=6 is quicker than the usual 3.
 */
const {
  values: { preview, list },
  positionals,
} = parseArgs({ allowPositionals: true, options: { preview: { type: 'string' }, list: { type: 'boolean' } } })

/** Raise this when the darkroom takes much better pictures than before: then all are taken anew. */
const way = 4
const data = fileURLToPath(new URL('../../sandbox/data/', import.meta.url))

const quick = { width: 900, samples: 8 }
const good = {
  wide: { width: 1600, samples: 16 },
  tall: { width: 1080, samples: 16 },
  square: { width: 1080, samples: 16 },
  around: { width: 2560, samples: 8 },
}

const all = photographs()
const wanted = all
  .filter(({ file }) => !positionals.length || positionals.some(part => file.includes(part)))
  .filter(picture => preview || !isTaken(picture))

setPriority(19)
if (list) console.log([...wanted.map(({ file }) => file), `${wanted.length} of ${all.length}`].join('\n'))
else {
  if (!preview) removeOthers()
  for (const picture of wanted) {
    const start = Date.now()
    await take(picture)
    console.log(`${picture.file}: ${Math.round((Date.now() - start) / 1000)} s`)
  }
}

function mapOf(file: string) {
  return data + file.replace('.webp', '.json')
}

function isTaken({ file, shot }: Wanted) {
  if (!existsSync(data + file) || !existsSync(mapOf(file))) return false
  const map = JSON.parse(readFileSync(mapOf(file), 'utf8')) as PhotoMap
  return map.plan === markOf(shot) && map.way === way
}

async function take({ file, shot }: Wanted) {
  const { picture, ids, width, height, items } = await photograph(shot, preview ? quick : good[shot.camera.shape])
  if (preview) {
    mkdirSync(preview, { recursive: true })
    await picture.png().toFile(join(preview, basename(file).replace('.webp', '.png')))
    return
  }
  const map: PhotoMap = { plan: markOf(shot), way, things: seenIn(ids, width, height, items) }
  // A 360° view is taken small and enlarged: in full size it would take as long as ten photographs.
  const kept = shot.camera.shape === 'around' ? picture.resize(4096) : picture
  writeFileSync(`${data}${file}.new`, await packed(kept))
  writeFileSync(mapOf(file), JSON.stringify(map))
  renameSync(`${data}${file}.new`, data + file)
}

/**
 * Compresses a picture. Leaves and bricks need twice the space of walls but hide losses best, so large files get a
 * lower quality.
 */
async function packed(picture: Sharp) {
  const pack = (quality: number) =>
    picture.webp({ quality, effort: 6, smartSubsample: true }).toBuffer({ resolveWithObject: true })
  const { data: fine, info } = await pack(74)
  return fine.length < info.width * info.height * 0.06 ? fine : (await pack(60)).data
}

function removeOthers() {
  const files = new Set(all.flatMap(({ file }) => [data + file, mapOf(file)]))
  for (const folder of new Set(all.map(({ file }) => dirname(data + file))))
    for (const name of readdirSync(folder)) if (!files.has(join(folder, name))) rmSync(join(folder, name))
}
