import type { Corner3 } from './Triangles'
import { add, cross, directionAt, dot, normal, sub, unit, type P } from '../geometry'
import { roomFaces, type Face, type Side } from '../outline'
import { isOutdoor } from '../rooms'
import type { Level, Wall } from '../types'

/** A ceiling that rises from the line of a sloped wall up to the level's own. Lengths in mm. */
export interface Slope {
  /** A straight part of the wall's line, walked with the room on its clockwise side. */
  from: P
  to: P
  inwards: P
  height: number
  depth: number
  top: number
}

export function slopesOf(level: Level, side: Side): Slope[] {
  const { slope } = side.wall
  if (!slope || slope.height >= level.height || slope.depth < 1) return []
  return side.line.slice(1).map((to, i) => {
    const from = side.line[i]
    return { ...slope, from, to, inwards: normal(unit(sub(to, from))), top: level.height }
  })
}

/** How far into the room a point lies, from the sloped wall's line on. */
const depthAt = ({ from, inwards }: Slope, p: P) => dot(sub(p, from), inwards)

export const heightAt = (slope: Slope, p: P) =>
  slope.height + (Math.max(0, Math.min(slope.depth, depthAt(slope, p))) / slope.depth) * (slope.top - slope.height)

/** The slopes that cut a wall: its own, and those of the walls that it meets in a room. */
export function slopesOver(level: Level, wall: Wall): Slope[] {
  if (!level.walls.some(w => w.slope)) return []
  const faces = roomFaces(level)
  const indoors = new Set(level.rooms.flatMap(({ id, type }) => (isOutdoor(type) ? [] : (faces.get(id) ?? []))))
  return [...indoors].flatMap(({ sides }) => {
    const own = sides.filter(side => side.wall === wall)
    return sides
      .filter(side => own.some(other => other === side || meets(other, side)))
      .flatMap(side => slopesOf(level, side))
  })
}

/** A wall that goes on in the same line is not cut by the slope. */
const meets = (side: Side, sloped: Side) =>
  (side.next === sloped && bends(side, sloped)) || (sloped.next === side && bends(sloped, side))

const bends = (a: Side, b: Side) => Math.abs(cross(directionAt(a.axis, 1), directionAt(b.axis, 0))) > 0.2

/**
 * The floor below the slant of a sloped wall, as far as the room goes. `open` says at which ends no other wall closes
 * it.
 */
export function areaUnder(slope: Slope, face: Face, open: { start: boolean; end: boolean }): P[] {
  const along = unit(sub(slope.to, slope.from))
  let area: P[] = face.outline
  area = within(area, p => depthAt(slope, p))
  area = within(area, p => slope.depth - depthAt(slope, p))
  if (open.start) area = within(area, p => dot(sub(p, slope.from), along))
  if (open.end) area = within(area, p => dot(sub(slope.to, p), along))
  return area
}

/** Cuts an outline to the part where `inside` is above 0. `inside` must grow evenly from one side to the other. */
function within(outline: readonly P[], inside: (p: P) => number): P[] {
  return outline.flatMap((p, i) => {
    const before = outline[(i || outline.length) - 1]
    const [a, b] = [inside(before), inside(p)]
    const crossing = a > 0 !== b > 0 ? [add(before, sub(p, before), a / (a - b))] : []
    return b > 0 ? [...crossing, p] : crossing
  })
}

/** Removes the part of a triangle that lies above a slope. The corners' further values are divided evenly. */
export function cutBelow(triangle: Corner3[], slope: Slope): Corner3[][] {
  const parts = [(c: Corner3) => depthAt(slope, c.p), (c: Corner3) => depthAt(slope, c.p) - slope.depth].reduce(
    (triangles, line) => triangles.flatMap(t => split(t, line)),
    [triangle],
  )
  return parts
    .flatMap(part => split(part, c => c.z - heightAt(slope, c.p)))
    .map(part => part.map(c => ({ ...c, z: Math.min(c.z, heightAt(slope, c.p)) })))
}

function split(triangle: Corner3[], value: (c: Corner3) => number): Corner3[][] {
  const sides = triangle.map(value)
  if (sides.every(v => v <= 0.01) || sides.every(v => v >= -0.01)) return [triangle]
  const halves = [1, -1].map(way =>
    triangle.flatMap((corner, i) => {
      const j = (i + 2) % 3
      const [a, b] = [sides[j] * way, sides[i] * way]
      const crossing = a > 0 !== b > 0 ? [between(triangle[j], corner, a / (a - b))] : []
      return b > 0 ? [...crossing, corner] : crossing
    }),
  )
  return halves.flatMap(half => half.slice(2).map((corner, i) => [half[0], half[i + 1], corner]))
}

const mix = (a: number, b: number, t: number) => a + (b - a) * t
const between = (a: Corner3, b: Corner3, t: number): Corner3 => ({
  p: [mix(a.p[0], b.p[0], t), mix(a.p[1], b.p[1], t)],
  z: mix(a.z, b.z, t),
  cover: a.cover.map((value, i) => mix(value, b.cover[i], t)),
})
