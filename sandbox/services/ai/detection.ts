import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'

import { catalogOf } from '../catalog/catalogRecords'
import type { Feature } from '../feature'
import type { Environment } from '../service'
import { addressFor, uploadedPicture } from './uploads'
import { colorsOf } from './vision'

const mostMatches = 20

/** A third of a second at every start, for what most runs never ask. */
const detector = () => import('./detector')

/** Finds furniture in photographs, and products that look like it. */
export const detection: Feature = {
  ai: world =>
    new Hono<Environment>()
      .post('/furnituredetection/presigned', async c => {
        const { uuid = randomUUID(), regions = [] } = await c.req.json<{ uuid?: string; regions?: string[] }>()
        const urls = regions.length ? regions.map(region => addressFor(world, uuid, region)) : [addressFor(world, uuid)]
        return c.json({ uuid, regions, urls, count: urls.length })
      })
      .post('/furnituredetection/detection', async c => {
        const { uuid } = await c.req.json<{ uuid?: string }>()
        const { findFurniture } = await detector()
        const found = await findFurniture(uploadedPicture(world, uuid))
        return c.json({
          boxes: found.map(({ box }) => box.map(Math.round)),
          labels: found.map(({ label }) => label),
          scores: found.map(({ score }) => score),
        })
      })
      .post('/furnituredetection/retrieval', async c => {
        const { uuid, region, cls } = await c.req.json<{ uuid?: string; region?: string; cls?: string }>()
        const types = (await detector()).typesOf(cls ?? '')
        const picture = uploadedPicture(world, uuid, region)
        const colors = new Map((await colorsOf(picture)).map(({ id, score }) => [id, score]))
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
      .post('/furnituredetection/rating', c => c.body(null, 204)),
}
