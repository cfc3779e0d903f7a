import { existsSync, readFileSync } from 'node:fs'

import type { Spot } from './models'
import { roomShots, type RoomShot } from './rooms'

export interface Photo {
  shot: RoomShot
  file: string
  things: Spot[]
}
/** Kept beside each photograph: the mark of the plan that it shows, how it was taken, and where its things are seen. */
export interface PhotoMap {
  plan: string
  way?: number
  things: Spot[]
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
