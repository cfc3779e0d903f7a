/*
 * Checks how dates, spans of time and floor levels are worded, against a faked clock that stands
 * at one fixed moment. The cases share that clock and the preferred languages, so a test that
 * moves either puts it back for the next.
 */
import { autorun } from 'mobx'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'

import { turnAttention } from '@/platform/attention.node'
import { preferLanguages } from '@/platform/locale.node'

import { displayDateFromNow, formatDate, localDate, parseDate } from './dates'
import { getLevelNameFromNumber, getLevelTitleFromNumber, getNbRoomTranslation } from './levels'
import { setI18nConfig } from './translate'

/**
 * Months count from 0, so this is 9 May, at 14:05 in whatever zone the tests run.
 */
const now = new Date(2026, 4, 9, 14, 5)
beforeAll(async () => {
  await setI18nConfig()
  vi.useFakeTimers({ now })
})
afterAll(() => void vi.useRealTimers())

const [minute, hour, day] = [60, 3600, 86_400]
// The rows sit on the limits of the wording. 59 days are past the 45 for months, but 59 / 30
// rounds down to 1, so it stays "a month ago"; 729 days likewise hold just one full year. A time
// in the future counts as a few seconds ago.
test.each([
  [-hour, 'a few seconds ago'],
  [44, 'a few seconds ago'],
  [45, 'a minute ago'],
  [2 * minute, '2 minutes ago'],
  [44 * minute, '44 minutes ago'],
  [45 * minute, 'an hour ago'],
  [2 * hour, '2 hours ago'],
  [22 * hour, 'a day ago'],
  [47 * hour, 'a day ago'],
  [48 * hour, '2 days ago'],
  [26 * day, 'a month ago'],
  [59 * day, 'a month ago'],
  [60 * day, '2 months ago'],
  [320 * day, 'a year ago'],
  [729 * day, 'a year ago'],
  [730 * day, '2 years ago'],
])('%i seconds ago: %s', (seconds, text) => {
  expect(displayDateFromNow(new Date(now.getTime() - seconds * 1000))).toBe(text)
})

test('what says how long ago something was stays true while it shows, also when the phone has slept', () => {
  const shown = new Set<string>()
  // Reading the text makes the autorun an observer of the clock, which starts its timer; `leave`
  // ends that, and the timer count of 0 proves it.
  const leave = autorun(() => shown.add(displayDateFromNow(now)))
  vi.advanceTimersByTime(2 * minute * 1000)
  // Setting the time fires no timer, just as in a sleeping phone, so the text catches up only
  // through the attention event.
  vi.setSystemTime(now.getTime() + 2 * hour * 1000)
  turnAttention('active')
  leave()
  turnAttention('active')
  expect([...shown]).toEqual(['a few seconds ago', 'a minute ago', '2 minutes ago', '2 hours ago'])
  expect(vi.getTimerCount()).toBe(0)
  vi.setSystemTime(now)
})

test('dates are short; today says the hour', () => {
  expect(formatDate(new Date(2026, 4, 9, 9, 5), true)).toBe('Today at 09:05')
  expect(formatDate(new Date(2026, 2, 1, 9, 5))).toBe('03/01/26')
  expect(formatDate(new Date(2026, 2, 1, 9, 5).toISOString(), true)).toBe('03/01/26 at 09:05')
  expect(new Date(parseDate('20260301T090507Z')).toISOString()).toBe('2026-03-01T09:05:07.000Z')
})

test.each([
  ['en-US', '3/1/26, 9:05 AM'],
  ['en-GB', '01/03/2026, 09:05'],
  ['fr-CA', '2026-03-01 09 h 05'],
  ['it-IT it en-US en', '01/03/2026, 09:05'],
  ['en-US@posix', '3/1/26, 9:05 AM'],
])('a date is written as in the user’s region: %s', (languages, text) => {
  preferLanguages(...languages.split(' '))
  // The formatter may put a narrow no-break space before AM, so all white space is made plain
  // before comparing.
  expect(localDate(new Date(2026, 2, 1, 9, 5), 'shortWithTime').replace(/\s/g, ' ')).toBe(text)
  preferLanguages('en-GB')
})

test('levels have names and short titles', () => {
  expect([-2, 0, 1, 7].map(getLevelNameFromNumber)).toEqual(['Basement 2', 'Ground floor', '1st floor', '7th floor'])
  expect([-2, 0, 1, 7].map(getLevelTitleFromNumber)).toEqual(['B2', 'GF', '1st', '7th'])
  // 0 takes the singular, like 1.
  expect([0, 1, 2].map(getNbRoomTranslation)).toEqual(['0 Room', '1 Room', '2 Rooms'])
})
