/*
 * Drives the tools for openings and coverings over the ground floor and compares the resulting
 * text with a stored snapshot. The home is opened first; then each paragraph describes one
 * gesture, repeated on a list of named targets by `onEach`. The paragraphs are awaited one after
 * another and joined in that order, so moving a block changes the snapshot.
 */
import { expect, it } from 'vitest'

import { names, onEach, onWall, paragraph, placeOf, type Call, type Use } from './finger'
import { finishes, ground, idOf } from './home'
import { openHome } from './record'

/** What a finger does with doors, windows and coverings in hand, in openings.txt. */

const walls = names(ground.walls)
/**
 * These names must match the form that home.ts gives to wall sides, such as "b-e/0".
 */
const sides = walls.flatMap(id => [`${id}/0`, `${id}/1`])

/**
 * The same command takes up the tool with true and puts it down with false, whereas cancelling has
 * a command of its own. The pattern is the kind, optionally followed by its three sizes as strings
 * in centimetres.
 */
const openingsOf = (...pattern: string[]) =>
  ({
    take: ['enableBayManip', true, ...pattern] as unknown as Call,
    keep: ['enableBayManip', false],
    cancel: ['cancelBayManip', false],
    undo: ['undoBayManip', false],
    redo: ['redoBayManip', false],
  }) satisfies Partial<Use>
const ofCoverings = {
  take: ['enableMaterialManip', true, idOf(finishes.clay)],
  keep: ['enableMaterialManip', false],
  cancel: ['cancelMaterialManip', false],
  undo: ['undoMaterialManip', false],
  redo: ['redoMaterialManip', false],
} satisfies Partial<Use>

it('does to a plan what is written down', async () => {
  await openHome()
  const record: string[] = []
  // The last two numbers are millimetres, along the wall and beside its axis: 60 is on the first
  // side, -60 on the second. Only the distance of 250 is below the 500 at which the title adds the
  // corner.
  for (const [kind, pattern, at, beside] of [
    ['door', ['70', '190', '1'], 700, 60],
    ['window', ['80', '60', '110'], 1200, -60],
    ['slidingDoor', ['390', '210', '0'], 1200, 0],
    // Near a corner, the next wall is in reach, too.
    ['slidingDoor', ['390', '210', '0'], 250, 0],
  ] as const)
    record.push(
      await paragraph(
        `a ${kind} of ${pattern.join(' × ')} cm is set ${beside > 0 ? 'on the first side' : 'on the second side'}${at < 500 ? ', near a corner' : ''}`,
        onEach(walls, wall => ({
          ...openingsOf(kind, ...pattern),
          work: [{ on: wall, at: onWall(wall, at, beside) }],
        })),
      ),
    )
  // Both are dragged with the door tool in hand and no sizes given. The path has two points, 900
  // and 1000 mm along the target wall, each 90 mm beside its axis.
  for (const name of ['door', 'window'])
    record.push(
      await paragraph(
        `the ${name} is dragged to`,
        onEach(walls, wall => ({
          ...openingsOf('door'),
          work: [{ on: name, at: placeOf(name), to: [onWall(wall, 900, 90), onWall(wall, 1000, 90)] }],
        })),
      ),
    )
  // A floor and its ceiling are touched at the same point, as are both sides of a wall, so only
  // the name in `on` distinguishes them.
  record.push(
    await paragraph(
      'painted with clay',
      onEach(['living', 'study', 'living/ceiling', ...sides], name => ({
        ...ofCoverings,
        work: [{ on: name, at: placeOf(name) }],
      })),
    ),
  )
  // The numbers are the turn, the shift along and the shift across. Each of the first three rows
  // sets one and passes null for the others; the last passes zeros, which are values and not gaps.
  for (const [title, ...place] of [
    ['its covering is turned', 0.4, null, null],
    ['its covering is shifted along', null, 0.2, null],
    ['its covering is shifted across', null, null, -0.3],
    ['its covering lies as at first', 0, 0, 0],
  ] as const)
    record.push(
      await paragraph(
        title,
        onEach(['living', 'study', 'study/ceiling', 'b-c/0', 'b-e/0', 'b-e/1'], name => ({
          on: name,
          take: ['startMaterialOrientationFromSelection'],
          work: [['changeMaterialTransformation', ...place]],
          keep: ['stopMaterialOrientation'],
        })),
      ),
    )
  await expect(record.join('\n')).toMatchFileSnapshot('openings.txt')
})
