import { existsSync } from 'node:fs'
import sharp from 'sharp'

import { interiors } from '../../sandbox/data/interiors'
import { roomShots } from '../../sandbox/data/rooms'

/**
 * Cuts the pictures that ship with the app out of the photographs of rooms. A room that has no photograph yet leaves
 * the picture as it is.
 *   node tools/pictures/app.mjs
 */
const photographs = new URL('../../sandbox/data/photographs/', import.meta.url).pathname
const out = new URL('../../app/assets/images/source/png/', import.meta.url).pathname

/** File, room, size, and the part of the photograph: its left and top edge and its width, in fractions. */
type Cut = [file: string, room: string, width: number, height: number, left?: number, top?: number, part?: number]
const cuts: Cut[] = [
  ['Onboarding1', 'sofaWall-contemporary', 1000, 1000, 0.2], ['Onboarding2', 'cornerLight-bohochic', 1000, 1000, 0.16], ['Onboarding3', 'islandKitchen-modernfarmhouse', 1000, 1000, 0.2],
  ['OnboardingAF1', 'gardenView-midcenturymodern', 1000, 1000, 0.1], ['OnboardingAF2', 'bedWall-scandinavian', 1000, 1000, 0.17], ['whatsNewVisual', 'readingWall-coastal', 1280, 720],
  ['catalog/livingroom', 'sofaWall-tropical', 720, 480], ['catalog/bedroom', 'bedWall-scandinavian', 720, 480], ['catalog/kitchen', 'islandKitchen-modernfarmhouse', 720, 480], ['catalog/bathroom', 'tubRoom-minimalist', 720, 480],
  ['catalog/dinningroom', 'longTable-mediterranean', 720, 480], ['catalog/office', 'deskWall-industrial', 720, 480], ['catalog/babykids', 'playRoom-scandinavian', 720, 480], ['catalog/entertainment', 'gameRoom-midcenturymodern', 720, 480],
  ['catalog/outdoor', 'terrace-contemporary', 720, 480], ['catalog/paint', 'bedWall-scandinavian', 720, 480, 0.05, 0.1, 0.5], ['catalog/wallpaper', 'sofaWall-tropical', 720, 480, 0.3, 0.05, 0.45],
  ['catalog/tiles', 'islandKitchen-modernfarmhouse', 720, 480, 0.1, 0.12, 0.45], ['catalog/flooring', 'islandKitchen-modernfarmhouse', 720, 480, 0, 0.68, 0.32],
]
const shots = roomShots(), taken = (id: string) => existsSync(`${photographs}${id}.webp`)
for (const { id } of interiors) {
  const shot = shots.find(s => s.interior.id === id && taken(s.id))
  if (shot) cuts.push([`filters_style/${id}`, shot.id, 480, 480, 0.17])
}

for (const [file, room, width, height, left, top = 0, part] of cuts) {
  if (!taken(room)) {
    console.log(`${file}: waits for ${room}`)
    continue
  }
  const picture = sharp(`${photographs}${room}.webp`), { width: w, height: h } = await picture.metadata()
  // without a part: as much as fits
  const wide = part ? part * w : Math.min(w, (h * width) / height), high = (wide * height) / width
  const x = Math.round(Math.min(w - wide, left === undefined ? (w - wide) / 2 : left * w)), y = Math.round(Math.min(h - high, top * h))
  await picture.extract({ left: x, top: y, width: Math.floor(wide), height: Math.floor(high) }).resize(width, height).webp({ quality: 80, smartSubsample: true }).toFile(`${out}${file}.webp`)
}
