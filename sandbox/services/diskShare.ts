import { readdirSync, statSync } from 'node:fs'
import { dirname, join } from 'node:path'

import type { World } from './World'
import { refuse } from './answers'
import { madeBy } from './projects/allowance'
import type { MediaMeta } from '../../app/services/api/types'
import { digest } from '../data/ids'

/**
 * The most bytes that the files of one user may take: hours of film, or thousands of pictures. On a full disk nobody
 * could save anything.
 */
const most = 5 * 2 ** 30
const unit = 2 ** 20

/** The room that a file counts, in whole units: many small ones take long to look through. */
export const roomFor = (bytes: number) => Math.max(1, Math.ceil(bytes / unit)) * unit

/** Where a project keeps the pictures of this user's proposals. */
export const proposalPictures = (userId: number) => `images/proposals/${userId}`

/** Whose proposal the picture at this path belongs to. Older ones don't tell. */
export const proposalAuthor = (path: string) => {
  const [, userId] = /^images\/proposals\/(\d+)\//.exec(path) ?? []
  return userId ? Number(userId) : undefined
}

const communityParts = ['zip', 'picture', 'preview'] as const

/** Where a part of a package or portrait lies that somebody has sent to the community. */
export const communityFile = (world: World, uri: string, part: (typeof communityParts)[number]) =>
  world.path('uploads', 'community', `${digest(uri).slice(0, 24)}.${part}`)

export const portraitOf = (userId: number) => `avatar-${userId}`

/**
 * Refuses files with which their user would fill the disk.
 *
 * Whatever lies in the folder of a project counts for its owner, whether a record names it or not, except for the
 * folders in which guests keep what they add there: those count for the guests. Products and what was sent to the
 * community count for their makers.
 */
export function checkDiskShare(world: World, userId: number, growth: number) {
  const { projects, userProducts, communityMedias } = world.data
  const own = madeBy(world.data, userId)
  const guests = foldersOfGuests(world)
  const foldersOfOthers = new Set(guests.filter(guest => guest.userId !== userId).map(({ folder }) => folder))
  const sent = communityMedias.filter(other => other.userId === userId).map(({ uri }) => uri)
  const taken = [
    ...projects.filter(({ ownerId }) => ownerId === userId).map(project => world.path('uploads', project.projectUUID)),
    ...new Set(guests.filter(guest => guest.userId === userId).map(({ folder }) => folder)),
    ...userProducts
      .filter(other => other.userId === userId)
      .map(({ nk3UUID }) => world.path('uploads', 'products', nk3UUID)),
    ...[...sent, portraitOf(userId)].flatMap(uri => communityParts.map(part => communityFile(world, uri, part))),
  ].map(path => sizeOf(path, foldersOfOthers))
  // What is still being made takes its room later.
  const ordered = own.medias.filter(({ order }) => order).map(({ metadata }) => roomForOrder(metadata))
  if ([...taken, ...ordered].reduce((sum, size) => sum + size, growth) > most)
    refuse(413, { error: { id: 'account_full' } })
}

/** How large the files of an order will be at most, roughly: a picture takes as much as a second of film. */
export const roomForOrder = (media: MediaMeta | null) =>
  ((media?.duration ?? 1000) / 1000) * (media?.resolution ?? [0, 0]).reduce((width, height) => width * height) * 0.4

/** The folders that guests have in the projects of others. */
function foldersOfGuests(world: World): { userId: number; folder: string }[] {
  const { projects, medias } = world.data
  const folders = new Map(projects.map(({ projectID, projectUUID }) => [projectID, world.path('uploads', projectUUID)]))
  return [
    ...projects.flatMap(({ projectID, collaborators }) =>
      collaborators.map(({ userId }) => ({
        userId,
        folder: join(folders.get(projectID) ?? '', proposalPictures(userId)),
      })),
    ),
    ...medias.flatMap(({ projectID, guestId, path }) =>
      guestId === undefined ? [] : [{ userId: guestId, folder: join(folders.get(projectID) ?? '', dirname(path)) }],
    ),
  ]
}

/** The room that a file or folder takes, without these folders. A file that lies in several folders takes it once. */
function sizeOf(path: string, without: ReadonlySet<string>): number {
  const file = without.has(path) ? undefined : statSync(path, { throwIfNoEntry: false })
  if (!file) return 0
  return file.isDirectory()
    ? readdirSync(path).reduce((sum, name) => sum + sizeOf(join(path, name), without), 0)
    : roomFor(file.size / file.nlink)
}
