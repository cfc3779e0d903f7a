import { existsSync, readFileSync } from 'node:fs'

import { roomShots, type RoomShot } from './rooms'
import type { SeenItem } from '../../engine/darkroom/pins'

export interface Photo {
  shot: RoomShot
  file: string
  things: SeenItem[]
}
/**
 * The record beside each photograph: the mark of the plan that it shows, how it was taken, and where its things are in
 * the picture.
 */
export interface PhotoMap {
  plan: string
  way?: number
  things: SeenItem[]
}

let known: Photo[] | undefined

/** The rooms that were photographed so far, each with what its picture shows. */
export const photos = (): Photo[] =>
  (known ??= roomShots().flatMap(shot => {
    const file = `photographs/${shot.id}.webp`
    const map = new URL(`photographs/${shot.id}.json`, import.meta.url)
    return existsSync(new URL(file, import.meta.url)) && existsSync(map)
      ? [{ shot, file, things: (JSON.parse(readFileSync(map, 'utf8')) as PhotoMap).things }]
      : []
  }))
