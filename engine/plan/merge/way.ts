import { placed } from '../cut'
import { add, distance, distanceToAxis, pointAt, rotate, sub, type P } from '../geometry'
import { outlineOf } from '../outline'
import type { RoomCut } from '../types'

/** A room is turned about the first point, which then comes to the second one. */
export interface Way {
  from: P
  to: P
  angle: number
}
export const still: Way = { from: [0, 0], to: [0, 0], angle: 0 }

const follow = ({ from, to, angle }: Way, p: P) => add(rotate(sub(p, from), angle), to)

export function along({ from, to, angle }: Way, cut: RoomCut): RoomCut {
  const [x, y] = sub(to, from)
  return placed({ cut, x, y, angle }, from)
}

/** A round room of the most walls that a proposal may have looks the same from as many sides. */
const mostWays = 300

/** How a room came to its present place; undefined if it has other walls now. */
export function wayBetween(begun: RoomCut, present: RoomCut): Way | undefined {
  const ends = ({ corners }: RoomCut) => corners.map(({ x, y }): P => [x, y])
  const [[first, second], now] = [ends(begun), ends(present)]
  const apart = distance(first, second)
  const ways = now.flatMap(to =>
    now
      .filter(next => next !== to && Math.abs(distance(to, next) - apart) < near)
      .map((next): Way => {
        const [was, is] = [sub(second, first), sub(next, to)]
        return { from: first, to, angle: Math.atan2(is[1], is[0]) - Math.atan2(was[1], was[0]) }
      }),
  )
  const [before, after] = [partsOf(begun), partsOf(present)]
  const inPlace = (way: Way, kind: keyof typeof before) =>
    before[kind].filter(({ id, p }) => {
      const place = follow(way, p)
      return after[kind].some(part => part.id === id && distance(place, part.p) < near)
    }).length
  // A room may look the same from several sides. Its walls tell how it was turned, if they all kept their ids: beside
  // other rooms, or merged before, it has some new ones. Then doors and windows tell, and at last furniture.
  const [way] = [still, ...ways.slice(0, mostWays)]
    .filter(way => isBuiltAlike(along(way, begun), present))
    .map(way => ({
      way,
      walls: Number(inPlace(way, 'walls') === begun.walls.length),
      openings: inPlace(way, 'openings'),
      items: inPlace(way, 'items'),
      turn: Math.abs(Math.sin(way.angle / 2)),
    }))
    .sort((a, b) => b.walls - a.walls || b.openings - a.openings || b.items - a.items || a.turn - b.turn)
  return way?.way
}

/** Where the parts of a room are. A door in a shared wall has a new id after the room was moved, but is the same model. */
function partsOf(cut: RoomCut) {
  const { walls } = outlineOf(cut)
  const on = (wall: string, at?: number): P => {
    const axis = walls.get(wall)?.axis
    return axis ? pointAt(axis, at === undefined ? 0.5 : at / axis.length) : [0, 0]
  }
  return {
    walls: cut.walls.map(({ id }) => ({ id, p: on(id) })),
    openings: cut.openings.map(({ product, wall, at }) => ({ id: product.dbId, p: on(wall, at) })),
    items: cut.items.map(({ id, pos }) => ({ id, p: [pos.x, pos.y] as P })),
  }
}

/**
 * The doors and windows of a room that are known by another id in its present state. In a wall that stayed with a neighbour,
 * they got one when the room was moved.
 */
export function otherIds(begun: RoomCut, present: RoomCut): Map<string, string> {
  const [was, is] = [begun, present].map(cut => partsOf(cut).openings)
  const known = new Set(present.openings.map(({ id }) => id))
  return new Map(
    begun.openings.flatMap(({ id }, i): [string, string][] => {
      const at = is.findIndex(part => part.id === was[i].id && distance(part.p, was[i].p) < near)
      return known.has(id) || at < 0 ? [] : [[id, present.openings[at].id]]
    }),
  )
}

/** Places closer than this are the same (mm). Much less than `joined`: a wall pushed by more has to count as another. */
export const near = 2

export const isBuiltAlike = (one: RoomCut, other: RoomCut) => standsOn(one, other) && standsOn(other, one)

/** Whether all walls of a room stand where another one has walls. */
function standsOn(one: RoomCut, other: RoomCut): boolean {
  const axes = [...outlineOf(other).walls.values()].map(({ axis }) => axis)
  return [...outlineOf(one).walls.values()].every(({ axis }) =>
    [0, 0.5, 1].every(place => axes.some(there => distanceToAxis(pointAt(axis, place), there) < near)),
  )
}
