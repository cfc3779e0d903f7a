import { backInto } from './aside'
import { cutOut, isOnRoom, placed, withFarSides, withFreeIds } from './cut'
import { edit } from './edit'
import { add, distance, distanceToAxis, placeOf, pointAt, rotate, sub, type P } from './geometry'
import { newId } from './ids'
import { isInFace, outlineOf, roomFaces } from './outline'
import { cutWall } from './planar'
import { bare, isAlong } from './rooms'
import type { Item, Level, Opening, RoomCut, Surface, Wall } from './types'

/**
 * Brings a room back into a plan from which somebody took it to change it. `begun` is the room as they got it. Meanwhile
 * it may have changed in the plan, too:
 *
 * - It has the same walls still, perhaps in another place: the changed room comes in as it is.
 * - It has other walls, and the changed room has the ones that it began with: the plan keeps its walls, and gets what was
 *   done to furniture and coverings.
 * - Both have other walls: undefined, as one of them would be lost.
 *
 * Things that weren't in the room when the work on it began stay in any case. The answer's `begun` is where work on the
 * merged room goes on from.
 */
export function mergeRoom(
  level: Level,
  begun: RoomCut,
  changed: RoomCut,
  nameOf: (type: number) => string,
): { level: Level; begun: RoomCut } | undefined {
  const present = cutOut(level, changed.room.id)
  if (!present) return undefined
  const way = wayBetween(begun, present)
  if (!way)
    return wallsOf(begun) === wallsOf(changed)
      ? { level: withContents(level, present, begun, changed), begun: present }
      : undefined
  const there = { begun: along(way, begun), changed: along(way, changed) }
  return { level: withRoom(level, present, { ...there, isMoved: way !== still }, nameOf), begun: there.begun }
}

/**
 * What a changed room was begun from, without things that still stand elsewhere in the home, perhaps behind a new wall:
 * they are missing in the room, but weren't removed.
 */
export function begunFrom(begun: RoomCut, changed: RoomCut, home: Level): RoomCut {
  const [own, there] = [changed, home].map(({ items }) => new Set(items.map(({ id }) => id)))
  return { ...begun, items: begun.items.filter(({ id }) => own.has(id) || !there.has(id)) }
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

function along(way: Way, cut: RoomCut): RoomCut {
  if (way === still) return cut
  const [x, y] = sub(follow(way, cut.room.inside), cut.room.inside)
  return placed({ cut, x, y, angle: way.angle })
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
  isMoved: boolean
}

function withRoom(
  level: Level,
  present: RoomCut,
  { begun, changed, isMoved }: Change,
  nameOf: (type: number) => string,
): Level {
  const { id } = present.room
  const others = {
    ...level,
    rooms: level.rooms.filter(r => r.id !== id),
    openings: level.openings.filter(opening => !present.openings.includes(opening)),
  }
  const next = withFreeIds(others, { ...changed, walls: withNeighbours(level, changed) })
  const { walls, openings } = wallsAround(level, present, { begun, changed, next })
  // A room that is new to the level has the place where it lies, however many walls it has left to a part of it.
  const before = { ...level, rooms: level.rooms.map(r => (r.id === id ? { ...r, id: newId() } : r)) }
  return edit(
    before,
    () => ({
      ...level,
      corners: [...next.corners, ...level.corners],
      // Beside a house to which it was moved, a garden's fence is no wall of the house.
      walls: isMoved ? [...walls, ...next.walls] : [...next.walls, ...walls],
      openings: [...next.openings, ...openings],
      items: itemsWith(level, [present, changed], begun, changed),
      rooms: level.rooms.map(r => (r.id === id ? next.room : r)),
    }),
    nameOf,
  )
}

/**
 * The walls of a level without those that the changed room has removed or pushed away: its neighbours then reach as far
 * as it leaves them room. `next` is the changed room with the ids that it gets in the level.
 */
function wallsAround(
  level: Level,
  present: RoomCut,
  { begun, changed, next }: Record<'begun' | 'changed' | 'next', RoomCut>,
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

  const pushed = [...outlineOf(begun).walls].flatMap(([id, { axis: was }]) => {
    const is = outlineOf(changed).walls.get(id)?.axis
    return is && distanceToAxis(pointAt(is, 0.5), was) > joined ? [{ was, is }] : []
  })
  const isGone = (wall: Wall) => {
    const p = middleOf(wall)
    const isPushed = pushed.some(
      ({ was, is }) => distanceToAxis(p, was) < joined && placeOf(is, p) > 0 && placeOf(is, p) < 1,
    )
    return own.has(wall.id) && !covered.has(wall.id) && (isPushed || (nextFace !== undefined && isInFace(p, nextFace)))
  }
  const gone = new Set(parts.filter(isGone))
  // What led to a wall that is gone leads nowhere.
  for (const { from, to } of gone)
    for (const end of [from, to]) {
      const there = parts.filter(wall => !gone.has(wall) && (wall.from === end || wall.to === end))
      const isLoose = there.length === 1 && !isOnNext(at.get(end) ?? [0, 0])
      if (isLoose && own.has(there[0].id) && !covered.has(there[0].id)) gone.add(there[0])
    }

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

/** The walls of a room, on their far sides as the level has them now. */
function withNeighbours(level: Level, cut: RoomCut): Wall[] {
  const there = [...outlineOf(level).walls.values()].flatMap(({ sides }) => sides)
  return withFarSides(cut, (surface, { axis }) => {
    const now = there.find(side => isAlong(axis, side.axis))
    return now ? now.wall.sides[now.index] : surface
  })
}

// ---- Its contents alone ----

function withContents(level: Level, present: RoomCut, begun: RoomCut, changed: RoomCut): Level {
  const [former, there] = [begun, level].map(({ items }) => new Map(items.map(item => [item.id, item])))
  const items = changed.items.flatMap(item => {
    const news = newsOf(former.get(item.id) ?? {}, item)
    if (!Object.keys(news).length) return []
    const now = there.get(item.id)
    if (now && !news.pos && news.angle === undefined) return [{ ...now, ...news }]
    const { pos, angle } = item
    return [intoRoom({ ...(now ?? item), ...news, pos, angle }, begun, present)]
  })
  const covered = coveredWalls(present, begun, changed)
  return {
    ...level,
    walls: level.walls.map(wall => covered.get(wall.id) ?? wall),
    rooms: level.rooms.map(room =>
      room.id === present.room.id ? { ...room, ...newsOf(toldOf(begun), toldOf(changed)) } : room,
    ),
    items: itemsWith(level, [present], begun, changed, items),
  }
}

/** The walls of a room with the coverings that were changed in it, by their ids. */
function coveredWalls(present: RoomCut, begun: RoomCut, changed: RoomCut): ReadonlyMap<string, Wall> {
  const walls = sidesOf(begun)
  const [was, is] = [walls, sidesOf(changed)].map(sides => sides.map(({ wall, index }) => wall.sides[index]))
  const isAlike = is.every(surface => isSame(surface, is[0]))
  const covered = new Map<string, Wall>()
  for (const { wall, index, axis } of sidesOf(present)) {
    // A wall that was pushed is still the same one. A new piece of wall is painted if the whole room was.
    const along = walls.findIndex(side => isAlong(axis, side.axis))
    const place = along < 0 ? walls.findIndex(side => side.wall.id === wall.id && side.index === index) : along
    const isNews = place < 0 ? isAlike && !was.some(surface => isSame(surface, is[0])) : !isSame(was[place], is[place])
    if (!isNews) continue
    const sides = (covered.get(wall.id) ?? wall).sides.with(index, is[Math.max(place, 0)]) as [Surface, Surface]
    covered.set(wall.id, { ...wall, sides })
  }
  return covered
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const faceOf = ({ room, ...cut }: RoomCut) => outlineOf(cut).faces.find(face => isInFace(room.inside, face))
const sidesOf = (cut: RoomCut) => faceOf(cut)?.sides ?? []

/** What somebody changes who changes the room itself. */
const toldOf = ({ room: { name, type, floor, ceiling } }: RoomCut) => ({ name, type, floor, ceiling })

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
 * The things of a level after `given` ones of a changed room have come back, each once. `floors` is where the room lies.
 * What stands elsewhere by now stays there.
 */
function itemsWith(level: Level, floors: RoomCut[], begun: RoomCut, changed: RoomCut, given = changed.items): Item[] {
  const isHere = ({ pos }: Item) => floors.some(floor => isOnRoom(floor, [pos.x, pos.y]))
  const elsewhere = new Set(level.items.filter(item => !isHere(item)).map(({ id }) => id))
  const back = given.filter(({ id }) => !elsewhere.has(id))
  const isBack = new Set(back.map(({ id }) => id))
  const left = new Set(changed.items.map(({ id }) => id))
  const known = new Set(begun.items.map(({ id }) => id))
  const face = faceOf(floors[floors.length - 1])
  const isGone = ({ id, pos }: Item) =>
    known.has(id) && !left.has(id) && face !== undefined && isInFace([pos.x, pos.y], face)
  return [...level.items.filter(item => !isBack.has(item.id) && !isGone(item)), ...back]
}
