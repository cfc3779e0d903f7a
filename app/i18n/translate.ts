import { locale } from '@/platform/locale'

import { bestLanguage } from './language'

type Entry = string | readonly string[]
interface Table {
  readonly [key: string]: Entry | Table
}

// Each table is a chunk of its own in a browser: only the chosen one is fetched.
const tables: Record<'en' | 'fr' | 'es' | 'pt', () => Promise<English>> = {
  en: () => import('./en'),
  fr: () => import('./fr'),
  es: () => import('./es'),
  pt: () => import('./pt'),
}
const interfaceLanguages = Object.keys(tables) as (keyof typeof tables)[]

let texts: Table = {}

/** Chooses the interface language for the whole run. Nothing may read a text before the promise is kept. */
export async function setI18nConfig(): Promise<void> {
  const { code, isRTL } = bestLanguage(interfaceLanguages) ?? { code: 'en' as const, isRTL: false }
  locale.present({ languageTag: code, isRTL })
  texts = await tables[code]()
}

type English = typeof import('./en')
/** Dotted path of a text. Where the table has numbers for keys, any id fits: the data may hold one without a text. */
export type TextKey = Path<English>
type Path<Group> = {
  [Key in keyof Group & (string | number)]: Group[Key] extends Entry ? Step<Key> : `${Step<Key>}.${Path<Group[Key]>}`
}[keyof Group & (string | number)]
type Step<Key extends string | number> = Key extends number ? `${number}` : Key
type NoKey = '' | null | undefined

/** The text of a key, or one that begins with "[missing" if the table lacks it. No key gives no text. */
export function translate(key: 'plannerAssistant.starters'): string[]
export function translate(key: TextKey): string
export function translate(key: TextKey | NoKey): string | null
export function translate(key: TextKey | NoKey): string | string[] | null {
  return key ? lookUp(key, {}) : null
}

/** As `translate`, with each {{name}} in the text replaced by the value of that name. */
export function translateWithVars(key: TextKey, values: Record<string, string | number>): string
export function translateWithVars(key: TextKey | NoKey, values: Record<string, string | number>): string | null
export function translateWithVars(
  key: TextKey | NoKey,
  values: Record<string, string | number>,
): string | string[] | null {
  return key ? lookUp(key, values) : null
}

/** The name of something that the catalog's data name by an id. One without a text shows its id in words. */
export function translateName(
  group: 'catalog.category' | 'catalog.configuratorsKey' | 'taxonomy.tag.materialFamilies',
  id: string,
): string {
  const name = lookUp(`${group}.${id}`, {})
  return typeof name === 'string' && !isMissing(name) ? name : id.replaceAll('_', ' ')
}

/** Tags of pictures can be newer than the table: screens leave such a tag out. */
export function isMissing(text: string): boolean {
  return text.startsWith('[missing')
}

function lookUp(key: string, values: Record<string, string | number>): string | string[] {
  let entry: Entry | Table | undefined = texts
  for (const step of key.split('.')) {
    entry = isTable(entry) && Object.hasOwn(entry, step) ? entry[step] : undefined
  }
  if (entry === undefined || isTable(entry)) return `[missing text for ${key}]`
  if (typeof entry !== 'string') return [...entry]
  // One pass with a function: a value is the user's own text and may itself hold "{{…}}" or "$&".
  return entry.replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) => String(values[name] ?? placeholder))
}

function isTable(entry: Entry | Table | undefined): entry is Table {
  return typeof entry === 'object' && !Array.isArray(entry)
}
