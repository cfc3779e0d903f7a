import { byId } from './contents'
import { isOnRoom } from '../cut'
import type { P } from '../geometry'
import { roomFaces } from '../outline'
import { roomAt } from '../rooms'
import type { Item, Level, Room } from '../types'

/** Whether what comes of two versions can be trusted, whatever has made it. */
export function isSound(versions: [Level, Level], joined: Level): boolean {
  // A wall whose neighbour has gone tells that a room was moved away from it.
  const known = new Set(versions.flatMap(looseEnds))
  return keepsThings(versions, joined) && looseEnds(joined).every(corner => known.has(corner))
}

/** Whether each thing of a joined level is in a room in which one of the versions that know it has it. */
export function keepsThings(versions: Level[], joined: Level): boolean {
  const faces = roomFaces(joined)
  const isThere = (room: Room | undefined, level: Level, thing: Item) => {
    const left = roomOf(level, thing)
    // The other version may have opened or removed that room, or made this one.
    if (!left || left.id === room?.id || !faces.has(left.id)) return true
    return room !== undefined && !roomFaces(level).has(room.id)
  }
  const known = versions.map(({ items }) => byId(items))
  return joined.items.every(item => {
    const room = roomOf(joined, item)
    const found = versions.flatMap((level, i) => {
      const thing = known[i].get(item.id)
      return thing ? isThere(room, level, thing) : []
    })
    return !found.length || found.includes(true)
  })
}

function roomOf(level: Level, { pos }: Item): Room | undefined {
  const place: P = [pos.x, pos.y]
  // A new wall may stand on a carpet.
  return roomAt(level, place) ?? level.rooms.find(room => isOnRoom({ ...level, room }, place))
}

/** The corners in which a wall ends in the open. */
function looseEnds({ walls }: Level): string[] {
  const ends = new Map<string, number>()
  for (const { from, to } of walls) for (const end of [from, to]) ends.set(end, (ends.get(end) ?? 0) + 1)
  return [...ends].flatMap(([corner, count]) => (count === 1 ? [corner] : []))
}
