import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { modelOf } from './model/room'
import { seenIn } from '../../engine/darkroom/pins'
import { roomPictures } from '../../sandbox/data/models'
import { projectSeed } from '../../sandbox/data/projects'

/**
 * Makes the pictures of seeded rooms that nobody photographed: npx tsx tools/pictures/models.ts [part] [parts]
 * Only what is missing is made, and what no project shows any more is deleted. Several parts can run at once.
 */
const [part = 0, parts = 1] = process.argv.slice(2).map(Number)
const folder = fileURLToPath(new URL('../../sandbox/data/models/', import.meta.url))
mkdirSync(folder, { recursive: true })

projectSeed()
const wanted = roomPictures()
const names = new Set(wanted.map(({ name }) => name))
if (part === 0)
  for (const file of readdirSync(folder)) if (!names.has(file.replace(/\.\w+$/, ''))) rmSync(folder + file)

const missing = [...new Map(wanted.map(picture => [picture.name, picture])).values()].filter(
  ({ name }, i) => i % parts === part && !existsSync(`${folder}${name}.webp`),
)
for (const [i, { name, cut, width, height, turn }] of missing.entries()) {
  // Drawn larger than it is kept, which smooths the edges.
  const drawn = modelOf(cut, { width: Math.round(width * 1.25), height: Math.round(height * 1.25), turn })
  if (drawn.items)
    writeFileSync(
      `${folder}${name}.json`,
      JSON.stringify(seenIn(Uint8Array.from(drawn.things), drawn.width, drawn.height, drawn.items)),
    )
  await sharp(Buffer.from(drawn.pixels), { raw: { width: drawn.width, height: drawn.height, channels: 3 } })
    .resize(width, height)
    .webp({ quality: 80 })
    .toFile(`${folder}${name}.webp`)
  console.log(`${i + 1} of ${missing.length}: ${name}`)
}
