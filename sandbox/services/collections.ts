/*
 * Keeps users' lists of products and pictures and serves the requests that read and change them.
 * Changes go through `own`, which finds the list and checks its owner, and then alter the records
 * in `world.data.collections` directly. `collectionRecord` builds what is sent, and it leaves out
 * entries that the reader may not see, so a stored list can be longer than the one shown. `refuse`
 * and `found` must not return when they refuse, because the code after them relies on it.
 */
import type { HonoRequest } from 'hono'
import { Hono } from 'hono'
import { z } from 'zod'

import type { World } from './World'
import { bodyOf, found, Name, refuse, told } from './answers'
import { catalogOf } from './catalog/catalogRecords'
import type { FeatureWithRecords } from './feature'
import { projectOf } from './projects/mediaRecords'
import { maySee } from './projects/rights'
import type { StoredMedia, User } from './records'
import type { Environment } from './service'
import { userIdOf, userOf } from './tokens'
import { isFor, seenBy } from './userProducts/userProductRecords'
import type { Collection, CollectionImage, Iso } from '../../app/services/api/types'
import { firstCollections } from '../data/collections'

/** How much one user keeps: each change of anybody writes all records again. */
const mostCollections = 300
/**
 * Holds for products and pictures separately, as `add` compares it with the one list that it gets.
 */
const mostEntries = 1000
/** In all collections together. */
const mostOfOne = 10_000

/**
 * The ids let the app tell which thing is missing: the list, the product or the picture.
 */
const noCollection = { error: { id: 'NK_4801' } }
const noProduct = { error: { id: 'NK_4805' } }
const noPicture = { error: { id: 'NK_701' } }

/**
 * Both lists have the latest entry first, because `add` puts new ones at the front.
 */
export interface StoredCollection {
  id: number
  userId: number
  name: string
  creationDate: Iso
  updateDate: Iso
  products: { id: string; additionDate: Iso }[]
  images: { id: number; additionDate: Iso }[]
}

/** Users' lists of products and pictures. Everybody may read a list; only its owner changes it. */
export const collections: FeatureWithRecords<{ collections: StoredCollection[] }> = {
  records: { collections: firstCollections },
  // Removes the lists that the user owns, and leaves those of others as they are.
  forget({ data }, { id }) {
    data.collections = data.collections.filter(({ userId }) => userId !== id)
  },

  // The route for `user` has to stay before the one with `:id`, which would otherwise take "user"
  // for the id of a list.
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/favorites/user', c => {
        const user = userOf(c)
        return c.json(
          told(
            world.data.collections.filter(({ userId }) => userId === user.id),
            collection => collectionRecord(world, collection, user.id, c.req.query()),
          ),
        )
      })
      .get('/api/3/favorites/:id', c =>
        c.json(collectionRecord(world, find(world, c.req.param('id')), userIdOf(c), c.req.query())),
      )
      .post('/api/3/favorites', async c => {
        // The body is awaited before the lists are counted. From the count to the `push` nothing
        // waits, so two requests at the same time can't both take the last place.
        const name = await nameIn(c.req)
        const user = userOf(c)
        if (world.data.collections.filter(({ userId }) => userId === user.id).length >= mostCollections)
          refuse(429, { message: 'There are too many collections already' })
        // One time for both dates, so that a new list doesn't look changed.
        const now = new Date().toISOString()
        const collection = {
          id: world.nextId(),
          userId: user.id,
          name,
          creationDate: now,
          updateDate: now,
          products: [],
          images: [],
        }
        world.data.collections.push(collection)
        return c.json(collectionRecord(world, collection, user.id))
      })
      .put('/api/3/favorites/:id', async c => {
        const name = await nameIn(c.req)
        // Looked up only after the body has arrived, so a list deleted in the meantime isn't
        // changed but answered as missing.
        const collection = own(world, c.req.param('id'), userOf(c))
        collection.name = name
        touch(collection)
        return c.json(collectionRecord(world, collection, collection.userId))
      })
      .delete('/api/3/favorites/:id', c => {
        const collection = own(world, c.req.param('id'), userOf(c))
        world.data.collections = world.data.collections.filter(other => other !== collection)
        return c.body(null, 204)
      })
      .post('/api/3/favorites/:id/products/:productId', c => {
        const collection = own(world, c.req.param('id'), userOf(c))
        const id = c.req.param('productId')
        // A product is known if the catalog has it, or if it is a user's product that isn't
        // deleted and is meant for this user. All others get the same 404, which doesn't reveal
        // that a hidden one exists.
        const isKnown =
          catalogOf(world).byId.has(id) ||
          world.data.userProducts.some(
            product => product.id === id && !product.isDeleted && isFor(userOf(c).id, product),
          )
        if (!isKnown) refuse(404, noProduct)
        return c.json(add(world, collection, collection.products, id))
      })
      .delete('/api/3/favorites/:id/products/:productId', c => {
        const collection = own(world, c.req.param('id'), userOf(c))
        // Removing something that isn't in the list also succeeds, and still renews the date of
        // the update.
        collection.products = collection.products.filter(({ id }) => id !== c.req.param('productId'))
        touch(collection)
        return c.body(null, 204)
      })
      .post('/api/3/favorites/:id/images/:mediaId', c => {
        const collection = own(world, c.req.param('id'), userOf(c))
        // A text that isn't a number becomes NaN, which equals no id, and so ends in the 404.
        const media = found(
          world.data.medias.find(({ id }) => id === Number(c.req.param('mediaId'))),
          404,
          noPicture,
        )
        // A picture that the user may not see is answered just like one that doesn't exist.
        if (!maySee(projectOf(world, media), media, userOf(c).id)) refuse(404, noPicture)
        const { additionDate } = add(world, collection, collection.images, media.id)
        return c.json(imageRecord(world, media, additionDate))
      })
      .delete('/api/3/favorites/:id/images/:mediaId', c => {
        const collection = own(world, c.req.param('id'), userOf(c))
        collection.images = collection.images.filter(({ id }) => id !== Number(c.req.param('mediaId')))
        touch(collection)
        return c.body(null, 204)
      }),
}

/**
 * Ids are compared as texts, so "7" finds list 7 but "07" doesn't.
 */
const find = (world: World, id: string) =>
  found(
    world.data.collections.find(collection => String(collection.id) === id),
    404,
    noCollection,
  )

/**
 * A missing list gives 404, somebody else's 403. The difference tells nothing new, since everybody
 * may read lists.
 */
function own(world: World, id: string, user: User) {
  const collection = find(world, id)
  return collection.userId === user.id ? collection : refuse(403)
}

/**
 * The owner's id is taken out here so that the rest can be spread into the answer. Without
 * `wanted`, as after a change, both lists are sent.
 */
function collectionRecord(
  world: World,
  { userId: _owner, images, products, ...collection }: StoredCollection,
  reader: number | undefined,
  wanted: { productlist?: string; imagelist?: string } = {},
): Collection {
  const ids = new Set(products.map(({ id }) => id))
  const see = seenBy(world, reader)
  // Whoever knows the id of a hidden product could put it into a home of their own.
  const hidden = world.data.userProducts.filter(product => ids.has(product.id) && !see(product)).map(({ id }) => id)
  // Only the exact text "false" leaves a list out. Pictures whose media is gone disappear as well,
  // because nothing is found for them.
  return {
    ...collection,
    products: wanted.productlist === 'false' ? [] : products.filter(({ id }) => !hidden.includes(id)),
    images:
      wanted.imagelist === 'false'
        ? []
        : images.flatMap(({ id, additionDate }) =>
            // A picture is sent with the project that it belongs to, and its address opens it: only to those who may see it.
            told(
              world.data.medias.filter(media => media.id === id && maySee(projectOf(world, media), media, reader)),
              media => imageRecord(world, media, additionDate),
            ),
          ),
  }
}

function imageRecord(world: World, media: StoredMedia, additionDate: Iso): CollectionImage {
  const { projectID: projectId, projectUUID } = projectOf(world, media)
  return { id: media.id, additionDate, path: media.path, projectId, projectUUID }
}

/** An entry that is already in the list stays where it is. */
function add<Id>(world: World, collection: StoredCollection, list: { id: Id; additionDate: string }[], id: Id) {
  const known = list.find(entry => entry.id === id)
  // Comes before the limits, so adding a known entry again succeeds even in a full list, and
  // changes no date.
  if (known) return known
  const all = world.data.collections.filter(({ userId }) => userId === collection.userId)
  // Sums both kinds over all lists of the owner: one with 600 products and 400 pictures and one
  // with 50 products make 1050.
  const count = all.reduce((sum, { products, images }) => sum + products.length + images.length, 0)
  if (list.length >= mostEntries || count >= mostOfOne) refuse(429, { message: 'The collection is full' })
  const entry = { id, additionDate: new Date().toISOString() }
  // Changes the array in place, so callers must pass the collection's own list: an entry put into
  // a copy would be lost.
  list.unshift(entry)
  touch(collection)
  return entry
}

const touch = (collection: StoredCollection) => {
  collection.updateDate = new Date().toISOString()
}

/**
 * The pattern asks for at least one character that isn't a space, so a name of blanks alone is
 * refused.
 */
const nameIn = async (request: HonoRequest) => (await bodyOf(request, z.object({ name: Name.regex(/\S/) }))).name
