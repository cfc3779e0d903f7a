import {
  alone,
  byId,
  covered,
  faceOf,
  isSame,
  itemsWith,
  newsOf,
  sameSide,
  sidesOf,
  toldOf,
  withFreeFurniture,
  withoutSteps,
  type Change,
} from './contents'
import { isBuiltAlike, near } from './way'
import { cutOut, withFarSides, withFreeIds } from '../cut'
import { edit, holdOpenings, joinStraight, type NameOf } from '../edit'
import { beside, directionAt, distance, distanceToAxis, dot, meet, placeOf, pointAt, type P } from '../geometry'
import { newId } from '../ids'
import { isInFace, outlineOf, roomFaces, type Outline } from '../outline'
import { cutWall } from '../planar'
import { bare, isAlong } from '../rooms'
import type { Corner, Level, Opening, RoomCut, Surface, Wall } from '../types'

/** Walls closer than this lie on each other (mm). */
const joined = 10

/**
 * A level with the corners and walls of a room where somebody has put them; undefined if that doesn't make the same room
 * there, or takes another one's walls.
 */
function rebuilt(level: Level, own: RoomCut, { begun, changed }: Change, nameOf: NameOf): Level | undefined {
  // Its author could list parts of other rooms with it, and so move or remove them.
  const ids = new Set([...own.corners, ...own.walls].map(({ id }) => id))
  const isOwn = ({ id }: { id: string }) => ids.has(id)
  const [was, is] = [begun, changed].map(({ corners, walls }) => ({
    corners: byId(corners.filter(isOwn)),
    walls: byId(walls.filter(isOwn)),
  }))
  const present = new Set([...level.corners, ...level.walls].map(({ id }) => id))
  const isNew = ({ id }: { id: string }) => !present.has(id)
  // What its author has left where it was may have been moved in the plan since, with a wall next door.
  const cornerNow = (corner: Corner): Corner => {
    const [from, to] = [was, is].map(({ corners }) => corners.get(corner.id))
    if (!from || !to || isSame([from.x, from.y], [to.x, to.y])) return corner
    return { ...to, x: corner.x + to.x - from.x, y: corner.y + to.y - from.y }
  }
  const wallNow = (wall: Wall): Wall => {
    const [before, after] = [was, is].map(({ walls }) => walls.get(wall.id))
    return before && after ? { ...wall, ...newsOf(courseOf(before), courseOf(after)) } : wall
  }
  // A wall that the changed room lacks was removed, or it stands only at a neighbour by now.
  const missing = new Set([...was.walls.keys()].filter(id => !is.walls.has(id)))
  // Walls next door turn with a corner, but not with a wall that was pushed.
  const others = changed.walls.some(wall => isTurned(wall, begun, changed))
    ? []
    : level.walls.filter(({ id }) => !is.walls.has(id))
  for (const gone of [missing, new Set<string>()]) {
    const next = edit(
      level,
      l => ({
        ...l,
        corners: [...l.corners.map(cornerNow), ...changed.corners.filter(isNew)],
        walls: [...l.walls.filter(({ id }) => !gone.has(id)).map(wallNow), ...changed.walls.filter(isNew)],
      }),
      nameOf,
    )
    const room = cutOut(next, changed.room.id)
    const isWhole = next.rooms.length === level.rooms.length && roomFaces(next).size === roomFaces(level).size
    if (room && isWhole && isBuiltAlike(room, changed) && others.every(wall => !isTurned(wall, level, next)))
      return next
  }
  return undefined
}

const courseOf = ({ from, to, bulge }: Wall) => ({ from, to, bulge })

type Drawn = Pick<Level, 'corners' | 'walls'>

/** Whether a wall that both have has another direction in the second one. */
function isTurned({ id }: Wall, ...drawn: [Drawn, Drawn]): boolean {
  const [was, is] = drawn.map(state => outlineOf(state).walls.get(id)?.axis)
  return Boolean(was && is && dot(directionAt(was, 0.5), directionAt(is, 0.5)) < 0.99999)
}

export function withRoom(
  home: Level,
  was: RoomCut,
  { begun, changed: drawn, isMoved, isDivided }: Change & { isMoved: boolean; isDivided: boolean },
  nameOf: NameOf,
): Level {
  const { id } = was.room
  const changed = upToDate(home, was, { begun, changed: drawn })
  const level = (!isMoved && !isDivided && rebuilt(home, was, { begun, changed }, nameOf)) || home
  const present = cutOut(level, id) ?? was
  const others = {
    ...level,
    rooms: level.rooms.filter(r => r.id !== id),
    openings: level.openings.filter(opening => !present.openings.includes(opening)),
  }
  const next = withFreeIds(others, { ...changed, walls: withNeighbours(level, present, changed) })
  const { corners, walls, openings } = wallsAround(level, present, { begun, changed, next, isDivided })
  // A room that is new to the level has the place where it lies, however many walls it has left to a part of it.
  const before = { ...level, rooms: level.rooms.map(r => (r.id === id ? { ...r, id: newId() } : r)) }
  const merged = edit(
    before,
    () => ({
      ...level,
      corners: [...next.corners, ...corners],
      // Beside a house to which it was moved, a garden's fence is no wall of the house.
      walls: isMoved ? [...walls, ...next.walls] : [...next.walls, ...walls],
      openings: [...next.openings, ...openings],
      items: itemsWith(level, [was, changed], { begun, changed }),
      rooms: level.rooms.map(r => (r.id === id ? next.room : r)),
    }),
    nameOf,
  )
  // What was a corner before may now lie in the middle of a straight wall.
  const bends = was.corners.filter(corner => joinStraight(home, corner.id) === home)
  const straightened = bends.reduce((plan, corner) => joinStraight(plan, corner.id), merged)
  const result = withOwnIds(straightened, next, changed)
  return withFreeFurniture(result, { ...result, ...changed, rooms: [changed.room] }, home)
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
function upToDate(level: Level, present: RoomCut, { begun, changed }: Change): RoomCut {
  const [was, is, left] = [begun, present, changed].map(cut => ({
    walls: byId(cut.walls),
    openings: byId(holdOpenings(cut, { ...changed, openings: cut.openings }).openings),
  }))
  const { walls } = covered(covered(changed, { begun, changed: present }), { begun, changed })
  const openings = changed.openings.flatMap(opening => {
    const [former, now] = [was, is].map(state => state.openings.get(opening.id))
    if (!former) return [opening]
    const news = newsOf(modelOf(former), modelOf(opening))
    if (!now) return Object.keys(news).length ? [opening] : []
    const isMoved = ({ wall, at }: Opening) => wall !== former.wall || Math.abs(at - former.at) > near
    // A wall that was split in the plan has a new part, which the changed room doesn't know.
    const { wall, at } = isMoved(now) && !isMoved(opening) && left.walls.has(now.wall) ? now : opening
    // Another product comes with its own sizes and colours.
    const model = news.product ? {} : newsOf(modelOf(former), modelOf(now))
    const next = { ...opening, ...model, ...news, wall, at }
    // One may have put a window higher that the other has made taller.
    return [{ ...next, altitude: Math.max(0, Math.min(next.altitude, level.height - next.height)) }]
  })
  // A new wall may have parted the room from the rest of the wall that a door is in.
  const isOnWall = ({ wall, at }: Opening) => at > 0 && at < (outlineOf(changed).walls.get(wall)?.axis.length ?? 0)
  const added = [...is.openings.values()].filter(
    opening => !was.openings.has(opening.id) && !left.openings.has(opening.id) && isOnWall(opening),
  )
  return {
    ...changed,
    room: { ...present.room, inside: changed.room.inside, ...newsOf(toldOf(begun), toldOf(changed)) },
    walls: walls.map(wall => {
      const [former, now] = [was, is].map(state => state.walls.get(wall.id))
      const news = former && now && newsOf(builtOf(former), builtOf(now))
      return former ? { ...wall, ...news, ...newsOf(builtOf(former), builtOf(wall)) } : wall
    }),
    openings: [...openings, ...added],
    items: withoutSteps(alone(level, begun), alone(level, changed), level),
  }
}

/** What a door or window is, wherever it stands. */
const modelOf = ({ wall: _wall, at: _at, ...model }: Opening) => model

/** What somebody changes who builds a wall otherwise, where it stands. */
const builtOf = ({ thickness, height, kind, slope }: Wall) => ({ thickness, height, kind, slope })

/**
 * The walls of a level without those that the changed room has removed or pushed away: its neighbours then reach as far
 * as it leaves them room. `next` is the changed room with the ids that it gets in the level.
 */
function wallsAround(
  level: Level,
  present: RoomCut,
  { begun, changed, next, isDivided }: Change & { next: RoomCut; isDivided: boolean },
): Pick<Level, 'corners' | 'walls' | 'openings'> {
  const face = roomFaces(level).get(present.room.id)
  const nextFace = faceOf(next)
  const nextWalls = outlineOf(next).walls
  const isOnNext = (p: P, within = joined) =>
    [...nextWalls.values()].some(({ axis }) => distanceToAxis(p, axis) < within)
  const own = new Map(present.walls.map(wall => [wall.id, face?.sides.find(side => side.wall === wall)?.index]))

  // A new wall that divides the room may cross one that was pushed: beyond it, that one still stands at the other part.
  const crossings = present.walls.flatMap(({ id }): Corner[] => {
    const old = isDivided && outlineOf(level).walls.get(id)?.axis
    if (!old) return []
    return [...nextWalls.values()]
      .flatMap(({ axis }) => meet(beside(old, 0), beside(axis, 0)))
      .filter(p => distanceToAxis(p, old) < joined && isOnNext(p))
      .filter(p => !next.corners.some(({ x, y }) => distance(p, [x, y]) < joined))
      .map(([x, y]) => ({ id: newId(), x, y }))
  })
  const corners = [...level.corners, ...crossings]

  // Where the walls of the changed room end, a part of a wall may stay.
  let { openings } = level
  const parts = level.walls.flatMap(wall => {
    const axis = outlineOf(level).walls.get(wall.id)?.axis
    if (!axis || !own.has(wall.id)) return [wall]
    const stops = [...next.corners, ...crossings].flatMap(({ id: corner, x, y }) => {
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
  const { walls: axes, at } = outlineOf({ corners: [...next.corners, ...corners], walls: parts })
  const middleOf = ({ id }: Wall): P => {
    const axis = axes.get(id)?.axis
    return axis ? pointAt(axis, 0.5) : [0, 0]
  }
  // Of a short part, the middle lies near the next wall in any case.
  const isCovered = (wall: Wall) =>
    isOnNext(middleOf(wall), Math.min(joined, (axes.get(wall.id)?.axis.length ?? 0) / 4))
  const kept = new Set(parts.filter(wall => own.has(wall.id) && isCovered(wall)).map(({ id }) => id))

  const isInside = (wall: Wall) => nextFace !== undefined && isInFace(middleOf(wall), nextFace)
  const [inside, behind] = [true, false].map(is =>
    parts.filter(wall => own.has(wall.id) && !kept.has(wall.id) && isInside(wall) === is),
  )
  // Old walls that were cut at a new wall through the room belong to its other part.
  const known = new Set(begun.walls.map(({ id }) => id))
  const across = next.walls.filter(({ id }, i) => {
    const axis = nextWalls.get(id)?.axis
    if (!isDivided || !axis || known.has(changed.walls[i].id)) return false
    return !face?.sides.some(side => distanceToAxis(pointAt(axis, 0.5), side.axis) < joined)
  })
  const cuts = new Set([...across.flatMap(({ from, to }) => [from, to]), ...crossings.map(({ id }) => id)])
  const rows = rowsOf(behind, corner => !isOnNext(at.get(corner) ?? [0, 0])).filter(
    row => !row.some(({ from, to }) => cuts.has(from) || cuts.has(to)),
  )
  const gone = new Set([...inside, ...rows.flatMap(row => leftBehind(level, row, axes))])

  // Where two walls lie on each other the first one stays, and takes from the second only what it lacks. So the old
  // walls are built like the new ones, and laid bare towards the room, whose new coverings then count.
  const bared = (wall: Wall): Wall => {
    const index = kept.has(wall.id) ? own.get(wall.id) : undefined
    if (index === undefined) return wall
    const now = next.walls.find(({ id }) => {
      const axis = nextWalls.get(id)?.axis
      return axis && distanceToAxis(middleOf(wall), axis) < joined
    })
    return { ...wall, ...(now && builtOf(now)), sides: wall.sides.with(index, bare) as [Surface, Surface] }
  }
  const goneIds = new Set([...gone].map(({ id }) => id))
  const [had, shown] = [begun, changed].map(cut => new Set(cut.openings.map(({ id }) => id)))
  const isLeft = ({ id, wall }: Opening) =>
    !own.has(wall) || (!goneIds.has(wall) && !shown.has(id) && !(had.has(id) && kept.has(wall)))
  return { corners, walls: parts.filter(wall => !gone.has(wall)).map(bared), openings: openings.filter(isLeft) }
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
function withNeighbours(level: Level, present: RoomCut, cut: RoomCut): Wall[] {
  const sides = [...outlineOf(level).walls.values()].flatMap(wall => wall.sides)
  const own = sidesOf(present).flatMap(
    ({ wall, index }) => outlineOf(level).walls.get(wall.id)?.sides[index].other ?? [],
  )
  return withFarSides(cut, (surface, side) => {
    const now = sides.find(({ axis }) => isAlong(side.axis, axis)) ?? sameSide(own, side)
    return now ? now.wall.sides[now.index] : surface
  })
}
