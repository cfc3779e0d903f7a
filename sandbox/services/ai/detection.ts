/*
 * Answers requests about uploaded photographs: it hands out upload addresses, finds furniture in a
 * picture, and finds catalog products that look like what it shows. The address comes first, since
 * the later steps read the stored picture by its uuid. Detection gives labels, and retrieval takes
 * such a label as cls, which narrows the catalog to fitting types before looks are compared.
 */
import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import { z } from 'zod'

import { bodyOf } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import type { Feature } from '../feature'
import type { Environment } from '../service'
import { userIdOf } from '../tokens'
import { addressFor, UploadName, uploadedPicture } from './uploads'

const mostMatches = 20

const UploadOrder = z.object({ uuid: UploadName.optional(), regions: z.array(UploadName).max(50).optional() })
const Seen = z.object({ uuid: UploadName, region: UploadName.optional(), cls: z.string().optional() })

/** Loaded with the first photograph: it takes a third of a second, and most runs never need it. */
const detector = () => import('./detector')
const looks = () => import('./looks')

/** Finds furniture in photographs, and products that look like it. */
export const detection: Feature = {
  ai: world =>
    new Hono<Environment>()
      .post('/furnituredetection/presigned', async c => {
        const { uuid = randomUUID(), regions = [] } = await bodyOf(c.req, UploadOrder)
        // Without regions, the single undefined makes addressFor fall back to 'whole', so one
        // address is returned. With two regions there are two, in their order, and none for the
        // whole picture.
        const parts = regions.length ? regions : [undefined]
        const urls = parts.map(region => addressFor(world, uuid, userIdOf(c), region))
        return c.json({ uuid, regions, urls, count: urls.length })
      })
      .post('/furnituredetection/detection', async c => {
        const { uuid } = await bodyOf(c.req, Seen)
        const { findFurniture } = await detector()
        const found = await findFurniture(uploadedPicture(world, uuid))
        return c.json({
          boxes: found.map(({ box }) => box.map(Math.round)),
          labels: found.map(({ label }) => label),
          scores: found.map(({ score }) => score),
        })
      })
      .post('/furnituredetection/retrieval', async c => {
        const { uuid, region, cls } = await bodyOf(c.req, Seen)
        const [{ typesOf }, { lookOf, lookOfProduct, mostAlike }] = await Promise.all([detector(), looks()])
        // A missing or unknown label gives no types, hence no candidates and an empty answer with
        // count 0.
        const types = typesOf(cls ?? '')
        const picture = await lookOf(uploadedPicture(world, uuid, region))
        const candidates = catalogOf(world).products.filter(
          ({ definition: { typeID }, isDeleted, categoryID }) =>
            !isDeleted && categoryID === 1 && typeID !== null && types.includes(typeID),
        )
        // Scores depend on the other candidates, so the cut comes after rating. A lone candidate
        // stands out from nothing and gets 1 / (1 + 1) = 0.5.
        const matches = mostAlike(
          picture,
          await Promise.all(candidates.map(async thing => ({ thing, look: await lookOfProduct(thing.nk3UUID) }))),
        ).slice(0, mostMatches)
        return c.json({
          objects: matches.map(({ thing }) => thing.productID),
          scores: matches.map(({ score }) => score),
          count: matches.length,
        })
      })
      .post('/furnituredetection/rating', c => c.body(null, 204)),
}
