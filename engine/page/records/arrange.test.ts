/*
 * Plays taps, long touches, drags and turns on the things of a plan in an opened page and compares
 * the text of what came of them with a snapshot file. Name lists taken from `ground` say what is
 * touched, `onEach` gets a function that makes the touches for a name, and `paragraph` gets these
 * with a title and circumstances. The paragraphs are awaited one after the other once `openHome`
 * is done, so their order in the record is fixed.
 */
import { expect, it } from 'vitest'

import { by, names, onEach, paragraph, placeOf, rooms, type Where } from './finger'
import { ground } from './home'
import { openHome } from './record'

/** What a finger does to each thing of a plan while it has no tool, in arrange.txt. */

const { items, openings, walls, corners } = ground
/**
 * Items and openings must come first, since a later paragraph cuts them off the front by their
 * count.
 */
const movable = names([...items, ...openings, ...walls, ...corners])
const surfaces = [
  'living',
  'study',
  'living/ceiling',
  'study/ceiling',
  ...names(walls).flatMap(id => [`${id}/0`, `${id}/1`]),
]

const others: Record<string, Where> = {
  ...rooms,
  'by a finger that hasn’t tapped it before': { isUnselected: true },
  'by a mouse that hasn’t clicked it before': { isUnselected: true, pointer: 'mouse' },
  'by such a mouse at eye height': { isUnselected: true, pointer: 'mouse', mode: 2 },
  'at eye height': { mode: 2 },
  'by somebody who may only look': { isReader: true },
}

it('does to a plan what is written down', async () => {
  await openHome()
  const record = [
    await paragraph(
      'tapped',
      onEach([...movable, ...surfaces], name => ({ work: [{ on: name, at: placeOf(name) }] })),
      {
        ...rooms,
        'by somebody who may only look': { isReader: true },
      },
    ),
  ]
  record.push(
    await paragraph(
      'tapped when it is selected',
      onEach(['sofa', 'door', 'b-e', 'a', 'study'], name => {
        const tap = { on: name, at: placeOf(name) }
        return { on: name, work: [tap, tap] }
      }),
      {},
    ),
    await paragraph(
      'touched for long when wall b-e is selected',
      onEach(['a-b', 'b-e', 'sofa', 'door', 'study'], name => ({
        on: 'b-e',
        work: [{ on: name, at: placeOf(name), adds: true }],
      })),
      {},
    ),
    await paragraph(
      'dragged into the next room',
      onEach(movable.slice(0, items.length + openings.length), name => {
        // Things left of 4300 go right and the others go left: one at 3600 is moved by 2700, one
        // at 6500 by -2700.
        const at = placeOf(name)
        return { on: name, work: [{ on: name, at, to: [by(at, at[0] < 4300 ? 2700 : -2700, 0)] }] }
      }),
      { ...rooms, 'at eye height': { mode: 2 } },
    ),
  )
  for (const up of [250, -250])
    record.push(
      await paragraph(
        `dragged up by ${up}`,
        onEach(['mirror', 'television', 'lamp', 'window'], name => {
          const at = placeOf(name)
          return { on: name, work: [{ on: name, at, to: [by(at, 5, 5), by(at, 10, 10)], up: 2 * up }] }
        }),
        {},
      ),
    )
  // The many circumstances are tried in one direction only, the opposite one gets none. The drag
  // has two moves: for 310 170 it passes 155 85 halfway.
  for (const [right, down, circumstances] of [
    [310, 170, others],
    [-310, -170, {}],
  ] as const)
    record.push(
      await paragraph(
        `dragged by ${right} ${down}`,
        onEach([...movable, 'study'], name => {
          const at = placeOf(name)
          return { on: name, work: [{ on: name, at, to: [by(at, right / 2, down / 2), by(at, right, down)] }] }
        }),
        circumstances,
      ),
    )
  for (const [way, to] of [
    ['clockwise', 600],
    ['counter-clockwise', -600],
  ] as const)
    record.push(
      await paragraph(
        `turned ${way} by its handle`,
        onEach(names(items), name => {
          // The touch begins 900 off the item's place, on the handle, and goes half the way
          // sideways before the whole.
          const at = by(placeOf(name, 0), 0, -900)
          return { on: name, work: [{ on: 'turn', at, to: [by(at, to / 2, 100), by(at, to, 300)] }] }
        }),
      ),
    )
  record.push(
    await paragraph(
      'turned by a tap on its handle',
      onEach(names(items), name => ({ on: name, work: [{ on: 'turn', at: placeOf(name) }] })),
    ),
  )
  // Places on the knob count from 0 0 instead of from the item's place on the plan: 40 goes by way
  // of 20.
  for (const right of [40, -40])
    record.push(
      await paragraph(
        `turned in space by ${right} pixels of the knob`,
        onEach(names(items), name => ({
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
        })),
      ),
    )
  // The paragraphs become one text, so a single changed line fails the whole comparison.
  await expect(record.join('\n')).toMatchFileSnapshot('arrange.txt')
})
