/** How the values of an A to Z list fall into sections, and where its letter strip leads. */

export const DEFAULT_CHAR_INDEX = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']
export const NbLetters = DEFAULT_CHAR_INDEX.length
export const LetterHeight = 14
export const ROW_HEIGHT = 40

export type AlphabeticalSection<Item> = {
  title: string
  data: readonly Item[]
  /** First character of the labels in upper case, or "Suggested". */
  key: string
  /** Place among the 26 letters; -1 for any other key. */
  letterIndex: number
}

type Content<Item> = {
  values: readonly Item[]
  labelOf: (item: Item) => string
  search?: string
  suggestedValues?: readonly Item[]
  suggestedTitle?: string
}

export function alphabeticalSections<Item>({
  values,
  labelOf,
  search = '',
  suggestedValues = [],
  suggestedTitle = '',
}: Content<Item>): AlphabeticalSection<Item>[] {
  const wanted = search.toLowerCase()
  const matches = (item: Item) => labelOf(item).toLowerCase().includes(wanted)

  const groups = new Map<string, Item[]>()
  for (const item of values) {
    if (!matches(item)) continue
    const [first = ''] = labelOf(item)
    const key = first.toUpperCase()
    const group = groups.get(key)
    if (group) group.push(item)
    else groups.set(key, [item])
  }
  const sections = [...groups]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([key, data]) => ({ title: key, data, key, letterIndex: DEFAULT_CHAR_INDEX.indexOf(key) }))

  // One suggestion that matches keeps all of them in sight: they are shown as a group.
  if (!suggestedValues.some(matches)) return sections
  return [{ title: suggestedTitle, data: suggestedValues, key: 'Suggested', letterIndex: -1 }, ...sections]
}

/** The letter under a touch, measured from the top of the strip's A. */
export function letterAt(y: number): number {
  'worklet'
  return Math.min(Math.floor(Math.min(Math.max(y, 0), LetterHeight * NbLetters) / LetterHeight), NbLetters - 1)
}

/** The section of a letter, else that of the next letter that has one, else the last. */
export function sectionOfLetter(letterIndexes: readonly number[], letter: number): number {
  'worklet'
  const found = letterIndexes.findIndex(index => index >= letter)
  return found < 0 ? letterIndexes.length - 1 : found
}

/** Place of a row in the list's flat sequence: each section's header, items and (empty) footer. */
export function getItemSectionLayout(sections: readonly { data: readonly unknown[] }[] | null, index: number) {
  let before = 0
  let offset = 0
  for (const { data } of sections ?? []) {
    const row = index - before
    const footer = data.length + 1
    if (row <= footer) return { length: row === footer ? 0 : ROW_HEIGHT, offset: offset + row * ROW_HEIGHT, index }
    before += footer + 1
    offset += footer * ROW_HEIGHT
  }
  return { length: 0, offset: 0, index }
}
