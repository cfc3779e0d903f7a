/*
 * Checks the parameter store against services run by the sandbox: paging, the region, names of
 * chosen values, and uploaded or recently used materials. Before each test the services are reset,
 * a new root store is set up and a user signs in. `control` makes the services fail on demand, and
 * a second `start` within a test stands for a restart of the app that finds what the device kept.
 */
import { beforeEach, expect, test } from 'vitest'

import { savesDone } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import type { RootStore } from '../RootStore'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, signIn } from '../signedInTests'
import type { ParameterStore } from './ParameterStore'

runServices()
let root: RootStore
let store: ParameterStore
let signOut: () => void
/**
 * Replaces both variables, so code after a second call works with the new stores.
 */
const start = async () => {
  root = await setupRootStore()
  store = root.parameterStore
}
beforeEach(async () => {
  await control('reset')
  await start()
  // Taken from the first root of the test, and called later without its store in front.
  signOut = root.userStore.logout
  await signIn(root, 'emma@rovelle.test')
})

const FLOORS = 357
const PAINTS = 373
const FABRICS = 610
const TILES = 361

test('materials come page by page, each once; those that another parameter asked for belong to both', async () => {
  for (const [type, tag] of [
    ['productMaterial', FLOORS],
    ['publicationMaterial', PAINTS],
  ] as const) {
    const counts = [0]
    // The loop ends when a fetch returns false. The counts run 0, 50, 100 and on; more than three
    // entries mean that at least three pages came.
    while (await store.fetchParameters(type, [tag])) counts.push(store.getParameters([type], [tag]).length)
    expect([counts[1], counts[2], counts.length > 3]).toEqual([50, 100, true])
  }
  // Type and id together identify a material, so a set of these pairs as large as the list proves
  // that none came twice.
  expect(new Set(store.parameters.map(({ type, dbId }) => type + dbId)).size).toBe(store.parameters.length)

  expect(await store.fetchParameters('userProductMaterial', [FABRICS])).toBe(true)
  expect(await store.fetchParameters('userProductMaterial', [FABRICS])).toBe(false)
  // Materials already loaded for one tag don't show under 77 until that tag was asked for too;
  // then both give the same list.
  expect(store.getParameters(['userProductMaterial'], [77])).toEqual([])
  expect(await store.fetchParameters('userProductMaterial', [77])).toBe(true)
  expect(store.getParameters(['userProductMaterial'], [77])).toEqual(
    store.getParameters(['userProductMaterial'], [FABRICS]),
  )
})

test('materials are those of the region, also when nobody has looked at the catalog since the start', async () => {
  const count = async () => {
    // The fault strikes once: the first fetch fails and sets the status, and the same call then
    // succeeds.
    await control('faults', { service: 'platform', path: '/3/search', status: 500, times: 1 })
    expect([await store.fetchParameters('productMaterial', [TILES]), store.status]).toEqual([false, 'error'])
    expect([await store.fetchParameters('productMaterial', [TILES]), store.status]).toEqual([true, 'done'])
    return store.parameters.length
  }
  const worldwide = await count()
  root.catalogStore.setSelectedCatalog('EU')
  // The region is saved only when the app is idle, so the restart has to wait for it.
  await savesDone()
  await start()
  expect(await count()).toBeLessThan(worldwide)
  // Put back and awaited, so that the kept copy says 'ALL' again when the test ends.
  root.catalogStore.setSelectedCatalog('ALL')
  await savesDone()
})

test('the choice that is set now has a name, whichever list the server keeps it in', async () => {
  await store.fetchParameters('publicationMaterial', [PAINTS])
  await store.fetchParameters('userProductMaterial')
  for (const type of ['publicationMaterial', 'userProductMaterial'] as const) {
    const [value] = store.getParameters([type])
    await store.fetchHeaderParameter(value)
    expect(store.getHeaderParameter(value)).toMatchObject({ dbId: value.dbId, name: expect.stringMatching(/\w/) })
  }
})

test('an uploaded material stands first until its owner leaves, and goes only when the server deletes it', async () => {
  await store.fetchParameters('userProductMaterial')
  const [own] = store.getParameters(['userProductMaterial'])
  // This material is in the list already: it has to move to the front with its new thumbnail, not
  // appear twice.
  store.unshiftUserProductParameter(own.dbId, 'small', 'medium', [FABRICS])
  expect(store.getParameters(['userProductMaterial']).map(({ mediumThumbnail }) => mediumThumbnail)[0]).toBe('medium')
  expect(store.parameters.filter(({ dbId }) => dbId === own.dbId)).toHaveLength(1)

  await control('faults', { service: 'platform', method: 'DELETE', path: '/api/3/userProducts', status: 500, times: 1 })
  expect([await store.deleteProduct(own), store.getParameter(own)?.dbId]).toEqual([false, own.dbId])
  expect([await store.deleteProduct(own), store.getParameter(own)]).toEqual([true, undefined])

  store.unshiftUserProductParameter('new', 'small', 'medium', [FABRICS])
  // `own` goes in first, then a, b, c and b again. The expected list is c, b, a: the second b
  // moves nothing, and `own` is no longer in it.
  const used = ['a', 'b', 'c', 'b'].map(dbId => ({ type: 'productMaterial', dbId }) as const)
  for (const material of [own, ...used]) store.addUsed(material)
  // The newest first; one that is there already keeps its place.
  expect(store.lastUsed.map(({ dbId }) => dbId)).toEqual(['c', 'b', 'a'])
  for (const material of used) store.forgetUsed(material)
  store.addUsed(own)
  store.clear()
  const left = () => [store.getParameter({ type: 'userProductMaterial', dbId: 'new' })?.dbId, store.lastUsed]
  // `clear` leaves the upload and the last used materials; signing out removes both.
  expect(left()).toEqual(['new', [own]])
  signOut()
  expect(left()).toEqual([undefined, []])
})
