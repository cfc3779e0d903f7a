/*
 * Makes new furniture and openings from product data and finds their first place in a level.
 * Nothing here changes the level: the functions return a record, and adding it is left to the
 * caller. An opening takes two calls, newOpening for its measures and then setIntoWall for its
 * wall and position. Lengths are in millimetres.
 */
import type { Planner } from './Planner'
import { kindOf } from './parameters'
import { build } from '../../furniture/kinds'
import type { ShapeValues } from '../../furniture/types'
import { newId } from '../model/ids'
import { outlineOf, roomFaces } from '../model/outline'
import { againstWall, freePlace, freeSpot, isOver, nearestSide, placeOpening } from '../model/place'
import type { Item, Level, Opening, Room, Thing } from '../model/types'
import type { ProductInfo } from '../view'

/** A piece of furniture where it belongs: standing free, on a wall, under the ceiling or on top of another. */
export function newItem(planner: Planner, level: Level, info: ProductInfo, room?: Room): Item {
  const { x, y } = planner.view.centre()
  const face = room && roomFaces(level).get(room.id)
  // The middle of the view is wanted when no room is given, or when the given room is the current
  // one and holds that point. Otherwise the piece goes to the room's inside point.
  const wanted = room && face && planner.currentRoom()?.id === room.id && roomFaces(level).get(room.id) && isSeen(level, room, [x, y]) ? { x, y } : room ? { x: room.inside[0], y: room.inside[1] } : { x, y }
  const item: Item = { id: newId(), product: info.ref, pos: { ...wanted, z: 0 }, angle: 0, size: info.size, values: {}, ...(shines(info) && { lightOn: false }) }
  const altitude = Number(info.shape?.values.altitude ?? 0)
  switch (kindOf(info)?.place) {
    case 'wall': {
      const wall = nearestSide(level, [wanted.x, wanted.y])
      // An altitude of 0 counts as none given. The middle of the piece then hangs at 1500: one 700
      // high starts at 1150, and one higher than 3000 stands on the floor.
      const hung = { ...item, pos: { ...item.pos, z: altitude || Math.max(0, 1500 - info.size.z / 2) } }
      return wall ? againstWall(hung, wall) : hung
    }
    case 'ceiling':
      // A piece higher than the level would start below the floor, so it is held at 0.
      return { ...item, pos: { ...item.pos, z: Math.max(0, level.height - info.size.z) } }
    case 'top': {
      // Of the pieces under the point that are higher than 200, the one whose top lies highest
      // comes first, so in a stack the new piece lands on the uppermost. It takes over that
      // piece's centre and angle; with nothing below, it looks for a free place.
      const below = level.items.filter(i => isOver([wanted.x, wanted.y], i) && i.size.z > 200).toSorted((a, b) => b.pos.z + b.size.z - a.pos.z - a.size.z).at(0)
      return below ? { ...item, pos: { x: below.pos.x, y: below.pos.y, z: below.pos.z + below.size.z }, angle: below.angle } : freePlace(level, item)
    }
    default:
      return freePlace(level, { ...item, pos: { ...item.pos, z: altitude } })
  }
}

/**
 * Compares with the box around the room's outline, edges excluded. Without a face the lists are
 * empty, the minimum is Infinity, and the answer is false.
 */
const isSeen = (level: Level, room: Room, p: [number, number]) => {
  const face = roomFaces(level).get(room.id)
  const xs = face?.outline.map(q => q[0]) ?? []
  const ys = face?.outline.map(q => q[1]) ?? []
  return p[0] > Math.min(...xs) && p[0] < Math.max(...xs) && p[1] > Math.min(...ys) && p[1] < Math.max(...ys)
}

/**
 * Whether a piece has lights is known from its built form, so it is built here in the 'far'
 * variant just to count them.
 */
const shines = (info: ProductInfo) => {
  const kind = kindOf(info)
  return kind ? build({ kind: kind.id, values: (info.shape?.values ?? {}) as ShapeValues }, 'far').lights.length > 0 : false
}

export function newOpening(info: ProductInfo, size: Partial<Pick<Opening, 'width' | 'height' | 'altitude'>> = {}): Opening {
  const isWindow = /window/i.test(info.shape?.kind ?? '') || windowTags.has(info.typeID ?? 0)
  const height = size.height ?? info.size.z
  // Measures passed in win over those of the product, even when they are 0. A window without any
  // altitude gets its top at 2150: one 1200 high starts at 950, one higher than 2150 at 0. Other
  // openings start at the floor.
  return {
    id: newId(),
    product: info.ref,
    wall: '',
    at: 0,
    width: size.width ?? info.size.x,
    height,
    altitude: size.altitude ?? Number(info.shape?.values.altitude ?? (isWindow ? Math.max(0, 2150 - height) : 0)),
    wallSide: 1,
    openingSide: 1,
    values: {},
  }
}
const windowTags = new Set([251, 252, 253, 254, 255, 256, 308, 309, 573])

/** Sets a door or window into a wall; where that one is full or none is chosen, into the longest free one around the room. */
export function setIntoWall(planner: Planner, level: Level, opening: Opening, selected?: Thing): Opening | undefined {
  const { walls } = outlineOf(level)
  const chosen = selected && (selected.type === 'wall' || selected.type === 'wallSide') ? walls.get(selected.id) : undefined
  if (chosen) {
    const id = chosen.sides[0].wall.id
    // Asks for a spot at the middle of the wall, half its axis length along.
    const at = chosen.sides[0].wall.kind === 'wall' ? freeSpot(level, id, opening, chosen.axis.length / 2) : undefined
    return at === undefined ? undefined : { ...opening, wall: id, at }
  }
  const { x, y } = planner.view.centre()
  return placeOpening(level, opening, [x, y], Infinity)
}
