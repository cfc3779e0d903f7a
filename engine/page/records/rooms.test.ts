/*
 * Plays gestures on whole rooms and compares what they lead to with a stored record. Each
 * paragraph gets one use per room or shape, made of the commands that take, keep or cancel it and
 * the touches in between. Paragraphs are awaited one after the other, so the record keeps their
 * order.
 */
import { expect, it } from 'vitest'

import { by, onEach, paragraph, placeOf, type Use } from './finger'
import { openHome } from './record'

/** What a finger does to rooms as a whole, in rooms.txt. */

it('does to a plan what is written down', async () => {
  await openHome()
  const ofRooms = (name: string) =>
    ({
      on: name,
      take: ['startMoveSelectedCells'],
      keep: ['validateMoveRoom'],
      cancel: ['cancelMoveRoom'],
    }) satisfies Partial<Use>
  const away = (name: string) => ({ on: '', at: placeOf(name), to: [by(placeOf(name), 9000, 0)] })
  const record: string[] = []
  const living = ['living', 'study']
  for (const [right, down] of [
    [900, 400],
    [-900, -400],
    [9000, 1000],
  ])
    record.push(
      await paragraph(
        `moved by ${right} ${down}`,
        onEach(living, name => ({
          ...ofRooms(name),
          work: [{ on: '', at: placeOf(name), to: [by(placeOf(name), right, down)] }],
        })),
      ),
    )
  for (const [way, to] of [
    ['clockwise', 900],
    ['counter-clockwise', -900],
  ] as const)
    record.push(
      await paragraph(
        `moved away and turned ${way} by its handle`,
        onEach(living, name => {
          // The room was dragged 9000 to the right, so this point lies 3000 below its new place.
          // Seen from there, clockwise means leftwards, hence the minus: 900 moves the finger by
          // -900.
          const at = by(placeOf(name), 9000, 3000)
          return { ...ofRooms(name), work: [away(name), { on: 'turn', at, to: [by(at, -to, 0)] }], isShown: true }
        }),
        {},
      ),
    )
  // Without a way to go, the touch on the handle is a tap. Where a room is taken away, the
  // undefined cancel has to follow the spread, or the command for moving would remain.
  record.push(
    await paragraph(
      'moved away and turned by a tap on its handle',
      onEach(living, name => ({ ...ofRooms(name), work: [away(name), { on: 'turn', at: placeOf(name) }] })),
      {},
    ),
    await paragraph(
      'taken away',
      onEach(living, name => ({
        ...ofRooms(name),
        work: [],
        keep: ['removeSelectedRoom'],
        isReady: true,
        cancel: undefined,
      })),
    ),
    await paragraph(
      'added and dragged',
      onEach(['Square', 'L270', 'DownRightChamferedSquare'], roomShape => ({
        take: [
          'addNewRoom',
          { roomName: 'pantry', roomType: 12, roomShape, roomSurface: 7, ceilingHeight: 2300 } as never,
        ],
        work: [{ on: '', at: [9000, 1300], to: [[9700, 2100]] }],
        keep: ['validateCurrentMerge'],
        isReady: true,
        cancel: ['cancelCurrentMerge'],
      })),
    ),
  )
  await expect(record.join('\n')).toMatchFileSnapshot('rooms.txt')
})
