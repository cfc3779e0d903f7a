/*
 * Checks rounding down, padding, the undefined time and minutes beyond two digits.
 */
import { expect, test } from 'vitest'

import { timeText } from './timeText'

test.each([
  [undefined, ''],
  [0, '00:00'],
  [59_999, '00:59'],
  [65_000, '01:05'],
  [6_000_000, '100:00'],
])('%s ms read as "%s"', (ms, text) => expect(timeText(ms)).toBe(text))
