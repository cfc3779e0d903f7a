import { existsSync } from 'node:fs'

/**
 * Photographed rooms that a camera walks through: how far it goes ahead and to the right, in metres.
 * `tools/pictures/films.ts` makes them.
 */
export const walks: { room: string; ahead: number; aside: number }[] = [
  { room: 'ribbonWindow-midcenturymodern', ahead: 0.9, aside: 0.7 },
  { room: 'gardenCorner-tropical', ahead: 0.7, aside: -0.8 },
  { room: 'bayTable-traditional', ahead: 1, aside: 0.6 },
]

export const filmOf = (room: string) => `videos/${room}.mp4`

/** Whether the film of a room was made. */
export const isFilmed = (room: string) => existsSync(new URL(filmOf(room), import.meta.url))
