import { mkdtempSync, rmSync } from 'node:fs'
import { setPriority, tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'

import { openStudio } from './browser'
import { lit, shapes } from './photograph'
import type { Standing } from './snapshot'
import { takePicture, type PictureOrder } from '../../engine/darkroom/picture'
import { meansFor } from '../../engine/darkroom/work'
import { storedPlan } from '../../engine/plan/versions'
import type { Shot } from '../../engine/view'
import { homeShots } from '../../sandbox/data/homes'

/**
 * The photographed rooms of homes as somebody sees them who stands in their plan, and as the picture that they order from
 * there: the developers' page shows both beside the photograph.
 *   npx tsx tools/pictures/homes.ts [part of a name…]
 */
const wanted = process.argv.slice(2)
const out = fileURLToPath(new URL('../../gallery/rooms/compared/', import.meta.url))
const size = { width: 1280, height: 720 }
/** The light of a home comes in steps. It is complete when the view hasn't changed for so long (ms). */
const calm = 15_000

setPriority(19)
const studio = await openStudio('snapshot.ts')
await studio.page.setViewportSize(size)
for (const { file, doc, camera, outside } of homeShots()) {
  const id = basename(file, '.webp')
  if (wanted.length && !wanted.some(part => id.includes(part))) continue
  const level = lit(doc.levels[0])
  const [eye, sight] = [camera.eye, camera.at].map(([x, y, z]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 }))
  const fov = (2 * Math.atan(18 / camera.lens) * 180) / Math.PI
  const standing: Standing = { doc: { levels: [level] }, view: { eye, sight }, fov }
  const framed = await studio.call<Pick<Shot, 'view' | 'fov'>>('standAt', standing)
  await keep(await calmView(), `${id}-live`)

  const folder = mkdtempSync(join(tmpdir(), 'rovelle-order-'))
  const order: PictureOrder = {
    ...framed,
    aspectRatio: 0,
    quality: 'sdRenders',
    backplate: outside,
    plan: storedPlan(standing.doc),
    levelId: level.id,
    shapes: shapes(),
  }
  await takePicture({ order, level, means: meansFor(order, false), folder, busy: () => undefined })
  await keep(join(folder, 'picture.jpg'), `${id}-ordered`)
  rmSync(folder, { recursive: true })
  console.log(id)
}
await studio.close()

async function calmView(): Promise<Buffer> {
  let last = await studio.page.screenshot({ timeout: 0 })
  for (;;) {
    await new Promise(resolve => setTimeout(resolve, calm))
    const now = await studio.page.screenshot({ timeout: 0 })
    if (now.equals(last)) return now
    last = now
  }
}

async function keep(picture: Buffer | string, name: string) {
  await sharp(picture).resize(960).webp({ quality: 76, effort: 6, smartSubsample: true }).toFile(`${out}${name}.webp`)
}
