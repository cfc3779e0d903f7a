/*
 * Drives the favorites store against the sandbox services and compares what the store, the server
 * and the copies on the device hold after each change. Faults set through `control` make chosen
 * requests fail, and `hold` keeps one waiting. Every test begins with empty storage and a new root
 * store, and ends with a logout. `root` and `store` are shared and replaced by each `start()`, so
 * a collection picked out before a restart belongs to the store before it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { files } from '@/platform/files'
import { laterCalls } from '@/services/api/laterCalls'
import { emptyStorage, savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import type { RootStore } from '../RootStore'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, hold, signIn } from '../signedInTests'
import type { FavoritesListsStore } from './FavoritesListsStore'

runServices()
let root: RootStore
let store: FavoritesListsStore
/**
 * Also serves as a restart in the middle of a test: the storage stays, while everything in memory
 * is built anew.
 */
const start = async () => {
  await setI18nConfig()
  root = await setupRootStore()
  store = root.favoritesListsStore
}
beforeEach(async () => {
  await control('reset')
  await emptyStorage()
  await start()
})
// The logout is followed by a wait for the writes, so that none of them lands in the storage of
// the next test.
afterEach(async () => {
  root.userStore.logout()
  await savesDone()
})

const names = () => store.userFavoritesList.map(({ name }) => name)
/**
 * Copies are written only at an idle moment, so the folder is listed after the pending saves;
 * listed sooner, it could lack a copy that is still on its way.
 */
const copies = async () => (await savesDone(), await files.list('storage/favoritesLists'))
/**
 * Refuses one request of this method, after which the same call gets through again. Without
 * `error` the fault carries no body of its own.
 */
const fail = (method: string, status = 500, error?: string) =>
  control('faults', {
    service: 'platform',
    method,
    path: '/api/3/favorites',
    status,
    times: 1,
    ...(error && { body: { error: { id: error } } }),
  })

test('the collections come from the server once, from the device at the next start, and go with their owner', async () => {
  await signIn(root, 'emma@rovelle.test')
  await fail('GET')
  await store.fetchFavoritesList()
  // A failed request must not pass for an empty list.
  expect([store.firstFetchNeeded, store.status]).toEqual([true, 'error'])
  await store.fetchFavoritesList()
  expect(names()).toEqual(['Living room ideas', 'One of each', 'For later', 'Kitchen / bath & hall'])
  // Taken before the restart, to compare the copies with later.
  const [ideas, , later, kitchen] = store.userFavoritesList
  expect([ideas.nbProducts, ideas.images[0].username, kitchen.nbItems]).toEqual([9, expect.any(String), 5])
  expect(await copies()).toHaveLength(4)

  await start()
  // This fault has no `times`, so it outlasts the first request: whatever shows from here on was
  // read from the device.
  await control('faults', { service: 'platform', path: '/api/3/favorites', drop: true })
  const ofOldVersion = { ...later.snapshot, products: [{ productID: '1' }] }
  // One copy has a product without its other fields, the next is cut off in the middle of its
  // JSON. Both are passed over, which leaves two of the four names, and neither keeps the sound
  // copies from being read.
  await files.write(`storage/favoritesLists/${later.id}/${later.id}`, JSON.stringify(ofOldVersion))
  await files.write(`storage/favoritesLists/${kitchen.id}/${kitchen.id}`, '{"id":')
  await store.fetchFavoritesList()
  expect(names()).toEqual(['Living room ideas', 'One of each'])
  expect(store.userFavoritesList[0].snapshot).toEqual(ideas.snapshot)

  // A user who never opened them leaves nothing behind either.
  await start()
  root.userStore.logout()
  expect([await copies(), names()]).toEqual([[], ['My collection']])
})

test('the first product makes the first collection', async () => {
  await signIn(root, 'noah@rovelle.test')
  await store.fetchFavoritesList()
  // For a user without collections a default one stands in. The server's empty answer still counts
  // as fetched, unlike the failed request in the test above.
  expect([names(), store.firstFetchNeeded, store.userFavoritesList[0].isDefault]).toEqual([
    ['My collection'],
    false,
    true,
  ])
  const productID = await anyProduct()
  await store.userFavoritesList[0].addProduct(productID)
  const [collection] = store.userFavoritesList
  expect([names(), collection.isDefault, collection.hasProduct(productID)]).toEqual([['My collection'], false, true])
  expect([root.userStore.favoritesListsOnlineCount, await copies()]).toEqual([1, [collection.id]])
  expect(collection.lastAddedItemThumbnail).toContain('http')
})

test('a refused change leaves the collection as it was, and gives the caller the reason', async () => {
  await signIn(root, 'emma@rovelle.test')
  await store.fetchFavoritesList()
  const [collection, , other] = store.userFavoritesList
  const before = collection.snapshot
  // A refused rename, removal or deletion resolves to false, whereas a refused `addProduct` or
  // `addImage` rejects with a message to show.
  await fail('PUT')
  expect(await collection.changeName('Attic')).toBe(false)
  await fail('DELETE')
  expect(await collection.removeProduct(before.products[0].productID)).toBe(false)
  await fail('DELETE')
  expect(await store.deleteFavoritesList(collection)).toBe(false)
  const reasons: string[] = []
  // The error id decides the message, not the status: both 404 answers read differently, and an
  // unknown id ends as "Request failure". A call that didn't reject would add no reason and leave
  // the list below too short.
  for (const [status, error] of [
    [404, 'NK_4801'],
    [404, 'NK_4805'],
    [500, 'unheard-of'],
  ] as const) {
    await fail('POST', status, error)
    await collection.addProduct('1').catch(({ message }: Error) => reasons.push(message))
  }
  await fail('POST', 404, 'NK_701')
  await collection.addImage('1').catch(({ message }: Error) => reasons.push(message))
  expect(reasons).toEqual(['Favorite list not found', 'Product not found', 'Request failure', 'Image not found'])
  expect([collection.snapshot, store.userFavoritesList.length]).toEqual([before, 4])

  // A picture that goes and comes back says whose it is, as before.
  const [{ id, mediaName, username }] = before.images
  await collection.removeImage(id)
  await collection.addImage(id)
  // Picture and cover are read before the refresh, so the loop compares what the store put
  // together by itself with what the server then sends.
  const [picture] = collection.images
  const cover = collection.lastAddedItemThumbnail
  // The server has it in the same place.
  await collection.refresh()
  for (const image of [picture, collection.images[0]]) expect(image).toMatchObject({ id, mediaName, username })
  expect([cover, collection.lastAddedItemThumbnail]).toEqual([picture.thumbnail, picture.thumbnail])
  expect(username).toBeTruthy()

  const [, , , last] = store.userFavoritesList
  await control('faults', { service: 'platform', path: '/3/products/', status: 500, times: 1 })
  await last.addProduct(before.products[0].productID)
  expect(last.hasProduct(before.products[0].productID), 'a product whose details didn’t come at first').toBe(true)
  await other.addProduct(before.products[0].productID)
  expect(names()[0], 'the collection that got a product last').toBe(other.name)
  // Besides the order, this prepares the restarts below: they take the first collection, which has
  // to be this one.
  await collection.addImage(id)
  expect(names()[0], 'the collection that got a picture last').toBe(collection.name)

  expect(await collection.changeName('Attic')).toBe(true)
  expect(await collection.removeProduct(before.products[0].productID)).toBe(true)
  /** The collection after a restart, which shows the copy on the device first. */
  const restarted = async () => {
    // Without this wait the new store could read a copy from before the last change.
    await savesDone()
    await start()
    await store.fetchFavoritesListsFromDisk()
    return store.userFavoritesList[0]
  }
  const withoutProduct = await restarted()
  // Nine products less the one removed makes eight.
  expect([withoutProduct.name, withoutProduct.nbProducts]).toEqual(['Attic', 8])
  // The change is made on a collection that came from its copy, and the next restart shows that it
  // was written back there.
  expect(await withoutProduct.removeImage(id)).toBe(true)
  const withoutBoth = await restarted()
  // The picture was added a second time while it was already there. One removal still leaves one
  // fewer than at first, so no duplicate remained.
  expect([withoutBoth.name, withoutBoth.nbImages]).toEqual(['Attic', before.images.length - 1])
  expect(await store.deleteFavoritesList(withoutBoth)).toBe(true)
  expect([names().includes('Attic'), (await copies()).includes(collection.id)]).toEqual([false, false])
})

test('a link opens one’s own collection as one’s own, and that of somebody else to look at', async () => {
  await signIn(root, 'emma@rovelle.test')
  // Three requests at once, two of them for the same id. One's own collection brings the other
  // three along, and the foreign one is listed once.
  await Promise.all([store.fetchCollection('600001'), store.fetchCollection('600005'), store.fetchCollection('600005')])
  expect(store.favoritesLists.map(({ id, isMine }) => [id, isMine])).toEqual([
    ['600001', true],
    ['600002', true],
    ['600003', true],
    ['600004', true],
    ['600005', false],
  ])
  // Fetching the user's own list keeps the foreign collection in the store, but only the four own
  // ones get a copy on the device.
  await store.fetchFavoritesList()
  expect([store.favoritesList('600005')?.name, await copies()]).toEqual([
    'Lucas’ favourites',
    ['600001', '600002', '600003', '600004'],
  ])
})

test('neither a picture without an owner nor a collection without pictures keeps the others away', async () => {
  await signIn(root, 'emma@rovelle.test')
  // The answer succeeds but names no user, so `username` becomes null and all four collections
  // still arrive.
  await control('faults', { service: 'webService', path: '/ajax/image', status: 200, body: { name: 'Nobody’s' } })
  await store.fetchFavoritesList()
  expect([names().length, store.userFavoritesList[0].images[0].username]).toEqual([4, null])

  // Builds a server record from a snapshot: `images` is left out altogether, not sent as an empty
  // list.
  const { images: _, isMine: _mine, ...record } = store.userFavoritesList[0].snapshot
  const body = [{ ...record, products: [] }]
  await control('faults', { service: 'platform', path: '/api/3/favorites/user', status: 200, body })
  await store.fetchFavoritesList()
  expect([names(), store.userFavoritesList[0].nbItems]).toEqual([[record.name], 0])
})

test('a list that was asked for before a change is asked for again', async () => {
  await signIn(root, 'emma@rovelle.test')
  const held = await hold({ service: 'platform', method: 'GET', path: '/api/3/favorites/user' })
  const list = store.fetchFavoritesList()
  // The creation must fall between the request for the list and its answer, so the test goes on
  // only once the request has reached the service.
  await held.arrived()
  const created = await store.createFavoritesList('Balcony')
  expect(store.firstFetchNeeded).toBe(true)
  await held.answer()
  await list
  // Four collections and the new one make five. The comparison by identity shows that the caller's
  // object is still the one in the store after the list came.
  expect([names()[0], names().length, store.favoritesList(created?.id ?? '') === created]).toEqual(['Balcony', 5, true])

  // After a start, one may be made before the copies on the device are read.
  await savesDone()
  await start()
  await store.createFavoritesList('Cellar')
  await savesDone()
  await store.fetchFavoritesList()
  // The newest comes first, and Cellar joins the five from before without hiding those that were
  // only on the device.
  expect([names().slice(0, 2), names().length]).toEqual([['Cellar', 'Balcony'], 6])
})

/**
 * Asks the API directly, so the store under test learns nothing of the collection that the product
 * is taken from.
 */
async function anyProduct(): Promise<string> {
  const answer = await laterCalls(root.userStore.environment.api).fetchCollectionById('600001')
  return answer.kind === 'ok' ? answer.favorite.products[0].productID : ''
}
