import { randomUUID } from 'node:crypto'
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { basename, join } from 'node:path'
import { z } from 'zod'

import type { FrustumCell, MediaMeta, MediaType } from '../../../app/services/api/types'
import type { RenderQuality } from '../../../app/services/planner/records'
import type { SeenItem } from '../../../engine/darkroom/pins'
import type { KeptOrder } from '../../../engine/darkroom/work'
import { cutOut } from '../../../engine/plan/cut'
import { sizeOf, type MediaOrder, places, plainBackplates } from '../../../engine/plan/order'
import { isInFace, roomFaces } from '../../../engine/plan/outline'
import { roomAt } from '../../../engine/plan/rooms'
import { storedPlan } from '../../../engine/plan/versions'
import { cellOf } from '../../data/cells'
import type { World } from '../World'
import { refuse } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import { checkDiskShare, roomForOrder } from '../diskShare'
import { checkAllowance } from '../projects/allowance'
import { putOnLevel } from '../projects/mediaRecords'
import { checkPlan, sentPlan } from '../projects/planCheck'
import { idsIn } from '../projects/planSummary'
import { loadPlan } from '../projects/projectRecords'
import { mayChange } from '../projects/rights'
import type { StoredMedia, StoredProject } from '../records'
import { shapeOf } from '../userProducts/likeness'
import { seenBy } from '../userProducts/userProductRecords'

/** How the app names each quality, and the type of media that it makes. */
export const offers: Record<RenderQuality, { typeMediaID: MediaType } & Pick<MediaMeta, 'offerId' | 'quality'>> = {
  sdRenders: { typeMediaID: 2, quality: 'Medium' },
  fhdRenders: { typeMediaID: 2, offerId: '9' },
  uhdRenders: { typeMediaID: 2, offerId: '10' },
  cutViewsRender: { typeMediaID: 6, offerId: '11' },
  panoramicImages: { typeMediaID: 1, offerId: '12' },
  video720p: { typeMediaID: 7, offerId: '1' },
  video1080p: { typeMediaID: 7, offerId: '2' },
  video4K: { typeMediaID: 7, offerId: '3' },
}

/** A film of this length takes about an hour (ms). */
const longestFilm = 5 * 60_000
/** How many orders of one user may wait at a time. */
const mostWaiting = 100

const Xyz = z.object({ x: z.number(), y: z.number(), z: z.number() })
const Sight = { view: z.object({ eye: Xyz, sight: Xyz }), fov: z.number().gt(0).lt(180) }
const about = {
  /** One for each order, not for each try to send it. */
  uuid: z.uuid().optional(),
  aspectRatio: z.literal([0, 1, 2]),
  plan: z.unknown(),
  levelId: z.string(),
  backplate: z.enum([...plainBackplates, ...places]),
}
export const SentOrder = z.discriminatedUnion('quality', [
  z.object({
    ...about,
    ...Sight,
    quality: z.enum(['sdRenders', 'fhdRenders', 'uhdRenders', 'cutViewsRender', 'panoramicImages']),
  }),
  z.object({
    ...about,
    quality: z.enum(['video720p', 'video1080p', 'video4K']),
    path: z
      .array(z.object({ ...Sight, t: z.number() }))
      .min(1)
      .refine(path => path.every(({ t }, i) => i === 0 || t >= path[i - 1].t), 'Time runs ahead')
      .refine(path => path[path.length - 1].t - path[0].t <= longestFilm, 'film_too_long'),
  }),
])

/** The user on whose turn an order is carried out. Orders in a copy of a project count for the owner of the copy. */
export function payerOf(world: World, { projectID, orderedBy }: StoredMedia): number | undefined {
  const project = world.data.projects.find(other => other.projectID === projectID)
  return project && orderedBy && mayChange(project, orderedBy.userId) ? orderedBy.userId : project?.ownerId
}

/** Stores an order in the folder where its files will be made, and lists its media as being processed. */
export function placeOrder(
  world: World,
  project: StoredProject,
  userId: number,
  sent: z.infer<typeof SentOrder>,
): StoredMedia {
  // Those that a removed collaborator left behind, or that came with a copied project, take nobody's places.
  const waiting = world.data.medias.filter(
    media => media.order && media.orderedBy?.userId === userId && payerOf(world, media) === userId,
  )
  if (waiting.length >= mostWaiting) refuse(429, { error: { id: 'too_many_pictures' } })
  const sentWhole = sentPlan(sent.plan)
  checkPlan(sentWhole)
  // The drawing below a plan is on no picture.
  const plan = { ...sentWhole, levels: sentWhole.levels.map(level => ({ ...level, floorPlan: undefined })) }
  const order: MediaOrder = { ...sent, plan: storedPlan(plan) }
  const { typeMediaID, ...offer } = offers[order.quality]
  const levelIndex = plan.levels.findIndex(({ id }) => id === order.levelId)
  if (levelIndex < 0) refuse(400, { message: 'The plan has no such level' })
  const { eye } = ('path' in order ? order.path[0] : order).view
  const level = plan.levels[levelIndex]
  const room = roomAt(level, [eye.x, eye.y])

  const folder = `images/renders/${randomUUID()}`
  const orderPath = `${folder}/order.json`
  const { path, ...files } = filesOf(order, folder)
  const kept: KeptOrder = { ...order, shapes: shapesIn(world, userId, project.ownerId, JSON.stringify(plan)) }
  const metadata = { ...offer, ...files, media: path, resolution: sizeOf(order), levelIndex }
  const text = JSON.stringify(kept)
  checkAllowance(world, userId, metadata)
  checkDiskShare(world, userId, roomForOrder(metadata) + text.length)
  world.writeFile(world.path('uploads', project.projectUUID, orderPath), text)
  const media: StoredMedia = {
    id: world.nextId(),
    projectID: project.projectID,
    creationDate: new Date().toISOString(),
    name: room?.name ?? level.name,
    typeMediaID,
    path,
    status: 'processing',
    order: orderPath,
    metadata,
    ...(userId !== project.ownerId && { guestId: userId }),
    views: 0,
    staffPick: false,
    roomId: room?.id,
  }
  // The plan may have been changed here since it was stored, or there since it was opened here.
  putOnLevel(media, order.levelId, loadPlan(world, project) ?? plan)
  world.data.medias.push(media)
  return media
}

/** The paths of the files that an order will make: the media's own, and those that its record names. */
function filesOf(order: MediaOrder, folder: string): { path: string } & MediaMeta {
  if ('path' in order) {
    const duration = order.path[order.path.length - 1].t - order.path[0].t
    return { path: `${folder}/video.mp4`, preview: `${folder}/preview.jpg`, duration }
  }
  if (order.quality !== 'panoramicImages')
    return { path: `${folder}/picture.${order.backplate === 'transparent' ? 'png' : 'jpg'}` }
  return {
    path: `${folder}/photosphere.jpg`,
    photosphere: `${folder}/photosphere.jpg`,
    gallery: `${folder}/gallery.jpg`,
    krpanoTour: `${folder}/krpanoTour.jpg`,
    stereo360Left: `${folder}/stereo360Left.jpg`,
    stereo360Right: `${folder}/stereo360Right.jpg`,
  }
}

/**
 * The shapes of all products in a plan (given as JSON), as this user may see them. What the home's owner made comes
 * first: a picture has room for so many uploads, and somebody else's room may bring more.
 */
function shapesIn(world: World, userId: number, ownerId: number, plan: string): KeptOrder['shapes'] {
  const see = seenBy(world, userId)
  const uploads = new Map(world.data.userProducts.map(product => [product.id, product]))
  const isOwners = (id: string) => Number(uploads.get(id)?.userId === ownerId)
  return Object.fromEntries(
    [...idsIn(plan)]
      .sort((a, b) => isOwners(b) - isOwners(a))
      .map(id => {
        const made = uploads.get(id)
        if (!made) return [id, catalogOf(world).byId.get(id)?.shape]
        return [id, see(made) && shapeOf(world, made)]
      }),
  )
}

/** The folder of an order's files, on the disk. */
export const folderOf = (world: World, { projectID, order }: StoredMedia) => {
  const project = world.data.projects.find(other => other.projectID === projectID)
  const folder = folderIn(order)
  return project && folder && world.path('uploads', project.projectUUID, folder)
}

/**
 * The folder of an order, if its path is one that holds a single order: the folder will be deleted with all that lies
 * in it.
 */
export const folderIn = (order = '') => /^(images\/renders\/[\w-]+)\/order\.json$/.exec(order)?.[1]

/**
 * Ends the orders that were finished after the records were written: somebody has put an older copy of them in the place
 * of damaged ones. Carried out again they would fail, and take their pictures with them.
 */
export function findFinishedOrders(world: World) {
  for (const media of world.data.medias) {
    const folder = folderOf(world, media)
    if (!folder || existsSync(join(folder, 'order.json')) || !existsSync(join(folder, basename(media.path)))) continue
    media.status = 'success'
    delete media.order
  }
}

/**
 * Deletes what a failed order has made at once, since it may have filled the disk, and the records need room. The order
 * itself stays, in case it can be taken anew.
 */
export function clearOrder(world: World, media: StoredMedia) {
  const folder = folderOf(world, media)
  if (!folder) return
  try {
    const names = readdirSync(folder)
    // An order that could not be recorded has lost its file already.
    if (!names.includes('order.json')) return rmSync(folder, { recursive: true })
    for (const name of names) if (name !== 'order.json') rmSync(join(folder, name), { recursive: true, force: true })
  } catch (error) {
    console.error('The files of an order that failed could not be deleted:', error)
  }
}

/** In characters. They are kept among the records, which are written at every change; most pictures need 4,000. */
const longestCells = 50_000

/** The rooms that a picture shows, with their products. */
export function cellsOf({ plan, levelId }: KeptOrder, things: readonly SeenItem[]): FrustumCell[] {
  const levelIndex = plan.levels.findIndex(({ id }) => id === levelId)
  const level = plan.levels[levelIndex]
  const spots = new Map(level.items.map(({ id, pos }) => [id, pos]))
  const faces = roomFaces(level)
  // Of rooms that name the same four walls one is enough.
  const rooms = new Map(level.rooms.map(({ id }) => [faces.get(id), id]))
  let left = longestCells
  return [...rooms].flatMap(([face, id]) => {
    const own = things.filter(({ item }) => {
      const at = spots.get(item)
      return face && at && isInFace([at.x, at.y], face)
    })
    const cut = own.length ? cutOut(level, id) : undefined
    if (!cut) return []
    const cell = cellOf(cut, levelIndex, own, Math.min(1, own.length / 10))
    left -= JSON.stringify(cell).length
    return left < 0 ? [] : [cell]
  })
}
