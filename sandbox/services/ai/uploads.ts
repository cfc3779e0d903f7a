import { existsSync, readFileSync } from 'node:fs'

import type { World } from '../World'
import { refuse } from '../answers'

/** Pictures that the app sends to be looked at, each to an address of its own: who knows it may write there. */

export const addressFor = (world: World, uuid: string, region = 'whole') =>
  `${world.origins.ai}/uploads/${uuid}/${region}`

export const uploadFile = (world: World, uuid: unknown, region = 'whole') =>
  typeof uuid === 'string' && /^[\w-]+$/.test(`${uuid}${region}`)
    ? world.path('uploads', 'seen', `${uuid}.${region}`)
    : refuse(400)

export function uploadedPicture(world: World, uuid: unknown, region?: string) {
  const file = uploadFile(world, uuid, region)
  return existsSync(file) ? readFileSync(file) : refuse(404)
}
