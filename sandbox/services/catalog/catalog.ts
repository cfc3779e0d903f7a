/*
 * Answers questions about products, materials, brands and tags with JSON built from the catalog of
 * one world and the fixed list of brands. The search goes through `searchIn`, which reads the
 * request, and then `searchCatalog`; the other routes filter the lists themselves and reshape what
 * is left. Products pass through `productRecord` before they leave, so the part that only the
 * search needs stays here. Nothing is written, so the requests can come in any order.
 */
import { Hono } from 'hono'

import { brands } from '../../data/brands'
import type { World } from '../World'
import { found, wholeNumber } from '../answers'
import { brandsOf, catalogOf, picturesOf, productRecord, tagsIn } from './catalogRecords'
import type { Feature } from '../feature'
import { searchCatalog, searchIn } from './searchCatalog'
import type { Environment } from '../service'
import { userIdOf } from '../tokens'

/** Products and materials of the brands: search, brands, tags. */
export const catalog: Feature = {
  platform: world =>
    new Hono<Environment>()
      .post('/3/search', async c => {
        // A missing or empty language counts as 2; "abc" or "-1" ends the request with 400 before
        // the search is read.
        const language = wholeNumber(c.req.query('languageID'), 2)
        const ofUsers = c.req.query('typeProductOwner[]') === 'user'
        return c.json(searchCatalog(world, await searchIn(c.req), language, ofUsers, userIdOf(c)))
      })
      .get('/3/products/', c => {
        const { byId } = catalogOf(world)
        // The ids "a, b, a" give a and b once each, and unknown ids are skipped, so callers can't
        // match the answer to their list by position.
        return c.json(
          [...new Set(c.req.queries('ids[]'))].flatMap(id => {
            const product = byId.get(id)
            return product ? [productRecord(world, product)] : []
          }),
        )
      })
      .get('/3/publication_materials/', c => {
        // Queries hold texts and a set doesn't convert, so the numeric tags are turned into texts
        // before they are looked up below.
        const tags = new Set(c.req.queries('tagIDs[]'))
        const ids = new Set(c.req.queries('publicationMaterialIDs[]'))
        // The coverings of all brands are published under the platform's own name.
        const isPublished = c.req.query('brandID') === '15'
        // With another brand, or with neither tags nor ids, the list is empty rather than refused.
        const materials = catalogOf(world).products.filter(
          product =>
            product.categoryID === 3 &&
            !product.isDeleted &&
            isPublished &&
            (ids.has(product.productID) ||
              tags.has(String(product.definition.typeID)) ||
              product.classification?.materialTagIDs.some(id => tags.has(String(id)))),
        )
        // Pages hold 50 materials: 50 gives the 51st to the 100th, and a start beyond the end
        // gives an empty list.
        const from = wholeNumber(c.req.query('from'), 0)
        return c.json(
          materials.slice(from, from + 50).map(product => withPictures(world, productRecord(world, product))),
        )
      })
      .get('/3/brands/:id', c => {
        const { id: brandID, name: brandName } = found(brands.find(({ id }) => String(id) === c.req.param('id')))
        return c.json({ brandID, brandName })
      })
      .get('/3/applicationdistributions/:id/brands/', c => {
        // Without any offer ids this is undefined, and the filter below then keeps every brand.
        const onlyPartners = c.req.queries('offerIds[]')?.includes('7')
        return c.json(
          brandsOf(world, c.req.param('id'))
            .filter(({ partner }) => partner || !onlyPartners)
            .map(({ id, name }) => ({ id, name })),
        )
      })
      .get('/3/brands/_slug/:slug', c => {
        const { hasShop, geoCodes } = found(brands.find(({ slug }) => slug === c.req.param('slug')))
        const offers = c.req.queries('offers[]') ?? []
        // An offer that doesn't apply is left out instead of being false: "15" and "7" give only
        // "15", and that only for a brand with a shop.
        return c.json({
          geoCodes,
          legal: {
            offers: Object.fromEntries(offers.filter(offer => offer === '15' && hasShop).map(offer => [offer, true])),
          },
        })
      })
      .get('/api/3/brands/', c =>
        c.json(
          brands.map(({ id: brandID, hasPicture }) => ({
            brandID,
            ...(hasPicture && {
              thumbnailCatalogPushResource: {
                baseURL: `${world.origins.storage}/data/brands/covers/${brandID}/`,
                metadata: { lods: [{ key: 'cover_1600.webp' }] },
              },
            }),
          })),
        ),
      )
      .get('/api/3/tags', c =>
        c.json(tagsIn(wholeNumber(c.req.query('languageID'), 2), c.req.queries('types[]') ?? [])),
      ),

  webService: () =>
    new Hono<Environment>().get('/ajax/brand/utm', c =>
      c.json(
        brands
          .filter(({ partner }) => partner)
          .map(({ id, slug }) => ({
            id,
            utmParams: {
              utm_source: 'rovelle',
              utm_medium: c.req.query('medium') ?? 'app',
              utm_campaign: slug ?? String(id),
            },
          })),
      ),
    ),
}

/** The page fetches these pictures by the addresses in the record. */
function withPictures(world: World, product: ReturnType<typeof productRecord>) {
  const folder = picturesOf(world, product)
  // The rest of the presentation is kept; only its thumbnail is replaced.
  return {
    ...product,
    id: product.productID,
    presentation: {
      ...product.presentation,
      thumbnail: {
        largeResolutionURL: `${folder}/512.jpg`,
        mediumResolutionURL: `${folder}/256.jpg`,
        smallResolutionURL: `${folder}/64.jpg`,
      },
    },
  }
}
