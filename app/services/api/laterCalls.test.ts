/*
 * Runs the API calls against test services and checks what comes back, mostly by changing
 * something and then reading it again through another call. Each person gets a client of their own
 * from callsOf, so that owners, invited people and visitors can act side by side in one test. The
 * tests of the picture analysis and of the media links work on values made here and send no calls
 * of their own.
 */
import { randomBytes } from 'node:crypto'
import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'

import { files } from '@/platform/files'
import { transfer } from '@/platform/transfer'

import { latestProductsSlice } from '../catalog/searchBodies'
import { hashid } from '../hashid'
import { invitations, keyOf } from '../invitations'
import { settings } from '../settings'
import { webPages } from '../webPages'
import { ApiClient } from './ApiClient'
import { feedCalls } from './feed'
import { laterCalls } from './laterCalls'
import { fillMediaToRoom } from './mediaRecords'
import type { IntentContent, Media } from './types'
import { defaultOrigins } from '../../../sandbox/services/addresses'
import { runServices } from '../../../sandbox/services/runServices'
import { platformToken } from '../../../sandbox/services/testing'

runServices()
// The promise is returned, so that Vitest waits for the reset before it starts each test.
beforeEach(() => fetch(`${settings.platformURL}/_test/reset`, { method: 'POST' }))

/**
 * A new client for each person: the token is stored in the client, and laterCalls keeps one set of
 * calls per client. Without a person no token is stored, which makes the caller a visitor.
 */
async function callsOf(person?: string) {
  const client = new ApiClient()
  if (person) await client.platformUserTokenManager.store(await platformToken(defaultOrigins, `${person}@rovelle.test`))
  return laterCalls(client)
}

test('an invitation can be accepted, declined after all, and taken back by the owner', async () => {
  const [emma, ada] = [await callsOf('emma'), await callsOf('ada')]
  const {
    rows: [{ projectID, owner, nameCanonical }],
  } = await emma.getUserProjectsList(1, 1)
  // Asks with Emma's client each time, so the status is what the service holds and not what Ada's
  // call answered.
  const statusOfAda = async () =>
    (await emma.getRvlProject(projectID)).collaborators?.find(({ userId }) => userId === '104')?.status
  // As a pair of fixed length, it can be spread into the two parameters of the calls below.
  const alias = [owner.slug, nameCanonical ?? ''] as const
  const link = webPages.invitation(...alias)
  await emma.openToInvited(projectID, link, 0)
  // The link names the home by its owner and name, the answer by its id.
  invitations.follow(alias.join('/'), keyOf(link))
  await ada.getRvlProjectFromSlug(...alias)
  // An empty pattern matches whatever object comes back. Accepting answers with an object,
  // declining with true.
  expect(await ada.addMeToSharedProject(projectID, 'Approved')).toMatchObject({})
  expect(await ada.addMeToSharedProject(projectID, 'Refused')).toBe(true)
  // The later answer has replaced "Approved".
  expect(await statusOfAda()).toBe('Refused')
  expect(await emma.removeUserFromMySharedProject(projectID, '104')).toBe(true)
  // Somebody who was taken out stays in the list of collaborators, under another status.
  expect(await statusOfAda()).toBe('Removed')
  // Her link has ended with that, but everybody may look at this home.
  expect(invitations.headers(alias.join('/')), 'a link that has done its part').toEqual({})
  expect(await ada.getRvlProjectFromSlug(...alias)).toMatchObject({ projectID, private: false })
  // Being able to look at the home gives no right to delete it. This call throws when it is
  // refused, whereas deleteUserProduct returns a kind.
  await expect(ada.deletePlatformProject('104', projectID)).rejects.toThrow()
})

test('a room that somebody drew is kept, changed and thrown away', async () => {
  const emma = await callsOf('emma')
  const {
    rows: [{ projectID, metadata }],
  } = await emma.getUserProjectsList(1, 1)
  const content = {
    name: 'Den',
    areaFloor: 9,
    levelUUID: metadata?.levels[0].id ?? '',
    status: 'addRoom',
  } satisfies IntentContent
  // The list in the answer is empty even though the room was created, so the checks below read the
  // room by its id.
  expect(await emma.createDesignIntent('A1', projectID, content)).toEqual({ kind: 'ok', designIntents: [] })
  await emma.updateDesignIntent('A1', { ...content, name: 'Study' })
  // The update's own answer is not looked at; the new name has to come back from a separate read.
  expect((await emma.getDesignIntent('A1')).metaContent.name).toBe('Study')
  expect(await emma.deleteDesignIntent('A1')).toBe(true)
  await expect(emma.getDesignIntent('A1')).rejects.toThrow()
})

test('the feed is open to everybody, and filtered by the server', async () => {
  const visitor = await callsOf()
  const feed = feedCalls(new ApiClient())
  const all = await feed.getHQRInspirationNext({})
  // Besides failing with the kind as its message, this narrows the type, without which the rooms
  // could not be read below.
  if (all.kind !== 'ok') throw new Error(all.kind)
  const [{ media, ownerInfo }] = all.roomWithImagesHQR
  // feedItem has taken the size out of the address, and a full page holds 12 pictures.
  expect([media.url.includes('_1920'), ownerInfo?.username, all.roomWithImagesHQR.length]).toEqual([
    false,
    expect.any(String),
    12,
  ])
  // Two things at once: the filters have to lower the service's total, while the first picture is
  // taken out by getHQRInspirationNext itself after the answer.
  const others = await feed.getHQRInspirationNext({ roomTagFilter: '71', staffPicksOnly: true }, 0, media.id)
  expect(others.kind === 'ok' && others.totalOfRoom).toBeLessThan(all.totalOfRoom)
  // A failed answer would give false here too, but the check above has then failed already, as
  // toBeLessThan accepts no boolean.
  expect(others.kind === 'ok' && others.roomWithImagesHQR.some(item => item.media.id === media.id)).toBe(false)
  const beige = await feed.getHQRInspirationNext({ colorTagFilter: '5' })
  // The colour has to narrow the feed without emptying it.
  expect(beige.kind === 'ok' && [beige.totalOfRoom > 0, beige.totalOfRoom < all.totalOfRoom]).toEqual([true, true])
  expect(await visitor.getMediaInfo(media.id)).toMatchObject({
    kind: 'ok',
    mediaInformation: { user: { username: expect.any(String) } },
  })
  // An empty list of users is answered as bad data, not as an empty result.
  expect(await visitor.getUsersInformation([])).toEqual({ kind: 'bad-data' })
})

test('the products that users made are listed, and changed by their makers only', async () => {
  const [emma, noah] = [await callsOf('emma'), await callsOf('noah')]
  // Asks for 20 products from the start. The count covers more than this page, so it has to exceed
  // 20.
  const own = await emma.getUserProducts(undefined, 0, 20)
  if (own.kind !== 'ok') throw new Error(own.kind)
  const [product] = own.userProducts
  expect([own.userProducts.length, own.count > 20, product.configuratorName]).toEqual([20, true, expect.any(String)])
  // Noah's attempt comes first and has to leave the product in place, since Emma changes and reads
  // the same one below.
  expect(await noah.deleteUserProduct(product.productID)).toEqual({ kind: 'forbidden' })
  expect(await emma.updateUserProduct({ ...product, isAvailable: 0 })).toEqual({ kind: 'ok' })
  expect(await emma.getProductsDetails([product.productID], '2', true)).toMatchObject({
    kind: 'ok',
    products: [{ productID: product.productID }],
  })
  // Read again by its maker, the product is still listed although it is no longer available.
  const details = await emma.getUserProductsDetails(product.productID)
  expect(details.kind === 'ok' && details.products).toMatchObject([
    { isAvailable: 0, userID: '101', displayName: 'Emma Hartley' },
  ])
})

test('a product that cannot be read is left out, and the others are kept', async () => {
  const client = new ApiClient()
  // The raw records are fetched with the client itself, because they are put back below as the
  // body of a service's answer.
  const { data: found } = await client.platformClient.post<{ results: { productID: string }[] }>(
    '/3/search?languageID=2&expand[]=true',
    latestProductsSlice(0, 2),
  )
  const [first, second] = found?.results ?? []
  // Makes the service answer once with a prepared body, in which "b" has nothing but an id and
  // stands between two whole products.
  await fetch(`${settings.platformURL}/_test/faults`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({
      service: 'platform',
      path: '/3/products',
      status: 200,
      body: { a: first, b: { productID: 'broken' }, c: second },
      times: 1,
    }),
  })
  const answer = await laterCalls(client).getProductsDetails(['a', 'b', '\ud800', 'c'], '2')
  expect(answer.kind === 'ok' && answer.products.map(({ productID }) => productID)).toEqual([
    first.productID,
    second.productID,
  ])
})

test('a picture gets the tags of what it shows most, and a broken product is left out', () => {
  // A product with colour 5, style 4 and room 71 unless `more` says otherwise. The brand and the
  // weight decide the outcome.
  const seen = (dbId: string, brandID: number, weight: number, more: object = {}) => ({
    dbId,
    uuid: dbId,
    brandID,
    type: [],
    color: [5],
    style: [4],
    room: [71],
    area: { x: 0, y: 0, width: 1, height: 1, weight },
    ...more,
  })
  const cell = {
    uuid: 'room',
    type: 'Room',
    levelIndex: 1,
    furnitureProducts: [
      seen('sofa', 425, 0.3),
      seen('lamp', 15, 0.5, { color: [10], room: [16] }),
      seen('ghost', 0, 0.9),
      seen('bent', 170, 0.1, { area: { weight: 0.1 } }),
    ],
    decorationProducts: [seen('paint', 99, 0.2, { flags: ['isDefault'] }), seen('oak', 99, 0.1)],
  }
  // The cast allows a picture with only the fields that matter here.
  const room = fillMediaToRoom({ id: 1, metadata: { frustumData: { frustumCells: [cell] } } } as unknown as Media)
  // Colour 10 wins with the lamp's 0.5 over colour 5 with 0.3 + 0.1 from sofa and bent; room 16
  // beats 71 in the same way. The lamp's brand 15 is generic and does not count, so 425 wins with
  // 0.3. The ghost has brand 0 and is ignored despite its weight. Paint is a default covering and
  // no chosen material, but still adds to brand 99.
  expect(room).toMatchObject({
    roomUUID: 'room',
    levelIndex: 1,
    furnitureIDs: ['sofa', 'lamp', 'bent'],
    materialIDs: ['oak'],
    tags: { colorTag: '10', styleTag: '4', roomTag: '16', productBrandTag: '425', materialBrandTag: '99' },
  })
  // "bent" is missing here though its id is among the furniture, because its area has no position
  // or size.
  expect(room.media.frustumCells[0].furnitureInfos.products.map(({ dbId }) => dbId)).toEqual([
    'sofa',
    'lamp',
    'paint',
    'oak',
  ])
})

test('a media link holds its project and its media', () => {
  expect(hashid.decode(hashid.encode('500001', 42))).toEqual([500001, 42])
  // Texts that hold no ids give an empty list instead of an error. As map calls decode without its
  // object, decode has to work unbound.
  expect(['', 'é/?', 'a b'].map(hashid.decode)).toEqual([[], [], []])
})

test('rooms and products are found by words, page by page', async () => {
  const visitor = await callsOf()
  const rooms = await visitor.searchHqrByPrompt('bedroom', { limit: 2 })
  expect(rooms).toMatchObject({ kind: 'ok', results: [{ renderedImageUrl: expect.any(String) }, {}] })
  // Both pages are requested at once. Ten different ids in the two pages of five show that they do
  // not overlap.
  const [first, second] = await Promise.all(
    [0, 5].map(offset => visitor.searchProductsByPrompt('green sofa', { offset, limit: 5 })),
  )
  if (first.kind !== 'ok' || second.kind !== 'ok') throw new Error('Nothing was answered')
  expect(new Set([...first.results, ...second.results].map(({ dbid }) => dbid)).size).toBe(10)
  // Looks for the pair: a product may lack its name or its brand, but not both.
  expect(first.results.map(({ name, brandName }) => [name, brandName])).not.toContainEqual(['N/A', 'N/A'])
  expect(first.results[0]).toMatchObject({ id: expect.any(String), name: expect.stringMatching(/./), score: 1 })
})

test('a file arrives whole, tells how far it is, and stays away when it is cancelled', async () => {
  const address = (name: string) => `${settings.aiURL}/uploads/${name}/whole`
  // Noise: no picture of this size is larger.
  const raw = { width: 800, height: 800, channels: 3 } as const
  // The picture has to be large: the upload needs more than five progress steps, and the cancelled
  // one must pass 300,000 bytes before it ends.
  const picture = await sharp(randomBytes(800 * 800 * 3), { raw })
    .jpeg({ quality: 100 })
    .toBuffer()
  const steps: number[] = []
  await files.write('temporary/picture.jpg', picture)
  const file = [{ 'Content-Type': 'image/jpeg' }, files.uri('temporary/picture.jpg')] as const
  const put = await transfer.putFile(address('kept'), ...file, {
    progress: (done, total) => steps.push(done / total),
  })
  expect(put.status).toBe(200)
  // Sorts a copy, since sort works in place and the list would otherwise be compared with itself.
  // The comparer is needed because sort compares numbers as text by default.
  expect(steps).toEqual([...steps].sort((a, b) => a - b))
  expect(steps.length).toBeGreaterThan(5)
  expect(steps.at(-1)).toBe(1)

  const leaving = new AbortController()
  // Not awaited yet, so that the rejection can be checked below.
  const cancelled = transfer.putFile(address('left'), ...file, {
    signal: leaving.signal,
    // Cancels in the middle of the transfer, after part of the file has gone out.
    progress: done => done > 300_000 && leaving.abort(),
  })
  await expect(cancelled).rejects.toHaveProperty('name', 'AbortError')
  const detect = (uuid: string) =>
    fetch(`${settings.aiURL}/furnituredetection/detection`, { method: 'POST', body: JSON.stringify({ uuid }) })
  // The part that was sent has not become a file that detection can find.
  expect((await detect('left')).status).toBe(404)
})
