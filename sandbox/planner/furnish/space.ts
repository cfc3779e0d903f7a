import { gapTo, isCrossed, rectOf, type Rect } from './rect'
import {
  add,
  boxOf,
  cross,
  directionAt,
  distance,
  dot,
  normal,
  pointAt,
  rotate,
  sub,
  unit,
  type P,
} from '../model/geometry'
import { isInFace, isSolid, outlineOf, roomFaces, type Face, type Side } from '../model/outline'
import type { Level } from '../model/types'

/** A straight piece of wall as seen from the room; of a round wall, chords of several lengths. */
export interface Stretch {
  from: P
  along: P
  out: P
  length: number
  sides: Side[]
  isChord?: boolean
}

/** Before an opening: what stands there may not reach into its height. */
export interface Keep {
  rect: Rect
  low: number
  high: number
}

/** The empty room: what furniture has to respect. */
export interface Space {
  face: Face
  height: number
  edges: [P, P][]
  stretches: Stretch[]
  keep: Keep[]
  /** On the walls, where nothing may hang. */
  holes: Keep[]
  /** Where one stands after coming in. */
  doors: P[]
  windows: { at: P; out: P; width: number; low: number; high: number; before: Rect }[]
  /** The box around the room, turned as its longest wall runs. */
  frame: { angle: number; left: number; top: number; width: number; depth: number }
}

export const walkway = 600
/** What is lower may stand before a window. */
const lowFurniture = 1200

export function spaceOf(level: Level, roomId: string): Space | undefined {
  const face = roomFaces(level).get(roomId)
  if (!face) return undefined
  const edges = [face.outline, ...face.holes].flatMap(line =>
    line.map((p, i): [P, P] => [p, line[(i + 1) % line.length]]),
  )
  const { walls } = outlineOf(level)
  // walls that stand loose in the room have a face of their own nowhere else
  const loose = [...walls.values()]
    .flatMap(({ sides }) => sides)
    .filter(side => side.face === face && !face.sides.includes(side))
  const stretches = stretchesOf([...face.sides, ...loose])
  const space: Space = {
    face,
    height: level.height,
    edges,
    stretches,
    keep: [],
    holes: [],
    doors: [],
    windows: [],
    frame: frameOf(face, stretches),
  }
  for (const opening of level.openings) {
    const own = walls.get(opening.wall)
    for (const side of own?.sides ?? []) {
      if (side.face !== face || !own) continue
      const place = opening.at / (own.axis.length || 1),
        along = directionAt(own.axis, place)
      const out = normal(side.index === 0 ? along : [-along[0], -along[1]])
      const at = add(pointAt(own.axis, place), out, side.wall.thickness / 2)
      const before = (depth: number, width = opening.width): Rect =>
        rectOf({
          pos: { x: at[0] + (out[0] * depth) / 2, y: at[1] + (out[1] * depth) / 2, z: 0 },
          size: { x: width, y: depth, z: 0 },
          angle: Math.atan2(out[1], out[0]) - Math.PI / 2,
        })
      const low = opening.altitude,
        high = low + opening.height
      space.holes.push({ rect: before(60), low, high })
      if (low < 150 && high > 1700) {
        // one leaf swings as far as it is wide, of two each half as far
        const swings = (opening.wallSide === 1) === (side.index === 0),
          leaf = opening.width > 1150 ? opening.width / 2 : opening.width
        space.keep.push({ rect: before(Math.max(walkway + 50, swings ? Math.min(leaf, 1000) : 0)), low: 0, high: 2100 })
        space.doors.push(add(at, out, walkway / 2 + 20))
      } else {
        space.keep.push({ rect: before(600), low: Math.max(low + 50, lowFurniture), high })
        space.windows.push({ at, out, width: opening.width, low, high, before: before(400) })
      }
    }
  }
  return space
}

/** Straight on over the places where walls end on the other side. */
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
  // the walk may have begun in the middle of a wall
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
  // as near to the plan's own directions as can be
  const angle = longest ? Math.atan2(longest.along[1], longest.along[0]) : 0,
    quarter = Math.PI / 2,
    turned = angle - Math.round(angle / quarter) * quarter
  const { left, top, right, bottom } = boxOf(outline.map(p => rotate(p, -turned))) ?? {
    left: 0,
    top: 0,
    right: 1,
    bottom: 1,
  }
  return { angle: turned, left, top, width: right - left, depth: bottom - top }
}

/** Inside, and no wall runs through it. */
export const isInside = ({ face, edges }: Space, rect: Rect): boolean =>
  isInFace([rect.x, rect.y], face) && !edges.some(([a, b]) => isCrossed(rect, a, b))

/** The free floor as a grid: a cell is free when a person of `walkway` width can stand there. */
export class Paths {
  private readonly left: number
  private readonly top: number
  private readonly across: number
  private readonly down: number
  private readonly taken: Uint8Array

  constructor(
    private readonly space: Space,
    from?: Paths,
    private readonly cell = 100,
  ) {
    if (from) {
      ;[this.left, this.top, this.across, this.down, this.taken] = [
        from.left,
        from.top,
        from.across,
        from.down,
        from.taken.slice(),
      ]
      return
    }
    const box = boxOf(space.face.outline) ?? { left: 0, top: 0, right: 0, bottom: 0 }
    ;[this.left, this.top] = [box.left, box.top]
    this.across = Math.ceil((box.right - box.left) / cell) + 1
    this.down = Math.ceil((box.bottom - box.top) / cell) + 1
    this.taken = new Uint8Array(this.across * this.down)
    for (let i = 0; i < this.taken.length; i++) {
      const p = this.pointOf(i)
      if (!isInFace(p, space.face) || space.edges.some(([a, b]) => near(p, a, b, walkway / 2))) this.taken[i] = 1
    }
  }

  private pointOf = (i: number): P => [
    this.left + (i % this.across) * this.cell,
    this.top + Math.floor(i / this.across) * this.cell,
  ]

  /** Cells around a rectangle, between two distances from it. */
  private *around(rect: Rect, reach: number): Generator<[index: number, gap: number]> {
    const r = Math.hypot(rect.w, rect.d) + reach
    const [x0, x1] = [rect.x - r, rect.x + r].map((x, i) =>
      Math.min(this.across - 1, Math.max(0, Math[i ? 'floor' : 'ceil']((x - this.left) / this.cell))),
    )
    const [y0, y1] = [rect.y - r, rect.y + r].map((y, i) =>
      Math.min(this.down - 1, Math.max(0, Math[i ? 'floor' : 'ceil']((y - this.top) / this.cell))),
    )
    for (let y = y0; y <= y1; y++) {
      for (let x = x0; x <= x1; x++) {
        const gap = gapTo(rect, this.left + x * this.cell, this.top + y * this.cell)
        if (gap < reach) yield [y * this.across + x, gap]
      }
    }
  }

  block(rect: Rect) {
    for (const [i] of this.around(rect, walkway / 2)) this.taken[i] = 1
  }

  /** What can be walked to from the first door, or the largest free part of a room without one; undefined when not all doors are joined. */
  walked(): Uint8Array | undefined {
    const { doors } = this.space
    if (!doors.length) return this.largest()
    const seen = new Uint8Array(this.taken.length)
    const starts = doors.map(door => this.nearest(door))
    if (starts.some(s => s === undefined)) return undefined
    this.flood(starts[0] as number, seen)
    return starts.every(s => seen[s as number]) ? seen : undefined
  }

  private nearest([x, y]: P): number | undefined {
    let best: number | undefined,
      least = 160
    for (const [i, gap] of this.around({ x, y, c: 1, s: 0, w: 0, d: 0 }, 160)) {
      if (!this.taken[i] && gap < least) [best, least] = [i, gap]
    }
    return best
  }

  private largest(): Uint8Array {
    let best = new Uint8Array(this.taken.length),
      most = -1
    const all = new Uint8Array(this.taken.length)
    for (let i = 0; i < this.taken.length; i++) {
      if (this.taken[i] || all[i]) continue
      const seen = new Uint8Array(this.taken.length),
        count = this.flood(i, seen)
      for (let k = 0; k < seen.length; k++) if (seen[k]) all[k] = 1
      if (count > most) [best, most] = [seen, count]
    }
    return best
  }

  private flood(start: number, seen: Uint8Array): number {
    const stack = [start]
    let count = 0
    seen[start] = 1
    while (stack.length) {
      const i = stack.pop() as number,
        x = i % this.across
      count++
      for (const next of [x > 0 ? i - 1 : -1, x < this.across - 1 ? i + 1 : -1, i - this.across, i + this.across]) {
        if (next < 0 || next >= seen.length || seen[next] || this.taken[next]) continue
        seen[next] = 1
        stack.push(next)
      }
    }
    return count
  }

  /** Whether one can step up to it. */
  isReached(seen: Uint8Array, rect: Rect, reach = 480): boolean {
    for (const [i] of this.around(rect, reach)) if (seen[i]) return true
    return false
  }
}

function near([px, py]: P, [ax, ay]: P, [bx, by]: P, within: number): boolean {
  const [dx, dy] = [bx - ax, by - ay]
  const t = Math.max(0, Math.min(1, ((px - ax) * dx + (py - ay) * dy) / (dx * dx + dy * dy || 1)))
  return Math.hypot(px - ax - t * dx, py - ay - t * dy) < within - 1
}

export const isParallel = (a: P, b: P) => Math.abs(cross(a, b)) < 0.17
