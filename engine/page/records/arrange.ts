/*
 * Lists what to try with a finger on a plan without doing any of it. An entry joins a title, the
 * names of things, a function that makes the touches for a name and, where wanted, circumstances.
 * `dragged`, `turned` and `turnedByKnob` take their distances first and the name later, so that
 * `each` can be handed the half-filled function. The results are flattened into one list, in the
 * order in which they stand here.
 */
import { by, ground, names, placeOf } from './home'
import type { Touch } from './play'
import { type Circumstances, each, rooms, type Use } from './trials'

/** What a finger does to each thing of a plan while it has no tool, in arrange.txt. */

const pieces = names(ground.items)
const inWalls = names(ground.openings)
const movable = [...pieces, ...inWalls, ...names([...ground.walls, ...ground.corners])]
/**
 * Each wall adds two names, its id with /0 and with /1: b-e gives b-e/0 and b-e/1.
 */
const surfaces = [
  'living',
  'study',
  'living/ceiling',
  'study/ceiling',
  ...names(ground.walls).flatMap(id => [`${id}/0`, `${id}/1`]),
]

const others: Circumstances = {
  ...rooms,
  'by a finger that hasn’t tapped it before': { isUnselected: true },
  'by a mouse that hasn’t clicked it before': { isUnselected: true, pointer: 'mouse' },
  'by such a mouse at eye height': { isUnselected: true, pointer: 'mouse', mode: 2 },
  'at eye height': { mode: 2 },
  'by somebody who may only look': { isReader: true },
}

const tap = (name: string): Touch => ({ on: name, at: placeOf(name) })
/** In two moves. */
const dragged =
  (right: number, down: number, up?: number) =>
  (name: string): Use => {
    // For 310 170 the finger passes 155 85 before it gets to the whole distance. Where no `up` is
    // given, the touch carries it as undefined.
    const at = placeOf(name)
    return { on: name, work: [{ on: name, at, to: [by(at, right / 2, down / 2), by(at, right, down)], up }] }
  }
const turned = (to: number) => (name: string) => {
  // Starts 900 off the item's place, on the handle. For 600 the two moves are 300 100 and 600 300,
  // both counted from that start.
  const at = by(placeOf(name, 0), 0, -900)
  return { on: name, work: [{ on: 'turn', at, to: [by(at, to / 2, 100), by(at, to, 300)] }] }
}
const turnedByKnob =
  (right: number) =>
  (name: string): Use => ({
    on: name,
    work: [
      {
        on: 'knob',
        at: [0, 0],
        to: [
          [right / 2, 0],
          [right, 0],
        ],
      },
    ],
  })

export const arrange = [
  each('tapped', [...movable, ...surfaces], name => ({ work: [tap(name)] }), {
    ...rooms,
    'by somebody who may only look': { isReader: true },
  }),
  each(
    'tapped when it is selected',
    ['sofa', 'door', 'b-e', 'a', 'study'],
    name => ({ on: name, work: [tap(name), tap(name)] }),
    {},
  ),
  each(
    'touched for long when wall b-e is selected',
    ['a-b', 'b-e', 'sofa', 'door', 'study'],
    name => ({ on: 'b-e', work: [{ ...tap(name), adds: true }] }),
    {},
  ),
  each(
    'dragged into the next room',
    [...pieces, ...inWalls],
    name => {
      // 4300 divides the things: one at 3600 is sent 2700 to the right, one at 6500 as far to the
      // left.
      const at = placeOf(name)
      return { on: name, work: [{ on: name, at, to: [by(at, at[0] < 4300 ? 2700 : -2700, 0)] }] }
    },
    { ...rooms, 'at eye height': { mode: 2 } },
  ),
  each('dragged up by 250', ['mirror', 'television', 'lamp', 'window'], dragged(10, 10, 500), {}),
  each('dragged up by -250', ['mirror', 'television', 'lamp', 'window'], dragged(10, 10, -500), {}),
  each('dragged up to the ceiling', ['mirror'], dragged(10, 10, 4000), {}),
  each('dragged down to the floor', ['mirror'], dragged(10, 10, -4000), {}),
  each('dragged by 310 170', [...movable, 'study'], dragged(310, 170), others),
  each('dragged by -310 -170', [...movable, 'study'], dragged(-310, -170), {}),
  each('turned clockwise by its handle', pieces, turned(600)),
  each('turned counter-clockwise by its handle', pieces, turned(-600)),
  each('turned by a tap on its handle', pieces, name => ({ on: name, work: [{ ...tap(name), on: 'turn' }] })),
  each('turned in space by 40 pixels of the knob', pieces, turnedByKnob(40)),
  each('turned in space by -40 pixels of the knob', pieces, turnedByKnob(-40)),
  each('turned so, then by a press on the knob', pieces, name => {
    // Reuses the drag to -40 and appends a touch without moves, so that the press meets an item on
    // which the knob has been used already.
    const { on, work } = turnedByKnob(-40)(name)
    return { on, work: [...work, { on: 'knob', at: [0, 0] }] }
  }),
].flat()
