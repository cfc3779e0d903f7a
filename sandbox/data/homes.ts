import { existsSync, readFileSync } from 'node:fs'

import type { PhotoMap } from './photos'
import { seedPlan } from './plans'
import type { Camera } from './rooms'

/**
 * Rooms of whole homes that were photographed. The projects of these homes come first in the lists. Plan, level, room,
 * and where the camera stands and looks (metres).
 */
const views: [
  plan: string,
  level: number,
  room: string,
  eye: [number, number],
  at: [number, number],
  lens: number,
  sun: number,
][] = [
  ['family-1', 0, 'Living room', [1.5, 4.4], [4.95, 2.2], 20, 215],
  ['family-1', 0, 'Dining room', [10.15, 3.8], [7.4, 1.1], 18, 280],
  ['family-1', 0, 'Kitchen', [13.4, 3.8], [12, 0.6], 23, 280],
  ['family-1', 0, 'Bedroom', [3.9, 6.15], [1.2, 7.85], 23, 150],
  ['house-2', 0, 'Living room', [1.5, 1.9], [4, 4.9], 21, 265],
  ['house-2', 0, 'Kitchen', [6.9, 0.4], [9.5, 2.35], 21, 265],
  ['house-2', 1, 'Bedroom', [0.45, 2.7], [3.8, 1.45], 23, 215],
  ['family-90', 0, 'Living room', [1.5, 4.4], [4.95, 2.2], 20, 215],
  ['family-90', 0, 'Bedroom', [3.3, 6.3], [1.2, 8.2], 20, 215],
  ['flat-93', 0, 'Living room', [0.6, 4.55], [4.3, 1.2], 21, 215],
]

export const homeShots = () =>
  views.flatMap(([plan, number, name, eye, at, lens, sun]) => {
    const level = seedPlan(plan).levels.find(({ levelNumber }) => levelNumber === number),
      room = level?.rooms.find(other => other.name === name)
    if (!level || !room) return []
    const camera: Camera = { eye: [...eye, 1.3], at: [...at, 1.08], lens, shape: 'wide' }
    // the sun comes in through the room's own windows
    const doc = { levels: [{ ...level, light: { azimuth: (sun * Math.PI) / 180, polarAngle: 1.05 } }] }
    return [
      {
        id: `${plan} ${name}`,
        file: `homes/${plan}-${name.toLowerCase().replace(' ', '-')}.webp`,
        doc,
        roomId: room.id,
        type: room.type,
        camera,
        hour: 'morning' as const,
        outside: 'garden' as const,
      },
    ]
  })

/** The living room of the first project can be looked at all around. */
export function homePanorama() {
  const [shot] = homeShots(),
    eye: Camera['eye'] = [2.7, 3.4, 1.4]
  return {
    shot,
    camera: { ...shot.camera, eye, at: [2.7, 0, 1.4] as Camera['at'] },
    file: 'panoramas/family-1-living-room.webp',
  }
}

/** The photograph of a room, when there is one, and where its things are seen. */
export function homePhotoOf(roomId: string) {
  known ??= new Map(
    homeShots().flatMap(({ roomId: id, file }) => {
      const map = file.replace('.webp', '.json')
      return isThere(file) && isThere(map)
        ? [[id, { file, things: (JSON.parse(readFileSync(new URL(map, import.meta.url), 'utf8')) as PhotoMap).things }]]
        : []
    }),
  )
  return known.get(roomId)
}
export const isThere = (file: string) => existsSync(new URL(file, import.meta.url))

let known: Map<string, { file: string; things: PhotoMap['things'] }> | undefined
