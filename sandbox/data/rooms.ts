import { Furnishing } from './furnishing'
import type { Interior } from './interiors'
import { layouts, nook, type Layout } from './layouts'
import type { Doc, Level } from '../planner/model/types'

/**
 * Furnished rooms that the feed shows. Each is a plan like any other, and its picture a photograph of that plan:
 * `npx tsx tools/pictures/rooms.ts` takes the missing ones.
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
}

/** Metres in the room's own measure; the camera stands level and looks towards `at`. */
export interface Camera { eye: [number, number, number]; at: [number, number, number]; lens: number; shape: 'wide' | 'tall' | 'square' }
export type Hour = 'morning' | 'noon' | 'evening'

interface Plan { layout: keyof typeof layouts; interior: string; hour?: Hour; shape?: Camera['shape'] }

/**
 * In the order in which they are photographed: some of everything and every style first, then mostly living rooms.
 * Only append: a room's place in the list decides how it varies, and its picture must stay a picture of it.
 */
const plans: Plan[] = `
sofaWall contemporary|bedWall scandinavian|cornerLight bohochic|islandKitchen modernfarmhouse|gardenView midcenturymodern|longTable mediterranean|tubRoom minimalist|readingWall coastal
deskWall industrial|fireside traditional|playRoom scandinavian|sofaWall tropical|cornerLight artdeco|gardenView modern|readingWall bohemian|sofaWall hollywoodregency|bedWindow ethnic
gameRoom midcenturymodern|entrance modernfarmhouse|sofaWall scandinavian|gardenView minimalist|islandKitchen contemporary|cornerLight mediterranean|fireside contemporary|longTable scandinavian|tubRoom tropical
sofaWall bohemian|bedWall artdeco|readingWall modern|gardenView coastal|islandKitchen coastal|deskWall contemporary|sofaWall ethnic|cornerLight scandinavian|bedWindow minimalist|fireside modernfarmhouse
longTable bohemian|gardenView industrial|tubRoom artdeco|readingWall scandinavian|sofaWall traditional|bedWall tropical|cornerLight contemporary|islandKitchen industrial|playRoom coastal|sofaWall midcenturymodern
cornerLight modern|entrance artdeco|bedWindow traditional|readingWall ethnic|longTable industrial|gardenView bohochic|sofaWall minimalist|gardenView tropical|bedWall modern|tubRoom mediterranean
islandKitchen midcenturymodern|cornerLight modernfarmhouse|deskWall midcenturymodern|sofaWall modern|readingWall hollywoodregency|fireside hollywoodregency|bedWindow coastal|sofaWall coastal|terrace contemporary|terrace mediterranean`
  .trim().split(/[|\n]/).map(text => {
    const [layout, interior] = text.split(' ')
    return { layout: layout as keyof typeof layouts, interior }
  })

const hours: Record<Hour, { polar: number; turn: number }> = { morning: { polar: 1.02, turn: 8 }, noon: { polar: 0.85, turn: 0 }, evening: { polar: 1.25, turn: -12 } }

export const roomShots = (): RoomShot[] => plans.map((plan, n) => {
  const { type, name, size, open, furnish }: Layout = layouts[plan.layout], id = `${plan.layout}-${plan.interior}`, hour = plan.hour ?? (['morning', 'noon', 'evening'] as const)[n % 3]
  const mirrored = n % 2 === 1
  // no two rooms of one layout are quite alike
  const f = new Furnishing(id, plan.interior, type, name, { ...size, height: size.height + (n % 3) * 0.05 }, mirrored, open)
  // the first dozen are plain rectangles
  const isL = n > 11 && n % 3 === 0 && !open && (type === 15 || type === 4)
  if (isL) f.extend(size.width * 0.62, 1.6)
  const { eye, at, lens, sun } = furnish(f, n)
  if (isL) nook(f, n)
  const swap = ([x, y, z]: [number, number, number]): [number, number, number] => [mirrored ? size.width - x : x, y, z]
  const camera: Camera = { eye: swap(eye), at: swap(at), lens, shape: plan.shape ?? 'wide' }
  const angle = ((mirrored ? 180 - sun : sun) + hours[hour].turn) * (Math.PI / 180)
  const light: Level['light'] = { azimuth: angle, polarAngle: hours[hour].polar }
  const mm = ([x, y, z]: [number, number, number]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
  const level = f.level({ eye: mm(camera.eye), sight: mm(camera.at) }, light)
  return { id, interior: f.interior, type, name, doc: { levels: [level] }, roomId: level.rooms[0].id, camera, hour }
})
