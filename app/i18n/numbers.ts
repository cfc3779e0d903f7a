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
export const readNumber = (text: string): number => parseFloat(text.replace(',', '.'))
