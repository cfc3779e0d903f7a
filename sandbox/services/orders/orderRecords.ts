import { randomUUID } from 'node:crypto'

import type { MediaMeta, MediaType } from '../../../app/services/api/types'
import type { RenderQuality } from '../../../app/services/planner/records'
import { sizeOf, type MediaOrder } from '../../planner/model/order'
import { readPlan, storedPlan } from '../../planner/model/versions'
import type { World } from '../World'
import { refuse } from '../answers'
import type { StoredMedia, StoredProject } from '../records'

/** What the app calls each quality, and the kind of media that it makes. */
const offers: Record<RenderQuality, { typeMediaID: MediaType } & Pick<MediaMeta, 'offerId' | 'quality'>> = {
  sdRenders: { typeMediaID: 2, quality: 'Medium' },
  fhdRenders: { typeMediaID: 2, offerId: '9' },
  uhdRenders: { typeMediaID: 2, offerId: '10' },
  cutViewsRender: { typeMediaID: 6, offerId: '11' },
  panoramicImages: { typeMediaID: 1, offerId: '12' },
  video720p: { typeMediaID: 7, offerId: '1' },
  video1080p: { typeMediaID: 7, offerId: '2' },
  video4K: { typeMediaID: 7, offerId: '3' },
}

/** The files that are made of an order, beside what was ordered. */
const filesOf: Partial<Record<MediaType, string>> = { 1: 'photosphere.jpg', 7: 'video.mp4' }

/** Keeps what was ordered beside the files that will be made of it, and lists the media as being taken. */
export function placeOrder(world: World, project: StoredProject, order: MediaOrder): StoredMedia {
  const { typeMediaID, ...offer } = offers[order.quality] ?? refuse(400)
  const plan = order.plan?.levels ? readPlan(order.plan) : refuse(400)
  const levelIndex = plan.levels.findIndex(({ id }) => id === order.levelId)
  if (levelIndex < 0 || !('path' in order ? order.path.length : order.view)) refuse(400)

  const folder = `images/renders/${randomUUID()}`
  const path = `${folder}/${filesOf[typeMediaID] ?? 'picture.jpg'}`
  const orderPath = `${folder}/order.json`
  world.writeFile(
    world.path('uploads', project.projectUUID, orderPath),
    JSON.stringify({ ...order, plan: storedPlan(plan) }),
  )
  const media: StoredMedia = {
    id: world.nextId(),
    projectID: project.projectID,
    creationDate: new Date().toISOString(),
    name: null,
    typeMediaID,
    path,
    status: 'processing',
    order: orderPath,
    metadata: { ...offer, media: path, resolution: sizeOf(order), levelIndex },
    views: 0,
    staffPick: false,
  }
  world.data.medias.push(media)
  return media
}
