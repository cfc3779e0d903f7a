import { existsSync, readFileSync } from 'node:fs'
import { z } from 'zod'

import type { World } from '../World'
import { checked, refuse } from '../answers'
import { keepLatest } from '../files'

/**
 * Pictures that the app uploads to have them analysed. Each has a secret address of its own, and knowing it is enough
 * to write there.
 */

export const addressFor = (world: World, uuid: string, user: number | undefined, region = 'whole') =>
  `${world.origins.ai}/uploads/${uuid}/${region}${user === undefined ? '' : `?from=${world.seal(user, 'upload', uuid)}`}`

/** The user to whom an address was given: the upload carries no token. */
export function senderOf(world: World, uuid: string, from?: string): number | undefined {
  const user = world.holderOf(from, 'upload', uuid)
  return user === undefined ? undefined : Number(user)
}

/** The name of a picture, or of a part of one. It becomes the name of a file. */
export const UploadName = z.string().regex(/^[\w-]{1,100}$/)

export const uploadFile = (world: World, uuid: string, region = 'whole') =>
  world.path('uploads', 'seen', `${checked(UploadName, uuid)}.${checked(UploadName, region)}`)

export function uploadedPicture(world: World, uuid: string, region?: string) {
  const file = uploadFile(world, uuid, region)
  return existsSync(file) ? readFileSync(file) : refuse(404)
}

/** In bytes. */
const mostKept = 2 ** 30
const leastCounted = mostKept / 200

/** The app asks about a picture as soon as it is here: only the latest are kept, 200 of usual size. */
export const forgetOldest = (world: World) =>
  keepLatest(world.path('uploads', 'seen'), mostKept, size => Math.max(size, leastCounted))
