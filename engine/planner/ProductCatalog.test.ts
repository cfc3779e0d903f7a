/*
 * Runs the catalog against a fake platform and checks what it knows, what it asks for again and
 * when it stops. The helper answers from a plain table of products and leaves out ids that aren't
 * in it; a flag on its network object makes requests fail. Tests that wait for a retry use fake
 * timers, and their arrival callback looks the products up again as a view would, since that
 * lookup is what starts the next request.
 */
import { expect, it, vi } from 'vitest'

import type { Platform } from './Platform'
import { ProductCatalog } from './ProductCatalog'
import { writeModel } from '../furniture/modelFile/writeModel'

/** A French user's catalog. Each product has names in these languages. */
function catalogWith(products: Record<string, Record<string, string>>) {
  // An object and not a boolean, so that a test can switch it after the catalog is made: each
  // request reads it anew.
  const network = { isThere: true }
  const get = (path: string, { 'ids[]': ids }: { 'ids[]': string[] }) => {
    if (!network.isThere) return Promise.reject(new Error('NetworkError'))
    const found = path.startsWith('3/products') ? ids.filter(id => id in products) : []
    return Promise.resolve(
      found.map(id => ({
        productID: id,
        nk3UUID: id,
        categoryID: 1,
        presentation: {},
        definition: {
          translations: Object.entries(products[id]).map(([languageCode, name]) => ({ languageCode, name })),
        },
      })),
    )
  }
  const arrived = vi.fn()
  const catalog = new ProductCatalog({ language: 'fr-FR', get } as unknown as Platform, arrived)
  const nameOf = (dbId: string) => catalog.find({ dbId, type: 'productFurniture' })?.name
  return { catalog, network, arrived, nameOf }
}

it('names products in the language of the user, or in one that they have', async () => {
  const { catalog } = catalogWith({ chair: { 'en-GB': 'Chair', 'fr-FR': 'Chaise' }, stool: { 'de-DE': 'Hocker' } })
  const found = await catalog.load(['chair', 'gone', 'stool'])
  expect(found.map(({ name }) => name)).toEqual(['Chaise', 'Hocker'])
})

it('looks again for a product that could not be found, once the user wants it again', async () => {
  const products: Parameters<typeof catalogWith>[0] = {}
  const { catalog } = catalogWith(products)
  expect(await catalog.load(['chair'])).toEqual([])
  products.chair = { 'fr-FR': 'Chaise' }
  expect((await catalog.load(['chair'])).map(({ name }) => name)).toEqual(['Chaise'])
})

it('knows all products of a large home', async () => {
  // 250 ids take three requests, of 100, 100 and 50; the names must still come in the order asked.
  const ids = Array.from({ length: 250 }, (_, i) => `product ${i}`)
  const { catalog } = catalogWith(Object.fromEntries(ids.map(id => [id, { 'fr-FR': id }])))
  expect((await catalog.load(ids)).map(({ name }) => name)).toEqual(ids)
})

it('has the view ask again for furniture that did not come, until the network is back', async () => {
  vi.useFakeTimers()
  const { catalog, network, arrived, nameOf } = catalogWith({ chair: { 'fr-FR': 'Chaise' } })
  arrived.mockImplementation((ids: Set<string>) => ids.forEach(nameOf))
  network.isThere = false
  nameOf('chair')
  // The retry after 8 seconds fails too and sets the next at 16; that one falls into the second
  // wait, when the network is back.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(nameOf('chair')).toBeUndefined()
  network.isThere = true
  await vi.advanceTimersByTimeAsync(10_000)
  await catalog.idle()
  expect(nameOf('chair')).toBe('Chaise')
  vi.useRealTimers()
})

it.each([
  ['asks again for a user’s own model whose file has broken off on its way', 1, 2],
  ['shows it as a box where that never comes', Infinity, 5],
])('%s', async (_, broken, tries) => {
  vi.useFakeTimers()
  // bringOwn counts tries and remembers models for as long as its module lives, so each case needs
  // an id of its own.
  const id = `chest ${broken}`
  const chest = {
    ...{ id, nk3UUID: id },
    classification: {},
    definition: { commercialInfos: [{ name: 'Chest' }] },
    presentation_status: { thumbnail: { largeResolutionUrl: '/picture.jpg' } },
    shape: { kind: 'uploaded', values: { model: id } },
  }
  const model = writeModel({ model: { photo: [], planner: [], far: [] }, pictures: new Map() })
  const get = (path: string) => Promise.resolve(path.startsWith('3/products') ? [] : [chest])
  // The running call is counted already: where one is to break, the first fails and the second, 2
  // > 1, gets the model.
  const file = vi.fn(() =>
    file.mock.calls.length > broken
      ? Promise.resolve(new Response(new Uint8Array(model)))
      : Promise.reject(new TypeError('Failed to fetch')),
  )
  vi.stubGlobal('fetch', file)
  const nameOf = () => catalog.find({ dbId: id, type: 'userProductFurniture' })?.name
  const catalog = new ProductCatalog({ language: 'fr-FR', get } as unknown as Platform, nameOf)
  nameOf()
  // Tries come at 0, 8, 16, 24 and 32 seconds. After the fifth no other may follow, so the wait
  // goes well beyond it.
  await vi.advanceTimersByTimeAsync(60_000)
  await catalog.idle()
  expect([nameOf(), file.mock.calls.length]).toEqual(['Chest', tries])
  vi.unstubAllGlobals()
  vi.useRealTimers()
})
