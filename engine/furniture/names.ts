/*
 * Splits one text into its translations, matched by position to the language list.
 */
import type { Lang, Names } from './types'

export const langs: Lang[] = ['en', 'fr', 'es', 'de', 'pt']

/** Reads names such as "Oak|Chêne|Roble|Eiche|Carvalho". */
export const names = (text: string): Names =>
  Object.fromEntries(text.split('|').map((word, i) => [langs[i], word])) as Names
