/*
 * Checks the grouping and search of an alphabetical list, the way from a touch on the letter strip
 * to a section, and the computed row positions. The helpers reduce sections to short strings or
 * keys, so that each expectation fits on a line.
 */
import { describe, expect, it } from 'vitest'

import { alphabeticalSections, getItemSectionLayout, letterAt, sectionOfLetter } from './alphabet'

/**
 * Each value is its own label here, so the data can be read as the text that is grouped and
 * searched.
 */
const labelOf = (label: string) => label
/**
 * Joins a section's key and values with spaces: key `A` with `Apple` and `avocado` gives `A Apple
 * avocado`. The empty value has an empty key, and the two join to a single space.
 */
const keys = (content: Partial<Parameters<typeof alphabeticalSections<string>>[0]>) =>
  alphabeticalSections({ values: [], labelOf, ...content }).map(({ key, data }) => [key, ...data].join(' '))

describe('sections of an A to Z list', () => {
  it("groups by first character, in the order of the characters, and keeps the caller's order inside", () => {
    expect(keys({ values: ['pear', 'Apple', '42', 'Éclair', 'avocado', ''] })).toEqual([
      ' ',
      '4 42',
      'A Apple avocado',
      'P pear',
      'É Éclair',
    ])
  })

  it('searches for the text as it is typed, whatever its case', () => {
    // These labels hold characters with a meaning in regular expressions; `(2` would not even
    // compile as one.
    const values = ['Sofa (2 seats)', 'Stool', 'Table .*']
    expect(keys({ values, search: '(2' })).toEqual(['S Sofa (2 seats)'])
    expect(keys({ values, search: '.*' })).toEqual(['T Table .*'])
    expect(keys({ values, search: 'STO' })).toEqual(['S Stool'])
  })

  it('puts all suggestions first as long as one of them matches', () => {
    // `ap` occurs in `Apple` but not in `Pear`, so the second expectation shows that one match
    // keeps them both.
    const suggestedValues = ['Apple', 'Pear']
    expect(keys({ values: ['Ash'], suggestedValues })).toEqual(['Suggested Apple Pear', 'A Ash'])
    expect(keys({ suggestedValues, search: 'ap' })).toEqual(['Suggested Apple Pear'])
    expect(keys({ suggestedValues, search: 'zz' })).toEqual([])
  })
})

describe('letter strip', () => {
  // Follows a touch from its height to a letter, then to a section. A suggestion is always added,
  // so the sections begin with one that no letter should lead to.
  const target = (letters: string[], y: number) => {
    const sections = alphabeticalSections({ values: letters, labelOf, suggestedValues: ['Any'] })
    return sections[
      sectionOfLetter(
        sections.map(({ letterIndex }) => letterIndex),
        letterAt(y),
      )
    ]?.key
  }

  it.each([
    ['A, not the suggestions', ['A', 'D'], 3, 'A'],
    ['a letter without entries: the next one that has some', ['A', 'D', 'M'], 15, 'D'],
    ['past the last letter', ['A', 'D', 'M'], 14 * 20, 'M'],
    ['above the strip', ['A', 'D', 'M'], -50, 'A'],
    ['below the strip', ['A', 'D', 'M'], 900, 'M'],
    ['no later letter, but a section of another character', ['A', 'É'], 15, 'É'],
  ])('%s', (_, letters, y, key) => expect(target(letters, y)).toBe(key))
})

it('tells where each row lies without measuring any', () => {
  // Each section counts a header, its rows and a footer of height 0. The first takes indexes 0 to
  // 3 and ends at 3 * 40 = 120, where the second begins; that one ends at 280. Together they make
  // 9 entries, so the tenth index lies past the end and gives zeros.
  const sections = [{ data: [1, 2] }, { data: [1, 2, 3] }]
  const rows = Array.from({ length: 10 }, (_, index) => getItemSectionLayout(sections, index))
  expect(rows.map(({ length, offset }) => [length, offset])).toEqual([
    [40, 0],
    [40, 40],
    [40, 80],
    [0, 120],
    [40, 120],
    [40, 160],
    [40, 200],
    [40, 240],
    [0, 280],
    [0, 0],
  ])
  // With no sections even index 0 is past the end, and the index asked for is still returned.
  expect(getItemSectionLayout([], 0)).toEqual({ length: 0, offset: 0, index: 0 })
})
