import { Furnishing } from './Furnishing'
import { digest } from './ids'
import type { Interior } from './interiors'
import type { Hour, Layout, Shape } from './layouts/layout'
import { layouts } from './layouts/layouts'
import type { Doc, Level } from '../../engine/plan/types'

/**
 * Furnished rooms that the feed shows. Each is a plan like any other, and its picture a photograph of that plan:
 * `npx tsx tools/pictures/rooms.ts` takes those that are missing or show an older plan.
 */
export interface RoomShot {
  id: string
  interior: Interior
  /** As the app numbers rooms. */
  type: number
  name: string
  doc: Doc
  roomId: string
  camera: Camera
  hour: Hour
  outside: Interior['outside']
}

/** Metres in the room's own measure; the camera stands level and looks towards `at`. */
export interface Camera {
  eye: [number, number, number]
  at: [number, number, number]
  lens: number
  shape: Shape
}

/** The mark of a plan, kept with its photograph: a different mark means that the plan has changed since. */
export const markOf = ({
  doc,
  camera,
  hour,
  outside,
}: Pick<RoomShot, 'doc' | 'hour' | 'outside'> & { camera: object }) =>
  digest(JSON.stringify([doc, camera, hour, outside])).slice(0, 16)

const hours: Record<Hour, { polar: number; turn: number }> = {
  morning: { polar: 1.02, turn: 8 },
  noon: { polar: 0.85, turn: 0 },
  evening: { polar: 1.25, turn: -12 },
}

let made: RoomShot[] | undefined

/** All rooms to photograph, well mixed. Each stays the same whatever other rooms are added. */
export const roomShots = (): RoomShot[] =>
  (made ??= Object.entries(layouts)
    .flatMap(([name, layout]) =>
      layout.interiors.split(' ').map(interior => ({ id: `${name}-${interior}`, layout, interior })),
    )
    .sort((a, b) => numberOf(a.id) - numberOf(b.id))
    .map(({ id, layout, interior }) => shotOf(id, layout, interior)))

const numberOf = (id: string) => parseInt(digest(id).slice(0, 6), 16)

export function shotOf(id: string, layout: Layout, style: string): RoomShot {
  const n = numberOf(id)
  const { type, name, size, open, shape = 'wide', furnish } = layout,
    hour = layout.hour ?? (['morning', 'noon', 'evening'] as const)[n % 3],
    mirrored = n % 2 === 1
  // no two rooms of one layout are quite alike
  const f = new Furnishing(id, style, type, name, { ...size, height: size.height + (n % 3) * 0.05 }, mirrored, open)
  const { eye, at, lens, sun } = furnish(f, n)
  const swap = ([x, y, z]: [number, number, number]): [number, number, number] => [mirrored ? size.width - x : x, y, z]
  const camera: Camera = { eye: swap(eye), at: swap(at), lens, shape }
  const angle = ((mirrored ? 180 - sun : sun) + hours[hour].turn) * (Math.PI / 180)
  const light: Level['light'] = { azimuth: angle, polarAngle: hours[hour].polar }
  const mm = ([x, y, z]: [number, number, number]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
  const level = f.level({ eye: mm(camera.eye), sight: mm(camera.at) }, light)
  return {
    id,
    interior: f.interior,
    type,
    name,
    doc: { levels: [level] },
    roomId: level.rooms[0].id,
    camera,
    hour,
    outside: layout.outside ?? f.interior.outside,
  }
}
