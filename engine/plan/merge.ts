import { asideFromWalls, backInto } from './aside'
import { cutOut, isOnRoom, placed, withFarSides, withFreeIds } from './cut'
import { edit, joinStraight, pushWall, type NameOf } from './edit'
import {
  add,
  directionAt,
  distance,
  distanceToAxis,
  dot,
  normal,
  placeOf,
  pointAt,
  rotate,
  sub,
  type P,
} from './geometry'
import { newId } from './ids'
import { isInFace, outlineOf, roomFaces, type Outline, type Side } from './outline'
import { cutWall } from './planar'
import { bare, isAlong } from './rooms'
import type { Item, Level, Opening, RoomCut, Surface, Wall } from './types'

/**
 * Brings a room back into a plan from which somebody took it to change it. `begun` is the room as they got it. Meanwhile
 * it may have changed in the plan, too:
 *
 * - Only one of both has built: those walls count, also if the owner has moved the room with them.
 * - Both have other walls: undefined, as one of them would be lost.
 *
 * What they have left as it was, and what wasn't in the room when they began, is as the plan has it now.
 */
export function mergeRoom(
  level: Level,
  begun: RoomCut,
  changed: RoomCut,
  nameOf: NameOf,
  isDivided = false,
): Level | undefined {
  const present = cutOut(level, changed.room.id)
  if (!present) return undefined
  const way = wayBetween(begun, present)
  const hasBuilt = wallsOf(begun) !== wallsOf(changed)
  if (!way) return hasBuilt ? undefined : withContents(level, present, { begun, changed, hasOtherWalls: true })
  const there = { begun: along(way, begun), changed: along(way, changed) }
  return hasBuilt
    ? withRoom(level, present, { ...there, isMoved: way !== still, isDivided }, nameOf)
    : withContents(level, present, there)
}

/**
 * What a changed room was begun from, without things that still stand elsewhere in the home, perhaps behind a new wall:
 * they are missing in the room, but weren't removed.
 */
export function begunFrom(begun: RoomCut, changed: RoomCut, home: Level): RoomCut {
  const [own, there] = [changed, home].map(({ items }) => new Set(items.map(({ id }) => id)))
  return { ...begun, items: begun.items.filter(({ id }) => own.has(id) || !there.has(id)) }
}

/** A later state of a room without the things, doors and windows that an earlier one doesn't have. */
export function knownIn(earlier: RoomCut, later: RoomCut): RoomCut {
  const ids = new Set([...earlier.items, ...earlier.openings].map(({ id }) => id))
  const [items, openings] = [
    later.items.filter(({ id }) => ids.has(id)),
    later.openings.filter(({ id }) => ids.has(id)),
  ]
  return { ...later, items, openings }
}

/** What somebody changes who builds: walls and openings, whatever covers them. */
const wallsOf = ({ corners, walls, openings }: RoomCut) =>
  JSON.stringify([corners, walls.map(wall => ({ ...wall, sides: null })), openings])

// ---- The same walls, perhaps in another place ----

/** A room is turned about the first point, which then comes to the second one. */
interface Way {
  from: P
  to: P
  angle: number
}
const still: Way = { from: [0, 0], to: [0, 0], angle: 0 }

const follow = ({ from, to, angle }: Way, p: P) => add(rotate(sub(p, from), angle), to)

function along({ from, to, angle }: Way, cut: RoomCut): RoomCut {
  const [x, y] = sub(to, from)
  return placed({ cut, x, y, angle }, from)
}

/** How a room came to its present place; undefined if it has other walls now. */
function wayBetween(begun: RoomCut, present: RoomCut): Way | undefined {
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
  const [way] = [still, ...ways]
    .filter(way => {
      const there = along(way, begun)
      return standsOn(there, present) && standsOn(present, there)
    })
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

/** Places closer than this are the same (mm). Much less than `joined`: a wall pushed by more has to count as another. */
const near = 2
/** Walls closer than this lie on each other (mm). */
const joined = 10

/** Whether all walls of a room stand where another one has walls. */
function standsOn(one: RoomCut, other: RoomCut): boolean {
  const axes = [...outlineOf(other).walls.values()].map(({ axis }) => axis)
  return [...outlineOf(one).walls.values()].every(({ axis }) =>
    [0, 0.5, 1].every(place => axes.some(there => distanceToAxis(pointAt(axis, place), there) < near)),
  )
}

// ---- The changed room as it is ----

interface Change {
  begun: RoomCut
  changed: RoomCut
}

/** A level with the walls of a room pushed as they were where somebody has changed it; undefined if they did more. */
function pushedAlike(level: Level, { begun, changed }: Change, nameOf: NameOf): Level | undefined {
  const [was, is] = [begun, changed].map(sidesOf)
  const known = new Set(was.map(({ wall }) => wall.id))
  const ownId = ({ wall }: Side) => is.find(side => side.wall.id === wall.id)
  // Where a pushed wall comes to lie on another one, it has that one's id.
  const opposite = ({ axis }: Side) =>
    is.find(side => {
      const place = placeOf(axis, pointAt(side.axis, 0.5))
      const isParallel = Math.abs(dot(sub(side.axis.b, side.axis.a), normal(directionAt(axis, 0)))) < near
      return !known.has(side.wall.id) && isParallel && place > 0 && place < 1
    })
  for (const find of [ownId, (side: Side) => ownId(side) ?? opposite(side)]) {
    const pushes = was.flatMap(side => {
      const aside = normal(directionAt(side.axis, 0))
      const now = find(side)?.axis
      const by = now && !now.arc && !side.axis.arc ? dot(sub(now.a, side.axis.a), aside) : 0
      return Math.abs(by) < near ? [] : [{ id: side.wall.id, by: add([0, 0], aside, by) }]
    })
    for (const order of [pushes, pushes.toReversed()]) {
      const pushed = order.reduce((next, { id, by }) => edit(next, l => pushWall(l, id, by), nameOf), level)
      const room = cutOut(pushed, changed.room.id)
      if (room && standsOn(room, changed) && standsOn(changed, room)) return pushed
    }
  }
  return undefined
}

function withRoom(
  home: Level,
  was: RoomCut,
  { begun, changed: drawn, isMoved, isDivided }: Change & { isMoved: boolean; isDivided: boolean },
  nameOf: NameOf,
): Level {
  const { id } = was.room
  const changed = upToDate(was, { begun, changed: drawn })
  const level = (!isMoved && pushedAlike(home, { begun, changed }, nameOf)) || home
  const present = cutOut(level, id) ?? was
  const others = {
    ...level,
    rooms: level.rooms.filter(r => r.id !== id),
    openings: level.openings.filter(opening => !present.openings.includes(opening)),
  }
  const next = withFreeIds(others, { ...changed, walls: withNeighbours(level, changed) })
  const { walls, openings } = wallsAround(level, present, { begun, changed, next, isDivided })
  // A room that is new to the level has the place where it lies, however many walls it has left to a part of it.
  const before = { ...home, rooms: home.rooms.map(r => (r.id === id ? { ...r, id: newId() } : r)) }
  const merged = edit(
    before,
    () => ({
      ...level,
      corners: [...next.corners, ...level.corners],
      // Beside a house to which it was moved, a garden's fence is no wall of the house.
      walls: isMoved ? [...walls, ...next.walls] : [...next.walls, ...walls],
      openings: [...next.openings, ...openings],
      items: itemsWith(level, [present, changed], { begun, changed }),
      rooms: level.rooms.map(r => (r.id === id ? next.room : r)),
    }),
    nameOf,
  )
  // What was a corner before may now lie in the middle of a straight wall.
  const corners = home.corners.filter(corner => joinStraight(home, corner.id) === home)
  const joined = corners.reduce((plan, corner) => joinStraight(plan, corner.id), merged)
  return asideFromWalls(home, withOwnIds(joined, next, changed), () => false)
}

/** Gives the parts of a room their own ids again, so that they are known as the same ones. `next` has them anew. */
function withOwnIds(level: Level, next: RoomCut, changed: RoomCut): Level {
  const kinds = ['corners', 'walls', 'openings'] as const
  const ends = new Set(level.walls.flatMap(({ from, to }) => [from, to]))
  const corners = level.corners.filter(({ id }) => ends.has(id))
  const taken = new Set([...corners, ...level.walls, ...level.openings].map(({ id }) => id))
  const own = new Map(kinds.flatMap(kind => next[kind].map(({ id }, i) => [id, changed[kind][i].id])))
  const idOf = (given: string) => {
    const id = own.get(given) ?? given
    return taken.has(id) ? given : id
  }
  return {
    ...level,
    corners: corners.map(corner => ({ ...corner, id: idOf(corner.id) })),
    walls: level.walls.map(wall => ({ ...wall, id: idOf(wall.id), from: idOf(wall.from), to: idOf(wall.to) })),
    openings: level.openings.map(opening => ({ ...opening, id: idOf(opening.id), wall: idOf(opening.wall) })),
  }
}

/**
 * The room of somebody who has built, with what was done in the plan to everything that they have left as it was. Its
 * things are looked after by `itemsWith`.
 */
function upToDate(present: RoomCut, { begun, changed }: Change): RoomCut {
  const [was, is, left] = [begun, present, changed].map(({ walls, openings }) => ({
    walls: new Map(walls.map(wall => [wall.id, wall])),
    openings: new Map(openings.map(opening => [opening.id, opening])),
  }))
  const { walls } = covered(covered(changed, { begun, changed: present }), { begun, changed })
  const openings = changed.openings.flatMap(opening => {
    const now = is.openings.get(opening.id)
    if (!isSame(was.openings.get(opening.id), opening)) return [opening]
    return now ? [left.walls.has(now.wall) ? now : opening] : []
  })
  const added = present.openings.filter(({ id, wall }) => !was.openings.has(id) && left.walls.has(wall))
  return {
    ...changed,
    room: { ...present.room, inside: changed.room.inside, ...newsOf(toldOf(begun), toldOf(changed)) },
    walls: walls.map(wall => {
      const [former, now] = [was, is].map(state => state.walls.get(wall.id))
      const news = former && now && newsOf(builtOf(former), builtOf(now))
      return former ? { ...wall, ...news, ...newsOf(builtOf(former), builtOf(wall)) } : wall
    }),
    openings: [...openings, ...added],
  }
}

/**
 * The walls of a level without those that the changed room has removed or pushed away: its neighbours then reach as far
 * as it leaves them room. `next` is the changed room with the ids that it gets in the level.
 */
function wallsAround(
  level: Level,
  present: RoomCut,
  { begun, changed, next, isDivided }: Change & { next: RoomCut; isDivided: boolean },
): Pick<Level, 'walls' | 'openings'> {
  const face = roomFaces(level).get(present.room.id)
  const nextFace = faceOf(next)
  const nextWalls = outlineOf(next).walls
  const isOnNext = (p: P, within = joined) =>
    [...nextWalls.values()].some(({ axis }) => distanceToAxis(p, axis) < within)
  const own = new Map(present.walls.map(wall => [wall.id, face?.sides.find(side => side.wall === wall)?.index]))

  // Where the walls of the changed room end, a part of a wall may stay.
  let { openings } = level
  const parts = level.walls.flatMap(wall => {
    const axis = outlineOf(level).walls.get(wall.id)?.axis
    if (!axis || !own.has(wall.id)) return [wall]
    const stops = next.corners.flatMap(({ id: corner, x, y }) => {
      const place = placeOf(axis, [x, y])
      const isBetween = [axis.a, axis.b].every(end => distance(end, [x, y]) > joined)
      return place > 0 && place < 1 && isBetween && distanceToAxis([x, y], axis) < joined ? [{ place, corner }] : []
    })
    if (!stops.length) return [wall]
    const cut = cutWall(wall, axis, stops, openings)
    openings = cut.openings
    for (const part of cut.walls) own.set(part.id, own.get(wall.id))
    return cut.walls
  })
  const { walls: axes, at } = outlineOf({ corners: [...next.corners, ...level.corners], walls: parts })
  const middleOf = ({ id }: Wall): P => {
    const axis = axes.get(id)?.axis
    return axis ? pointAt(axis, 0.5) : [0, 0]
  }
  // Of a short part, the middle lies near the next wall in any case.
  const isCovered = (wall: Wall) =>
    isOnNext(middleOf(wall), Math.min(joined, (axes.get(wall.id)?.axis.length ?? 0) / 4))
  const covered = new Set(parts.filter(wall => own.has(wall.id) && isCovered(wall)).map(({ id }) => id))

  const isInside = (wall: Wall) => nextFace !== undefined && isInFace(middleOf(wall), nextFace)
  const [inside, behind] = [true, false].map(is =>
    parts.filter(wall => own.has(wall.id) && !covered.has(wall.id) && isInside(wall) === is),
  )
  const rows = isDivided ? [] : rowsOf(behind, corner => !isOnNext(at.get(corner) ?? [0, 0]))
  const gone = new Set([...inside, ...rows.flatMap(row => leftBehind(level, row, axes))])

  // Where two walls lie on each other the first one stays, and takes from the second only what it lacks. So the old
  // walls are laid bare towards the room, whose new coverings then count.
  const bared = (wall: Wall): Wall => {
    const index = covered.has(wall.id) ? own.get(wall.id) : undefined
    return index === undefined ? wall : { ...wall, sides: wall.sides.with(index, bare) as [Surface, Surface] }
  }
  const goneIds = new Set([...gone].map(({ id }) => id))
  const [known, shown] = [begun, changed].map(cut => new Set(cut.openings.map(({ id }) => id)))
  const isLeft = ({ id, wall }: Opening) =>
    !own.has(wall) || (!goneIds.has(wall) && !shown.has(id) && !(known.has(id) && covered.has(wall)))
  return { walls: parts.filter(wall => !gone.has(wall)).map(bared), openings: openings.filter(isLeft) }
}

/** Walls that meet in free corners, together. */
function rowsOf(walls: Wall[], isFree: (corner: string) => boolean): Wall[][] {
  let rows: Wall[][] = []
  for (const wall of walls) {
    const ends = new Set([wall.from, wall.to].filter(isFree))
    const isNext = (row: Wall[]) => row.some(({ from, to }) => ends.has(from) || ends.has(to))
    rows = [...rows.filter(row => !isNext(row)), [wall, ...rows.filter(isNext).flat()]]
  }
  return rows
}

/**
 * Of old walls that stand in a row behind a room that was made smaller, those that nobody needs. The floor between them
 * and the room goes to the neighbour behind the wall that was pushed, or outdoors.
 */
function leftBehind(level: Level, row: Wall[], walls: Outline['walls']): Wall[] {
  const sizeOf = (wall: Wall) => ({
    // Of the walls beside the pushed one, a part still stands at the room.
    whole: Number(level.walls.includes(wall)),
    length: walls.get(wall.id)?.axis.length ?? 0,
  })
  const [pushed, ...others] = row
    .map(wall => ({ wall, ...sizeOf(wall) }))
    .sort((a, b) => b.whole - a.whole || b.length - a.length)
    .map(({ wall }) => wall)
  const isShared = ({ id }: Wall) => Boolean(walls.get(id)?.sides.every(({ face }) => face))
  return [pushed, ...(isShared(pushed) ? [] : others.filter(wall => !isShared(wall)))]
}

/** The walls of a room, on their far sides as the level has them now. */
function withNeighbours(level: Level, cut: RoomCut): Wall[] {
  const there = [...outlineOf(level).walls.values()].flatMap(({ sides }) => sides)
  return withFarSides(cut, (surface, { axis }) => {
    const now = there.find(side => isAlong(axis, side.axis))
    return now ? now.wall.sides[now.index] : surface
  })
}

// ---- Its contents alone ----

function withContents(
  level: Level,
  present: RoomCut,
  { begun, changed, hasOtherWalls }: Change & { hasOtherWalls?: boolean },
): Level {
  const walls = new Map(covered(present, { begun, changed }).walls.map(wall => [wall.id, wall]))
  const place = (item: Item) => (hasOtherWalls ? intoRoom(item, begun, present) : item)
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
function covered(room: RoomCut, { begun, changed }: Change): RoomCut {
  const [was, is] = [begun, changed].map(sidesOf)
  const [first] = is.map(surfaceOf)
  // A new piece of wall is covered if all the others were, with the same.
  const isAllNew = is.every(side => isSame(surfaceOf(side), first)) && !was.some(side => isSame(surfaceOf(side), first))
  const walls = new Map(room.walls.map(wall => [wall.id, wall]))
  for (const side of sidesOf(room)) {
    const [former, now] = [was, is].map(sides => sameSide(sides, side))
    const wall = walls.get(side.wall.id)
    const surface = former && now ? surfaceOf(now) : isAllNew ? first : undefined
    if (!wall || !surface || (former && isSame(surfaceOf(former), surface))) continue
    walls.set(wall.id, { ...wall, sides: wall.sides.with(side.index, surface) as [Surface, Surface] })
  }
  return { ...room, walls: [...walls.values()] }
}

const surfaceOf = ({ wall, index }: Side) => wall.sides[index]
/** A wall that was pushed is still the same one. */
const sameSide = (sides: Side[], { wall, index, axis }: Side) =>
  sides.find(side => isAlong(axis, side.axis)) ?? sides.find(side => side.wall.id === wall.id && side.index === index)

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const faceOf = ({ room, ...cut }: RoomCut) => outlineOf(cut).faces.find(face => isInFace(room.inside, face))
const sidesOf = (cut: RoomCut) => faceOf(cut)?.sides ?? []

/** What somebody changes who changes the room itself. */
const toldOf = ({ room: { name, type, floor, ceiling } }: RoomCut) => ({ name, type, floor, ceiling })

/** What somebody changes who builds a wall otherwise, where it stands. */
const builtOf = ({ thickness, height, kind, slope }: Wall) => ({ thickness, height, kind, slope })

/** The fields that somebody has changed. */
function newsOf<Whole extends object>(was: Partial<Whole>, is: Whole): Partial<Whole> {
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
  const places = [own, add(own, sub(inside, was.inside))].map(p => backInto(sidesOf(present), at(p)))
  return places.find(({ pos }) => isOnRoom(present, [pos.x, pos.y])) ?? at(inside)
}

/**
 * The things of a level after a changed room has come back, each once. `floors` is where the room lies. What stands
 * elsewhere by now stays there, and what nobody has touched in the changed room stays as it is now.
 */
function itemsWith(level: Level, floors: RoomCut[], { begun, changed }: Change, place = (item: Item) => item): Item[] {
  const isHere = ({ pos }: Item) => floors.some(floor => isOnRoom(floor, [pos.x, pos.y]))
  const [was, is, left] = [begun, level, changed].map(({ items }) => new Map(items.map(item => [item.id, item])))
  const back = changed.items.flatMap(item => {
    const now = is.get(item.id)
    const news = newsOf(was.get(item.id) ?? {}, item)
    if (!Object.keys(news).length || (now && !isHere(now))) return []
    const next = { ...(now ?? item), ...news }
    const isPlaced = !now || news.pos !== undefined || news.angle !== undefined
    return [isPlaced ? place({ ...next, pos: item.pos, angle: item.angle }) : next]
  })
  const isBack = new Set(back.map(({ id }) => id))
  const face = faceOf(floors[floors.length - 1])
  const isGone = ({ id, pos }: Item) =>
    was.has(id) && !left.has(id) && face !== undefined && isInFace([pos.x, pos.y], face)
  return [...level.items.filter(item => !isBack.has(item.id) && !isGone(item)), ...back]
}
