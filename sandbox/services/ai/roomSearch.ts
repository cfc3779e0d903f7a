import { Hono } from 'hono'
import { z } from 'zod'

import type { Room } from '../../../app/services/api/types'
import { isDrapery } from '../../../engine/furnish/traits'
import type { CatalogProduct } from '../../data/catalog'
import { sizeOf } from '../../data/furnish'
import { namesOf, namesOfRoomType } from '../../data/tags'
import type { World } from '../World'
import { bodyOf, Name, Text } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import { fold, shortened } from '../catalog/clauses'
import type { Feature } from '../feature'
import { tagsOf } from '../feed/pictureTags'
import { hqrResult, projectOf, published, roomOf, roomTypeOf } from '../projects/mediaRecords'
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
  /** What to tell of each picture: everything, unless it is said. */
  outputFields: z.array(Name).max(50).optional(),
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
        const { prompt, offset, limit, roomType, areaMax, autoFurnishCapability, outputFields } = await bodyOf(
          c.req,
          RoomSearch,
        )
        const results = published(world)
          .filter(
            media =>
              // Rooms of private projects are left out: others must not furnish theirs like them.
              !projectOf(world, media).private &&
              (roomType === undefined || roomTypeOf(world, media) === Number(roomType)) &&
              (!areaMax || coveredFloor(world, roomOf(world, media)) <= areaMax),
          )
          .map(media => ({
            result: hqrResult(world, media),
            likeness: likenessTo(prompt, [
              ...Object.values(tagsOf(media)).flatMap(tag => (typeof tag === 'number' ? namesOf(tag) : [])),
              ...namesOfRoomType(roomTypeOf(world, media)),
            ]),
          }))
          .filter(({ result, likeness }) => likeness > 0 && result.autoFurnishCapability >= autoFurnishCapability)
          .sort((a, b) => b.likeness - a.likeness)
        const isWanted = (field: string) => !outputFields || outputFields.includes(field)
        const page = results.slice(offset, offset + limit)
        return c.json({
          results: page.map(({ result }) =>
            Object.fromEntries(Object.entries(result).filter(([field]) => isWanted(field))),
          ),
        })
      })
      .post('/semanticsearch/search/', async c => {
        const { prompt, offset, limit, brandIds } = await bodyOf(c.req, ProductSearch)
        const brands = new Set(brandIds.map(String))
        const results = catalogOf(world)
          .products.filter(
            ({ isDeleted, definition }) => !isDeleted && (!brands.size || brands.has(String(definition.brandID))),
          )
          .map(product => ({ dbid: product.productID, score: likenessTo(prompt, tagIds(product).flatMap(namesOf)) }))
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
 * The floor (m²) that a room's furniture covers. Photographed rooms are large; what decides whether a smaller one can be
 * furnished like them is the furniture, and of that the planner leaves out what finds no place.
 */
function coveredFloor(world: World, room: Room | undefined) {
  const { byId } = catalogOf(world)
  return (room?.furnitures ?? []).reduce((sum, { id, count }) => {
    const product = byId.get(id)
    if (!product || isDrapery(product.shape?.kind ?? '')) return sum
    const { width, depth, height } = sizeOf(product)
    // Rugs lie under the rest.
    return height > 0.04 ? sum + count * width * depth : sum
  }, 0)
}

/**
 * Rates names by how many of the searched words are in one of them, in any language, number and gender. Without words
 * everything is equally good.
 */
function likenessTo(prompt: string, texts: string[]) {
  const words = fold(shortened(prompt))
    .split(/[^\p{L}]+/u)
    .filter(word => word.length > 2)
  const names = fold(texts.join(' '))
  return words.length
    ? words.filter(word => names.includes(synonyms.get(word) ?? stemOf(word))).length / words.length
    : 1
}

/** What the names say for words that none of them holds. */
const synonyms = new Map([
  ['child', 'kid'],
  ['children', 'kid'],
])

const stemOf = (word: string) => word.replace(/s$/, '').replace(/(?<=.{4})[aeo]$/, '')
