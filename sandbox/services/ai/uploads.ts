import { existsSync, readFileSync } from 'node:fs'

import type { World } from '../World'
import { refuse } from '../answers'

/**
 * Pictures that the app uploads to have them analysed. Each has a secret address of its own, and knowing it is enough
 * to write there.
 */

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
