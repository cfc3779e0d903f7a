/*
 * Plays made-up touches through `listen` and compares the calls it makes with the expected list.
 * Each event carries its own time, so no test has to wait. The answer of `grab` decides whether a
 * movement becomes a drag or a turn.
 */
import { expect, it } from 'vitest'

import { listen, type GestureListener } from './Gestures'

/** What a finger does: when (ms by the event's own clock), and how far it has moved to the right. */
type Trace = [type: 'pointerdown' | 'pointermove' | 'pointerup', time: number, x: number][]

function told(trace: Trace, grabs: boolean): string[] {
  const said: string[] = []
  // Has just what `listen` touches. With the box at 0, 0, `clientX` is also the position within
  // the element.
  const element = Object.assign(new EventTarget(), {
    style: {},
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setPointerCapture: () => undefined,
  })
  // `start` and `wheel` record nothing, so the expected lists leave them out.
  const listener: GestureListener = {
    start: () => undefined,
    tap: ({ adds }) => said.push(adds ? 'tap that adds' : 'tap'),
    doubleTap: () => said.push('double tap'),
    grab: () => grabs,
    drag: () => said.push('drag'),
    drop: cancelled => said.push(cancelled ? 'undone' : 'drop'),
    turn: () => said.push('turn'),
    pinch: () => said.push('pinch'),
    wheel: () => undefined,
    end: () => said.push('end'),
    free: () => said.push('free'),
  }
  listen(element as unknown as HTMLElement, listener)
  for (const [type, timeStamp, clientX] of trace) {
    const event = new Event(type)
    const own = { pointerId: 1, pointerType: 'touch', button: 0, clientX, clientY: 0, shiftKey: false, timeStamp }
    // `timeStamp` is a read-only getter of `Event`, so a plain assignment wouldn't work; an own
    // property hides it.
    for (const [key, value] of Object.entries(own)) Object.defineProperty(event, key, { value })
    element.dispatchEvent(event)
  }
  return said
}

// Moving 2 pixels stays within the 9 allowed for a touch, and 700 ms exceeds the 480 of a long
// press. The first movement beyond the limit already calls `drag` but not `turn`, so the same two
// moves give two drags but one turn.
it.each<[string, Trace, boolean, string[]]>([
  [
    'a touch',
    [
      ['pointerdown', 0, 0],
      ['pointerup', 90, 2],
    ],
    false,
    ['tap', 'free'],
  ],
  [
    'a finger that stays',
    [
      ['pointerdown', 0, 0],
      ['pointerup', 700, 2],
    ],
    false,
    ['tap that adds', 'free'],
  ],
  [
    'a thing that is dragged',
    [
      ['pointerdown', 0, 0],
      ['pointermove', 60, 20],
      ['pointermove', 80, 30],
      ['pointerup', 90, 30],
    ],
    true,
    ['drag', 'drag', 'drop', 'free'],
  ],
  [
    'a thing that is dragged after the finger had stayed on it',
    [
      ['pointerdown', 0, 0],
      ['pointermove', 900, 20],
      ['pointerup', 950, 20],
    ],
    true,
    ['drag', 'drop', 'free'],
  ],
  [
    'the view that is turned',
    [
      ['pointerdown', 0, 0],
      ['pointermove', 60, 20],
      ['pointermove', 80, 30],
      ['pointerup', 90, 30],
    ],
    false,
    ['turn', 'end', 'free'],
  ],
])('%s', (_name, trace, grabs, expected) => {
  expect(told(trace, grabs)).toEqual(expected)
})
