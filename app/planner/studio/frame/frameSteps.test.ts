/*
 * Checks the order of the studio's steps, the curtains' position at each, and the size of the
 * frame.
 */
import { expect, test } from 'vitest'

import { animationReducer, curtainsAt, frameIn, stepAt } from './frameSteps'

test('a visit opens step by step, waits in the studio and closes the same way', () => {
  // Nine indices make a whole visit: 0 to 3 open, 4 is the studio, 5 to 8 close.
  const visit = Array.from({ length: 9 }, (_, index) => stepAt(index))
  expect(visit.map(({ current, isOpening }) => `${current}${isOpening ? ' opening' : ''}`)).toEqual([
    'close opening',
    'curtainsDown opening',
    'rotating opening',
    'curtainsUp opening',
    'ready',
    'curtainsUp',
    'rotating',
    'curtainsDown',
    'close',
  ])
  expect(visit.map(({ index }) => curtainsAt(index))).toEqual([0, 1, 1, 2, 2, 1, 1, 0, 0])

  // An ending counts only for the step that is current, and then leads to the next one.
  expect(animationReducer(stepAt(1), 1)).toEqual(stepAt(2))
  // An animation that was interrupted ends after its step has been left.
  expect(animationReducer(stepAt(4), 3)).toEqual(stepAt(4))
  // Index 8 is the last step, so its end leads nowhere.
  expect(animationReducer(stepAt(8), 8)).toEqual(stepAt(8))
})

// On the phone the height limits the frame (390 * 16 / 9 = 693), on the tablet the width (1024 * 9
// / 16 = 576).
test.each([
  ['a wide frame on a phone', { width: 844, height: 390 }, 16 / 9, [693, 390]],
  ['the same on a tablet', { width: 1024, height: 768 }, 16 / 9, [1024, 576]],
  ['an upright one', { width: 844, height: 390 }, 9 / 16, [219, 390]],
])('%s is the largest that fits', (_, area, ratio, size) => {
  const { width, height } = frameIn(area, ratio)
  expect([width, height].map(Math.round)).toEqual(size)
})
