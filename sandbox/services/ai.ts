/*
 * Finds furniture, colours and materials in uploaded pictures, and searches rooms and products by
 * words. A presigned route first hands out a uuid with upload addresses, the client puts the bytes
 * there, and later calls name the uuid to have the stored file read. The upload route stands
 * before checkToken and so works without a token, while the routes after it need one. Word
 * searches score by tag names through likenessTo, and picture searches by colour or shape.
 */
import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'

import type { World } from './World'
import { refuse } from './answers'
import { catalogOf } from './catalog'
import { hqrResult, published, roomTypeOf } from './medias'
import { tagsOf } from './pictureTags'
import { fold } from './search/clauses'
import { createService } from './service'
import { checkToken } from './tokens'
import { colorsOf, likeness, shapeOf } from './vision'
import type { CatalogProduct } from '../data/catalog'
import { namesOf } from '../data/tags'
import { thumbnailOf } from '../data/thumbnails'

const mostMatches = 20

/** A third of a second at every start, for what most runs never ask. */
const detector = () => import('./detector')

/** Looks at pictures, and finds pictures by what is said about them. */
export const ai = (world: World) => {
  const folder = world.path('uploads', 'seen')
  // Both parts come from the request and end up in a file name, so only word characters and
  // hyphens pass, which rules out slashes and dots. Uuid "a1" with region "left" gives the file
  // a1.left, and other text is refused with 400.
  const fileOf = (uuid: unknown, region = 'whole') =>
    typeof uuid === 'string' && /^[\w-]+$/.test(`${uuid}${region}`) ? `${folder}/${uuid}.${region}` : refuse(400)
  const pictureOf = (uuid: unknown, region?: string) => {
    const file = fileOf(uuid, region)
    return existsSync(file) ? readFileSync(file) : refuse(404)
  }
  // The default region must be the same as in fileOf, or a picture uploaded without regions would
  // not be found by its uuid alone.
  const slot = (uuid: string, region = 'whole') => `${world.origins.ai}/uploads/${uuid}/${region}`

  return (
    createService('ai', world)
      // The address itself is the permission to write there.
      .put('/uploads/:uuid/:region', async c => {
        // With recursive, a folder that already exists is no error.
        mkdirSync(folder, { recursive: true })
        writeFileSync(fileOf(c.req.param('uuid'), c.req.param('region')), Buffer.from(await c.req.arrayBuffer()))
        return c.body(null, 200)
      })
      .use(checkToken(world))

      .post('/furnituredetection/presigned', async c => {
        const { uuid = randomUUID(), regions = [] } = await c.req.json<{ uuid?: string; regions?: string[] }>()
        // Without regions there is one address, for the whole picture, so count is 1 although
        // regions is empty.
        const urls = regions.length ? regions.map(region => slot(uuid, region)) : [slot(uuid)]
        return c.json({ uuid, regions, urls, count: urls.length })
      })
      .post('/furnituredetection/detection', async c => {
        const { uuid } = await c.req.json<{ uuid?: string }>()
        const { findFurniture } = await detector()
        const found = await findFurniture(pictureOf(uuid))
        // Three parallel lists: the same index in each belongs to the same piece of furniture, so
        // none may be sorted or filtered alone.
        return c.json({
          boxes: found.map(({ box }) => box.map(Math.round)),
          labels: found.map(({ label }) => label),
          scores: found.map(({ score }) => score),
        })
      })
      .post('/furnituredetection/retrieval', async c => {
        const { uuid, region, cls } = await c.req.json<{ uuid?: string; region?: string; cls?: string }>()
        const types = (await detector()).typesOf(cls ?? '')
        const picture = pictureOf(uuid, region)
        const colors = new Map((await colorsOf(picture)).map(({ id, score }) => [id, score]))
        // A product of a fitting type starts at 0.4, and its best matching colour adds up to 0.6
        // for a colour score of 1. A best colour score of 0.5 gives 0.4 + 0.6 × 0.5 = 0.7. The
        // leading 0 in Math.max covers products without colour tags, which would otherwise score
        // minus infinity. Equal scores are ordered by id, so the cut to 20 comes out the same each
        // time.
        const matches = catalogOf(world)
          .products.filter(
            ({ definition: { typeID }, isDeleted, categoryID }) =>
              !isDeleted && categoryID === 1 && typeID !== null && types.includes(typeID),
          )
          .map(product => ({
            id: product.productID,
            score:
              0.4 + 0.6 * Math.max(0, ...(product.classification?.colorTagIDs ?? []).map(id => colors.get(id) ?? 0)),
          }))
          .sort((a, b) => b.score - a.score || a.id.localeCompare(b.id))
          .slice(0, mostMatches)
        return c.json({
          objects: matches.map(({ id }) => id),
          scores: matches.map(({ score }) => score),
          count: matches.length,
        })
      })
      .post('/furnituredetection/rating', c => c.body(null, 204))

      .post('/semanticsearch/searchhqr/', async c => {
        const {
          prompt = '',
          offset = 0,
          limit = 20,
          roomType,
          areaMax,
          autoFurnishCapability = 0,
        } = await c.req.json<{
          prompt?: string
          offset?: number
          limit?: number
          roomType?: number | string
          areaMax?: number
          autoFurnishCapability?: number
        }>()
        // The room type may arrive as text, hence Number. Rooms of which no word is true are
        // dropped, and an areaMax that is absent or 0 sets no limit. Without a prompt each
        // likeness is 1, and the stable sort leaves the published order as it is.
        const results = published(world)
          .filter(media => roomType === undefined || roomTypeOf(world, media) === Number(roomType))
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
        const {
          prompt = '',
          offset = 0,
          limit = 20,
          brandIds,
        } = await c.req.json<{ prompt?: string; offset?: number; limit?: number; brandIds?: (string | number)[] }>()
        // Brand ids may come as numbers or text, so both sides are compared as text, and an empty
        // list lets every brand through. Ordering equal scores by id keeps products from moving
        // between pages.
        const results = catalogOf(world)
          .products.filter(
            ({ isDeleted, definition }) =>
              !isDeleted && (!brandIds?.length || brandIds.map(String).includes(String(definition.brandID))),
          )
          .map(product => ({ dbid: product.productID, score: likenessTo(prompt, tagIds(product)) }))
          .filter(({ score }) => score > 0)
          .sort((a, b) => b.score - a.score || a.dbid.localeCompare(b.dbid))
        // Cut only after sorting, so that offset 20 with limit 20 continues where the first page
        // ended.
        return c.json({ results: results.slice(offset, offset + limit) })
      })

      .post('/furnituretags/presigned', c => {
        const uuid = randomUUID()
        return c.json({ uuid, url: slot(uuid) })
      })
      .post('/furnituretags/tags', async c => {
        const { uuid, tagType = [] } = await c.req.json<{ uuid?: string; tagType?: string[] }>()
        const picture = pictureOf(uuid)
        // Comparing shapes takes a thumbnail for each product type, so it is skipped when only
        // colours are asked for.
        const alike =
          tagType.includes('category') || tagType.includes('material') ? await likeProducts(world, picture) : []
        // As alike holds one product per type, its first three give three different categories.
        // Materials come from the best product alone, and each of its material tags carries that
        // product's score.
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
      })
  )
}

/**
 * A product without a type gets 0 in its place, so that the list holds numbers only.
 */
const tagIds = ({ classification, definition }: CatalogProduct) => [
  definition.typeID ?? 0,
  ...(classification?.colorTagIDs ?? []),
  ...(classification?.styleTagIDs ?? []),
  ...(classification?.roomTagIDs ?? []),
]

/** The part of the words that name one of these tags, in any language. Without words everything is alike. */
function likenessTo(prompt: string, tags: number[]) {
  // Words of one or two letters don't count. A prompt made up of nothing else leaves no words and
  // scores 1, like an empty one.
  const words = fold(prompt)
    .split(/[^\p{L}]+/u)
    .filter(word => word.length > 2)
  // The names become one text that is searched for parts of words, which is why a final s is cut
  // from the prompt's words: the singular is found in the plural too. For a product whose only tag
  // is named "chair", "blue chairs" finds one word of two and scores 0.5.
  const names = fold(tags.flatMap(namesOf).join(' '))
  return words.length ? words.filter(word => names.includes(word.replace(/s$/, ''))).length / words.length : 1
}

/**
 * Shapes of thumbnails by product id, kept as long as the process runs. Promises are stored
 * instead of results, so that requests at the same time share one calculation.
 */
const shapes = new Map<string, Promise<number[]>>()

/** One product of each type, those that look most like the picture first. */
async function likeProducts(world: World, picture: Buffer) {
  const wanted = await shapeOf(picture)
  // A later product replaces an earlier one with the same typeID, so the last of each type in the
  // catalog stands for it.
  const types = new Map(
    catalogOf(world)
      .products.filter(({ categoryID, isDeleted }) => categoryID === 1 && !isDeleted)
      .map(product => [product.definition.typeID, product]),
  )
  const alike = await Promise.all(
    [...types.values()].map(async product => {
      // The file is read only when no shape is stored yet. The promise has to be stored before the
      // await below, or a second request in the meantime would calculate it again.
      const shape = shapes.get(product.productID) ?? shapeOf(readFileSync(thumbnailOf(product.nk3UUID)))
      shapes.set(product.productID, shape)
      return { product, score: likeness(wanted, await shape) }
    }),
  )
  return alike.sort((a, b) => b.score - a.score)
}
