/*
 * Proposes category, colour and material tags for an uploaded picture. The client first gets an
 * address to upload to, then asks for tags by the same uuid. Categories and materials come from
 * the catalog products whose outline is most like the picture's, while colours are read from the
 * picture itself.
 */
import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { z } from 'zod'

import type { World } from '../World'
import { bodyOf } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import type { Feature } from '../feature'
import type { Environment } from '../service'
import { userIdOf } from '../tokens'
import { addressFor, UploadName, uploadedPicture } from './uploads'
import { colorsOf, likeness, shapeOf } from './vision'
import type { CatalogProduct } from '../../data/catalog'
import { thumbnailOf } from '../../data/thumbnails'

const Asked = z.object({ uuid: UploadName, tagType: z.array(z.string()).default([]) })

/** Proposes tags for a thing that a user photographed. */
export const tagging: Feature = {
  ai: world =>
    new Hono<Environment>()
      .post('/furnituretags/presigned', c => {
        const uuid = randomUUID()
        return c.json({ uuid, url: addressFor(world, uuid, userIdOf(c)) })
      })
      .post('/furnituretags/tags', async c => {
        const { uuid, tagType } = await bodyOf(c.req, Asked)
        const picture = uploadedPicture(world, uuid)
        const isAbout = (...kinds: string[]) => kinds.some(kind => tagType.includes(kind))
        // Comparing with the catalog is the costly part, so it is done once for both kinds of tags
        // and skipped when only colours are asked for.
        const alike = isAbout('category', 'material') ? await likeProducts(world, picture) : []
        return c.json([
          ...(isAbout('category')
            ? alike
                .slice(0, 3)
                .map(({ product, score }) => ({ type: 'category', id: product.definition.typeID, score }))
            : []),
          ...(isAbout('color') ? (await colorsOf(picture)).map(color => ({ type: 'color', ...color })) : []),
          ...(isAbout('material')
            ? alike
                .slice(0, 1)
                .flatMap(({ product, score }) =>
                  (product.classification?.materialTagIDs ?? []).map(id => ({ type: 'material', id, score })),
                )
            : []),
        ])
      }),
}

/**
 * Outlines by productID, kept across requests. The promise is stored before it settles, so
 * requests that overlap share one calculation.
 */
const shapes = new Map<string, Promise<number[]>>()
/** How many products of each type are compared; more don't make a guess surer. */
const compared = 4

/** One product of each type, those that look most like the picture first. */
async function likeProducts(world: World, picture: Buffer) {
  const wanted = await shapeOf(picture)
  const types = new Map<number | null, CatalogProduct[]>()
  for (const product of catalogOf(world).products) {
    const alike = types.get(product.definition.typeID) ?? []
    // The first four usable products of a type, in catalog order, stand for it.
    if (product.categoryID !== 1 || product.isDeleted || alike.length === compared) continue
    types.set(product.definition.typeID, [...alike, product])
  }
  const scoreOf = async ({ productID, nk3UUID }: CatalogProduct) => {
    const shape = shapes.get(productID) ?? shapeOf(readFileSync(thumbnailOf(nk3UUID)))
    shapes.set(productID, shape)
    // The root lifts low values without changing their order: 0.49 becomes 0.7.
    return Math.sqrt(likeness(wanted, await shape))
  }
  const alike = await Promise.all(
    [...types.values()].map(async products => {
      const scored = await Promise.all(products.map(async product => ({ product, score: await scoreOf(product) })))
      // Needs no start value, as a type enters the map only together with a product. On a tie the
      // earlier product stays.
      return scored.reduce((best, other) => (other.score > best.score ? other : best))
    }),
  )
  // With one product per type, the first three always propose three different categories.
  return alike.sort((a, b) => b.score - a.score)
}
