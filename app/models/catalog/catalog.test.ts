/*
 * Runs the catalog store, its lists and its brands against services started in the same run, and
 * checks what screens would read from them. Before a test the services are reset, the storage is
 * emptied and a new root store is built; a test can then make requests fail, hold an answer back
 * or build the store again to play a restart. The tests share `root` and `store`, which `start`
 * replaces, so they have to run one after another. Lists are mostly judged by their distinct
 * product ids against the server's count, which shows both holes and repeats.
 */
import { when } from 'mobx'
import { afterEach, beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { preferLanguages } from '@/platform/locale.node'
import { load, save } from '@/services/storage'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import type { RootStore } from '../RootStore'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, hold, signIn } from '../signedInTests'
import { CATALOG_STORAGE_KEY, type CatalogStore, LAST_UPDATE_KEY } from './CatalogStore'
import { Product } from './Product'
import type { ProductPages } from './ProductPages'
import type { CatalogKey, CatalogRecord } from './catalogRecords'

runServices()
let root: RootStore
let store: CatalogStore
/**
 * Also serves as a restart within a test: it leaves the storage alone, so the new store finds what
 * the former one kept. Anything taken from `store` earlier still belongs to the former store.
 */
const start = async () => {
  await setI18nConfig()
  root = await setupRootStore()
  store = root.catalogStore
}
beforeEach(async () => {
  preferLanguages('en')
  // The reset and the emptied storage come before `start`, so that the new store meets no fault
  // and no catalog left by the test before.
  await control('reset')
  await emptyStorage()
  await start()
})
// `store.save()` returns nothing to wait for, so a write could otherwise end after the next test
// has emptied the storage.
afterEach(savesDone)

/**
 * With the default of one failure, the same call can be repeated at once to see it succeed.
 */
const fail = (path: string, times = 1, service = 'platform') => control('faults', { service, path, status: 500, times })
const shownIn = ({ products }: ProductPages) => products.map(({ product: [product] }) => product?.productID)
/** Loads a list to its end, and says how many different products it has. */
const lengthOf = async (list: ProductPages) => {
  // The loop also ends on a page that failed, because `canLoadMore` is then false. Repeats
  // collapse in the set, so a list with a repeated or a missing product comes out shorter than its
  // `nbHits`.
  await list.firstFetch()
  while (list.canLoadMore) await list.loadMore()
  return new Set(shownIn(list)).size
}
const brandNames = () => store.alphaOrderedBrandList.map(({ name }) => name)

test('a region has its own numbers, shelves and brands', async () => {
  const inRegion = async (region: CatalogKey) => {
    store.setSelectedCatalog(region)
    const { needProductCount, needDecorationFetch, needBrandCount, needPartnerBrandsFetch } = store
    // For the second region this shows that the change of region has undone what the first one
    // loaded: all four needs are back.
    expect([needProductCount, needDecorationFetch, needBrandCount, needPartnerBrandsFetch]).not.toContain(false)
    await Promise.all([
      store.fetchFamilies('furniture', true, true),
      store.fetchFamilies('decoration'),
      store.fetchAllBrands(),
      store.fetchAllPartnerBrands(),
    ])
    expect([store.needProductCount, store.needDecorationFetch, store.status]).toEqual([false, false, 'done'])
    const [living] = store.productFamilies
    const [sofas] = living.categories
    expect(await lengthOf(sofas)).toBe(sofas.nbHits)
    await living.fetchAllBrands()
    const materials = store.materialFamilies.map(({ name, nbHits }) => `${name}: ${nbHits}`)
    const inLiving = living.brandsInResults
    // Plain values are handed out, since the next call changes the region of the same store and
    // clears what was read here.
    return { sofas: sofas.nbHits ?? 0, living: living.nbHits, brands: brandNames(), inLiving, materials }
  }
  // The awaits in the array run from left to right, so 'ALL' is finished before 'EU' is selected.
  // Run together, both would change the region of one store. Afterwards the store stays in 'EU',
  // which the checks on `store` below rely on.
  const [all, european] = [await inRegion('ALL'), await inRegion('EU')]
  expect(european.sofas).toBeLessThan(all.sofas)
  expect(european.living).toBeLessThan(all.living)
  expect(all.brands).toEqual(expect.arrayContaining(['Quillon', 'Brévanne']))
  expect([...european.brands, ...european.inLiving]).not.toContain('Quillon')
  expect(european.materials, 'materials are the same in all regions').toEqual(all.materials)
  // Partners come first, in the order of the server, then the others by their names.
  expect(european.brands.slice(0, 2)).toEqual(['Norvessa', 'Brévanne'])
  const others = european.brands.slice(store.partnerBrandsList.length)
  // `toSorted` compares with a copy; sorting in place would compare the list with itself and could
  // not fail.
  expect(others).toEqual(others.toSorted((a, b) => a.localeCompare(b)))
  expect(store.getCategoryInfo('7')).toEqual({ familyId: '71', categoryIndex: 1, categoryName: 'armchairs' })
  // Tag 322 is the one that `withPetsStuff` puts where the aquarium shelf was, so finding it
  // proves both the replacement and the search in shelves below a category.
  expect(store.getDecoCategoryInfo('322')).toMatchObject({ familyIndex: 0, categoryName: 'pets_stuff' })
})

test('brands stand by their names, with accents and small letters where people look for them', async () => {
  const brands = ['Zelva', 'Écrin', 'lumo', 'Eden'].map((name, id) => ({ id, name }))
  await control('faults', { service: 'platform', path: '/3/applicationdistributions', body: brands })
  await store.fetchAllBrands()
  // By character codes the order would be Eden, Zelva, lumo, Écrin: capitals come before small
  // letters, and É after both.
  expect(brandNames()).toEqual(['Écrin', 'Eden', 'lumo', 'Zelva'])
})

test('answers for the former region never show in the new one', async () => {
  const loading = store.fetchAllBrands()
  // This is the same restore that a load waits for, so the region changes only after the device's
  // content was read, while the brands are still being asked for.
  await store.reload()
  store.setSelectedCatalog('US')
  await loading
  expect(brandNames()).toContain('Quillon')
  expect(brandNames()).not.toContain('Brévanne')

  const partners = () => store.partnerBrandsList.map(({ name }) => name)
  await store.fetchAllPartnerBrands()
  const those = partners()
  store.setSelectedCatalog('EU')
  const held = await hold({ service: 'platform', path: '/api/3/brands' })
  const arriving = store.fetchAllPartnerBrands()
  // The order matters: the request for 'EU' must have reached the server before the region
  // changes, and its answer must be let go only afterwards. Otherwise the request would already be
  // made for 'US' and the test would prove nothing.
  await held.arrived()
  store.setSelectedCatalog('US')
  await held.answer()
  await arriving
  expect(partners()).toEqual(those)
})

test("a brand's rows hold all of its products, each once", async () => {
  await store.fetchAllPartnerBrands()
  const [brand] = store.partnerBrandsList
  const picture = await fetch(brand.sponsorData?.thumbnailCatalogPushResource ?? '')
  expect(picture.headers.get('content-type')).toBe('image/webp')
  await brand.fetchProductsCountAndTags(store.getCatalogDistributionID())
  const rows = brand.categories
  // The last row takes what the others leave: with rows A, B and Others, its `notIn` is [A, B].
  expect(rows.at(-1)).toMatchObject({ key: 'Others', notIn: rows.slice(0, -1).map(({ key }) => key) })
  const counted = rows.map(({ count }) => count)
  const lengths = []
  for (const row of rows) lengths.push(await lengthOf(row))
  expect(lengths).toEqual(counted)
  // The rows were compared one by one above; put together they must reach the brand's total, so a
  // product that is in no row shows here.
  expect(new Set(rows.flatMap(shownIn)).size).toBe(brand.nbHits)
  // Links to the brand's shop tell that the visitor comes from the app.
  const [sold] = rows[0].products[0].product
  await store.fetchBrandsUtmParams()
  const shop = store.getProductSheetURLWithUtm(sold?.productSheetURL, sold?.definition.brandID)
  expect(shop).toMatch(/\/en\/shop\/norvessa\/\d+\?.*utm_campaign=norvessa/)

  const empty = await store.fetchBrandByID(510)
  expect([empty?.name, empty?.isTemp, empty?.needCategories]).toEqual(['Yttermark', true, true])
  await empty?.fetchProductsCountAndTags(store.getCatalogDistributionID())
  // An empty answer counts as an answer: without rows the brand must still stop needing
  // categories, or it would be asked for again each time.
  expect([empty?.needCategories, empty?.categories]).toEqual([false, []])
})

test('the device keeps the catalog, not the products that were looked at', async () => {
  store.setSelectedCatalog('EU')
  await Promise.all([
    store.fetchFamilies('furniture', true, true),
    store.fetchFamilies('decoration'),
    store.fetchAllBrands(),
    store.fetchClosedTags(),
  ])
  await store.getBrandSponsorData(425, 'brevanne', ['15'])
  // Products are loaded on purpose, so that their absence from the kept record means something.
  await store.productFamilies[0].categories[0].firstFetch()
  store.save()
  await savesDone()
  const kept = await load<CatalogRecord>(CATALOG_STORAGE_KEY)
  expect(kept).toMatchObject({ partnerBrands: {}, brandsUtmParams: {}, communityContentFamily: { closedTags: [] } })
  expect(JSON.stringify(kept)).not.toContain('productID')

  // Taken before `start` puts a new store in place, to compare the restored one with.
  const { productFamilies, decorationFamilies, closedTags } = store
  // Flattens two levels into names: a category `home_decor` with a shelf `pets_stuff` gives
  // 'home_decor' and 'home_decor: pets_stuff', so a lost or misplaced shelf changes the list.
  const shelvesOf = (families: typeof decorationFamilies) =>
    families.flatMap(({ categories }) =>
      categories.flatMap(({ name, categories: below = [] }) => [name, ...below.map(shelf => `${name}: ${shelf.name}`)]),
    )
  await start()
  // The platform is cut off before the reload, so the checks below show what restoring achieves
  // without it.
  await control('faults', { service: 'platform', drop: true })
  await store.reload()
  expect([store.selectedCatalog, store.needProductCount, store.needClosedTagsFetch]).toEqual(['EU', false, false])
  expect(store.productFamilies.map(({ nbHits }) => nbHits)).toEqual(productFamilies.map(({ nbHits }) => nbHits))
  expect(shelvesOf(store.decorationFamilies), 'shelves within shelves').toEqual(shelvesOf(decorationFamilies))
  expect(store.getBrandByID(425)?.sponsorData).toMatchObject({ offers: { 15: true }, geos: ['FR', 'BE', 'CH'] })
  expect(store.closedTags).toEqual(closedTags)

  // What is named in one language is asked for again in another.
  const rows = { ...kept?.brands[425], categories: [{ key: 'Sofas', count: 3 }] }
  const types = { closedTags: [{ id: 7, name: 'Armchairs' }] }
  // The rest of `kept`, with its `closedTagsLanguageID`, was written in English and stays as it
  // is. So the rows and types fit the first round, and in the second they are left out and needed
  // again.
  await save(CATALOG_STORAGE_KEY, { ...kept, brands: { 425: rows }, communityContentFamily: types })
  for (const [language, isNamed] of [
    ['en', true],
    ['fr', false],
  ] as const) {
    // The language has to be set before `start`, which configures the translations.
    preferLanguages(language)
    await start()
    await store.reload()
    expect(
      [
        store.getBrandByID(425)?.needCategories,
        store.communityContentFamily?.closedTags.length,
        store.needClosedTagsFetch,
      ],
      language,
    ).toEqual(isNamed ? [false, 1, false] : [true, 0, true])
  }

  // A record that cannot be read is dropped as a whole: not even its region 'US' is taken over.
  // `restoreOnce` catches the error, so the store still ends as 'done'.
  await save(CATALOG_STORAGE_KEY, { selectedCatalog: 'US', brands: null })
  await start()
  await store.reload()
  expect([store.status, store.selectedCatalog]).toEqual(['done', 'ALL'])
})

test('brands and families are renewed once a week, and a renewal that failed is made up for', async () => {
  const lastUpdate = () => load<string>(LAST_UPDATE_KEY)
  await store.weeklyCheck()
  // With nothing loaded yet there is nothing to renew, and no date is written.
  expect(await lastUpdate()).toBeNull()
  await store.fetchFamilies('furniture', true, true)
  await store.weeklyCheck()
  expect([await lastUpdate(), store.needBrandCount]).toEqual([expect.any(String), true])

  // Eight days, one more than the week after which a renewal is due.
  const longAgo = new Date(Date.now() - 8 * 86_400_000).toISOString()
  await save(LAST_UPDATE_KEY, longAgo)
  await fail('/data/appConfig/40/prod/building.json', 1, 'storage')
  await store.weeklyCheck()
  // The old date stays after a failure, which makes the next check try again instead of waiting
  // another week.
  expect(await lastUpdate()).toBe(longAgo)
  await store.weeklyCheck()
  expect(await lastUpdate()).not.toBe(longAgo)
  // The furniture is counted when it shows; until then the former numbers stand.
  expect([store.needProductCount, store.needBuildCount, store.productFamilies[0].nbHits > 0]).toEqual([
    true,
    false,
    true,
  ])
})

test('a page that fails leaves no holes, and comes when it is asked for again', async () => {
  await fail('/3/applicationdistributions')
  expect([await store.fetchAllPartnerBrands(), store.needPartnerBrandsFetch, store.status]).toEqual([
    false,
    true,
    'error',
  ])
  await fail('/api/3/brands')
  await store.fetchAllPartnerBrands()
  // Here the first of two requests succeeds and the second fails: the partners are shown, yet they
  // are still needed.
  expect([store.partnerBrandsList.length > 0, store.needPartnerBrandsFetch]).toEqual([true, true])
  const latest = store.getNewInstance()
  await fail('/3/search')
  await latest.getLatestProducts()
  expect([latest.latestProducts, latest.isPageMissing]).toEqual([[], true])
  await latest.getLatestProducts()
  await fail('/3/search')
  await latest.getLatestProducts()
  // The 12 products of the first page stay. `canLoadMore` is false, so a list whose end is in view
  // doesn't repeat the failing request on its own; asking explicitly still works and brings the
  // missing page, up to 24.
  expect([latest.products.length, latest.canLoadMore, latest.isPageMissing]).toEqual([12, false, true])
  await latest.getLatestProducts()
  expect([new Set(shownIn(latest)).size, latest.canLoadMore, latest.isPageMissing]).toEqual([24, true, false])
  // A list whose end is in view asks for more as soon as it may, and only once.
  when(
    () => latest.canLoadMore && latest.products.length === 36,
    () => void latest.getLatestProducts(),
  )
  await latest.getLatestProducts()
  expect(latest.isFetching).toBe(true)
  // The page that brought the list to 36 has set off the next request already. This call must not
  // add another one: 36 + 12 gives 48, not 60.
  await latest.getLatestProducts()
  expect(new Set(shownIn(latest)).size).toBe(48)
  // A page that comes after the list was let go is dropped.
  const late = latest.getLatestProducts()
  latest.purge()
  await late
  expect(latest.products).toEqual([])
})

test("the user's own products stay whole while some are deleted, and go with the session", async () => {
  await signIn(root, 'emma@rovelle.test')
  await store.fetchCommunityContentFamily()
  const { userProducts: own, publicProducts, needUserProductsCount } = store.communityContentFamily ?? unexpected()
  expect(needUserProductsCount).toBe(true)
  await Promise.all([own.firstFetch(), publicProducts.firstFetch()])
  expect([own.products.length, own.nbHits, publicProducts.products.length]).toEqual([20, 45, 10])
  const [first] = own.products[0].product
  await first?.deleteProduct(store.api)
  await own.loadMore()
  // Pages go by number, so after the deletion the product from place 20 stands at place 19, on the
  // page already loaded. Adding only the second page would miss it and give 43 instead of 44.
  expect([await lengthOf(own), own.nbHits, shownIn(own).includes(first?.productID)]).toEqual([44, 44, false])
  await own.products[0].product[0]?.deleteProduct(store.api)
  await own.actualize()
  // The length is read before `lengthOf` loads anything, so the first 43 shows that `actualize`
  // kept the whole list and didn't cut it to its first page of 20.
  expect([own.products.length, await lengthOf(own)]).toEqual([43, 43])

  // What was changed last stands first, and all others are still there.
  const before = shownIn(own)
  // Place 30 lies beyond the first page of 20. Once changed, the product comes first, `hasMoved`
  // recognizes it, and pages 0, 1 and 2 are loaded again to cover all 43.
  const [changed = unexpected()] = own.products[30].product
  const { productID } = changed
  // A second object made from the same snapshot plays the other device: `changed` doesn't learn of
  // its update and still holds the former values when it is renamed.
  const elsewhere = new Product(changed.snapshot)
  await elsewhere.updateData(store.api, { isAvailable: 0, texts: { commercialDescription: 'Of oak' } })
  await changed.updateData(store.api, { texts: { name: 'Another' } })
  await own.actualize()
  expect(shownIn(own)).toEqual([productID, ...before.filter(id => id !== productID)])
  // Renamed here, it stays private and described, as another device has made it.
  expect(own.products[0].product[0]).toMatchObject({
    name: 'Another',
    isAvailable: 0,
    commercialDescription: 'Of oak',
  })

  await store.fetchUserProductClosedTags()
  expect(store.communityContentFamily?.closedTags).toContainEqual({ id: 7, name: 'Armchairs' })
  root.userStore.logout()
  // Nothing is awaited after the logout, so the content must be gone at once.
  expect(store.communityContentFamily).toBeNull()
})
/**
 * The return type `never` lets `??` remove null and undefined from the type on its left, and a
 * missing value ends the test with a clear error.
 */
const unexpected = (): never => {
  throw new Error('There is no content of users')
}
