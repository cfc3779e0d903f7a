import { plainDigits, readNumber } from '@/i18n/numbers'

/** What a field for numbers makes of a typed text. An absent bound is none. */
export type Bounds = readonly [min?: number | null, max?: number | null]

/** The number at the beginning of a text, or 0. */
export const numberOf = (value: unknown): number =>
  typeof value === 'number' ? value : (typeof value === 'string' && readNumber(value)) || 0

const isInRange = (value: number, [min, max]: Bounds = []): boolean =>
  value >= (min ?? -Infinity) && value <= (max ?? Infinity)

/** The number of a finished text inside the bounds; "12." waits for its next digit. */
export function acceptedNumber(text: string, bounds?: Bounds): number | undefined {
  const value = /^-?\d+([.,]\d+)?$/.test(plainDigits(text)) ? numberOf(text) : NaN
  return isInRange(value, bounds) ? value : undefined
}

/** The end of the bounds that a typed number lies beyond, if any. */
export function passedEnd(text: string, [min, max]: Bounds = []) {
  const value = acceptedNumber(text)
  if (value === undefined) return undefined
  if (typeof max === 'number' && value > max) return { end: 'atMost', limit: max } as const
  if (typeof min === 'number' && value < min) return { end: 'atLeast', limit: min } as const
  return undefined
}

/**
 * The value that counts while somebody types: the number in the field. If that is out of bounds, the value from before,
 * and not one that a part of the text gave on the way, such as the 100 of "1001".
 */
export const numberMeanwhile = (text: string, before: number, bounds?: Bounds): number =>
  acceptedNumber(text.replace(/[.,]$/, ''), bounds) ?? before

/** The value plus or minus one, without the rounding errors of binary fractions. */
export function stepped(value: number, by: 1 | -1, bounds?: Bounds): number | undefined {
  const next = Number((value + by).toFixed(6))
  return isInRange(next, bounds) ? next : undefined
}
