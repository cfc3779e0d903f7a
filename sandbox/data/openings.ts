import type { CatalogProduct } from './catalog'
import { sizeOf } from './furnish'
import { refOf } from './products'
import { newId } from '../../engine/plan/ids'
import { outlineOf, roomFaces, type Side } from '../../engine/plan/outline'
import { isOutdoor } from '../../engine/plan/rooms'
import type { Level, Opening, Room } from '../../engine/plan/types'

/** Chooses a product of one of these types for a place; the same place always gets the same one. */
export type ChooseProduct = (types: number[], place: string) => CatalogProduct | undefined

const [bathroom, dining, hallway, kitchen] = [3, 7, 11, 12]

/** A piece of wall, with the rooms on its two sides. */
interface Border {
  side: Side
  length: number
  rooms: Room[]
}

/** Doors that join all rooms of a level, one to the street, and windows. */
export function openingsOf(level: Level, choose: ChooseProduct): Opening[] {
  const owner = new Map([...roomFaces(level)].map(([id, face]) => [face, level.rooms.find(room => room.id === id)]))
  const borders = [...outlineOf(level).walls.values()].flatMap(({ axis, sides: [side] }): Border[] => {
    const rooms = [side, side.other].flatMap(({ face }) => (face && owner.get(face)) ?? [])
    return side.wall.kind === 'wall' ? [{ side, length: axis.length, rooms }] : []
  })
  const doors = joining(borders.filter(({ rooms }) => rooms.filter(isIndoor).length === 2))
  const outer = borders.filter(({ rooms }) => rooms.filter(isIndoor).length === 1)
  const entrance = level.levelNumber === 0 && outer.find(({ rooms }) => rooms.some(({ type }) => type === hallway))

  const place = ({ side, length }: Border, product: CatalogProduct | undefined, altitude = 0): Opening[] => {
    const size = product && sizeOf(product)
    if (!size || size.width * 1000 > length - 500) return []
    return [
      {
        id: newId(),
        product: refOf(product),
        wall: side.wall.id,
        at: length / 2,
        width: size.width * 1000,
        height: size.height * 1000,
        altitude,
        wallSide: 1,
        openingSide: 1,
        values: {},
      },
    ]
  }
  return borders.flatMap(border => {
    if (doors.has(border)) return place(border, choose([244], 'door'))
    if (border === entrance) return place(border, choose([240], 'front door'))
    if (!outer.includes(border) || level.levelNumber < 0) return []
    if (border.rooms.length === 2) return place(border, choose([389, 388], 'patio door'))
    const [room] = border.rooms
    if (room.type !== bathroom) return place(border, choose([252], 'window'), 900)
    // A shower needs a wall without a window, so bathrooms get only one window.
    return outer.find(({ rooms }) => rooms.includes(room)) === border ? place(border, choose([251], 'window'), 900) : []
  })
}

const isIndoor = ({ type }: Room) => !isOutdoor(type)

/**
 * Chooses the borders that get a door. Rooms open to the hall, and the kitchen to the dining room; a room that can't be
 * reached so gets a door to a neighbour.
 */
function joining(borders: readonly Border[]): ReadonlySet<Border> {
  const rank = ({ rooms }: Border) => {
    const types = rooms.map(({ type }) => type)
    if (types.includes(hallway)) return 0
    return types.includes(dining) && types.includes(kitchen) ? 1 : types.includes(bathroom) ? 3 : 2
  }
  const doors = new Set<Border>()
  const pairs = new Set<string>()
  const reach = new Map<Room, Set<Room>>()
  const reached = (room: Room) => reach.get(room) ?? new Set([room])
  const wide = borders.filter(({ length }) => length > 1500)
  for (const border of wide.toSorted((a, b) => rank(a) - rank(b))) {
    const [one, two] = border.rooms
    const pair = [one.id, two.id].sort().join()
    if (pairs.has(pair) || (rank(border) > 1 && reached(one).has(two))) continue
    pairs.add(pair)
    doors.add(border)
    const all = new Set([...reached(one), ...reached(two)])
    for (const room of all) reach.set(room, all)
  }
  return doors
}
