import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp, { type Sharp } from 'sharp'

import { openStudio } from './browser'
import { photograph } from './photograph'
import { isOfKind, sampleRoom } from './sample'
import type { Order } from './snapshot'
import type { Item } from '../../engine/plan/types'

/**
 * One view of a room three times: photographed, as the planner shows it, and there with an armchair that is too heavy
 * for a phone as a gray box. The app lays two of them over each other: `npx tsx tools/pictures/comparisons.ts`
 */
const size = { width: 1200, height: 800 },
  shown = { width: 1200, height: 675 }
const out = fileURLToPath(new URL('../../app/assets/', import.meta.url))

const room = sampleRoom()
// Level, so that both cameras see the same.
const { eye, at, lens } = room.camera,
  sight: typeof at = [at[0], at[1], eye[2]]
const camera = { eye, at: sight, lens, shape: 'wide' as const }

const isHeavy = (item: Item) => isOfKind(item, 'armchair')
const [level] = room.doc.levels
const ofUser = {
  levels: [
    {
      ...level,
      items: level.items.map((item): Item =>
        isHeavy(item) ? { ...item, product: { ...item.product, type: 'userProductFurniture' } } : item,
      ),
    },
  ],
}

const mm = ([x, y, z]: typeof eye) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
const fov = (2 * Math.atan((18 / lens) * (size.height / size.width)) * 180) / Math.PI
const shot: Order['shot'] = { view: { eye: mm(eye), sight: mm(sight) }, fov, ...size, samples: 12 }

const studio = await openStudio('snapshot.ts')
const snapshot = async (order: Omit<Order, 'shot'>) =>
  sharp(Buffer.from((await studio.call<string>('snapshot', { ...order, shot })).split(',')[1], 'base64'))
await keep(await snapshot({ doc: room.doc, grayBoxes: [] }), 'studio-photo/screenshot.webp')
await keep(
  await snapshot({ doc: ofUser, grayBoxes: level.items.filter(isHeavy).map(({ id }) => id) }),
  'images/source/png/communityContent/screenshot.webp',
)
await studio.close()

const { picture } = await photograph({ ...room, camera }, { width: size.width, samples: 32 })
await keep(picture, 'images/source/png/communityContent/render.webp')

async function keep(taken: Sharp, name: string) {
  mkdirSync(dirname(out + name), { recursive: true })
  await taken
    .resize(size.width, size.height)
    .extract({ left: 0, top: ((size.height - shown.height) / 2) | 0, ...shown })
    .webp({ quality: 80, smartSubsample: true })
    .toFile(out + name)
  console.log(name)
}
