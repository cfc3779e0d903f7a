/*
 * Plays strokes and taps with the wall tool on one opened home and compares the written outcome
 * with walls.txt. Each paragraph gets a title and its cases by name, where a case joins the calls
 * that handle the tool with the work done in between. The paragraphs are awaited one after the
 * other, so they never work on the page at the same time, and their order here is their order in
 * the text.
 */
import { expect, it } from 'vitest'

import { by, names, onEach, paragraph, placeOf, type Use } from './finger'
import { ground } from './home'
import { openHome } from './record'
import type { P } from '../../plan/geometry'

/** What a finger does to walls with the tool that draws them, in walls.txt. */

const walls = names(ground.walls)

/**
 * Each entry is the name of a call followed by its arguments. The kind matters to taking up the
 * tool alone; putting it down, cancelling and undoing are the same for all three kinds.
 */
const ofWalls = (kind: 'wall' | 'separator' | 'exterior' = 'wall') =>
  ({
    take: ['enableAddWallsManip', true, kind],
    keep: ['enableAddWallsManip', false],
    cancel: ['cancelAddWallsManip'],
    undo: ['undoAddWallsManip'],
    redo: ['redoAddWallsManip'],
  }) satisfies Partial<Use>
const draw = (at: P, ...to: P[]) => ({ on: '', at, to })
/**
 * The strokes are slightly off on purpose of the record, as a finger is: the first one climbs 30
 * over a width of 4080, so the text also shows how far a wall is straightened.
 */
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

it('does to a plan what is written down', async () => {
  await openHome()
  // One string for each corner, naming the walls that meet there, such as b-e for the corner b.
  // The search is for a part of the name, so it relies on no corner id occurring inside another
  // one.
  const corners = ground.corners.map(({ id }) => walls.filter(wall => wall.includes(id)).join(' '))
  const tapped = (wall: string) => ({ on: wall, at: placeOf(wall) })
  const record = [
    await paragraph(
      'a wall is drawn',
      Object.fromEntries(
        Object.entries(lines).flatMap(([name, [from, to]]) => [
          [name, { ...ofWalls(), work: [draw(from, by(from, 200, 200), to)] }],
          [`${name}, the other way`, { ...ofWalls(), work: [draw(to, from)] }],
        ]),
      ),
    ),
    await paragraph('from wall to wall is drawn', {
      'a separator': { ...ofWalls('separator'), work: [draw(...lines['from wall to wall'])] },
      'the border of a garden': { ...ofWalls('exterior'), work: [draw(...lines['from wall to wall'])] },
    }),
    await paragraph('free-hand is drawn', {
      'a room, clockwise': {
        ...ofWalls(),
        work: [['switchBorderManipMode'], draw([900, 6400], [3700, 6450], [3750, 8100], [950, 8050], [930, 6500])],
      },
      'a room, counter-clockwise': {
        ...ofWalls(),
        work: [['switchBorderManipMode'], draw([900, 6400], [950, 8050], [3750, 8100], [3700, 6450], [990, 6430])],
      },
      'a room beside the house': {
        ...ofWalls(),
        work: [['switchBorderManipMode'], draw([900, 5130], [950, 7050], [2750, 7100], [2700, 5190])],
      },
    }),
    await paragraph(
      'tapped and made 14 cm thick',
      onEach([...walls, 'door', 'window'], name => ({
        ...ofWalls(),
        work: [tapped(name), ['changeWallThinkness', '14']],
      })),
    ),
    await paragraph(
      'all tapped and made 14 cm thick',
      onEach(corners, name => ({
        ...ofWalls(),
        work: [...name.split(' ').map(tapped), ['changeWallThinkness', '14']],
      })),
      {},
    ),
    await paragraph(
      'tapped twice and made 14 cm thick',
      onEach(['b-e', 'door'], name => ({
        ...ofWalls(),
        work: [tapped(name), tapped(name), ['changeWallThinkness', '14']],
        isShown: true,
      })),
      {},
    ),
    await paragraph(
      'tapped',
      onEach(['b-e', 'door', 'sofa'], name => ({ ...ofWalls(), work: [tapped(name)], isShown: true })),
      {},
    ),
    await paragraph(
      'tapped and removed',
      onEach(walls, name => ({ ...ofWalls(), work: [tapped(name), ['removeSelectedBorder']] })),
    ),
  ]
  // The numbers are what cornerizeSelection takes as its way of rounding. The inner name is a
  // group of walls and hides the outer one, which the title has used by then.
  for (const [way, name] of [
    [2, 'outwards'],
    [1, 'inwards'],
  ] as const)
    record.push(
      await paragraph(
        `the corner between them is rounded ${name}`,
        onEach(corners, name => ({
          ...ofWalls(),
          work: [...name.split(' ').map(tapped), ['cornerizeSelection', way]],
        })),
        {},
      ),
    )
  await expect(record.join('\n')).toMatchFileSnapshot('walls.txt')
})
