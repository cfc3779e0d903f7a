/*
 * Proposes places for a furniture group and ranks them by how little they depart from a wish
 * carried over from another room. A group with a wall gap is tried along stretches of wall; one
 * without it is tried on a grid over the floor, and also along walls if its main piece is a seat
 * worth more than 3. Both sources use the same scale of malus, so their spots can be merged and
 * sorted. Whether a spot is still free is not tested here.
 */
import type { Placed, Stand } from './Placed'
import type { Space, Stretch } from './space'
import { isSeat, isSofa } from './traits'
import type { Zone } from './zones'
import { add, dot, length, rotate, sub, type P } from '../plan/geometry'

/** The place and direction that a group would have if the room were like the other one. */
export interface Wish {
  at: P
  out: P
  isMirrored: boolean
}

/** A place to try, with its disadvantage. */
export interface Spot extends Stand {
  wall?: Stretch
  malus: number
}

/** All places for a group, the best first. */
export function spotsFor(zone: Zone, wish: Wish, others: readonly Placed[], space: Space): Spot[] {
  const { heart } = zone
  const isOpen = zone.gap === undefined
  const spots = [
    ...(!isOpen || (isSeat(heart.kind) && heart.worth > 3) ? alongWalls(zone, wish, others, space) : []),
    ...(isOpen ? inTheOpen(zone, wish, space) : []),
  ]
  return spots.sort((a, b) => a.malus - b.malus)
}

function strangeness({ worth }: Zone, wish: Wish, { frame }: Space, at: P, look: P): number {
  const far = length(sub(at, wish.at)) / Math.hypot(frame.width, frame.depth)
  // Distance counts as a share of the frame's diagonal, so large and small rooms compare. With
  // unit directions the second term runs from 0 to 0.12. A zone worth 14, half a diagonal away and
  // facing backwards, gets 14 * (0.25 + 0.12) = 5.18.
  return Math.min(worth, 16) * (0.5 * far + 0.06 * (1 - dot(look, wish.out)))
}

function alongWalls(zone: Zone, wish: Wish, others: readonly Placed[], space: Space): Spot[] {
  const { heart, gap } = zone
  const { size } = heart.item
  const half = (Math.abs(Math.cos(heart.turn)) * size.x + Math.abs(Math.sin(heart.turn)) * size.y) / 2
  const sofas = others.filter(({ member }) => isSofa(member.kind))
  return space.stretches.flatMap(wall => {
    const isTooRound = wall.isChord && wall.length > 2 * half + 700
    if (wall.length < 2 * half || isTooRound) return []
    const angle = Math.atan2(wall.along[1], wall.along[0])
    const placeOf = (p: P) => dot(sub(p, wall.from), wall.along)
    // Sofas among the others are projected onto the wall, so that a group can also stand straight
    // across from one.
    const wanted = [placeOf(wish.at), ...sofas.map(({ rect }) => placeOf([rect.x, rect.y]))]
    return placesOn(wall, half, zone, wanted).flatMap(place => {
      const at = add(add(wall.from, wall.along, place), wall.out, gap ?? size.y / 2 + 20)
      const beside = Math.min(place - half, wall.length - place - half)
      const leavesSliver = beside > 60 && beside < 380 && heart.worth > 3
      const isOffCentre = Math.abs(place - wall.length / 2) >= 5 && heart.worth > 10
      const malus =
        strangeness(zone, wish, space, at, wall.out) +
        (leavesSliver ? 0.6 : 0) +
        (isOffCentre ? 0.5 : 0) +
        (gap === undefined ? 0.8 : 0)
      return [wish.isMirrored, !wish.isMirrored].map(isMirrored => ({
        at,
        angle,
        isMirrored,
        wall,
        malus: malus + (isMirrored === wish.isMirrored ? 0 : 0.2),
      }))
    })
  })
}

/**
 * Places along a wall for the middle of the main piece: the middle of the wall, its ends, the points where the whole
 * group just fits, and some in between.
 */
function placesOn(wall: Stretch, half: number, zone: Zone, wanted: readonly number[]): number[] {
  // A wall less than 14 mm longer than the piece passes the caller's length test but yields no
  // place, because the limits then cross by more than the filter's tolerance.
  const [least, most] = [half + 8, wall.length - half - 8]
  const { left, right } = extent(zone, half)
  // Either reach is tried from both ends, since a mirrored group swaps its sides.
  const ends = [left, right].flatMap(reach => [reach + 8, wall.length - reach - 8])
  const between: number[] = []
  if (!wall.isChord) for (let place = least; place < most; place += 200) between.push(place)
  return [...new Set([(least + most) / 2, least, most, ...ends, ...between, ...wanted])].filter(
    place => place >= least - 1 && place <= most + 1,
  )
}

/** How far the pieces of a group reach to either side along the wall. */
function extent({ members }: Zone, half: number) {
  const standing = members.filter(({ on, hangs, kind }) => !on && !hangs && kind !== 'rug')
  const halfOf = ({ item: { size }, turn }: Zone['heart']) =>
    (Math.abs(Math.cos(turn)) * size.x + Math.abs(Math.sin(turn)) * size.y) / 2
  // A piece 300 mm to either side of its middle, standing at x = -900, makes the left reach 1200.
  return {
    left: Math.max(half, ...standing.map(m => halfOf(m) - m.x)),
    right: Math.max(half, ...standing.map(m => halfOf(m) + m.x)),
  }
}

const STEP = 250

function inTheOpen(zone: Zone, wish: Wish, space: Space): Spot[] {
  const { frame } = space
  // The quarter turn is taken off because a piece faces along its own y axis, not its x axis.
  const angle = Math.atan2(wish.out[1], wish.out[0]) - Math.PI / 2
  const grid: P[] = []
  for (let x = STEP; x < frame.width; x += STEP)
    for (let y = STEP; y < frame.depth; y += STEP) grid.push(rotate([frame.left + x, frame.top + y], frame.angle))
  return [0, Math.PI / 2].flatMap(turn =>
    [...grid, wish.at].map(at => ({
      at,
      angle: angle + turn,
      isMirrored: wish.isMirrored,
      malus: strangeness(zone, wish, space, at, wish.out) + (turn ? 0.5 : 0),
    })),
  )
}
