import { cornersOf, isCrossed, rectOf, type Rect } from './rect'
import { heightAt, slopesOf, type Slope } from '../plan/built/slopes'
import {
  add,
  boxOf,
  directionAt,
  distance,
  dot,
  normal,
  pointAt,
  rotate,
  sub,
  unit,
  type Axis,
  type P,
} from '../plan/geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face, type Side } from '../plan/outline'
import { isDoorway } from '../plan/place'
import { isOutdoor } from '../plan/rooms'
import type { Level, Opening } from '../plan/types'

/** A straight piece of wall as seen from the room; of a round wall, chords of several lengths. */
export interface Stretch {
  from: P
  along: P
  out: P
  length: number
  sides: Side[]
  isChord?: boolean
}

/** The area before an opening: furniture there must be lower than the opening. */
export interface Keep {
  rect: Rect
  low: number
  high: number
}

/** The empty room: what furniture has to respect. */
export interface Space {
  face: Face
  /** Whether the room is a garden or terrace, without a ceiling. */
  isOpenAir: boolean
  height: number
  /** Where the ceiling slants down to lower walls. */
  slopes: Slope[]
  edges: [P, P][]
  stretches: Stretch[]
  keep: Keep[]
  /** Areas of the walls where nothing may hang. */
  holes: Keep[]
  /** The points where people stand after coming in. */
  doors: P[]
  windows: (Hole & { before: Rect })[]
  /** The rectangle around the room, parallel to its longest wall. */
  frame: { angle: number; left: number; top: number; width: number; depth: number }
}

/** The width that a person needs to walk through a room (mm). */
export const walkway = 600
/** Furniture lower than this may stand before a window (mm). */
const lowFurniture = 1200

export function spaceOf(level: Level, roomId: string): Space | undefined {
  const face = roomFaces(level).get(roomId)
  if (!face) return undefined
  const edges = [face.outline, ...face.holes].flatMap(line =>
    line.map((p, i): [P, P] => [p, line[(i + 1) % line.length]]),
  )
  const { walls } = outlineOf(level)
  // Walls that stand loose in the room have a face of their own nowhere else.
  const loose = [...walls.values()]
    .flatMap(({ sides }) => sides)
    .filter(side => side.face === face && !face.sides.includes(side))
  const stretches = stretchesOf([...face.sides, ...loose])
  const holes = level.openings.flatMap(opening => {
    const own = walls.get(opening.wall)
    return own?.sides.filter(side => side.face === face).map(side => holeIn(own.axis, side, opening)) ?? []
  })
  const doors = holes.filter(({ low, high }) => isDoorway({ altitude: low, height: high - low }))
  const windows = holes.filter(hole => !doors.includes(hole))
  return {
    face,
    isOpenAir: level.rooms.some(({ id, type }) => id === roomId && isOutdoor(type)),
    height: level.height,
    slopes: face.sides.flatMap(side => slopesOf(level, side)),
    edges,
    stretches,
    frame: frameOf(face, stretches),
    holes: holes.map(hole => ({ ...hole, rect: before(hole, 60) })),
    keep: [
      ...doors.map(door => ({ rect: before(door, Math.max(walkway + 50, door.swing)), low: 0, high: 2100 })),
      ...windows.map(({ low, high, ...window }) => ({
        rect: before(window, 600),
        low: Math.max(low + 50, lowFurniture),
        high,
      })),
    ],
    doors: doors.map(({ at, out }) => add(at, out, walkway / 2 + 20)),
    windows: windows.map(window => ({ ...window, before: before(window, 400) })),
  }
}

interface Hole {
  /** The middle of the opening's lower edge, on the visible line of the wall. */
  at: P
  out: P
  width: number
  low: number
  high: number
  /** How far into the room the leaf of a door turns. */
  swing: number
}

function holeIn(axis: Axis, side: Side, { at, width, altitude, height, wallSide }: Opening): Hole {
  const place = at / (axis.length || 1)
  const along = directionAt(axis, place)
  const out = normal(side.index === 0 ? along : [-along[0], -along[1]])
  const opensHere = (wallSide === 1) === (side.index === 0)
  // A single leaf reaches as far into the room as it is wide, two leaves half as far.
  const leaf = width > 1150 ? width / 2 : width
  return {
    at: add(pointAt(axis, place), out, side.wall.thickness / 2),
    out,
    width,
    low: altitude,
    high: altitude + height,
    swing: opensHere ? Math.min(leaf, 1000) : 0,
  }
}

const before = ({ at, out, width }: Pick<Hole, 'at' | 'out' | 'width'>, depth: number): Rect =>
  rectOf({
    pos: { x: at[0] + (out[0] * depth) / 2, y: at[1] + (out[1] * depth) / 2, z: 0 },
    size: { x: width, y: depth, z: 0 },
    angle: Math.atan2(out[1], out[0]) - Math.PI / 2,
  })

/** The straight stretches of wall that the room sees: a wall that meets them from behind doesn't divide them. */
function stretchesOf(sides: Side[]): Stretch[] {
  const found: Stretch[] = []
  for (const side of sides) {
    if (!isSolid(side.wall)) continue
    const { line } = side
    if (side.axis.arc) {
      found.push(...chords(side))
      continue
    }
    const [from, to] = [line[0], line[line.length - 1]]
    const last = found.at(-1),
      along = unit(sub(to, from)),
      length = distance(from, to)
    if (length < 20) continue
    const goesOn =
      last &&
      !last.isChord &&
      dot(last.along, along) > 0.9995 &&
      distance(add(last.from, last.along, last.length), from) < 25
    if (goesOn) Object.assign(last, { length: last.length + length, sides: [...last.sides, side] })
    else found.push({ from, along, out: normal(along), length, sides: [side] })
  }
  // The walk may have begun in the middle of a wall
  const [first, last] = [found[0], found.at(-1)]
  if (
    last &&
    first !== last &&
    !first.isChord &&
    !last.isChord &&
    dot(first.along, last.along) > 0.9995 &&
    distance(add(last.from, last.along, last.length), first.from) < 25
  ) {
    Object.assign(last, { length: last.length + first.length, sides: [...last.sides, ...first.sides] })
    found.shift()
  }
  return found
}

function chords(side: Side): Stretch[] {
  const { line } = side
  return [500, 900, 1400, 2000, 2600, 3200].flatMap(wanted => {
    const made: Stretch[] = []
    for (let i = 0; i < line.length; i += 2) {
      const j = line.findIndex((p, k) => k > i && distance(p, line[i]) >= wanted)
      if (j < 0) break
      const along = unit(sub(line[j], line[i]))
      made.push({
        from: line[i],
        along,
        out: normal(along),
        length: distance(line[i], line[j]),
        sides: [side],
        isChord: true,
      })
    }
    return made
  })
}

function frameOf({ outline }: Face, stretches: Stretch[]): Space['frame'] {
  const longest = stretches
    .filter(s => !s.isChord)
    .sort((a, b) => b.length - a.length)
    .at(0)
  // Of the possible angles, the one nearest to the plan's own directions is taken.
  const angle = longest ? Math.atan2(longest.along[1], longest.along[0]) : 0
  const quarter = Math.PI / 2
  const turned = angle - Math.round(angle / quarter) * quarter
  const { left, top, right, bottom } = boxOf(outline.map(p => rotate(p, -turned))) ?? {
    left: 0,
    top: 0,
    right: 1,
    bottom: 1,
  }
  return { angle: turned, left, top, width: right - left, depth: bottom - top }
}

/** Whether a rectangle lies in the room, without a wall through it. */
export const isInside = ({ face, edges }: Space, rect: Rect): boolean =>
  isInFace([rect.x, rect.y], face) && !edges.some(([a, b]) => isCrossed(rect, a, b))

/** The height of the ceiling over a piece, at its lowest point. */
export function ceilingOver({ height, isOpenAir, slopes }: Space, rect: Rect): number {
  if (isOpenAir) return Infinity
  const corners = slopes.length ? cornersOf(rect) : []
  return Math.min(
    height,
    ...slopes.flatMap(slope => corners.filter(p => isUnder(slope, p)).map(p => heightAt(slope, p))),
  )
}

/** Whether a point lies before a sloped wall, not beside it: in a room around a corner the slant ends with its wall. */
function isUnder({ from, to, inwards }: Slope, p: P): boolean {
  const place = dot(sub(p, from), unit(sub(to, from)))
  return dot(sub(p, from), inwards) > -50 && place > -50 && place < distance(from, to) + 50
}
