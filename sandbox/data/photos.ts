import { existsSync, readFileSync } from 'node:fs'

import type { PictureMap } from './models'
import { roomShots, type RoomShot } from './rooms'

/**
 * What the tool that takes photographs leaves for each room: `photos/{id}.webp`, and `photos/{id}.json` with where each thing
 * stands in the picture. The seed makes a project of every room that has both.
 */
export interface Photo extends PictureMap { shot: RoomShot; file: string }

const pathOf = (name: string) => new URL(`photos/${name}`, import.meta.url)

let known: Photo[] | undefined

export function photos(): Photo[] {
  known ??= roomShots().flatMap(shot => {
    const file = `${shot.id}.webp`
    const map = pathOf(`${shot.id}.json`)
    return existsSync(pathOf(file)) && existsSync(map) ? [{ shot, file, ...JSON.parse(readFileSync(map, 'utf8')) as PictureMap }] : []
  })
  return known
}
