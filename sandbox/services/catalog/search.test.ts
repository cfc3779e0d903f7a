/*
 * Runs `compile` on search clauses and tries the resulting functions on documents, for which they
 * give a score, or undefined if nothing matches. `product` sends a small catalog record through
 * `catalogDocument`, so the cases cover the indexed fields and the clauses together. The other
 * helpers write the clauses for words, for the region of sale and for a product's own dates.
 */
import { describe, expect, it } from 'vitest'

import { compile } from './clauses'
import type { IndexDocument } from './documents'
import { catalogDocument } from './documents'
import type { CatalogProduct } from '../../data/catalog'

const regions = { EU: 'RVL-EU', US: 'RVL-US' }

/**
 * `more` is spread after `age: 1`, so a case can add regions or a window and also replace the age.
 */
function product(
  id: string,
  { type = 204, name = 'Alba sofa', brand = 'Norvalk', more = {} as Partial<CatalogProduct['search']> } = {},
): IndexDocument {
  return catalogDocument(
    {
      productID: id,
      nk3UUID: id,
      categoryID: 1,
      isDeleted: false,
      availability: 1,
      isGenericProduct: false,
      prices: [],
      presentation: {},
      classification: { styleTagIDs: [], roomTagIDs: [71], colorTagIDs: [15], materialTagIDs: [] },
      definition: {
        id,
        typeID: type,
        brandID: 1,
        brandName: brand,
        translations: [
          { name, commercialDescription: 'Two seats, removable covers', productSheetUrl: null, languageCode: 'en-GB' },
        ],
      },
      search: { age: 1, ...more },
    },
    regions,
  )
}

/**
 * With `cross_fields` and `and`, each word must occur, but in whichever field; with `best_fields`
 * and `or`, one word is enough.
 */
const text = (query: string, type: string, operator: string) => ({
  multi_match: {
    query,
    fields: ['closed_tags.Type^4', 'closed_tags.Color', 'name_object^3', 'brand^1.5', 'commercial_descr'],
    type,
    operator,
    boost: 10,
  },
})
const entries = 'application_distributions_data.application_distributions'
/**
 * Region and end date stand in one nested clause, so both must hold for the same distribution and
 * not for two different ones.
 */
const sold = (region: string) => ({
  nested: {
    path: entries,
    score_mode: 'none',
    query: {
      bool: {
        must: [
          { term: { [`${entries}.distribution_id`]: region } },
          { range: { [`${entries}.date_end`]: { gt: 'now/h' } } },
        ],
      },
    },
  },
})
/**
 * Asks for dates of the product's own: one without them fails at `exists`, even if it is sold
 * everywhere.
 */
const ownWindow = {
  bool: {
    must: [
      { exists: { field: 'date_start' } },
      { exists: { field: 'date_end' } },
      { range: { date_start: { lte: 'now/h' } } },
      { range: { date_end: { gt: 'now/h' } } },
    ],
  },
}

describe('a clause', () => {
  const sofa = product('1')
  it.each([
    ['a tag id as text', { terms: { closed_tags_id: ['204'] } }, true],
    ['a list of one without brackets', { terms: { closed_tags_id: '204' } }, true],
    ['a term with an inner value', { term: { 'brand.raw': { value: 'Norvalk' } } }, true],
    ['a tag name in another language', { terms: { 'closed_tags.Room.raw': ['Salon'] } }, true],
    ['words in different fields', text('blue sofas', 'cross_fields', 'and'), true],
    ['the room where it belongs', text('living room', 'cross_fields', 'and'), true],
    ['one word too many', text('blue sofa xylophone', 'cross_fields', 'and'), false],
    ['any of the words', text('xylophone sofa', 'best_fields', 'or'), true],
    ['accents and capitals', text('CANAPES', 'best_fields', 'or'), true],
    ['no words at all', text(' ', 'cross_fields', 'and'), false],
    [
      'alternatives beside a condition',
      { bool: { must: [{ match_all: {} }], should: [{ term: { type: 'material' } }] } },
      true,
    ],
    [
      'alternatives inside a filter',
      { bool: { filter: { bool: { must: [{ match_all: {} }], should: [{ term: { type: 'material' } }] } } } },
      false,
    ],
    ['alternatives alone', { bool: { should: { term: { type: 'material' } } } }, false],
    ['an exclusion', { bool: { must: { match_all: {} }, must_not: { term: { external_id: '1' } } } }, false],
  ])('%s', (_name, clause, matches) => {
    // Compares with undefined instead of testing for truth, because a score of 0 would still be a
    // match.
    expect(compile(clause)(sofa) !== undefined).toBe(matches)
  })

  it.each([
    { fuzzy: { brand: 'x' } },
    { term: { colour: 'blue' } },
    { bool: { most: [] } },
    { range: { date_end: { after: 1 } } },
    text('a', 'phrase', 'and'),
  ])('an unknown clause is refused: %j', clause => {
    // `compile` itself must throw, before a document is tried, so that a wrong clause is refused
    // even where there is nothing to search.
    expect(() => compile(clause)).toThrow()
  })
})

it('a search ignores little words, unless it has no others', () => {
  const table = product('1', { name: 'Mesa de apoio' })
  // One shared word is enough here: "mesa com gaveta" finds the table by "mesa", but "candeeiro de
  // pé" shares just "de" with its name, which must not count.
  const finds = (query: string) => compile(text(query, 'best_fields', 'or'))(table) !== undefined
  expect([finds('candeeiro de pé'), finds('mesa com gaveta'), finds('de')]).toEqual([false, true, false])
})

it('a search finds only products that are sold now in its region', () => {
  const [everywhere, american, over, running] = [
    product('1'),
    product('2', { more: { regions: ['US'] } }),
    product('3', { more: { window: [-30, -1] } }),
    product('4', { more: { window: [-30, 1] } }),
  ]
  const inEurope = compile(sold('RVL-EU'))
  expect([everywhere, american].map(document => inEurope(document) !== undefined)).toEqual([true, false])
  expect(compile(sold('lNLsNi'))(american)).toBeDefined()
  const now = compile(ownWindow)
  // The first product has no window, the second one's ended at -1, and the third one's lasts from
  // -30 to 1 and so includes the present.
  expect([everywhere, over, running].map(document => now(document) !== undefined)).toEqual([false, false, true])
})

it('a search weighs fields and puts partner brands first', () => {
  const [byType, byName] = [product('1', { name: 'Alba' }), product('2', { type: 7, name: 'Sofa corner' })]
  const match = compile(text('sofa', 'best_fields', 'or'))
  // The first product has the word in its type, which weighs 4, the second in its name, which
  // weighs 3.
  expect(match(byType)).toBeGreaterThan(match(byName) ?? 0)
  const boosted = compile({
    function_score: {
      query: { match_all: {} },
      functions: [{ filter: { term: { 'brand.raw': 'Norvalk' } }, weight: 100 }],
      boost_mode: 'sum',
      score_mode: 'sum',
    },
  })
  // `match_all` gives 1, to which the partner brand adds its weight: 1 + 100 = 101. The other
  // brand passes no filter and keeps its 1.
  expect([boosted(byType), boosted(product('3', { brand: 'Other' }))]).toEqual([101, 1])
})
