import { Hono } from 'hono'
import { z } from 'zod'

import type { CatalogProduct } from '../../data/catalog'
import { namesOf } from '../../data/tags'
import { bodyOf, Name, Text } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import { fold, shortened } from '../catalog/clauses'
import type { Feature } from '../feature'
import { tagsOf } from '../feed/pictureTags'
import { hqrResult, projectOf, published, roomTypeOf } from '../projects/mediaRecords'
import type { Environment } from '../service'

const Search = {
  prompt: Text.default(''),
  offset: z.int().min(0).default(0),
  limit: z.int().min(0).default(20),
}
const RoomSearch = z.object({
  ...Search,
  roomType: z.union([z.number(), Name]).optional(),
  areaMax: z.number().optional(),
  autoFurnishCapability: z.number().default(0),
})
const ProductSearch = z.object({
  ...Search,
  brandIds: z
    .array(z.union([z.number(), Name]))
    .max(100)
    .default([]),
})

/** Finds pictures of rooms, and products, by what is said about them. */
export const roomSearch: Feature = {
  ai: world =>
    new Hono<Environment>()
      .post('/semanticsearch/searchhqr/', async c => {
        const { prompt, offset, limit, roomType, areaMax, autoFurnishCapability } = await bodyOf(c.req, RoomSearch)
        const results = published(world)
          .filter(
            media =>
              // Rooms of private projects are left out: others must not furnish theirs like them.
              !projectOf(world, media).private &&
              (roomType === undefined || roomTypeOf(world, media) === Number(roomType)),
          )
          .map(media => ({
            result: hqrResult(world, media),
            likeness: likenessTo(
              prompt,
              Object.values(tagsOf(media)).filter(tag => typeof tag === 'number'),
            ),
          }))
          .filter(
            ({ result, likeness }) =>
              likeness > 0 &&
              result.autoFurnishCapability >= autoFurnishCapability &&
              (!areaMax || result.area <= areaMax),
          )
          .sort((a, b) => b.likeness - a.likeness)
        return c.json({ results: results.slice(offset, offset + limit).map(({ result }) => result) })
      })
      .post('/semanticsearch/search/', async c => {
        const { prompt, offset, limit, brandIds } = await bodyOf(c.req, ProductSearch)
        const brands = new Set(brandIds.map(String))
        const results = catalogOf(world)
          .products.filter(
            ({ isDeleted, definition }) => !isDeleted && (!brands.size || brands.has(String(definition.brandID))),
          )
          .map(product => ({ dbid: product.productID, score: likenessTo(prompt, tagIds(product)) }))
          .filter(({ score }) => score > 0)
          .sort((a, b) => b.score - a.score || a.dbid.localeCompare(b.dbid))
        return c.json({ results: results.slice(offset, offset + limit) })
      }),
}

const tagIds = ({ classification, definition }: CatalogProduct) => [
  definition.typeID ?? 0,
  ...(classification?.colorTagIDs ?? []),
  ...(classification?.styleTagIDs ?? []),
  ...(classification?.roomTagIDs ?? []),
]

/**
 * Rates tags by how many of the searched words name one of them, in any language. Without words everything is equally
 * good.
 */
function likenessTo(prompt: string, tags: number[]) {
  const words = fold(shortened(prompt))
    .split(/[^\p{L}]+/u)
    .filter(word => word.length > 2)
  const names = fold(tags.flatMap(namesOf).join(' '))
  return words.length ? words.filter(word => names.includes(word.replace(/s$/, ''))).length / words.length : 1
}
