/*
 * Checks MediaModel against the services that runServices provides, with `control` resetting them
 * before each test and making chosen requests fail. Most tests take a real picture from the feed,
 * build a MediaModel from its snapshot or just its ids, and call the loading methods on it. The
 * last one needs no answer from a server: it sets the products by hand and looks at their order
 * alone.
 */
import { beforeEach, expect, test } from 'vitest'

import { Api } from '@/services/api/Api'

import { MediaForFeedModel } from './MediaForFeedModel'
import { MediaModel } from './MediaModel'
import { runServices } from '../../../sandbox/services/runServices'
import { Product } from '../catalog/Product'
import { control } from '../signedInTests'

runServices()
beforeEach(() => control('reset'))

const api = new Api()
async function firstPicture(): Promise<MediaForFeedModel> {
  const page = await api.getHQRInspirationNext({ roomTagFilter: '71' })
  if (page.kind !== 'ok') throw new Error(page.kind)
  return new MediaForFeedModel(page.roomWithImagesHQR[0])
}

test('a picture of the feed finds its room, its products and where they stand', async () => {
  const picture = await firstPicture()
  const media = new MediaModel(api, picture.snapshot)
  expect([media.isIncomplete, media.cover]).toEqual([true, picture.cover])
  const { ownerInfo, nbOfViews } = picture.snapshot
  const told = { projectName: picture.media.name, ownerInfo, nbOfViews }
  expect(media, 'what the feed has told about it').toMatchObject(told)
  // Also waits for the products, as fillMedia fetches them itself once the picture's record names
  // any.
  await media.fillMedia()
  expect(media).toMatchObject({ isIncomplete: false, error: undefined, status: 'done', tags: { roomTag: '71' } })
  expect(media.resolution).toHaveLength(2)
  expect(media.furnitures.length).toBeGreaterThan(2)
  const known = new Set(media.allProductsOrdered.map(({ productID }) => productID))
  // roomFrustumCell is found by the room's UUID, which is empty until fillMedia has run. Its pins
  // name products by dbId, matched here with productID.
  const pinned = media.roomFrustumCell?.furnitureInfos.products ?? []
  expect(pinned.filter(({ dbId }) => known.has(dbId)).length).toBeGreaterThan(2)
  // A failed check would give true, so false shows that the server really answered.
  expect(await media.checkIfPrivate()).toBe(false)
})

test('products that the server failed to give count as missing until they come', async () => {
  const media = new MediaModel(api, (await firstPicture()).snapshot)
  await control('faults', { service: 'platform', path: '/3/products', status: 500, times: 1 })
  await media.fillMedia()
  expect([media.lacksProducts, media.furnitures.length]).toEqual([true, 0])
  // The product ids from fillMedia are still there, so the products can be fetched again without
  // reloading the picture.
  await media.fetchProducts()
  expect(media.lacksProducts).toBe(false)
  expect(media.furnitures.length).toBeGreaterThan(2)
})

test('opened by a link, a picture gets its name and who made it from the server', async () => {
  const {
    projectID,
    media: { id },
    snapshot,
  } = await firstPicture()
  const media = new MediaModel(api, { projectID, media: { id } })
  await media.fillMedia()
  // Without a name, fillMedia starts fetchMediaInfo but doesn't wait for it, so the publisher may
  // arrive after it returns.
  await expect.poll(() => media.isIncomplete).toBe(false)
  expect([media.projectName, media.ownerInfo]).toEqual([snapshot.media.name, snapshot.ownerInfo])
  // One more than the feed said, since asking for the information counts as a look.
  expect(media.nbOfViews).toBe((snapshot.nbOfViews ?? 0) + 1)
})

test('a picture that is gone says so, and a project that tells nothing counts as private', async () => {
  const media = new MediaModel(api, { projectID: '1', media: { id: 1 } })
  await media.fillMedia()
  expect(media).toMatchObject({ status: 'done', error: 'not-found' })
  const { snapshot } = await firstPicture()
  const other = new MediaModel(api, snapshot)
  await control('faults', { service: 'webService', path: '/ajax/project', status: 500, times: 1 })
  // The failed check leaves isFromPrivateProject at null, and only the returned value falls back
  // to true. `error` belongs to fillMedia, so it stays undefined.
  expect([await other.checkIfPrivate(), other.isFromPrivateProject, other.error]).toEqual([true, null, undefined])
})

test('the wanted brand comes first, then furniture before materials, and no brand last', () => {
  // Ranking reads nothing but definition.brandID, so the cast can leave out the rest of a product.
  const product = (name: string, brandID: number) =>
    new Product({ productID: name, definition: { brandID } } as ConstructorParameters<typeof Product>[0])
  const media = new MediaModel(api, { projectID: '1', media: { id: 1 }, targetBrandID: '7' })
  media.furnitures = [product('plain sofa', 15), product('chair', 3), product('wanted lamp', 7)]
  media.materials = [product('plain oak', 15), product('paint', 3), product('wanted tile', 7)]
  // Brand 7 matches the target '7' as text, and its lamp and tile lead. The remaining furniture
  // then comes as a block, so even the plain sofa stands before the branded paint.
  expect(media.allProductsOrdered.map(({ productID }) => productID)).toEqual([
    'wanted lamp',
    'wanted tile',
    'chair',
    'plain sofa',
    'paint',
    'plain oak',
  ])
})
