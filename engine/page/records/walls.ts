/*
 * Describes trials of the wall tool as plain data: strokes and taps are put together here, and
 * nothing is awaited. The tables of strokes serve twice, as their keys name the trials and also
 * look up the stroke for each name. Two helpers wrap the work into a use of the tool, one for any
 * work and one that first taps a group of walls.
 */
import { by, ground, names, placeOf } from './home'
import { withTool } from './openings'
import type { Call, Touch } from './play'
import { each, type Use } from './trials'
import { roundings } from '../../../app/planner/layers/toolCalls'
import type { P } from '../../plan/geometry'

/** What a finger does to walls with the tool that draws them, in walls.txt. */

const all = names(ground.walls)
/**
 * The walls that meet at a corner, joined by the same " + " at which tapped splits them again; the
 * two must stay alike.
 */
const corners = ground.corners.map(({ id }) => all.filter(wall => wall.includes(id)).join(' + '))

const draw = (at: P, ...to: P[]): Touch => ({ on: '', at, to })
const lines: Record<string, [P, P]> = {
  'from wall to wall': [
    [180, 1730],
    [4260, 1760],
  ],
  'from wall to wall, upwards': [
    [1000, 5080],
    [1030, 20],
  ],
  'off a wall': [
    [7100, 2300],
    [5600, 2330],
  ],
  'across a wall': [
    [3000, 3300],
    [5500, 3320],
  ],
  'aslant in the open': [
    [900, 6400],
    [3700, 8300],
  ],
  'very short': [
    [900, 6400],
    [1050, 6400],
  ],
}
/**
 * Two trials come from each line, so the six lines make twelve: one goes through an extra point
 * near its start, the other runs straight back from end to start.
 */
const drawn = Object.fromEntries(
  Object.entries(lines).flatMap(([name, [from, to]]) => [
    [name, draw(from, by(from, 200, 200), to)],
    [`${name}, the other way`, draw(to, from)],
  ]),
)
/**
 * The first two strokes end near their start but not on it: the clockwise one stops 30 and 100
 * away. The third stays open by 1800, with both ends near the house.
 */
const freeHand: Record<string, Touch> = {
  'a room, clockwise': draw([900, 6400], [3700, 6450], [3750, 8100], [950, 8050], [930, 6500]),
  'a room, counter-clockwise': draw([900, 6400], [950, 8050], [3750, 8100], [3700, 6450], [990, 6430]),
  'a room beside the house': draw([900, 5130], [950, 7050], [2750, 7100], [2700, 5190]),
}

/**
 * The kind goes to the tool and not into the work, so the same stroke can be tried as a wall, a
 * separator or a fence.
 */
const drawing = (work: Use['work'], kind = 'wall'): Use => ({ ...withTool('addWalls', kind), work })
/** All walls of "a-b + b-c" are tapped before. */
const tapped =
  (...then: Call[]) =>
  (name: string) =>
    drawing([...name.split(' + ').map(wall => ({ on: wall, at: placeOf(wall) })), ...then])
const thicker: Call = ['changeWallThinkness', '14']

/**
 * Where a trial begins with addFloor, cancel is set to undefined after the spread, since the
 * spread would otherwise bring the tool's own cancel back. Calling switchBorderManipMode twice
 * returns to single walls. A name doubled as "b-e + b-e" makes two taps on the same wall.
 */
export const walls = [
  each('a wall is drawn', Object.keys(drawn), name => drawing([drawn[name]])),
  each(
    'the first wall of a new floor is drawn',
    ['aslant in the open'],
    name => ({ ...drawing([drawn[name]]), first: [['addFloor']], isReady: true, cancel: undefined }),
    {},
  ),
  each(
    'on a new floor, a wall is drawn nearly along',
    ['g-m'],
    () => ({ ...drawing([draw([70, 90], [2540, 60])]), first: [['addFloor']], isReady: true, cancel: undefined }),
    {},
  ),
  each(
    'once the next walls are to be 14 cm thick, one is drawn',
    ['aslant in the open'],
    name => drawing([thicker, drawn[name]]),
    {},
  ),
  each('a line from wall to wall is drawn as', ['separator', 'exterior'], kind =>
    drawing([draw(...lines['from wall to wall'])], kind),
  ),
  each('free-hand is drawn', Object.keys(freeHand), name => drawing([['switchBorderManipMode'], freeHand[name]])),
  each(
    'after free-hand, one wall at a time is drawn again',
    ['around a corner'],
    () =>
      drawing([['switchBorderManipMode'], ['switchBorderManipMode'], draw([900, 6400], [3700, 6450], [3750, 8100])]),
    {},
  ),
  each(
    'free-hand is drawn with a fence',
    ['a room beside the house'],
    name => drawing([['switchBorderManipMode'], freeHand[name]], 'exterior'),
    {},
  ),
  each('tapped and made 14 cm thick', [...all, 'door', 'window'], tapped(thicker)),
  each('all tapped and made 14 cm thick', corners, tapped(thicker), {}),
  each(
    'tapped twice and made 14 cm thick',
    ['b-e', 'door'],
    name => ({ ...tapped(thicker)(`${name} + ${name}`), isShown: true }),
    {},
  ),
  each('tapped', ['b-e', 'door', 'sofa'], name => ({ ...tapped()(name), isShown: true }), {}),
  each('tapped and removed', all, tapped(['removeSelectedBorder'])),
  each('the corner between them is rounded outwards', corners, tapped(['cornerizeSelection', roundings.tangent]), {}),
  each('the corner between them is rounded inwards', corners, tapped(['cornerizeSelection', roundings.concentric]), {}),
].flat()
