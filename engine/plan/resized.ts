import { backInto } from './aside'
import { add, rotate } from './geometry'
import { isInFace, roomFaces } from './outline'
import { nearestSide } from './place'
import type { Item, Level } from './types'
import type { Standing } from '../furniture/types'

/**
 * A piece with another size. A back near a wall stays where it is, and a side that would get into a wall moves out of it.
 * What hangs from the ceiling still hangs there, and nothing on a wall gets through the ceiling.
 */
export function resized(level: Level, item: Item, size: Item['size'], place: Standing): Item {
  if (size.x === item.size.x && size.y === item.size.y && size.z === item.size.z) return item
  const { pos, angle } = item
  const z = place === 'ceiling' ? Math.max(0, pos.z + item.size.z - size.z) : pos.z
  const back = add([pos.x, pos.y], rotate([0, -item.size.y / 2], angle))
  const by = nearestSide(level, back, 100) ? (size.y - item.size.y) / 2 : 0
  const [x, y] = add([pos.x, pos.y], rotate([0, by], angle))
  const next = { ...item, pos: { x, y, z }, size }
  const face = [...roomFaces(level).values()].find(f => isInFace([pos.x, pos.y], f))
  // What stood in a wall before is meant to.
  const free = face && backInto(face, item) === item ? backInto(face, next) : next
  return isHung(place) ? hungUnder(free, level.height) : free
}

/** Nothing bears what hangs from the ceiling or on a wall. */
export const isHung = (place: Standing) => place === 'ceiling' || place === 'wall'

/** What hangs, below a ceiling of this height: lower on its wall, and if it must be, lower itself. */
export function hungUnder(item: Item, ceiling: number): Item {
  const height = Math.min(item.size.z, ceiling)
  const z = Math.min(item.pos.z, ceiling - height)
  if (height === item.size.z && z === item.pos.z) return item
  return { ...item, pos: { ...item.pos, z }, size: { ...item.size, z: height } }
}
