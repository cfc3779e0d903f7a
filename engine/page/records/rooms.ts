/*
 * Lists what is tried on rooms as a whole: dragged, turned by a handle, taken away and added. The
 * helpers make a use from a room's name, `each` repeats it for its names and circumstances, and
 * `flat` joins the lists into one that `record` can run. Touches in `work` build on one another,
 * so a later one must start where an earlier one left the room.
 */
import { by, placeOf } from './home'
import { each, type Use } from './trials'

/** What a finger does to rooms as a whole, in rooms.txt. */

const both = ['living', 'study']
const moving = (name: string): Omit<Use, 'work'> => ({
  on: name,
  take: ['startMoveSelectedCells'],
  keep: ['validateMoveRoom'],
  cancel: ['cancelMoveRoom'],
})
const drag = (name: string, right: number, down: number) => ({
  on: '',
  at: placeOf(name),
  to: [by(placeOf(name), right, down)],
})
const moved =
  (right: number, down: number) =>
  (name: string): Use => ({ ...moving(name), work: [drag(name, right, down)] })
const turned =
  (to: number) =>
  (name: string): Use => {
    // The drag before it takes the room 9000 to the right, so the turn starts 3000 below its new
    // place. With `to` at -900 the finger goes left there, which is clockwise around the room.
    const at = by(placeOf(name), 9000, 3000)
    return { ...moving(name), work: [drag(name, 9000, 0), { on: 'turn', at, to: [by(at, to, 0)] }], isShown: true }
  }

export const rooms = [
  each('moved by 900 400', both, moved(900, 400)),
  each('moved by -900 -400', both, moved(-900, -400)),
  each('moved by 9000 1000', both, moved(9000, 1000)),
  each('moved away and turned clockwise by its handle', both, turned(-900), {}),
  each('moved away and turned counter-clockwise by its handle', both, turned(900), {}),
  each(
    'moved away and turned by a tap on its handle',
    both,
    name => ({ ...moving(name), work: [drag(name, 9000, 0), { on: 'turn', at: placeOf(name) }] }),
    {},
  ),
  each(
    'turned where it is by a tap on its handle',
    both,
    name => ({ ...moving(name), work: [{ on: 'turn', at: placeOf(name) }] }),
    {},
  ),
  each(
    'moved away, turned by a tap on its handle and moved on',
    both,
    name => {
      // Where the first drag ends. The last one sets out from here and not from the old place, so
      // the finger ends 9700 right and 300 down in all.
      const at = by(placeOf(name), 9000, 0)
      const work = [drag(name, 9000, 0), { on: 'turn', at }, { on: '', at, to: [by(at, 700, 300)] }]
      return { ...moving(name), work }
    },
    {},
  ),
  each('taken away', both, name => ({
    on: name,
    take: ['startMoveSelectedCells'],
    work: [],
    keep: ['removeSelectedRoom'],
    isReady: true,
  })),
  each('added and dragged', ['Square', 'L270', 'DownRightChamferedSquare'], roomShape => ({
    take: ['addNewRoom', { roomName: 'pantry', roomType: 12, roomShape, roomSurface: 7, ceilingHeight: 2300 }],
    work: [{ on: '', at: [9000, 1300], to: [[9700, 2100]] }],
    keep: ['validateCurrentMerge'],
    isReady: true,
    cancel: ['cancelCurrentMerge'],
  })),
].flat()
