import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import { readFileSync } from 'node:fs'

import type { World } from '../World'
import { catalogOf } from '../catalog/catalogRecords'
import type { Feature } from '../feature'
import type { Environment } from '../service'
import { addressFor, uploadedPicture } from './uploads'
import { colorsOf, likeness, shapeOf } from './vision'
import { thumbnailOf } from '../../data/thumbnails'

/** Proposes tags for a thing that a user photographed. */
export const tagging: Feature = {
  ai: world =>
    new Hono<Environment>()
      .post('/furnituretags/presigned', c => {
        const uuid = randomUUID()
        return c.json({ uuid, url: addressFor(world, uuid) })
      })
      .post('/furnituretags/tags', async c => {
        const { uuid, tagType = [] } = await c.req.json<{ uuid?: string; tagType?: string[] }>()
        const picture = uploadedPicture(world, uuid)
        const alike =
          tagType.includes('category') || tagType.includes('material') ? await likeProducts(world, picture) : []
        return c.json([
          ...(tagType.includes('category')
            ? alike
                .slice(0, 3)
                .map(({ product, score }) => ({ type: 'category', id: product.definition.typeID, score }))
            : []),
          ...(tagType.includes('color') ? (await colorsOf(picture)).map(color => ({ type: 'color', ...color })) : []),
          ...(tagType.includes('material')
            ? alike
                .slice(0, 1)
                .flatMap(({ product, score }) =>
                  (product.classification?.materialTagIDs ?? []).map(id => ({ type: 'material', id, score })),
                )
            : []),
        ])
      }),
}

const shapes = new Map<string, Promise<number[]>>()

/** One product of each type, those that look most like the picture first. */
async function likeProducts(world: World, picture: Buffer) {
  const wanted = await shapeOf(picture)
  const types = new Map(
    catalogOf(world)
      .products.filter(({ categoryID, isDeleted }) => categoryID === 1 && !isDeleted)
      .map(product => [product.definition.typeID, product]),
  )
  const alike = await Promise.all(
    [...types.values()].map(async product => {
      const shape = shapes.get(product.productID) ?? shapeOf(readFileSync(thumbnailOf(product.nk3UUID)))
      shapes.set(product.productID, shape)
      return { product, score: likeness(wanted, await shape) }
    }),
  )
  return alike.sort((a, b) => b.score - a.score)
}
