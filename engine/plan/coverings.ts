import { directionAt, dot, normal, placeOf, pointAt, sub, unit, type P } from './geometry'
import { outlineOf, roomFaces, type Side } from './outline'
import type { Level, Surface, Thing } from './types'

/**
 * A wall as one sees it from a room: all its straight pieces side by side, though walls that end on its other side part
 * it.
 */
export function straightRun(side: Side): Side[] {
  const { face } = side
  if (!face || side.axis.arc) return [side]
  const sides = face.sides
  const at = sides.indexOf(side)
  if (at < 0) return [side]
  const run = [side]
  for (const step of [1, -1]) {
    for (let i = 1; i < sides.length; i++) {
      const next = sides[(at + step * i + sides.length * i) % sides.length]
      const last = step === 1 ? run[run.length - 1] : run[0]
      if (next === side || !isStraightOn(last, next)) break
      if (step === 1) run.push(next)
      else run.unshift(next)
    }
  }
  return run
}

function isStraightOn(a: Side, b: Side): boolean {
  if (a.axis.arc || b.axis.arc || a.wall.kind !== b.wall.kind || a.wall.thickness !== b.wall.thickness) return false
  const [p, q] = [unit(sub(a.axis.b, a.axis.a)), unit(sub(b.axis.b, b.axis.a))]
  return p[0] * q[0] + p[1] * q[1] > 0.9995
}

/**
 * Which place of its pattern a covered surface shows at a point, to the right and up: mm in, metres out. The user turns
 * the pattern counter-clockwise, and shifts it by parts of a metre.
 */
export function patternOf({ orientation, offset }: Surface) {
  const c = Math.cos(orientation)
  const s = Math.sin(orientation)
  return (x: number, y: number): [number, number] => [
    (x * c + y * s) / 1000 + offset[0],
    (y * c - x * s) / 1000 + offset[1],
  ]
}

export function surfaceOf(level: Level, thing: Thing | undefined): Surface | undefined {
  switch (thing?.type) {
    case 'floor':
      return level.rooms.find(r => r.id === thing.id)?.floor
    case 'ceiling':
      return level.rooms.find(r => r.id === thing.id)?.ceiling
    case 'wallSide':
      return level.walls.find(w => w.id === thing.id)?.sides[thing.side]
    case 'wall':
      return level.walls.find(w => w.id === thing.id)?.sides[0]
    default:
      return undefined
  }
}

/** Covers a floor, a ceiling, a wall as seen from its room, or a whole wall from both sides. */
export function withSurface(level: Level, thing: Thing, surface: Surface): Level {
  switch (thing.type) {
    case 'floor':
    case 'ceiling':
      return { ...level, rooms: level.rooms.map(r => (r.id === thing.id ? { ...r, [thing.type]: surface } : r)) }
    case 'wall':
    case 'wallSide': {
      const sides = outlineOf(level).walls.get(thing.id)?.sides
      if (!sides) return level
      const covered = (thing.type === 'wallSide' ? [sides[thing.side]] : sides).flatMap(straightRun)
      const isCovered = (wall: string, index: number) => covered.some(s => s.wall.id === wall && s.index === index)
      return {
        ...level,
        walls: level.walls.map(w => {
          const [first, second] = w.sides.map((own, i) => (isCovered(w.id, i) ? surface : own))
          return first === w.sides[0] && second === w.sides[1] ? w : { ...w, sides: [first, second] }
        }),
      }
    }
    default:
      return level
  }
}

/**
 * The side of a wall that is covered when the user taps it from above, where the wall is one line, or taps what stands in
 * it: the side nearer to `p`, the finger or the eye. If only one side faces a room, or the room that is edited by itself,
 * it is that one: nobody would notice from above that the other has changed.
 */
export function sideMeant(level: Level, id: string, p: P, editedRoom?: string): Thing {
  const outline = outlineOf(level).walls.get(id)
  const edited = editedRoom ? roomFaces(level).get(editedRoom) : undefined
  const inRoom = outline?.sides.filter(({ face }) => (edited ? face === edited : face)) ?? []
  if (inRoom.length === 1) return { type: 'wallSide', id, side: inRoom[0].index }
  const place = outline ? placeOf(outline.axis, p) : 0
  const isFirst = !outline || dot(sub(p, pointAt(outline.axis, place)), normal(directionAt(outline.axis, place))) >= 0
  return { type: 'wallSide', id, side: isFirst ? 0 : 1 }
}
