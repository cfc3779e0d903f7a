/*
 * Checks the navigation states with which the catalogs open: restored from an earlier visit, at
 * the category of a selected piece of furniture, or at the shelf of a decoration. The fixtures are
 * plain route lists, so no navigator is mounted. In each case the tests look at which screens lie
 * on the stack, in what order, and with which params, since the lower ones are what the user sees
 * on going back.
 */
import type { InitialState } from '@react-navigation/core'
import { expect, test } from 'vitest'

import { decoCategoryOf } from '@/models/catalog/families'
import type { Categories } from '@/navigation/catalogRoutes'

import { restoredState, stateAtCategory, stateAtDecoration } from './openingState'

/**
 * The bottom screen of each saved visit. Its productType decides whether the visit fits, and its
 * other params are deliberately unlike what a visit to replace needs.
 */
const first = { name: 'plannerCatalog', params: { productType: 'furniture', showAutoFurnish: true, isReplace: false } }
/**
 * With the first route added in front, the index of the last one equals the number of routes
 * passed in: visit(sofas) has two routes and index 1.
 */
const visit = (...routes: InitialState['routes']) => ({
  index: routes.length,
  routes: [first, ...routes],
})
/**
 * browseCatalog marks a category that was opened from the shelves; the typed search in the table
 * below lacks it and leads to tab 0 instead of 2.
 */
const sofas = { name: 'searchResults', params: { searchType: 'furniture', browseCatalog: true } }

test.each([
  ['nothing', [], 0],
  ['a category', [sofas], 2],
  ['a typed search', [{ name: 'searchResults', params: { searchType: 'furniture' } }], 0],
  ['what users made', [{ name: 'searchResults', params: { searchType: 'community_content' } }], 1],
  ['decoration', [{ name: 'searchResultsForBuildOrDecorate', params: {} }], 3],
  ["a brand's sofas", [{ name: 'brandContainer' }, { name: 'searchResults', params: { type: 'brand' } }], 4],
  ['a collection', [{ name: 'collectionDetails' }], 5],
])('after %s the catalog opens there, with its tab below', (_, routes, tab) => {
  // The entry names no tab, so the expected one has to be derived from the routes above the first.
  const restored = restoredState({ productType: 'furniture' }, visit(...routes))
  expect(restored?.routes.map(({ name }) => name)).toEqual(['plannerCatalog', ...routes.map(({ name }) => name)])
  expect(restored?.routes[0].params).toMatchObject({ tabViewIndex: tab })
})

test('short-lived screens stay closed, and a catalog that was opened to add is restored to replace', () => {
  // A nested state with the old isReplace, to show that params are also rewritten inside a
  // screen's own navigation.
  const byPicture = { routes: [{ name: 'furnitureDetectionResults', params: { isReplace: false } }] }
  const saved = visit(
    sofas,
    { name: 'searchFilters' },
    { name: 'furnitureDetection', state: byPicture },
    { name: 'productInfo', params: { isReplace: false } },
  )
  // Both flags contradict the saved ones, so a param that was merely copied would make the test
  // fail.
  const restored = restoredState({ productType: 'furniture', isReplace: true, showAutoFurnish: false }, saved)
  // The filters and the product page are dropped, while the screens around them keep their order.
  expect(restored?.routes.map(({ name }) => name)).toEqual(['plannerCatalog', 'searchResults', 'furnitureDetection'])
  expect(restored?.routes.at(-1)?.state?.routes[0].params).toEqual({ isReplace: true })
  // The fallback to an empty list can't hide a missing state, because the check of the names above
  // would already have failed.
  for (const { params } of restored?.routes ?? [])
    expect(params).toMatchObject({ isReplace: true, showAutoFurnish: false })
})

test('a visit for other products is not restored', () => {
  // The saved visit is for furniture and the entry asks for build, so nothing may be taken over.
  expect(restoredState({ productType: 'build' }, visit(sofas))).toBeUndefined()
  expect(restoredState({ productType: 'furniture' }, undefined)).toBeUndefined()
})

// The selected thing has tag 204, which must come out as the string "204" in the params of the
// results.
test('a sofa is replaced from the sofas, with the rooms below', () => {
  const entry = { productType: 'furniture', isReplace: true, closeTag: 204 } as const
  const state = stateAtCategory(entry, { familyId: '13', categoryIndex: 0, categoryName: 'sofas' })
  expect(state?.routes[0].params).toMatchObject({ isReplace: true, tabViewIndex: 2 })
  // toEqual also rejects additional params, unlike toMatchObject, so a stray search term or filter
  // would be noticed.
  expect(state?.routes[1].params, 'the whole shelf, not a search').toEqual({
    value: '',
    categoryTags: ['204'],
    categoryName: 'sofas',
    isReplace: true,
    searchType: 'furniture',
    plannerMode: true,
    browseCatalog: true,
  })
  // A tag without a known category yields no state, and the catalog then opens without one.
  expect(stateAtCategory(entry, {})).toBeUndefined()
})

// Three cases: tag 350 lies one level down inside home_decor, tag 96 is a top category itself, and
// tag 1 belongs to nothing.
test('decoration is replaced from its own shelf, with those above it below; other things from no shelf', () => {
  const cushions = { name: 'cushions', tags: ['350'] }
  const categories = [
    { name: 'lighting', tags: ['96'] },
    { name: 'home_decor', categories: [cushions] },
  ]
  // The first family is empty, so the lookup has to go on to the second. The casts below let these
  // partial records pass for full families.
  const families = [{ categories: [] }, { categories: categories.map(record => ({ ...record, snapshot: record })) }]
  // Looks the category up and opens it in one go, as the catalog does, so both functions are
  // tested together.
  const open = (tag: string) => {
    const entry: Categories = { productType: 'decoration', isReplace: true, closedTags: [tag] }
    return stateAtDecoration(entry, families as never, decoCategoryOf(families as never, tag))?.routes
  }
  // From bottom to top: the chooser, the home_decor shelf and the results for cushions.
  const [top, shelf, results] = open('350') ?? []
  expect(top).toMatchObject({ name: 'innerItemCategoryChooser', params: { isReplace: true, closedTags: ['350'] } })
  expect(shelf.params).toMatchObject({ embedded: true, categories: [cushions] })
  expect(results).toMatchObject({ params: { isReplace: true, categoryTags: ['350'], browseCatalog: true } })
  // A top category has no shelf above it, so one screen fewer lies on the stack.
  expect(open('96')).toHaveLength(2)
  expect(open('1')).toBeUndefined()
})
