import { plainDigits, readNumber } from '@/i18n/numbers'

/** What a slider does with a position on its track and with a typed text. */

export type Range = readonly [min: number, max: number]
export type InputError = 'empty' | 'NaN' | 'out-of-boundaries'

export function clamp(value: number, min: number, max: number): number {
  'worklet'
  return Math.min(Math.max(value, min), max)
}

export function valueAt(x: number, width: number, [min, max]: Range): number {
  'worklet'
  return width > 0 ? min + (clamp(x, 0, width) / width) * (max - min) : min
}

export function positionOf(value: number, width: number, [min, max]: Range): number {
  'worklet'
  return clamp(((value - min) / (max - min)) * width, 0, width)
}

/** The number without its fraction; never "-0". */
export const formatWhole = (value: number): string => String(Math.trunc(value) || 0)

/** A decimal number; keyboards of many countries offer a comma for the point. */
export const parseDecimal = (text: string): number =>
  /^[+-]?(\d+[.,]?\d*|[.,]\d+)$/.test(plainDigits(text).trim()) ? readNumber(text) : NaN

/** The value that a typed text gives, if any, and what is wrong with the text, if anything. */
export function readTyped(
  text: string,
  [min, max]: Range,
  parse = parseDecimal,
): { value?: number; error?: InputError } {
  if (!text) return { error: 'empty' }
  const value = parse(text)
  // Readers of lengths answer 0 for a text that they can't read, so a 0 only counts where it lies inside the range.
  if (!Number.isFinite(value) || (value === 0 && !(min < 0 && max > 0))) return { error: 'NaN' }
  return value < min || value > max ? { value, error: 'out-of-boundaries' } : { value }
}

/** What a text left in error becomes: the nearer end of the range, or its start when there is no number. */
export const corrected = (error: InputError, value: number, [min, max]: Range): number =>
  error === 'out-of-boundaries' ? clamp(value, min, max) : min

/** How far a key moves the cursor: a hundredth of the range, in whole numbers where the range is wide enough. */
export function keyStep([min, max]: Range): number {
  const share = (max - min) / 100
  return share < 0.5 ? share : Math.round(share)
}
