/*
 * Checks `bannerPlace` on a window of 390 by 844, where the middle is at 195 and no banner may
 * stand above 8.
 */
import { expect, test } from 'vitest'

import { bannerPlace } from './bannerPlace'

const bar = { x: 100, y: 8, width: 190, height: 44 }
const column = { x: 338, y: 8, width: 44, height: 200 }
const toolbar = { x: 3, y: 90, width: 358, height: 65 }

// With bar and column, the bar ends at 52, so the next top is 52 + 8 = 60; left of the column, 338
// - 8 - 8 = 322 stay free.
test.each([
  ['nothing', [], 64, { top: 8, left: 8, width: 374 }],
  ['a bar and a column', [bar, column], 64, { top: 60, left: 8, width: 322 }],
  ['a toolbar below them', [bar, column, toolbar], 64, { top: 163, left: 8, width: 322 }],
  [
    'a low toolbar and a banner that fits above it',
    [bar, { ...toolbar, y: 400 }],
    64,
    { top: 60, left: 8, width: 374 },
  ],
  ['everything', [{ x: 0, y: 0, width: 390, height: 844 }], 64, { top: 8, left: 8, width: 374 }],
])('on a phone that keeps %s clear', (name, kept, height, place) => {
  const space = { height, window: { width: 390, height: 844 }, highest: 8 }
  expect(bannerPlace(kept, { ...space, mayCover: true })).toEqual(place)
  expect(bannerPlace(kept, { ...space, mayCover: false })).toEqual(name === 'everything' ? null : place)
})
