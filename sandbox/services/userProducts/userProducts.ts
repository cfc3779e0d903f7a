import { Hono } from 'hono'

import { wholeNumber } from '../answers'
import type { FeatureWithRecords } from '../feature'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'
import {
  addUserProduct,
  ownUserProduct,
  relatedUserProducts,
  userProductRecord,
  webUserProduct,
} from './userProductRecords'
import type { StoredUserProduct } from './userProductRecords'
import type { Info } from '../../../app/services/api/types'
import { firstUserProducts } from '../../data/userProducts'

/** What users made themselves: models, configured pieces, and materials from pictures. */
export const userProducts: FeatureWithRecords<{ userProducts: StoredUserProduct[] }> = {
  records: { userProducts: firstUserProducts },
  forget({ data }, { id }) {
    data.userProducts = data.userProducts.filter(({ userId }) => userId !== id)
  },

  platform: world =>
    new Hono<Environment>()
      .get('/api/3/userProducts/', c => {
        const ids = c.req.queries('ids[]') ?? []
        return c.json(
          ids.flatMap(id =>
            world.data.userProducts
              .filter(product => product.id === id)
              .map(product => userProductRecord(world, product)),
          ),
        )
      })
      .get('/api/3/userProducts/_filter', c => {
        const user = userOf(c)
        const categories = c.req.query('filter[categoryID][$eq]')?.split(',') ?? ['1', '3']
        const size = wholeNumber(c.req.query('page[size]'), 20)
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
          userProducts: own.slice(first, first + size).map(product => userProductRecord(world, product)),
        })
      })
      .post('/api/3/userProducts', async c =>
        c.json(userProductRecord(world, await addUserProduct(world, userOf(c), await c.req.formData()))),
      )
      .put('/api/3/userProducts/:id', async c => {
        const product = ownUserProduct(world, c.req.param('id'), userOf(c))
        const { classification, definition, availability } = await c.req.json<{
          classification?: { categoryTagID?: number | null }
          definition?: { commercialInfos?: Info[] }
          availability?: 0 | 1 | boolean
        }>()
        if (classification?.categoryTagID) product.classification.categoryTagID = Number(classification.categoryTagID)
        if (definition?.commercialInfos?.length) product.definition.commercialInfos = definition.commercialInfos
        if (availability !== undefined) product.availability = availability ? 1 : 0
        product.dateUpdate = new Date().toISOString()
        return c.body(null, 204)
      })
      .delete('/api/3/userProducts/:id', c => {
        ownUserProduct(world, c.req.param('id'), userOf(c)).isDeleted = true
        return c.body(null, 204)
      }),

  webService: world =>
    new Hono<Environment>()
      .get('/ajax/user-product/:id', c => c.json(webUserProduct(world, c.req.param('id'), userIdOf(c))))
      .get('/ajax/user-product/related/:id', c => {
        const { typeFilter, configurator, offset } = c.req.query()
        return c.json(
          relatedUserProducts(world, c.req.param('id'), { typeFilter, configurator }, wholeNumber(offset, 0)),
        )
      }),
}
