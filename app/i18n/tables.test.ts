import { describe, expect, it } from 'vitest'

import * as en from './en'
import * as es from './es'
import * as fr from './fr'
import * as pt from './pt'

describe.each(Object.entries({ en, fr, es, pt }))('%s', (_, table) => {
  it('has the keys, kinds and placeholders of English', () => {
    expect(shape(table)).toEqual(shape(en))
  })

  it('keeps the words apart that the app tells apart by their text', () => {
    // The search's filters recognise the category for everything else by its name.
    expect(Object.values<string>(table.catalog.category)).not.toContain(table.catalog.othersKey)
    // The planner shortens an upper level's name to its first word.
    const { firstFloor, secondFloor, thirdFloor, 'floor x': above } = table.taxonomy.level
    expect(
      [firstFloor, secondFloor, thirdFloor, above].map(name => /\d|\{\{x\}\}/.exec(name.split(' ')[0])?.[0]),
    ).toEqual(['1', '2', '3', '{{x}}'])
  })
})

/** Path, kind and placeholders of every entry. */
function shape(entry: object | string, path = ''): Record<string, string> {
  if (typeof entry === 'string') return { [path]: ['text', ...(entry.match(/\{\{.*?\}\}/g) ?? []).sort()].join(' ') }
  if (Array.isArray(entry)) return { [path]: `list of ${entry.length}` }
  return Object.assign({}, ...Object.entries(entry).map(([key, inner]) => shape(inner, `${path}.${key}`)))
}
