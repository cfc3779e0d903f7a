import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { modelOf } from './model/room'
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
if (part === 0) for (const file of readdirSync(folder)) if (!names.has(file.replace(/\.\w+$/, ''))) rmSync(folder + file)

const missing = [...new Map(wanted.map(picture => [picture.name, picture])).values()].filter(({ name }, i) => i % parts === part && !existsSync(`${folder}${name}.json`))
for (const [i, { name, cut, width, height, turn }] of missing.entries()) {
  // Drawn larger than it is kept: that smooths the edges.
  const drawn = modelOf(cut, { width: Math.round(width * 1.5), height: Math.round(height * 1.5), turn })
  await sharp(Buffer.from(drawn.pixels), { raw: { width: drawn.width, height: drawn.height, channels: 3 } }).resize(width, height).webp({ quality: 80 }).toFile(`${folder}${name}.webp`)
  writeFileSync(`${folder}${name}.json`, JSON.stringify({ things: thingsIn(drawn) }))
  console.log(`${i + 1} of ${missing.length}: ${name}`)
}

/** Where each thing stands in the picture, in parts of its size; those that are hidden are left out. */
function thingsIn({ things, width, height, items }: ReturnType<typeof modelOf>) {
  const found = items.map(() => ({ left: width, top: height, right: 0, bottom: 0, count: 0, x: 0, y: 0 }))
  for (let y = 0, i = 0; y < height; y++) {
    for (let x = 0; x < width; x++, i++) {
      const thing = found[things[i] - 1]
      if (!thing) continue
      thing.left = Math.min(thing.left, x)
      thing.right = Math.max(thing.right, x)
      thing.top = Math.min(thing.top, y)
      thing.bottom = Math.max(thing.bottom, y)
      thing.count++
      thing.x += x
      thing.y += y
    }
  }
  const round = (value: number) => Math.round(value * 1e4) / 1e4
  return found.flatMap(({ left, top, right, bottom, count, x, y }, i) => count < width * height * 0.0002 ? [] : [{
    item: items[i].id, left: round(left / width), top: round(top / height), width: round((right - left) / width), height: round((bottom - top) / height),
    weight: round(count / width / height), x: round(x / count / width), y: round(y / count / height),
  }])
}
