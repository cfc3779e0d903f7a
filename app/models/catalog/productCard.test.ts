/*
 * Loads product cards through a real root store that talks to the sandbox services, then checks
 * the product, its related products and the flag for a product that is gone. Each test starts from
 * reset services, emptied storage and a new store, so the collections and faults of one don't
 * reach the next.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { laterCalls } from '@/services/api/laterCalls'
import { ALLDistributionId } from '@/services/catalog/searchBodies'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import type { RootStore } from '../RootStore'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, signIn } from '../signedInTests'
import { Product } from './Product'
import { ProductCardModel } from './ProductCardModel'

runServices()
let root: RootStore
beforeAll(setI18nConfig)
beforeEach(async () => {
  await control('reset')
  await emptyStorage()
  root = await setupRootStore()
})
afterEach(savesDone)

/**
 * Comes back once the first fetch has settled. A failed fetch doesn't throw: it leaves a card
 * without a product, which the last test relies on.
 */
async function cardOf(id: string, isUserProduct = false) {
  const { api } = root.catalogStore
  const card = new ProductCardModel(id, { api, getCatalogDistributionID: () => ALLDistributionId, isUserProduct })
  await card.fetch()
  return card
}
/** All related products, page by page. */
async function relatedTo({ related }: ProductCardModel) {
  // The first page is asked for unconditionally, the others only while the card says that there
  // are more. A card without related products gives an empty list.
  await related?.loadMore()
  while (related?.canLoadMore) await related.loadMore()
  return related?.products.flatMap(({ product }) => [...product]) ?? []
}

test('similar products are of the same type, and of the same brand if that has several', async () => {
  const sofa = await cardOf('1278751')
  expect(sofa.product?.colorVariations?.length).toBeGreaterThan(1)
  const sofas = await relatedTo(sofa)
  expect(sofas.length).toBe(sofa.related?.nbHits)
  for (const { productID, brandName, definition } of sofas)
    expect([productID === '1278751', brandName, definition.typeID]).toEqual([
      false,
      sofa.product?.brandName,
      sofa.product?.definition.typeID,
    ])
})

test("users' products list each other once, and never themselves", async () => {
  await signIn(root, 'emma@rovelle.test')
  const { api } = root.catalogStore
  const answer = await laterCalls(api).getUserProducts(undefined, 0, 45)
  // So many of one type that they come in two pages, the product itself in the first.
  for (const product of answer.kind === 'ok' ? answer.userProducts.toReversed() : [])
    await new Product(product).updateData(api, { categoryID: 204 })
  // Opened only after the types were changed, so that its related products are looked up by type
  // 204.
  const mine = await cardOf('810110', true)
  expect(mine.userProductData?.displayName).toBe('Emma Hartley')
  const others = await relatedTo(mine)
  expect(others.length).toBeGreaterThan(20)
  expect(others.length).toBe(mine.related?.nbHits)
  const all = await laterCalls(api).getUserProductsRelated('810110', 204, undefined, 0)
  // If the request failed, the right side is false, which no length equals, so the test fails here
  // too.
  expect(others.length, 'all but the product itself').toBe(all.kind === 'ok' && all.count - 1)
  // Adding the product's own ID to the set proves two things at once: 30 others give 31 different
  // IDs only if none is repeated and none is the product itself.
  expect(new Set([...others.map(({ productID }) => productID), '810110']).size).toBe(others.length + 1)
})

test('a product that is gone is told from one that could not be fetched', async () => {
  expect((await cardOf('nothing')).isGone).toBe(true)
  // The fault is used up by one request, so the second fetch of the same card succeeds.
  await control('faults', { service: 'platform', path: '/3/products/', status: 500, times: 1 })
  const card = await cardOf('1278751')
  expect([card.product, card.isGone]).toEqual([null, false])
  await card.fetch()
  expect(card.product?.productID).toBe('1278751')
})
