/*
 * Checks three pieces of catalog logic apart from their screens: the places of earlier searches,
 * the suggestions that stay during typing, and the filtering of families by tags. Data goes in as
 * plain literals and results are compared as plain values, so no component is rendered. Only the
 * first test sets up the translations.
 */
import { expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { ALLDistributionId, EUDistributionId, USDistributionId } from '@/services/catalog/searchBodies'

import { withTags } from './withTags'
import { offeredIn, parametersOf, placeOf } from '../search/earlierSearches'
import { suggestionsFor } from '../search/useSuggestions'

test('an earlier search says where it was made, and is offered and made again there', async () => {
  await setI18nConfig()
  const made = { searchFamily: undefined, type: undefined, isCommunityContentSearch: false }
  const history = [
    { ...made, searchType: 'all', searchInput: 'Norvessa', type: 'brand', distributionID: EUDistributionId },
    { ...made, searchType: 'all', searchInput: 'sofa', distributionID: USDistributionId },
    { ...made, searchType: 'material', searchInput: 'oak', distributionID: ALLDistributionId },
  ] as const
  const offered = (part: 'all' | 'material') =>
    offeredIn(history, part).map(search => {
      const { searchType, type, value } = parametersOf(search)
      return [placeOf(search), searchType, type, value]
    })
  expect(offered('all')).toEqual([
    ['EU Catalog', 'all', 'brand', 'Norvessa'],
    ['US Catalog', 'all', undefined, 'sofa'],
  ])
  // A search made with `ALLDistributionId` belongs to no single region, so it has no place to
  // show.
  expect(offered('material')).toEqual([[undefined, 'material', undefined, 'oak']])
})

test('while somebody types on, only suggestions that still fit stay', () => {
  const found = { text: 'ta', suggestions: { categories: ['Tables', 'Side tables', 'Tapestry'], brands: ['Tavora'] } }
  expect(suggestionsFor('ta', found)).toEqual(found.suggestions)
  // "Side tables" stays although it begins with another word, while "Tapestry" and "Tavora" share
  // only "ta" with the text and go.
  expect(suggestionsFor('tab', found)).toEqual({ categories: ['Tables', 'Side tables'], brands: [] })
  expect(suggestionsFor('', found)).toEqual({ categories: [], brands: [] })
})

test('what can replace a door is found on shelves within shelves, too', () => {
  const shelf = (name: string, ...tags: string[]) => ({ name, tags })
  // Garage has no tags itself but holds a shelf that has them, so "6" finds More only by looking
  // one level deeper.
  const families = [
    { name: 'Doors', categories: [shelf('Inside', '5'), shelf('Outside', '6')] },
    { name: 'More', categories: [{ name: 'Garage', categories: [shelf('Gates', '6')] }] },
    { name: 'Stairs', categories: [shelf('Stairs', '7')] },
  ]
  const found = (...tags: string[]) => withTags(families, tags).map(({ name }) => name)
  expect([found('6'), found('5', '7'), found('all'), found()]).toEqual([
    ['Doors', 'More'],
    ['Doors', 'Stairs'],
    ['Doors', 'More', 'Stairs'],
    ['Doors', 'More', 'Stairs'],
  ])
})
