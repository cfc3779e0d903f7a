import { Hono } from 'hono'

import { bodyOf } from '../answers'
import { clearOrder, placeOrder, SentOrder } from './orderRecords'
import type { Feature } from '../feature'
import { mediaRecord } from '../projects/mediaRecords'
import { findProject } from '../projects/projectRecords'
import { mayChange } from '../projects/rights'
import type { Environment } from '../service'
import { userOf } from '../tokens'

/** Pictures, 360° views and films that users order of their plans. */
export const orders: Feature = {
  platform: world =>
    new Hono<Environment>().post('/api/3/projects/:id/orders', async c => {
      const order = await bodyOf(c.req, SentOrder)
      const project = findProject(world, c.req.param('id'))
      const userId = userOf(c).id
      if (!mayChange(project, userId)) return c.body(null, 403)
      // The app sends an order again when the answer got lost: unless its picture has failed, it is there already.
      const known = world.data.medias.find(
        ({ orderUUID, projectID, status }) =>
          orderUUID && orderUUID === order.uuid && projectID === project.projectID && status !== 'error',
      )
      if (known) return c.json(mediaRecord(world, known))
      const media = placeOrder(world, project, userId, order)
      media.orderUUID = order.uuid
      media.orderedBy = { userId, languages: c.req.header('accept-language') }
      // If the order can't be stored, the service answers with an error and its files are deleted.
      await world.keep().catch(() => clearOrder(world, media))
      return c.json(mediaRecord(world, media))
    }),
}
