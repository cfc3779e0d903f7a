import { near } from './way'
import { alongWall, asideFromWalls, backInto } from '../aside'
import { isOnRoom } from '../cut'
import { add, directionAt, distance, distanceToAxis, dot, placeOf, pointAt, sub, type P } from '../geometry'
import { isInFace, outlineOf, type Side } from '../outline'
import { isAlong } from '../rooms'
import { isInTheAir } from '../standing'
import type { Item, Level, RoomCut, Surface } from '../types'

export interface Change {
  begun: RoomCut
  changed: RoomCut
}

export function withContents(
  level: Level,
  present: RoomCut,
  { begun, changed }: Change,
  hasOtherWalls: boolean,
): Level {
  const walls = byId(covered(present, { begun, changed }).walls)
  const place = (item: Item) =>
    hasOtherWalls
      ? intoRoom(isInTheAir(changed.items, item) ? alongWall(begun, present, item) : item, begun, present)
      : item
  return {
    ...level,
    walls: level.walls.map(wall => walls.get(wall.id) ?? wall),
    rooms: level.rooms.map(room =>
      room.id === present.room.id ? { ...room, ...newsOf(toldOf(begun), toldOf(changed)) } : room,
    ),
    items: itemsWith(level, [present], { begun, changed }, place),
  }
}

/** A state of a room with the coverings that somebody has changed in it. */
export function covered(room: RoomCut, { begun, changed }: Change): RoomCut {
  const [was, is] = [begun, changed].map(sidesOf)
  const [first] = is.map(surfaceOf)
  // A new piece of wall is covered if all the others were, with the same.
  const isAllNew = is.every(side => isSame(surfaceOf(side), first)) && !was.some(side => isSame(surfaceOf(side), first))
  const walls = byId(room.walls)
  for (const side of sidesOf(room)) {
    const [former, now] = [was, is].map(sides => sameSide(sides, side))
    const wall = walls.get(side.wall.id)
    const surface = former && now ? surfaceOf(now) : isAllNew ? first : undefined
    if (!wall || !surface || (former && isSame(surfaceOf(former), surface))) continue
    walls.set(wall.id, { ...wall, sides: wall.sides.with(side.index, surface) as [Surface, Surface] })
  }
  return { ...room, walls: [...walls.values()] }
}

export const surfaceOf = ({ wall, index }: Side) => wall.sides[index]
/** The side of a wall in another state of a room. A wall that was pushed is still the same one, and so is a part of it. */
export function sameSide(sides: Side[], { wall, index, axis }: Side): Side | undefined {
  const middle = pointAt(axis, 0.5)
  const isBehind = (side: Side) => {
    const place = placeOf(side.axis, middle)
    return place > 0 && place < 1 && dot(directionAt(axis, 0.5), directionAt(side.axis, place)) > 0.9
  }
  return (
    sides.find(side => isAlong(axis, side.axis)) ??
    sides.find(side => side.wall.id === wall.id && side.index === index) ??
    sides
      .filter(isBehind)
      .sort((a, b) => distanceToAxis(middle, a.axis) - distanceToAxis(middle, b.axis))
      .at(0)
  )
}

export const byId = <Part extends { id: string }>(parts: readonly Part[]) => new Map(parts.map(part => [part.id, part]))
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

export const faceOf = ({ room, ...cut }: RoomCut) => outlineOf(cut).faces.find(face => isInFace(room.inside, face))
export const sidesOf = (cut: RoomCut) => faceOf(cut)?.sides ?? []

/** What somebody changes who changes the room itself. */
export const toldOf = ({ room: { name, type, floor, ceiling } }: RoomCut) => ({ name, type, floor, ceiling })

/** The fields that somebody has changed. */
export function newsOf<Whole extends object>(was: Partial<Whole>, is: Whole): Partial<Whole> {
  const keys = Object.keys({ ...was, ...is }) as (keyof Whole)[]
  const news = keys.filter(key => !isSame(was[key], is[key]))
  return Object.fromEntries(news.map(key => [key, is[key]])) as Partial<Whole>
}

/** A thing that was put somewhere before the room had its present walls: there if it can be, else as near as it gets. */
function intoRoom(item: Item, { room: was }: RoomCut, present: RoomCut): Item {
  const { inside } = present.room
  const at = ([x, y]: P): Item => ({ ...item, pos: { ...item.pos, x, y } })
  const own: P = [item.pos.x, item.pos.y]
  // Where the whole room has moved, things go along with its middle.
  const face = faceOf(present)
  const places = [own, add(own, sub(inside, was.inside))].map(p => (face ? backInto(face, at(p)) : at(p)))
  return places.find(({ pos }) => isOnRoom(present, [pos.x, pos.y])) ?? at(inside)
}

/**
 * The things of a level after a changed room has come back, each once. `floors` are those on which the room lies: the
 * one that it has in the level, then the one that it comes back with. What stands elsewhere by now stays there, and what
 * nobody has touched in the changed room stays as it is now.
 */
export function itemsWith(
  level: Level,
  floors: RoomCut[],
  { begun, changed }: Change,
  place = (item: Item) => item,
): Item[] {
  const [was, is, left] = [begun, level, changed].map(({ items }) => byId(items))
  const settled = byId(withoutSteps(alone(level, begun), level, changed))
  // A new wall may part the room from what nobody has moved.
  const isOn = (rooms: RoomCut[], { id, pos }: Item) =>
    isSame(settled.get(id)?.pos, was.get(id)?.pos) || rooms.some(room => isOnRoom(room, [pos.x, pos.y]))
  const back = changed.items.flatMap(item => {
    const now = is.get(item.id)
    const news = newsOf(was.get(item.id) ?? {}, item)
    if (!Object.keys(news).length || (now && !isOn(floors, now))) return []
    const next = { ...(now ?? item), ...news }
    const isPlaced = !now || news.pos !== undefined || news.angle !== undefined
    return [isPlaced ? place(next) : next]
  })
  const isBack = new Set(back.map(({ id }) => id))
  // What stands beside the room as it was can't have been removed from it.
  const isGone = (item: Item) => was.has(item.id) && !left.has(item.id) && isOn([floors[0]], item)
  return [...level.items.filter(item => !isBack.has(item.id) && !isGone(item)), ...back]
}

/** What one of the two has put where the other has pushed a wall steps out of it, or goes along with it if it hangs there. */
export function withFreeFurniture(merged: Level, own: Level, other: Level): Level {
  const placed = byId(own.items)
  const [here, there] = [own, other].map(
    before => asideFromWalls(before, merged, item => isInTheAir(merged.items, item)).items,
  )
  return {
    ...merged,
    items: merged.items.map(({ id, pos }, i) => (isSame(placed.get(id)?.pos, pos) ? here[i] : there[i])),
  }
}

/** A level with nothing but this room. */
export const alone = (level: Level, cut: RoomCut): Level => ({ ...level, ...cut, rooms: [cut.room] })

/**
 * The things of a changed level. Those that only stepped aside from a pushed wall are where they were before, if the other
 * one has moved them elsewhere or removed them: nobody has put them there.
 */
export function withoutSteps(begun: Level, changed: Level, other: Pick<Level, 'items'>): Item[] {
  const [was, there] = [begun, other].map(({ items }) => byId(items))
  const isAwaited = ({ id, pos }: Item) => {
    const former = was.get(id)
    const places = [pos, former?.pos, there.get(id)?.pos]
    return former !== undefined && new Set(places.map(place => JSON.stringify(place))).size === places.length
  }
  if (!changed.items.some(isAwaited)) return changed.items
  const steps = [true, false].map(isOnWall =>
    byId(asideFromWalls(begun, { ...changed, items: begun.items }, () => isOnWall).items),
  )
  return changed.items.map(item => {
    const hasStepped = steps.some(items => {
      const step = items.get(item.id)
      return step && step !== was.get(item.id) && distance([step.pos.x, step.pos.y], [item.pos.x, item.pos.y]) < near
    })
    return isAwaited(item) && hasStepped ? { ...item, pos: was.get(item.id)?.pos ?? item.pos } : item
  })
}
