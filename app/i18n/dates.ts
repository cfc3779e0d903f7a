import { now } from './clock'
import { currentLanguage, languageOfDates } from './language'
import { translate, translateWithVars } from './translate'

/** Turns yyyymmddThhmmss, with whatever follows, into the ISO form. */
export const parseDate = (text: string): string =>
  `${text.slice(0, 4)}-${text.slice(4, 6)}-${text.slice(6, 11)}:${text.slice(11, 13)}:${text.slice(13)}`

/** "Today at 9:05", or the short date of another day. */
export function formatDate(date: Date | number | string, withTime = false): string {
  const at = new Date(date)
  const hour = `${two(at.getHours())}${isEnglish() ? ':' : 'h'}${two(at.getMinutes())}`
  if (at.toDateString() === new Date().toDateString())
    return translateWithVars('projectScreen.shareAndCollab.formatedTodayDate', { hour })
  return withTime
    ? `${shortDate(at)} ${translate('projectScreen.shareAndCollab.formatedDateAt')} ${hour}`
    : shortDate(at)
}

const forms = {
  /** "December 25, 2026" */
  long: { month: 'long', day: 'numeric', year: 'numeric' },
  /** "Friday, December 25" */
  weekday: { weekday: 'long', month: 'long', day: 'numeric' },
  /** "Dec 25, 2026, 9:05 AM" */
  withTime: { month: 'short', day: 'numeric', year: 'numeric', hour: 'numeric', minute: 'numeric' },
  /** "12/25/26, 9:05 AM" */
  shortWithTime: { dateStyle: 'short', timeStyle: 'short' },
} satisfies Record<string, Intl.DateTimeFormatOptions>

/** A date as people write it in the user's language and region. */
export const localDate = (date: Date | string, form: keyof typeof forms): string =>
  new Date(date).toLocaleString(languageOfDates(), forms[form])

/** "01/31/26", or the day first where it isn't English. */
export function shortDate(date: Date): string {
  const dayAndMonth = [two(date.getDate()), two(date.getMonth() + 1)]
  return [...(isEnglish() ? dayAndMonth.toReversed() : dayAndMonth), two(date.getFullYear() % 100)].join('/')
}
const isEnglish = () => currentLanguage().languageTag.startsWith('en')
const two = (value: number) => String(value).padStart(2, '0')

/** How long ago, in the words of everyday: "a month ago" from 26 days on. */
export function displayDateFromNow(date: Date): string {
  const seconds = Math.floor((now() - date.getTime()) / 1000)
  const [minutes, hours, days, months, years] = [60, 3600, 86_400, 2_592_000, 31_536_000].map(unit =>
    Math.floor(seconds / unit),
  ) as [number, number, number, number, number]
  if (days >= 548 && years > 1) return translateWithVars('date.yearsAgo', { years })
  if (days >= 320) return translate('date.yearAgo')
  if (days >= 45 && months > 1) return translateWithVars('date.monthsAgo', { months })
  if (days >= 26) return translate('date.monthAgo')
  if (hours >= 36 && days > 1) return translateWithVars('date.daysAgo', { days })
  if (hours >= 22) return translate('date.dayAgo')
  if (minutes >= 90 && hours > 1) return translateWithVars('date.hoursAgo', { hours })
  if (minutes >= 45) return translate('date.hourAgo')
  if (seconds >= 90 && minutes > 1) return translateWithVars('date.minutesAgo', { minutes })
  if (seconds >= 45) return translate('date.minuteAgo')
  return translate('date.secondsAgo')
}
