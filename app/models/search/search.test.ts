/*
 * Runs the search store against local services, with a fresh root store and emptied storage before
 * each test. The tests follow a search from its pages through its filters and their counts to the
 * history that outlives a restart. Numbers that the store announces are compared with what a real
 * search returns. Two tests need no services' data: they give hand-made counts to the pure
 * functions for filters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { preferLanguages } from '@/platform/locale.node'
import type { SearchFilter } from '@/services/catalog/searchBodies'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import '../laterStores'
import type { RootStore } from '../RootStore'
import { setupRootStore } from '../setupRootStore'
import { control, signIn } from '../signedInTests'
import type { SearchItemModel } from './SearchItemModel'
import type { SearchStore } from './SearchStore'
import { choiceOf, FACETS, type Facet, type FilterCounts, facetNames, offeredOf } from './filterCounts'

runServices()
let root: RootStore
let store: SearchStore
/**
 * Also serves as a restart within a test: it builds a new root store, which knows only what was
 * stored. Call it after the saves are done, or the new store may read an older state.
 */
const start = async () => {
  await setI18nConfig()
  root = await setupRootStore()
  store = root.searchStore
  await store.reload()
  await root.catalogStore.fetchAllPartnerBrands()
}
beforeEach(async () => {
  preferLanguages('en')
  await control('reset')
  await emptyStorage()
  await start()
})
afterEach(savesDone)

const shownIn = ({ searchResults }: SearchItemModel) =>
  searchResults.map(({ product: [product] }) => product?.productID)
const placesOf = ({ searchResults }: SearchItemModel) => searchResults.map(({ index }) => index)
/**
 * The end is left out: range(17, 20) gives 17, 18 and 19.
 */
const range = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => from + i)
/** How many products a search with these filters really has. */
const lengthWith = async (filters: readonly SearchFilter[], text = 'sofa') => {
  const search = store.getSearch('all', text)
  for (const { term, value } of filters) search.applyFilters(term, value)
  search.validateChanges()
  await search.fetchSearchProducts()
  // Loads to the very end and counts distinct products, so the result doesn't rest on the number
  // of hits that the service reports.
  while (search.canLoadMore) await search.loadMore()
  return new Set(shownIn(search)).size
}

test('results grow from their middle in both directions, each product once', async () => {
  const whole = store.getSearch('all', 'sofa')
  await whole.fetchSearchProducts()
  while (whole.canLoadMore) await whole.loadMore()
  const all = shownIn(whole)
  expect(new Set(all).size).toBe(whole.searchNbHits)
  expect(whole.title).toBe(`sofa (${all.length} results)`)

  const search = store.getSearch('all', 'sofa')
  // Twenty results from place 17 on fill the places 17 to 36.
  await search.fetchSearchProducts(17, 20)
  expect(placesOf(search)).toEqual(range(17, 37))
  // The list is loaded at both ends at the same time.
  const loading = [search.loadMore(), search.loadPrevious()]
  // Nothing has been awaited yet: the twelve places after the end, 37 to 48, are there at once,
  // while the twelve before the start, 5 to 16, appear only when they have loaded.
  expect(placesOf(search)).toEqual(range(17, 49))
  await Promise.all(loading)
  expect(placesOf(search)).toEqual(range(5, 49))
  await control('faults', { service: 'platform', path: '/3/search', status: 500, times: 2 })
  await search.loadPrevious()
  // A failed page at the start leaves the list as it was and is remembered as missing, which also
  // stops further loading in that direction.
  expect([placesOf(search), search.canLoadPrevious, search.isPageMissing]).toEqual([range(5, 49), false, true])
  await control('reset')
  // The missing page comes first: this call fills the places 0 to 4 and does not lengthen the end,
  // which stays at 48.
  await search.loadMore()
  expect([placesOf(search), search.canLoadPrevious, search.isPageMissing]).toEqual([range(0, 49), false, false])
  expect(shownIn(search)).toEqual(all.slice(0, 49))

  const shorter = store.getSearch('all', 'sofa')
  // A start beyond the last result falls back to the first twelve, with the true number of hits.
  await shorter.fetchSearchProducts(all.length + 30, 20)
  expect([shownIn(shorter), shorter.searchNbHits]).toEqual([all.slice(0, 12), all.length])
})

test('the number beside each filter is what it gives', async () => {
  const search = store.getSearch('all', 'sofa')
  await search.countSearchProductsWithFilters()
  const [color] = search.offered?.closed_tags_color ?? []
  const [brand] = search.offered?.brands ?? []
  expect(color.count).toBe(await lengthWith([{ term: FACETS.closed_tags_color, value: color.key }]))

  search.applyFilters(FACETS.closed_tags_color, color.key)
  const counting = search.countSearchProductsWithFilters()
  // Chosen while the results for the colour alone are being counted.
  search.applyFilters(FACETS.brands, brand.key)
  // Only the first call is awaited, yet the counts must be those of both filters: a choice made
  // during a count may not leave the older numbers standing.
  await counting
  expect(search.filters).toHaveLength(2)
  expect(search.currentCounts?.nbHits).toBe(await lengthWith(search.filters))
  const wrong: unknown[] = []
  for (const facet of facetNames)
    for (const { key, count = 0 } of (search.offered?.[facet] ?? []).slice(-2)) {
      const now = search.currentCounts?.[facet].find(other => other.key === key)?.count ?? 0
      // A facet's own filters are left out, as its counts are made without them. For another
      // colour, the chosen brand stays and the chosen colour goes.
      const others = search.filters.filter(({ term }) => term !== FACETS[facet])
      const real = await lengthWith([...others, { term: FACETS[facet], value: key }])
      // Besides being exact, a number may not exceed the one the offered value carries, since
      // filters of other facets can only narrow the results.
      if (now !== real || now > count) wrong.push([facet, key, now, real])
    }
  expect(wrong).toEqual([])
})

test('as filters, partner brands are offered first, and colours and styles whole, however rare', () => {
  // The counts fall from 12 to 1, which adds up to the 78 hits. The partner brand, "value 11", is
  // the rarest and would be cut off after ten if it did not move to the front.
  const values = Array.from({ length: 12 }, (_, i) => ({ key: `value ${i}`, count: 12 - i }))
  const counts = { nbHits: 78, ...Object.fromEntries(facetNames.map(facet => [facet, values])) } as FilterCounts
  const offered = offeredOf(counts, ['value 11'])
  expect(facetNames.map(facet => `${facet}: ${offered[facet].length}, first ${offered[facet][0].key}`)).toEqual([
    'closed_tags_type: 10, first value 0',
    'brands: 10, first value 11',
    'closed_tags_style: 12, first value 0',
    'closed_tags_color: 12, first value 0',
    'closed_tags_material: 10, first value 0',
    'configurators: 10, first value 0',
  ])
})

test('a filter without results can be taken off, but not set; until they are counted, all can be', () => {
  const blue = { term: FACETS.closed_tags_color, value: 'Blue' }
  const counts = { nbHits: 5, ...Object.fromEntries(facetNames.map(facet => [facet, []])) } as unknown as FilterCounts
  const offered = (key: string, known?: FilterCounts) => choiceOf('closed_tags_color', key, [blue], known)
  // Blue has no bucket, so it counts 0, but it is set and stays enabled. Red counts 0 and is
  // disabled. Without counts its number is undefined, which is not 0, so it can be chosen.
  expect([offered('Blue', counts), offered('Red', counts), offered('Red')]).toEqual([
    { isSelected: true, count: 0, disabled: false },
    { isSelected: false, count: 0, disabled: true },
    { isSelected: false, count: undefined, disabled: false },
  ])
})

test('filters change the list once they are applied, and a failed count is repeated', async () => {
  const search = store.getSearch('all', 'sofa')
  await search.fetchSearchProducts()
  const before = search.searchNbHits ?? 0
  const choose = (facet: Facet, value: string) => search.applyFilters(FACETS[facet], value)
  choose('closed_tags_color', 'Green')
  expect([search.hasChanged, search.resultFiltersDesc]).toEqual([true, ''])
  // The next page still belongs to the list on screen, so it must ignore a filter that is only
  // being tried.
  await search.loadMore()
  expect(search.searchNbHits).toBe(before)
  search.restoreFilters()
  expect([search.hasChanged, search.filters]).toEqual([false, []])

  choose('closed_tags_color', 'Green')
  await control('faults', { service: 'platform', path: '/3/search', status: 500, times: 1 })
  await search.countSearchProductsWithFilters()
  expect([search.needCount, search.currentCounts]).toEqual([true, undefined])
  await search.countSearchProductsWithFilters()
  expect(search.needCount).toBe(false)
  search.validateChanges()
  // Applying the filters empties the list at once, and the number of hits comes from the count
  // before anything is fetched.
  expect([search.searchResults, search.searchNbHits]).toEqual([[], search.currentCounts?.nbHits])
  await search.fetchSearchProducts()
  expect(search.searchNbHits).toBeGreaterThan(0)
  expect(search.searchNbHits).toBeLessThan(before)
  expect(search.resultFiltersDesc).toBe('Green')

  // A second press takes a filter away. What was only tried isn't kept.
  choose('closed_tags_color', 'Green')
  expect([search.filters, search.hasChanged]).toEqual([[], true])
  choose('closed_tags_color', 'Red')
  expect(search.hasChanged, 'one colour in place of another').toBe(true)
  search.resetAllFilters()
  // Clearing touches only the choice being made; the description goes on naming the applied
  // filter.
  expect([search.filters, search.resultFiltersDesc]).toEqual([[], 'Green'])
  choose('closed_tags_color', 'Natural')
  choose('closed_tags_material', 'Natural')
  expect(
    search.filters.map(({ term }) => term),
    'a colour and a material of one name',
  ).toHaveLength(2)
  search.resetAllFilters()
  store.cleanSearch(search)
  // A new search for the same words starts with the filters last applied, not with the cleared
  // choice.
  expect(store.getSearch('all', 'sofa').filters.map(({ value }) => value)).toEqual(['Green'])
})

const look = async (text: string, type?: string, searchType: 'all' | 'material' = 'all') => {
  const search = store.getSearch(searchType, text, undefined, undefined, type)
  await search.fetchSearchProducts()
  store.cleanSearch(search)
}
const history = () => store.recentSearches.map(({ searchInput, type }) => searchInput + (type ? ` ${type}` : ''))

test('the history holds what found something, each once, and survives the app', async () => {
  await look('sofa')
  await look('xylophone')
  await look('Norvessa')
  await look('Norvessa', 'brand')
  await look('SOFA')
  await look('oak', undefined, 'material')
  // The latest comes first. "xylophone" found nothing and is absent, "SOFA" moves the earlier
  // "sofa" up instead of adding a second entry, and the same word with a type is an entry of its
  // own.
  expect(history()).toEqual(['oak', 'sofa', 'Norvessa brand', 'Norvessa'])
  root.catalogStore.setSelectedCatalog('EU')
  expect(history(), 'in another region only materials are the same').toEqual(['oak'])
  expect(store.getSearch('all', 'sofa').searchNbHits, 'a search of the former region').toBeUndefined()
  root.catalogStore.setSelectedCatalog('ALL')
  // A catalogue search without words must leave no trace in the history, which is checked after
  // the restart.
  store.cleanSearch(store.createCatalogSearch({ searchInput: '', searchType: 'furniture' }, { categoryTags: ['7'] }))
  const [, sofa] = store.recentSearches
  const { title } = sofa
  await savesDone()

  await start()
  expect(history()).toEqual(['oak', 'sofa', 'Norvessa brand', 'Norvessa'])
  const again = store.getSearch('all', 'Sofa')
  // The title with its number of results is known from storage before anything is fetched, but the
  // results themselves are not.
  expect([again.title, again.searchResults]).toEqual([title, []])
  await again.fetchSearchProducts()
  expect(again.title).toBe(title)
  expect(again.searchResults[0].product[0]?.brandName, 'partners come first again').toBe('Norvessa')

  // Together with the four entries already there this makes 104, so the four oldest drop out.
  for (let i = 1; i <= 100; i++) store.addSearch(store.getSearch('all', `${i}`))
  expect([history().length, history()[0], history()[99]], 'the latest hundred').toEqual([100, '100', '1'])
})

test('the next user of a device does not read what the former one searched for', async () => {
  await look('sofa')
  await signIn(root, 'emma@rovelle.test')
  expect(history()).toEqual(['sofa'])
  // This search is still open when its user signs out; closing it afterwards must not write it
  // into the next user's history.
  const open = store.getSearch('all', 'sofa')
  await open.fetchSearchProducts()
  root.userStore.logout()
  await store.reload()
  store.cleanSearch(open)
  expect(history()).toEqual([])
  await savesDone()
  // The restart shows that the stored copy is gone too, and not just the list in memory.
  await start()
  expect(history()).toEqual([])
})

test('words lead to categories, in each language, with their accents or without', async () => {
  const categories = [
    ['en', 'Armchair', 'armchair', 'Armchairs', '7'],
    ['fr', 'Télévision', 'television', 'Télévisions', '120'],
    ['es', 'Árbol', 'arbol', 'Árboles', '239'],
    ['pt', 'Cômoda', 'comoda', 'Cômodas', '110'],
  ]
  for (const [language, word, plain, name, id] of categories) {
    preferLanguages(language)
    for (const typed of [word, plain]) {
      // Three letters are enough for a suggestion, and for "Télévision" they are tried as "Tél"
      // and as "tel".
      const beginning = typed.slice(0, 3)
      const suggested = await store.getAutoCompleteSuggestions(beginning)
      expect(suggested.categories, `suggested for “${beginning}”`).toEqual([name])
      expect(await store.resolveCategory(typed, 1), `the category of “${typed}”`).toEqual({ ids: [id], name })
    }
  }
  expect((await store.getAutoCompleteSuggestions('norv')).brands).toEqual(['Norvessa'])
  // Blank input gives null and not some category.
  expect(await store.resolveCategory('  ')).toBeNull()
})
