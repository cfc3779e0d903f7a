import { existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs'
import { basename, join } from 'node:path'
import { parseArgs } from 'node:util'

import { photograph } from './photograph/photograph'
import { homePanorama } from '../../sandbox/data/homes'
import { panoramaShots } from '../../sandbox/data/panoramas'

/**
 * Photographs rooms all around, for 360° views. Only what is missing is taken; to take one anew, delete it.
 *   npx tsx tools/pictures/panoramas.ts
 *   npx tsx tools/pictures/panoramas.ts --preview FOLDER [part of a name…]   quick small pictures
 */
const {
  values: { preview },
  positionals,
} = parseArgs({ allowPositionals: true, options: { preview: { type: 'string' } } })
const folder = preview ?? new URL('../../sandbox/data/panoramas', import.meta.url).pathname
// taken smaller than they are kept: a larger one would take as long as ten photographs
const quality = preview ? { width: 1200, samples: 6 } : { width: 2560, samples: 8 },
  kept = preview ? quality.width : 4096

mkdirSync(folder, { recursive: true })
const all = [...panoramaShots(), homePanorama()],
  names = all.map(({ file }) => basename(file))
if (!preview) for (const file of readdirSync(folder)) if (!names.includes(file)) rmSync(join(folder, file))
for (const [i, { shot, camera }] of all.entries()) {
  const file = join(folder, names[i]),
    start = Date.now()
  if ((positionals.length && !positionals.some(part => shot.id.includes(part))) || (!preview && existsSync(file)))
    continue
  const { picture } = await photograph(
    { ...shot, camera: { ...camera, shape: 'around' } },
    quality,
    preview ? join(preview, 'data') : '.data/pictures/around',
  )
  await picture.resize(kept).webp({ quality: 74, smartSubsample: true }).toFile(file)
  console.log(`${shot.id}: ${Math.round((Date.now() - start) / 1000)} s`)
}
