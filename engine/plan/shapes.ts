/*
 * Turns a named shape and whatever sizes are known into the corners and walls of a new room. The
 * sizes are settled first, as an area and the sides of the box around the shape, and the unit
 * outline is then stretched to that floor. The middle lines of the walls come from widening the
 * floor, so that thickness is added outside the given size.
 */
import { add, areaOf, cross, length, normal, sub, unit, type P } from './geometry'
import { newId } from './ids'
import { wallThickness } from './level'
import { bare, insideOf } from './rooms'
import type { RoomCut } from './types'

/** Outlines of a new room, as parts of its width and length, clockwise on the plan. */
const shapes: Record<string, P[]> = {
  Square: [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ],
  L270: [
    [0, 0],
    [1, 0],
    [1, 0.5],
    [0.5, 0.5],
    [0.5, 1],
    [0, 1],
  ],
  L: [
    [0, 0],
    [0.5, 0],
    [0.5, 0.5],
    [1, 0.5],
    [1, 1],
    [0, 1],
  ],
  L90: [
    [0.5, 0],
    [1, 0],
    [1, 1],
    [0, 1],
    [0, 0.5],
    [0.5, 0.5],
  ],
  L180: [
    [0, 0],
    [1, 0],
    [1, 1],
    [0.5, 1],
    [0.5, 0.5],
    [0, 0.5],
  ],
  DownRightChamferedSquare: [
    [0, 0],
    [1, 0],
    [1, 0.65],
    [0.65, 1],
    [0, 1],
  ],
  t_shape: [
    [0, 0],
    [1, 0],
    [1, 0.45],
    [0.7, 0.45],
    [0.7, 1],
    [0.3, 1],
    [0.3, 0.45],
    [0, 0.45],
  ],
  u_shape: [
    [0, 0],
    [0.35, 0],
    [0.35, 0.55],
    [0.65, 0.55],
    [0.65, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ],
}
/**
 * A rectangle has the outline of the square; its proportions come from the check for that name in
 * `shapedRoom`.
 */
const otherNames: Record<string, string> = { square: 'Square', rectangle: 'Square', l_shape: 'L270' }

export interface NewRoom {
  name: string
  type: number
  shape?: string
  /** The area between the walls, in m². */
  surface?: number
  /** The width between the walls, in metres. */
  width?: number
  /**
   * The length between the walls, in metres. As with the width, 0 counts as not given.
   */
  length?: number
}

/** Makes a single room around 0, 0. The given size is that of its floor. */
export function shapedRoom({ name, type, shape = 'Square', surface, width, length: long }: NewRoom): RoomCut {
  const unitShape = shapes[otherNames[shape] ?? shape] ?? shapes.Square
  const share = areaOf(unitShape)
  // A given surface wins over width times length, which then only set the proportions. Without
  // either it is 12 m², and the result is kept within 0.5 to 2000 m².
  const area = Math.min(2000, Math.max(0.5, surface ?? (width && long ? width * long * share : 12))) * 1e6
  const ratio = width && long ? width / long : shape === 'rectangle' ? 1.4 : 1
  const across =
    width && !long ? width * 1000 : long && !width ? area / share / (long * 1000) : Math.sqrt((area / share) * ratio)
  // `area / share` is the box around the shape. An L270 of 32 m² fills 0.75 of its box, so that
  // has 42.67 m² and sides of 6532 mm.
  const down = area / share / across
  const floor = unitShape.map(([x, y]): P => [(x - 0.5) * across, (y - 0.5) * down])
  const outdoor = type >= 30
  const axis = widen(floor, outdoor ? 0 : wallThickness.outer / 2)
  const corners = axis.map(([x, y]) => ({ id: newId(), x, y }))
  return {
    room: { id: newId(), name, type, inside: insideOf({ outline: floor, holes: [] }), floor: bare, ceiling: bare },
    corners,
    walls: corners.map((corner, i) => ({
      id: newId(),
      from: corner.id,
      to: corners[(i + 1) % corners.length].id,
      bulge: 0,
      thickness: wallThickness.outer,
      height: 'ceiling',
      kind: outdoor ? 'exterior' : 'wall',
      sides: [bare, bare],
    })),
    openings: [],
    items: [],
  }
}

/** Moves every side of a clockwise outline outwards. */
function widen(outline: P[], by: number): P[] {
  return outline.map((p, i) => {
    const before = unit(sub(p, outline[(i + outline.length - 1) % outline.length]))
    const after = unit(sub(outline[(i + 1) % outline.length], p))
    // In this order of corners the normals point into the room, hence the minus before `by`.
    // Dividing by `k` keeps both sides exactly `by` away: at a right angle it is 1, and the corner
    // moves by the full amount along both normals.
    const out = add(normal(before), normal(after))
    const k = 1 + before[0] * after[0] + before[1] * after[1]
    // Where the outline turns straight back, the normals cancel out and `k` is 0; one normal is
    // used instead of dividing by it.
    return length(out) < 1e-6 || Math.abs(cross(before, after)) < 1e-6
      ? add(p, normal(before), -by)
      : add(p, out, -by / k)
  })
}
