import { randomUUID } from 'node:crypto'
import { z } from 'zod'

import type { FrustumCell, HqrResult, Media, MediaMeta } from '../../../app/services/api/types'
import type { Doc } from '../../../engine/plan/types'
import type { World } from '../World'
import { found, Name, partOf, refuse } from '../answers'
import { checkDiskShare } from '../diskShare'
import { pictureIn } from '../pictures'
import { checkAllowance } from './allowance'
import { addressFor, coverPath } from './covers'
import type { StoredMedia, StoredProject, User } from '../records'
import { loadPlan } from './projectRecords'
import { mayChange } from './rights'

/** The media as it is sent to this reader. */
export const mediaRecord = (world: World, media: StoredMedia, reader?: number): Media => {
  const { id, creationDate, name, typeMediaID, metadata } = media
  const url = addressFor(world, addressOf(world, media), reader)
  return { id, creationDate, name, typeMediaID, metadata, url, status: statusOf(media) }
}

export const findMedia = (world: World, id: string | number) =>
  found(world.data.medias.find(media => String(media.id) === String(id)))

export const projectOf = (world: World, { projectID }: StoredMedia) =>
  found(world.data.projects.find(project => project.projectID === projectID))

function addressOf(world: World, media: StoredMedia) {
  return `${world.origins.storage}/data/rovelleProjects/${projectOf(world, media).projectUUID}/${media.path}`
}

const statusOf = ({ status, readyAt }: StoredMedia) =>
  status === 'processing' && readyAt && readyAt < Date.now() ? 'success' : status

// ---- Uploads ----

/** How long (ms) an uploaded picture is listed as being processed, as if it were still being rendered. */
const processingTime = 3000
/** Files that the metadata of a 360° view or a video names; `picture` and `video` are the media itself. */
const fileParts = [
  'picture',
  'video',
  'preview',
  'photosphere',
  'gallery',
  'krpanoTour',
  'stereo360Left',
  'stereo360Right',
] as const
/**
 * The record that is sent with a picture. What it shows of the plan isn't taken from there, but worked out from the
 * order.
 */
const Sent = z.object({
  typeMediaID: z.literal([1, 2, 3, 4, 5, 6, 7]),
  name: Name.nullish(),
  /** The level that a plan shows. Its place in `metadata` is the one in the plan that was open. */
  levelUUID: z.string().max(200).optional(),
  metadata: z
    .object({
      levelIndex: z.number().int().min(0).nullish(),
      updateDate: z.iso.datetime().nullish(),
      resolution: z.tuple([z.number(), z.number()]).optional(),
      quality: z.enum(['Low', 'Medium', 'High', 'FourK', 'EightK']).optional(),
      duration: z.number().optional(),
    })
    .nullish(),
})

/**
 * Takes a form with the part `media` (the record as JSON, without `id`) and one part per file: `picture`, or for a 360°
 * view `photosphere`, `gallery`, `krpanoTour`, `stereo360Left` and `stereo360Right`, or for a video `video` and
 * `preview`.
 */
export async function addMedia(
  world: World,
  project: StoredProject,
  { id: userId }: User,
  form: FormData,
): Promise<StoredMedia> {
  const record = partOf(form, 'media', Sent)
  const { typeMediaID } = record
  const isCover = typeMediaID === 5
  if (isCover && project.ownerId !== userId) refuse(403, { message: 'Only the owner can change the cover' })
  const folder = `images/renders/${randomUUID()}`
  const paths: Partial<Record<(typeof fileParts)[number], string>> = {}
  const contents = new Map<string, Uint8Array>()
  for (const part of isCover ? (['picture'] as const) : fileParts) {
    const file = form.get(part)
    if (!(file instanceof File)) continue
    const path = isCover ? coverPath : `${folder}/${part}.${part === 'video' ? 'mp4' : 'jpg'}`
    contents.set(path, part === 'video' ? new Uint8Array(await file.arrayBuffer()) : await pictureIn(file, userId))
    paths[part] = path
  }
  const { picture, video, ...named } = paths
  const path = video ?? picture ?? named.photosphere ?? refuse(400)
  const metadata: MediaMeta | null = record.metadata
    ? { ...record.metadata, ...named, ...(!isCover && { media: path }) }
    : null

  const { medias, projects } = world.data
  // The project may have been deleted, or the user removed from it, while the files were read.
  if (!projects.includes(project)) refuse(404)
  if (!mayChange(project, userId)) refuse(403)
  checkAllowance(world, userId, record)
  checkDiskShare(
    world,
    userId,
    [...contents.values()].reduce((sum, { length }) => sum + length, 0),
  )
  // A damaged plan refuses the picture, before anything is replaced.
  const plan = record.levelUUID ? loadPlan(world, project) : undefined
  const files = [...contents].map(
    ([name, content]) => [world.path('uploads', project.projectUUID, name), content] as const,
  )
  if (isCover) for (const [file, content] of files) world.replaceFile(file, content)
  else world.writeFiles(files)
  const former = isCover
    ? medias.find(media => media.projectID === project.projectID && media.typeMediaID === 5)
    : undefined
  const media: StoredMedia = {
    id: former?.id ?? world.nextId(),
    projectID: project.projectID,
    creationDate: new Date().toISOString(),
    name: record.name ?? null,
    typeMediaID,
    path,
    metadata,
    ...(userId !== project.ownerId && { guestId: userId }),
    views: 0,
    staffPick: false,
    ...([1, 2, 6, 7].includes(typeMediaID)
      ? { status: 'processing', readyAt: Date.now() + processingTime }
      : { status: 'success' }),
  }
  if (record.levelUUID) putOnLevel(media, record.levelUUID, plan ?? { levels: [] })
  if (former) medias[medias.indexOf(former)] = media
  else medias.push(media)
  if (isCover) project.image ??= `/data/rovelleProjects/${project.projectUUID}/${coverPath}`
  return media
}

/** Levels can be added and deleted: the pictures of a project stay with theirs. */
export function keepLevels(world: World, { projectID }: StoredProject, before: Doc, after: Doc) {
  for (const media of world.data.medias)
    if (media.projectID === projectID)
      putOnLevel(media, media.ofDeletedLevel?.id ?? before.levels[media.metadata?.levelIndex ?? -1]?.id, after)
}

/**
 * Pictures name their level by its place in the stored plan. The picture of a level that the plan doesn't have belongs to
 * the whole home, until the level is there.
 */
export function putOnLevel(media: StoredMedia, id: string, { levels }: Doc) {
  const { levelIndex, frustumData } = media.metadata ?? {}
  const place = levels.findIndex(level => level.id === id)
  if (place === (levelIndex ?? -1)) return
  const cells = media.ofDeletedLevel?.cells ?? frustumData?.frustumCells
  media.metadata = { ...media.metadata, levelIndex: place < 0 ? null : place }
  if (place < 0) media.ofDeletedLevel = { id }
  else delete media.ofDeletedLevel
  if (cells) noteCells(media, cells)
}

/** Notes which rooms a picture shows. */
export function noteCells(media: StoredMedia, cells: FrustumCell[]) {
  const { ofDeletedLevel, metadata } = media
  const frustumCells = ofDeletedLevel
    ? []
    : cells.map(cell => ({ ...cell, levelIndex: metadata?.levelIndex ?? cell.levelIndex }))
  if (ofDeletedLevel) ofDeletedLevel.cells = cells
  media.metadata = { ...metadata, frustumData: { frustumCells } }
}

/** The published pictures of all projects, newest first. */
export const published = (world: World) =>
  world.data.medias
    .filter(media => media.isPublished && statusOf(media) === 'success')
    .sort((a, b) => b.creationDate.localeCompare(a.creationDate) || b.id - a.id)

export const roomCellOf = ({ metadata }: StoredMedia): FrustumCell | undefined =>
  metadata?.frustumData?.frustumCells.find(({ type }) => type === 'Room')

export const roomOf = (world: World, media: StoredMedia) =>
  projectOf(world, media)
    .metadata?.levels.flatMap(({ rooms }) => rooms)
    .find(({ id }) => id === media.roomId)

export const roomTypeOf = (world: World, media: StoredMedia) => Number(roomOf(world, media)?.typeID)

/** The result of a search for rooms to furnish like, for one picture. */
export const hqrResult = (world: World, media: StoredMedia): HqrResult => ({
  hqr: String(media.id),
  projectId: media.projectID,
  renderedImageId: media.id,
  renderedImageUrl: addressOf(world, media),
  area: roomOf(world, media)?.areaFloor ?? 0,
  roomVector: roomCellOf(media)?.roomVector ?? '',
  autoFurnishCapability: roomCellOf(media)?.autoFurnishCapability ?? 0,
})
