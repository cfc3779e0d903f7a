import { existsSync, mkdirSync, writeFileSync } from 'node:fs'

import { photograph } from './photograph/photograph'
import { seenIn } from '../../sandbox/darkroom/pins'
import { homeShots } from '../../sandbox/data/homes'
import { digest } from '../../sandbox/data/ids'
import type { PhotoMap } from '../../sandbox/data/photos'

/**
 * Photographs rooms of whole homes: npx tsx tools/pictures/homes.ts. Only what is missing is taken; to take one anew,
 * delete it.
 */
const folder = new URL('../../sandbox/data/', import.meta.url).pathname
mkdirSync(`${folder}homes`, { recursive: true })
for (const shot of homeShots().filter(({ file }) => !existsSync(folder + file))) {
  const start = Date.now()
  const { picture, ids, width, height, items } = await photograph(
    shot,
    { width: 1600, samples: 14 },
    '.data/pictures/homes',
  )
  const map: PhotoMap = {
    plan: digest(JSON.stringify([shot.doc, shot.camera])).slice(0, 16),
    things: seenIn(ids, width, height, items),
  }
  writeFileSync(folder + shot.file.replace('.webp', '.json'), JSON.stringify(map))
  await picture.webp({ quality: 76, smartSubsample: true }).toFile(folder + shot.file)
  console.log(`${shot.id}: ${Math.round((Date.now() - start) / 1000)} s`)
}
