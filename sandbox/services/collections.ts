import { Hono } from 'hono'

import type { World } from './World'
import { found, refuse } from './answers'
import { catalogOf } from './catalog'
import { nextId } from './projects'
import type { StoredCollection, User } from './records'
import type { Environment } from './service'
import { userOf } from './tokens'
import type { Collection } from '../../app/services/api/types'

const noCollection = { error: { id: 'NK_4801' } }
const noProduct = { error: { id: 'NK_4805' } }
const noPicture = { error: { id: 'NK_701' } }

/** Users' lists of products and pictures. Everybody may read one, only its owner changes it. */
export const collections = (world: World) =>
  new Hono<Environment>()
    .get('/user', c => {
      const user = userOf(c)
      return c.json(
        world.data.collections
          .filter(({ userId }) => userId === user.id)
          .map(collection => collectionRecord(world, collection, c.req.query())),
      )
    })
    .get('/:id', c => c.json(collectionRecord(world, find(world, c.req.param('id')), c.req.query())))
    .post('/', async c => {
      const user = userOf(c)
      const now = new Date().toISOString()
      const collection = {
        id: nextId(world),
        userId: user.id,
        name: await nameIn(c.req),
        creationDate: now,
        updateDate: now,
        products: [],
        images: [],
      }
      world.data.collections.push(collection)
      return c.json(collectionRecord(world, collection))
    })
    .put('/:id', async c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      collection.name = await nameIn(c.req)
      touch(collection)
      return c.json(collectionRecord(world, collection))
    })
    .delete('/:id', c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      world.data.collections = world.data.collections.filter(other => other !== collection)
      return c.body(null, 204)
    })
    .post('/:id/products/:productId', c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      const id = c.req.param('productId')
      const isKnown =
        catalogOf(world).byId.has(id) ||
        world.data.userProducts.some(product => product.id === id && !product.isDeleted)
      if (!isKnown) refuse(404, noProduct)
      return c.json(add(collection, collection.products, id))
    })
    .delete('/:id/products/:productId', c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      collection.products = collection.products.filter(({ id }) => id !== c.req.param('productId'))
      touch(collection)
      return c.body(null, 204)
    })
    .post('/:id/images/:mediaId', c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      const media = found(
        world.data.medias.find(({ id }) => id === Number(c.req.param('mediaId'))),
        404,
        noPicture,
      )
      const { additionDate } = add(collection, collection.images, media.id)
      return c.json(imageRecord(world, { id: media.id, additionDate }))
    })
    .delete('/:id/images/:mediaId', c => {
      const collection = own(world, c.req.param('id'), userOf(c))
      collection.images = collection.images.filter(({ id }) => id !== Number(c.req.param('mediaId')))
      touch(collection)
      return c.body(null, 204)
    })

const find = (world: World, id: string) =>
  found(
    world.data.collections.find(collection => String(collection.id) === id),
    404,
    noCollection,
  )

function own(world: World, id: string, user: User) {
  const collection = find(world, id)
  return collection.userId === user.id ? collection : refuse(403)
}

function collectionRecord(
  world: World,
  { userId: _owner, images, products, ...collection }: StoredCollection,
  wanted: { productlist?: string; imagelist?: string } = {},
): Collection {
  return {
    ...collection,
    products: wanted.productlist === 'false' ? [] : products,
    images: wanted.imagelist === 'false' ? [] : images.map(image => imageRecord(world, image)),
  }
}

function imageRecord(
  world: World,
  { id, additionDate }: StoredCollection['images'][number],
): Collection['images'][number] {
  const media = world.data.medias.find(media => media.id === id)
  const project = world.data.projects.find(({ projectID }) => projectID === media?.projectID)
  return {
    id,
    additionDate,
    path: media?.path ?? '',
    projectId: project?.projectID ?? 0,
    projectUUID: project?.projectUUID ?? '',
  }
}

/** Adding twice keeps the first. */
function add<Id>(collection: StoredCollection, list: { id: Id; additionDate: string }[], id: Id) {
  const known = list.find(entry => entry.id === id)
  if (known) return known
  const entry = { id, additionDate: new Date().toISOString() }
  list.push(entry)
  touch(collection)
  return entry
}

const touch = (collection: StoredCollection) => {
  collection.updateDate = new Date().toISOString()
}

async function nameIn(request: { json<T>(): Promise<T> }) {
  const { name } = await request.json<{ name?: string }>()
  return name?.trim() ? name : refuse(400)
}
