import { directionAt, pointAt } from './geometry'
import { isSolid, outlineOf } from './outline'
import { footprint, isOver, overlap, snapToWalls } from './place'
import { quarterTurned } from './snap'
import { bearerOf } from './standing'
import type { Item, Level } from './types'

/**
 * A piece turned on the spot. Out of walls in which it would stand then, it moves as when it is pushed there; undefined
 * where it has no room between them, or would leave the table that it stands on.
 */
export function turnedTo(level: Level, item: Item, angle: number): Item | undefined {
  const turned = snapToWalls(level, { ...item, angle }, 0)
  const bearer = bearerOf(level.items, item)
  const hasLeft = bearer && !isOver([turned.pos.x, turned.pos.y], bearer)
  return hasLeft || (isInWall(level, turned) && !isInWall(level, item)) ? undefined : turned
}

/** After a tap on the handle for turning: a quarter on, or as many as it takes to have room. */
export function turnedOn(level: Level, item: Item): Item {
  const first = quarterTurned(item.angle)
  const ways = [first, first - Math.PI / 2, first - Math.PI]
  return ways.map(angle => turnedTo(level, item, angle)).find(turned => turned !== undefined) ?? item
}

const isInWall = (level: Level, item: Item) =>
  [...outlineOf(level).walls.values()].some(({ axis, sides: [{ wall }] }) => {
    const [[x, y], [dx, dy]] = [pointAt(axis, 0.5), directionAt(axis, 0.5)]
    const size = { x: axis.length, y: wall.thickness, z: 0 }
    const own = footprint({ pos: { x, y, z: 0 }, size, angle: Math.atan2(dy, dx) })
    return isSolid(wall) && !axis.arc && overlap(own, footprint(item))
  })
