import { existsSync, readdirSync, statSync } from 'node:fs'
import { dirname, join } from 'node:path'

import type { World } from './World'
import { refuse } from './answers'
import { madeBy } from './projects/allowance'

/**
 * The most bytes that the files of one user may take: hours of film, or thousands of pictures. On a full disk nobody
 * could save anything.
 */
const most = 5 * 2 ** 30
/** What each file counts at least, since many small ones take long to look through. */
const least = 2 ** 20

/** Where a project keeps the pictures of this user's proposals. */
export const proposalPictures = (userId: number) => `images/proposals/${userId}`

/** Whose proposal the picture at this path belongs to. Older ones don't tell. */
export const proposalAuthor = (path: string) => {
  const [, userId] = /^images\/proposals\/(\d+)\//.exec(path) ?? []
  return userId ? Number(userId) : undefined
}

/** Refuses files with which their user would fill the disk. */
export function checkDiskShare(world: World, userId: number, growth: number) {
  const { projects, userProducts, communityMedias, intents } = world.data
  const folders = new Map(projects.map(({ projectID, projectUUID }) => [projectID, world.path('uploads', projectUUID)]))
  const own = madeBy(world.data, userId)
  const taken = new Set([
    ...own.projects.map(({ projectID }) => folders.get(projectID) ?? ''),
    ...own.medias.map(({ projectID, path }) => join(folders.get(projectID) ?? '', dirname(path))),
    ...userProducts
      .filter(other => other.userId === userId)
      .map(({ nk3UUID }) => world.path('uploads', 'products', nk3UUID)),
    ...intents
      .filter(({ userID }) => userID === userId)
      .map(({ projectID }) => join(folders.get(projectID) ?? '', proposalPictures(userId))),
  ])
  const packages = communityMedias.filter(other => other.userId === userId).map(({ size = 0 }) => Math.max(least, size))
  if ([...packages, ...[...taken].map(sizeOf)].reduce((sum, size) => sum + size, growth) > most)
    refuse(413, { message: 'Your files take too much room here already' })
}

/** Without the folders in it. A file that lies in several folders takes its room once. */
const sizeOf = (folder: string): number =>
  existsSync(folder)
    ? readdirSync(folder)
        .map(name => statSync(join(folder, name)))
        .reduce((sum, file) => sum + (file.isFile() ? Math.max(least, file.size / file.nlink) : 0), 0)
    : 0
