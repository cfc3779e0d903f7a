/*
 * Rebuilds a level in five passes: near corners become one, walls are cut where others touch or
 * cross them, walls that now share both corners are merged, openings are fitted in again, and
 * corners without a wall go. The order matters: cutting turns walls that partly overlap into parts
 * with equal corners, which merging can then find, and both passes shift openings, so these are
 * fitted only afterwards. Each pass hands back the very level it got when it has nothing to
 * change, so a level that is planar already comes out as the same object.
 */
import { axisOf, beside, bulgeOfPart, distance, meet, placeOf, pointAt, type Axis, type Box, type P } from './geometry'
import { newId } from './ids'
import { outlineOf, straightSpan } from './outline'
import type { Corner, Level, Opening, Wall } from './types'

/** Corners closer than this are one (mm). */
const joinWithin = 10
/** An opening that a new wall leaves less room for becomes narrower, down to this; then it goes (mm). */
const narrowestOpening = 300

/**
 * Walls touch in corners only: joins corners that lie on each other, splits walls where others end or cross,
 * and makes one of two walls that cover each other. Openings go along with their part of the wall.
 */
export function planar(level: Level): Level {
  const joined = joinCorners(level)
  const split = splitWalls(joined)
  const single = dropDoubles(split)
  return dropUnused(fitOpenings(single))
}

/**
 * The earlier corner in the list stays, and later ones are compared only with corners that stay,
 * so joining does not run along a chain: of x = 0, 8 and 16 on one line, 8 joins 0, but 16 is
 * kept.
 */
function joinCorners(level: Level): Level {
  const kept: Corner[] = []
  const stands = new Map<string, string>()
  const cells = new Map<string, Corner[]>()
  const cell = (x: number, y: number) => `${Math.floor(x / joinWithin)} ${Math.floor(y / joinWithin)}`
  for (const corner of level.corners) {
    // A cell is as wide as the joining distance, so a corner close enough lies in the same cell or
    // one of the eight around it.
    const near = [-joinWithin, 0, joinWithin]
      .flatMap(dx => [-joinWithin, 0, joinWithin].flatMap(dy => cells.get(cell(corner.x + dx, corner.y + dy)) ?? []))
      .find(k => Math.abs(k.x - corner.x) < joinWithin && Math.abs(k.y - corner.y) < joinWithin)
    if (near) {
      stands.set(corner.id, near.id)
      continue
    }
    kept.push(corner)
    const key = cell(corner.x, corner.y)
    const there = cells.get(key)
    if (there) there.push(corner)
    else cells.set(key, [corner])
  }
  if (!stands.size) return level
  // A wall whose ends became one corner has no length left and goes. Its openings stay in the list
  // until `fitOpenings` finds no wall for them.
  const walls = level.walls
    .map(w =>
      stands.has(w.from) || stands.has(w.to)
        ? { ...w, from: stands.get(w.from) ?? w.from, to: stands.get(w.to) ?? w.to }
        : w,
    )
    .filter(w => w.from !== w.to)
  return { ...level, corners: kept, walls }
}

export interface Stop {
  /**
   * The fraction of the wall's length, counted from its `from` corner.
   */
  place: number
  corner: string
}

/**
 * Collects the stops of all walls before it cuts the first one, so every place is measured along a
 * whole wall.
 */
function splitWalls(level: Level): Level {
  const at = new Map(level.corners.map(c => [c.id, [c.x, c.y] as P]))
  const made: Corner[] = []
  const stops = new Map<string, Stop[]>()
  const stands = level.walls.map(wall => {
    const axis = axisOf(at.get(wall.from) ?? [0, 0], at.get(wall.to) ?? [0, 0], wall.bulge)
    return { wall, axis, box: reachOf(axis) }
  })

  const cornerAt = (p: P) => {
    for (const [id, q] of at) if (distance(p, q) < joinWithin) return id
    const id = newId()
    // New corners go into `at` at once: `stop` reads their position there, and a third wall
    // through the same point finds this corner instead of making another.
    at.set(id, p)
    made.push({ id, x: p[0], y: p[1] })
    return id
  }
  const stop = ({ wall, axis }: (typeof stands)[number], corner: string) => {
    // A stop at the wall's own end, or the same corner twice, would cut off a part without length.
    if (wall.from === corner || wall.to === corner) return
    const list = stops.get(wall.id) ?? []
    if (!list.some(s => s.corner === corner)) list.push({ place: placeOf(axis, at.get(corner) ?? axis.a), corner })
    stops.set(wall.id, list)
  }

  for (let i = 0; i < stands.length; i++) {
    for (let j = i + 1; j < stands.length; j++) {
      const one = stands[i]
      const two = stands[j]
      if (
        one.box.left > two.box.right ||
        two.box.left > one.box.right ||
        one.box.top > two.box.bottom ||
        two.box.top > one.box.bottom
      )
        continue
      // Either wall may be the one that is touched. Walls in one line from 0 to 4000 and from 3000
      // to 6000 cut each other at 3000 and 4000, which leaves two parts from 3000 to 4000 for
      // `dropDoubles`.
      for (const [host, guest] of [
        [one, two],
        [two, one],
      ]) {
        for (const end of [guest.wall.from, guest.wall.to]) {
          const p = at.get(end)
          if (!p) continue
          const place = placeOf(host.axis, p)
          if (place > 0 && place < 1 && distance(pointAt(host.axis, place), p) < joinWithin) stop(host, end)
        }
      }
      for (const p of meet(beside(one.axis, 0), beside(two.axis, 0))) {
        const t = placeOf(one.axis, p)
        const u = placeOf(two.axis, p)
        if (t <= 0 || t >= 1 || u <= 0 || u >= 1) continue
        // A crossing a few millimetres from a wall's end gives that end's corner; `stop` then
        // passes over that wall and only the other one is cut.
        const corner = cornerAt(p)
        stop(one, corner)
        stop(two, corner)
      }
    }
  }
  if (!stops.size) return level

  let { openings } = level
  const walls = stands.flatMap(({ wall, axis }) => {
    const own = stops.get(wall.id)
    if (!own) return [wall]
    const cut = cutWall(wall, axis, own, openings)
    // The next wall must start from these openings, or the changes of this cut would be lost.
    openings = cut.openings
    return cut.walls
  })
  return { ...level, corners: made.length ? [...level.corners, ...made] : level.corners, walls, openings }
}

/** Parts a wall at its stops. The first part stays the wall that the rooms know; openings go along with their part. */
export function cutWall(
  wall: Wall,
  axis: Axis,
  stops: Stop[],
  openings: Opening[],
): { walls: Wall[]; openings: Opening[] } {
  // Stops come in the order in which pairs of walls were compared, so they are sorted by place
  // first. With both ends added, n stops make n + 1 parts.
  const ends = [
    { place: 0, corner: wall.from },
    ...stops.toSorted((a, b) => a.place - b.place),
    { place: 1, corner: wall.to },
  ]
  const walls = ends.slice(1).map((end, i) => ({
    ...wall,
    id: i ? newId() : wall.id,
    from: ends[i].corner,
    to: end.corner,
    bulge: bulgeOfPart(axis, ends[i].place, end.place),
  }))
  return {
    walls,
    openings: openings.map(opening => {
      if (opening.wall !== wall.id) return opening
      const part = partFor(
        opening,
        ends.map(end => end.place * axis.length),
        wall.thickness,
      )
      // `at` counts from the start of the part: with a 5000 mm wall cut at 0.4, an opening at 3500
      // goes to the second part and stands at 1500 there.
      return { ...opening, wall: walls[part].id, at: opening.at - ends[part].place * axis.length }
    }),
  }
}

/** An opening stays where its middle is, unless only a neighbouring part that it reaches into is long enough for it. */
function partFor({ at, width }: Opening, ends: readonly number[], thickness: number): number {
  const parts = ends.slice(1).map((to, i) => ({ i, from: ends[i], to }))
  // A middle right on a stop belongs to the later part; one at or beyond the wall's end to the
  // last.
  const own = parts.find(({ to }) => to > at) ?? parts[parts.length - 1]
  const holds = ({ from, to }: (typeof parts)[number]) => to - from > width + thickness
  const near = parts.filter(({ from, to }) => from < at + width / 2 && to > at - width / 2)
  // With parts of 950 and 4050 mm, a 900 mm door at 900 in a wall 100 thick needs more than 1000,
  // so it goes to the second part, at -50. `fitOpenings` moves it inside. If no part is long
  // enough, it stays in its own.
  return (holds(own) ? own : (near.find(holds) ?? own)).i
}

/**
 * An arc is measured at nine points and can reach a little beyond them, so its margin grows with
 * its length. A box too small would make `splitWalls` skip walls that meet.
 */
function reachOf(axis: Axis): Box {
  const points = axis.arc ? Array.from({ length: 9 }, (_, i) => pointAt(axis, i / 8)) : [axis.a, axis.b]
  const margin = joinWithin + (axis.arc ? axis.length / 30 : 0)
  const xs = points.map(p => p[0])
  const ys = points.map(p => p[1])
  return {
    left: Math.min(...xs) - margin,
    top: Math.min(...ys) - margin,
    right: Math.max(...xs) + margin,
    bottom: Math.max(...ys) + margin,
  }
}

/**
 * Of walls between the same two corners, along the same line, a real wall stays rather than a separator, else the older
 * one.
 */
function dropDoubles(level: Level): Level {
  const kept = new Map<string, Wall>()
  const replaced = new Map<string, Wall>()
  for (const wall of level.walls) {
    const forth = wall.from < wall.to
    // The key is the same whichever way a wall runs: turned round, its bulge changes sign, so 0.5
    // from one corner and -0.5 from the other both give 25. An arc and a straight wall between the
    // same corners stay two walls.
    const key = `${forth ? wall.from : wall.to} ${forth ? wall.to : wall.from} ${Math.round(wall.bulge * (forth ? 50 : -50))}`
    const other = kept.get(key)
    if (!other) {
      kept.set(key, wall)
      continue
    }
    const [older, goes] = other.kind !== 'wall' && wall.kind === 'wall' ? [wall, other] : [other, wall]
    const stays = withCoverings(older, goes)
    kept.set(key, stays)
    replaced.set(goes.id, stays)
  }
  if (!replaced.size) return level
  // Taken before the merge, as the walls that go must still be in it.
  const outline = outlineOf(level)
  const own = level.openings.filter(o => !replaced.has(o.wall))
  // A door that both walls had in the same place is one door.
  const isDouble = (opening: Opening) =>
    own.some(o => o.wall === opening.wall && Math.abs(o.at - opening.at) < (o.width + opening.width) / 4)
  const moved = level.openings.flatMap((opening): Opening[] => {
    const stays = replaced.get(opening.wall)
    const goes = outline.walls.get(opening.wall)?.sides[0]
    // Openings of walls that stay are in `own` already, and a separator takes over none.
    if (stays?.kind !== 'wall' || !goes) return []
    if (goes.from === stays.from) return [{ ...opening, wall: stays.id }]
    // The two walls run opposite ways, so the opening is measured from the other end and its sides
    // swap: at 1000 in a 4000 mm wall becomes 3000.
    return [
      {
        ...opening,
        wall: stays.id,
        at: goes.axis.length - opening.at,
        wallSide: opening.wallSide === 1 ? -1 : 1,
        openingSide: opening.openingSide === 1 ? -1 : 1,
      },
    ]
  })
  // Two 900 mm doors are one if their middles are less than 450 apart.
  const openings = [...own, ...moved.filter(o => !isDouble(o))]
  return { ...level, walls: [...kept.values()], openings }
}

/** Fills a bare side of a wall with the covering that the other wall had there. */
function withCoverings(wall: Wall, other: Wall): Wall {
  const [first, second] = wall.from === other.from ? other.sides : [other.sides[1], other.sides[0]]
  if ((wall.sides[0].material ?? !first.material) && (wall.sides[1].material ?? !second.material)) return wall
  return {
    ...wall,
    sides: [wall.sides[0].material ? wall.sides[0] : first, wall.sides[1].material ? wall.sides[1] : second],
  }
}

/** Openings stay inside their wall and beside each other, narrower if they must. */
function fitOpenings(level: Level): Level {
  if (!level.openings.length) return level
  const outline = outlineOf(level)
  const byWall = new Map<string, Opening[]>()
  for (const opening of level.openings) byWall.set(opening.wall, [...(byWall.get(opening.wall) ?? []), opening])
  const placed = new Map<string, Pick<Opening, 'at' | 'width'>>()
  for (const [id, openings] of byWall) {
    const wall = outline.walls.get(id)
    if (!wall || wall.sides[0].wall.kind !== 'wall') continue
    const [start, end] = straightSpan(wall)
    let reached = start
    const list = openings.sort((a, b) => a.at - b.at)
    list.forEach((opening, i) => {
      // Keeps room for the openings still to come. Two 900 mm doors at 2400 and 2500 in a span
      // from 0 to 3000 end up at 1650 and 2550.
      const after = list.slice(i + 1).reduce((sum, o) => sum + o.width, 0)
      const least = reached + opening.width / 2
      const most = Math.max(end - opening.width / 2 - after, least)
      const isTooWide = least + opening.width / 2 > end + 1
      const width = isTooWide ? Math.floor(end - reached) : opening.width
      // In a span of 700 a 900 mm door becomes 700 wide; in one of 250 it goes, and `reached`
      // stays put for the next. An opening that was under 300 from the start may keep its width,
      // but not lose any.
      if (width < Math.min(narrowestOpening, opening.width)) return
      const at = isTooWide ? reached + width / 2 : Math.max(least, Math.min(most, opening.at))
      placed.set(opening.id, { at, width })
      reached = at + width / 2
    })
  }
  const openings = level.openings.flatMap(o => {
    const place = placed.get(o.id)
    if (!place) return []
    return Math.abs(place.at - o.at) < 0.01 && place.width === o.width ? [o] : [{ ...o, ...place }]
  })
  return openings.length === level.openings.length && openings.every((o, i) => o === level.openings[i])
    ? level
    : { ...level, openings }
}

function dropUnused(level: Level): Level {
  const used = new Set(level.walls.flatMap(w => [w.from, w.to]))
  return level.corners.every(c => used.has(c.id))
    ? level
    : { ...level, corners: level.corners.filter(c => used.has(c.id)) }
}
