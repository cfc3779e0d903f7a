import { currentRVLLanguage } from './language'

/**
 * A number as the user writes it, with this many decimals or up to four. Thousands stay unmarked, as fields read the text
 * again.
 */
export function numberText(value: number, decimals?: number): string {
  const text = decimals === undefined ? String(Number(value.toFixed(4))) : value.toFixed(decimals)
  return currentRVLLanguage() === 'en' ? text : text.replace('.', ',')
}

/** The number at the beginning of a text, with a decimal point or comma: keyboards offer either in any language. */
export const readNumber = (text: string): number => parseFloat(plainDigits(text).replace(',', '.'))

/** The text with the digits 0 to 9: keyboards in Cairo write ٣ for 3, and in Osaka ３. */
export const plainDigits = (text: string): string =>
  text.replace(/\p{Nd}/gu, digit => String(digitsBefore(digit.codePointAt(0) ?? 0) % 10)).replace(/[٫．]/g, '.')

/** The digits of each script follow each other, from 0 to 9. */
const digitsBefore = (code: number): number =>
  /\p{Nd}/u.test(String.fromCodePoint(code - 1)) ? 1 + digitsBefore(code - 1) : 0
