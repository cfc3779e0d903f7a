/*
 * Serves the products that users made, to the platform and the web service, and clears up after a
 * deleted account. The handlers work on the one list `world.data.userProducts` and change its
 * objects in place, while `userProductRecords` creates products, checks ownership and shapes the
 * answers. A product that is hidden, deleted or left behind by its maker first goes through
 * `noteHidden`. That call must come before the change to `availability`, because it does nothing
 * for a product that is already private.
 */
import { Hono } from 'hono'
import { z } from 'zod'

import type { World } from '../World'
import { bodyOf, formOf, Name, told, wholeNumber } from '../answers'
import type { FeatureWithRecords } from '../feature'
import { checkAllowance } from '../projects/allowance'
import { holdersOf } from '../projects/projectRecords'
import { mayChange } from '../projects/rights'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'
import {
  addUserProduct,
  Description,
  Id,
  Language,
  ownUserProduct,
  relatedUserProducts,
  seenBy,
  userProductRecord,
  webUserProduct,
} from './userProductRecords'
import type { StoredUserProduct } from './userProductRecords'
import { firstUserProducts } from '../../data/userProducts'

/**
 * Whatever is absent stays as it is, and so does an `availability` of null. The list of names
 * can't have more entries than there are languages, which is five.
 */
const Changes = z.object({
  classification: z.object({ categoryTagID: Id.nullish() }).optional(),
  definition: z
    .object({
      commercialInfos: z
        .array(z.object({ name: Name.regex(/\S/), commercialDescription: Description.nullable(), language: Language }))
        .max(Language.options.length)
        .optional(),
    })
    .optional(),
  availability: z.union([z.literal([0, 1]), z.boolean()]).nullish(),
})

/** What users made themselves: models, configured pieces, and materials from pictures. */
export const userProducts: FeatureWithRecords<{ userProducts: StoredUserProduct[] }> = {
  records: { userProducts: firstUserProducts },
  forget(world, { id }) {
    const { projects, userProducts: all } = world.data
    // Homes of the leaving user don't count as a reason to keep a product.
    const homes = projects.filter(({ ownerId }) => ownerId !== id)
    const kept = holdersOf(world, homes)
    world.data.userProducts = all.flatMap(product => {
      if (product.userId !== id) return [product]
      // Whoever has it in their home keeps it there, without what its maker has said of it.
      const holders = kept.get(product.id)
      if (holders) {
        // Runs before the spread, so that the notes it writes on `product` are carried into the
        // copy.
        noteHidden(world, product, holders)
        return [{ ...product, isDeleted: true, definition: { ...product.definition, commercialInfos: [] } }]
      }
      // The files go only when no one else's home holds the product, as the kept ones must still
      // be drawn.
      world.discard(world.path('uploads', 'products', product.nk3UUID))
      return []
    })
  },

  platform: world =>
    new Hono<Environment>()
      .get('/api/3/userProducts/', c => {
        const products = new Map(world.data.userProducts.map(product => [product.id, product]))
        // Answers in the order asked, names each product once and skips unknown ids. Without any
        // `ids[]` the list is empty.
        const asked = [...new Set(c.req.queries('ids[]'))].flatMap(id => products.get(id) ?? [])
        const reader = userIdOf(c)
        const see = seenBy(world, reader)
        const seen = asked.flatMap(product => see(product) ?? [])
        return c.json(told(seen, product => userProductRecord(world, product, reader)))
      })
      .get('/api/3/userProducts/_filter', c => {
        const user = userOf(c)
        const categories = c.req.query('filter[categoryID][$eq]')?.split(',') ?? ['1', '3']
        const size = wholeNumber(c.req.query('page[size]'), 20)
        // Pages count from 0: page 2 of size 20 starts at index 40.
        const first = wholeNumber(c.req.query('page[number]'), 0) * size
        const own = world.data.userProducts
          .filter(
            product =>
              product.userId === user.id &&
              !product.isDeleted &&
              categories.includes(String(product.definition.categoryID)),
          )
          .sort((a, b) => b.dateUpdate.localeCompare(a.dateUpdate) || a.id.localeCompare(b.id))
        return c.json({
          count: own.length,
          userProducts: told(own.slice(first, first + size), product => userProductRecord(world, product, user.id)),
        })
      })
      .post('/api/3/userProducts', async c => {
        const user = userOf(c)
        return c.json(userProductRecord(world, await addUserProduct(world, user, await formOf(c.req)), user.id))
      })
      .put('/api/3/userProducts/:id', async c => {
        const { classification, definition, availability } = await bodyOf(c.req, Changes)
        const product = ownUserProduct(world, c.req.param('id'), userOf(c))
        // Comes before the first assignment, so a refusal leaves the product unchanged.
        checkAllowance(world, product.userId, definition?.commercialInfos, product.definition.commercialInfos)
        if (classification?.categoryTagID) product.classification.categoryTagID = classification.categoryTagID
        // Replaces the whole list, so a language that isn't sent is dropped. An empty list changes
        // nothing.
        if (definition?.commercialInfos?.length) product.definition.commercialInfos = definition.commercialInfos
        // Compared with undefined and null because 0 and false are real values here: they hide the
        // product.
        if (availability !== undefined && availability !== null) {
          if (!availability) noteHidden(world, product)
          else product.hiddenAt = product.keptIn = product.keptFor = undefined
          product.availability = availability ? 1 : 0
        }
        // Also moves the product to the front of its maker's list, which is sorted by this date.
        product.dateUpdate = new Date().toISOString()
        return c.body(null, 204)
      })
      .delete('/api/3/userProducts/:id', c => {
        const product = ownUserProduct(world, c.req.param('id'), userOf(c))
        // Record and files stay, so homes that hold the product can go on showing it.
        noteHidden(world, product)
        product.isDeleted = true
        return c.body(null, 204)
      }),

  webService: world =>
    new Hono<Environment>()
      .get('/ajax/user-product/:id', c => c.json(webUserProduct(world, c.req.param('id'), userIdOf(c))))
      .get('/ajax/user-product/related/:id', c => {
        const { typeFilter, configurator, offset } = c.req.query()
        return c.json(
          relatedUserProducts(
            world,
            c.req.param('id'),
            { typeFilter, configurator },
            wholeNumber(offset, 0),
            userIdOf(c),
          ),
        )
      }),
}

/** Notes when a product is taken from everybody else, where it stood or was proposed then, and who works there. */
function noteHidden(
  world: World,
  product: StoredUserProduct,
  homes = holdersOf(world, world.data.projects).get(product.id) ?? [],
) {
  // Hiding or deleting an already private product keeps the notes from when it was first
  // withdrawn.
  if (!product.availability) return
  // `withoutHidden` counts its 24 hours from here, during which a home's owner may still save the
  // product into it.
  product.hiddenAt = Date.now()
  product.keptIn = homes.map(({ projectID }) => projectID)
  // Keeps each user who may change at least one of the homes. Without homes, both lists are empty.
  product.keptFor = world.data.users.map(({ id }) => id).filter(id => homes.some(home => mayChange(home, id)))
}
