/*
 * Describes gestures with openings and coverings as a flat list of trials, without running any of
 * them. `withTool` derives the commands around a gesture from the app's own table of tool calls.
 * The small builders below it take the settings first and the target's name second, so `each` can
 * apply them to every name in a list.
 */
import { finishes, ground, idOf, names, onWall, placeOf } from './home'
import { each, rooms, type Use } from './trials'
import { type StepTool, toolCalls } from '../../../app/planner/layers/toolCalls'

/** What a finger does with doors, windows and coverings in hand, in openings.txt. */

const walls = names(ground.walls)
const sides = walls.flatMap(id => [`${id}/0`, `${id}/1`])

/** With this tool in hand, and the app's buttons around it. */
export function withTool(tool: StepTool, ...what: string[]): Omit<Use, 'work'> {
  // Taking up a tool is its finishing command with true and the settings instead of the finishing
  // arguments. If `finish` is [command, false], then `take` for a door becomes [command, true,
  // 'door', ...]. The other steps pass through under the names the table gives them.
  const { finish, ...steps } = toolCalls[tool]
  return { ...steps, take: [finish[0], true, ...what], keep: finish }
}
/**
 * Sizes are strings in centimetres, but `at` and `beside` are millimetres. A positive `beside`
 * touches the wall on its first side, a negative one on its second.
 */
const set =
  (kind: string, size: string[], at: number, beside: number) =>
  (wall: string): Use => ({
    ...withTool('bay', kind, ...size),
    work: [{ on: wall, at: onWall(wall, at, beside) }],
  })
/**
 * The piece is grasped where `placeOf` finds it; the wall given last is only where it goes.
 */
const draggedTo = (name: string) => (wall: string) => ({
  ...withTool('bay', 'door'),
  work: [{ on: name, at: placeOf(name), to: [onWall(wall, 900, 90), onWall(wall, 1000, 90)] }],
})
const covered = ['living', 'study', 'study/ceiling', 'b-c/0', 'b-e/0', 'b-e/1']
/**
 * Called without a place, it gives just the frame of commands, as the reset below uses it with
 * work of its own.
 */
const laid =
  (...place: (number | null)[]) =>
  (name: string): Use => ({
    on: name,
    take: ['startMaterialOrientationFromSelection'],
    work: [['changeMaterialTransformation', ...place]],
    keep: ['stopMaterialOrientation'],
  })

const wide = ['390', '210', '0']
/**
 * Extends the shared settings instead of replacing them, so these trials also run in mode 1.
 */
const alsoInSpace = { ...rooms, 'in space': { mode: 1 } } as const
/**
 * `each` gives a list per gesture, and `flat` at the end makes one list of them.
 */
export const openings = [
  each(
    'a door of 70 × 190 × 1 cm is set on the first side',
    walls,
    set('door', ['70', '190', '1'], 700, 60),
    alsoInSpace,
  ),
  each(
    'a window of 80 × 60 × 0 cm is set on the second side',
    walls,
    set('window', ['80', '60', '0'], 1200, -60),
    alsoInSpace,
  ),
  each(
    'a door of 70 × 190 × 1 cm is set, then one into e-f',
    ['b-c'],
    wall => {
      // Both walls go through the same builder, but only the work of the second is used. The tool
      // is therefore taken up once and sets two doors before it is put down.
      const [one, other] = [wall, 'e-f'].map(set('door', ['70', '190', '1'], 700, 60))
      return { ...one, work: [...one.work, ...other.work] }
    },
    {},
  ),
  each('a slidingDoor of 390 × 210 × 0 cm is set', walls, set('slidingDoor', wide, 1200, 0)),
  // There the next wall is in reach, too.
  each('a slidingDoor of 390 × 210 × 0 cm is set near a corner', walls, set('slidingDoor', wide, 250, 0)),
  each('the door is dragged to', walls, draggedTo('door')),
  each('the window is dragged to', walls, draggedTo('window')),
  each(
    'painted with clay',
    ['living', 'study', 'living/ceiling', ...sides],
    name => ({ ...withTool('material', idOf(finishes.clay)), work: [{ on: name, at: placeOf(name) }] }),
    alsoInSpace,
  ),
  each('its covering is turned', covered, laid(0.4, null, null)),
  each('its covering is shifted along', covered, laid(null, 0.2, null)),
  each('its covering is shifted across', covered, laid(null, null, -0.3)),
  each('its covering lies as at first', covered, laid(0, 0, 0)),
  each(
    'its covering is turned, then the sofa is touched',
    ['living', 'b-e/0'],
    name => {
      // Dropping `keep` leaves out the command that ends the turning, so the sofa is touched while
      // the covering is still being turned.
      const { keep: _, ...use } = laid(0.4, null, null)(name)
      return { ...use, work: [...use.work, { on: 'sofa', at: placeOf('sofa') }] }
    },
    {},
  ),
  each('its covering is reset', covered, name => ({ ...laid()(name), work: [['resetMaterial']] })),
].flat()
