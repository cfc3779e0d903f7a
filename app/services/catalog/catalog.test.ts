/*
 * Sends the bodies built for catalog searches through the API calls to the sandbox's services, and
 * checks that the answers fit together: counts with pages, products with their families, details
 * with the order asked. The calls share one client, made once before the tests. The last two tests
 * need no service: they try the functions for choosing a variation on small families written by
 * hand, where the expected choice can be followed by eye.
 */
import { beforeAll, expect, test } from 'vitest'

import type { ProductRecord } from './product'
import {
  allBrandsCount,
  closedTagsProductsCount,
  closedTagsProductsSlice,
  EUDistributionId,
  latestProductsSlice,
  type ProductSearch,
  searchProductsCount,
  searchProductsSlice,
} from './searchBodies'
import {
  buildColorValues,
  type FamilyVariations,
  getNonColorVariationKey,
  getParamOptions,
  getProductValues,
  resolveProduct,
} from './variations'
import { runServices } from '../../../sandbox/services/runServices'
import { ApiClient } from '../api/ApiClient'
import { type LaterCalls, laterCalls } from '../api/laterCalls'

runServices()
let calls: LaterCalls
beforeAll(() => {
  calls = laterCalls(new ApiClient())
})

/**
 * The basis of every search in the table below, whose entries only name what differs. An empty
 * entry therefore looks for "sofa" among furniture.
 */
const search: ProductSearch = { searchKind: 'fulltext', text: 'sofa', searchType: 'furniture' }

const isOf =
  (categoryID: number) =>
  (product: ProductRecord): boolean =>
    product.categoryID === categoryID
/**
 * Without "as const" the kind and the type would widen to string, and the entries that spread this
 * would no longer fit ProductSearch.
 */
const ofBrand = { searchKind: 'brand', text: 'Norvessa', searchType: 'all' } as const
const isOfBrand = ({ definition }: ProductRecord) => definition.brandName === ofBrand.text
/** What somebody looks for, and what all that is found has in common. */
const searches: [name: string, search: Partial<ProductSearch>, isMeant: (product: ProductRecord) => boolean][] = [
  ['furniture', {}, isOf(1)],
  ['furniture that is sold in Europe', { distributionId: EUDistributionId }, isOf(1)],
  [
    'the shelf of a room',
    { searchKind: 'category', text: '', categoryTags: ['204'], familyTag: '71' },
    ({ definition }) => definition.typeID === 204,
  ],
  ['materials', { text: 'oak', searchType: 'material' }, isOf(3)],
  ['what is built in', { text: 'radiator', searchType: 'build' }, isOf(1)],
  ['a brand', ofBrand, isOfBrand],
  [
    'the shelf of a brand',
    { ...ofBrand, categoryName: 'Straight sofas' },
    p => isOfBrand(p) && p.definition.typeID === 412,
  ],
  [
    'products of users',
    { searchKind: '', text: '', searchType: 'community_content' },
    ({ configuratorName }) => Boolean(configuratorName),
  ],
]

test('searches find products in their region, and count as many as they list', async () => {
  for (const [name, more, isMeant] of searches) {
    // Fields of the entry win over the basis, so an entry that wants no text has to set it to an
    // empty string.
    const wanted = { ...search, ...more }
    const isCommunity = wanted.searchType === 'community_content'
    const count = await calls.getCountNbHitsAndFilters(searchProductsCount(wanted), 2, isCommunity)
    const page = await calls.getProductSlice(searchProductsSlice(wanted, 0, 12), 2, isCommunity)
    // Shows both kinds if either call fails, and lets the compiler know that the lines below deal
    // with good answers.
    if (count.kind !== 'ok' || page.kind !== 'ok') throw new Error(`${count.kind} ${page.kind}`)
    const { nbHits = 0 } = count.aggregations
    expect(nbHits, name).toBeGreaterThan(0)
    // The page starts at 0 and holds 12 at most: with 30 hits it must list 12, with 5 hits all 5.
    // In both cases its own total must equal the separate count.
    expect([page.products.length, page.nbHits], name).toEqual([Math.min(12, nbHits), nbHits])
    // The names of wrong products are compared with an empty list, so a failure tells which ones
    // were found.
    const others = page.products.filter(product => !isMeant(product))
    expect(
      others.map(({ definition }) => definition.translations[0].name),
      `found among ${name}`,
    ).toEqual([])
  }
  // For these bodies it is enough that they are answered with a number; 0 passes too.
  for (const body of [
    closedTagsProductsSlice(['204'], { kind: 'furniture', familyTag: '71', from: 0, size: 1 }),
    closedTagsProductsCount(['204']),
    allBrandsCount(['204'], 'furniture', '71', EUDistributionId, 'sofa'),
  ]) {
    expect(await calls.getCountNbHits(body, 2)).toMatchObject({ kind: 'ok', nbHits: expect.any(Number) })
  }
})

test('products come with the colours of their family, and with what it varies by', async () => {
  const page = await calls.getProductSlice(searchProductsSlice(search, 0, 40), 2)
  const colourful = page.kind === 'ok' ? page.products.find(({ colorVariations }) => colorVariations) : undefined
  // Exactly one colour is marked as selected. If no product with colours was found, this fails as
  // well, since undefined has no length.
  expect(colourful?.colorVariations?.filter(({ selected }) => selected)).toHaveLength(1)
  const variations = await calls.getFamilyVariations(colourful?.productID ?? '', 2)
  expect(variations?.paramIDs[0]).toBe('color')
  expect(variations?.products.map(({ productID }) => productID)).toContain(colourful?.productID)

  const latest = await calls.getProductSlice(latestProductsSlice(0, 12), 2)
  // A product without a family has nothing to vary by, for which null is expected rather than an
  // empty list.
  const alone = latest.kind === 'ok' ? latest.products.find(({ familyID }) => !familyID) : undefined
  expect(await calls.getFamilyVariations(alone?.productID ?? 'none', 2)).toBeNull()
})

test('brands, families and tags come in the form that the catalog is drawn from', async () => {
  const brands = await calls.requestAllBrands(EUDistributionId)
  expect(brands.kind === 'ok' && brands.brands.some(({ nbHits = 0 }) => nbHits > 0)).toBe(true)
  const decoration = await calls.requestFamilies('decoration')
  expect(
    decoration.kind === 'ok' && decoration.families.slice(-3).map(({ name, picto, type }) => [name, picto, type]),
  ).toEqual([
    ['interior', 'decorationinterior', 'furniture'],
    ['exterior', 'decorationexterior', 'furniture'],
    ['other', 'decorationother', 'furniture'],
  ])
  const furniture = await calls.requestFamilies('furniture')
  // The tag is a bare id, in the form that searches take as categoryTags.
  expect(furniture.kind === 'ok' && furniture.families[0].categories[0]).toMatchObject({
    id: '71-1',
    tags: expect.arrayContaining(['204']),
  })
  // A missing brand id gives an ordinary failure and doesn't throw.
  expect(await calls.requestOneBrand(undefined)).toEqual({ kind: 'bad-data' })
})

test('hundreds of products are asked for in parts, and come in the order asked', async () => {
  const page = await calls.getProductSlice(latestProductsSlice(0, 100), 2)
  // Reversed, so that an answer in the order of the latest products wouldn't pass for the order
  // asked.
  const ids = page.kind === 'ok' ? page.products.map(({ productID }) => productID).reverse() : []
  // The same ids four times over: 100 products make 400 ids. At least 76 are needed to exceed the
  // 300 checked below. Only the first round is compared with the answer.
  const many = Array.from({ length: 4 }, () => ids).flat()
  const details = await calls.getProductsDetails(many, '2')
  expect(many.length).toBeGreaterThan(300)
  expect(details.kind === 'ok' && details.products.slice(0, ids.length).map(({ productID }) => productID)).toEqual(ids)
})

test('the key of a variation leaves out the colour, and each colour is offered once', () => {
  // Names are sorted, so finish comes before size whatever the order in the object. Values are
  // sorted as text, which puts "10" before "9".
  expect(getNonColorVariationKey({ color: ['12'], size: ['9', '10'], finish: ['3'] })).toBe('finish:3|size:10,9')
  // Holds just the fields needed here; the cast keeps the compiler from asking for the others.
  const product = (productID: string, color: string) =>
    ({
      productID,
      colorIDs: [color],
      nk3UUID: color,
      definition: { translations: [] },
      presentation: { thumbnail: null },
    }) as unknown as ProductRecord
  const colors = new Map(['A', 'B'].map(id => [id, product(id, id)]))
  // Product 3 repeats colour A, so product 1 stands for it. The colour of product 4 isn't in the
  // map, so it is left out. "B" is the colour to be marked as selected.
  const values = buildColorValues(
    colors,
    [product('1', 'A'), product('2', 'B'), product('3', 'A'), product('4', 'gone')],
    'B',
  )
  expect(values.map(({ id, productID, selected }) => [id, productID, selected])).toEqual([
    ['A', '1', false],
    ['B', '2', true],
  ])
})

test('choosing one value keeps as much of the others as the family allows', () => {
  const entry = (productID: string, values: Record<string, string>) => ({ productID, values, brand: {} })
  const family: FamilyVariations = {
    paramIDs: ['color', 'size', 'legs'],
    valueInfos: {},
    products: [
      entry('1', { color: 'red', size: 'S', legs: 'oak' }),
      entry('2', { color: 'red', size: 'L' }),
      entry('3', { color: 'blue', size: 'L', legs: 'steel' }),
    ],
  }
  const chosen = getProductValues(family, '2')
  // Product 2 says nothing about legs; the value is filled in with "oak", which product 1 of the
  // same family has.
  expect(chosen).toEqual({ color: 'red', size: 'L', legs: 'oak' })
  expect(getProductValues(family, 'none')).toBeUndefined()
  // Blue comes only in size L with steel legs, so with S and oak only red remains.
  expect(getParamOptions(family, 'color', { color: 'red', size: 'S', legs: 'oak' }).map(({ id }) => id)).toEqual([
    'red',
  ])
  // L is offered although product 2 has no legs given: a value that a product lacks doesn't rule
  // it out.
  expect(getParamOptions(family, 'size', { color: 'red', size: 'S', legs: 'oak' }).map(({ id }) => id)).toEqual([
    'S',
    'L',
  ])
  // With blue in place of red, product 3 matches in size and legs too.
  expect(resolveProduct(family, { color: 'red', size: 'L', legs: 'steel' }, 'color', 'blue')?.productID).toBe('3')
  // No product of the family has this size, so there is nothing to fall back on.
  expect(resolveProduct(family, {}, 'size', 'XL')).toBeUndefined()
})
