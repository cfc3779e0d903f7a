/*
 * Tests Studio through its results: two tests call its helpers for texture sizes and surroundings,
 * the others build a Studio from a small plan or a sandbox home. Where a photograph is taken, the
 * eye given to the Studio is also the camera's, and bytes of the few rendered pixels are compared
 * with loose bounds. All studios share the catalog's shapes, and each is ended by its test, since
 * its worker threads outlive a photograph at this detail.
 */
import { expect, it } from 'vitest'

import { aroundOf, Studio, texturesThatFit } from './Studio'
import { loadProducts } from '../../sandbox/data/catalog'
import { homeShots } from '../../sandbox/data/homes'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'
import type { Opening, Room } from '../plan/types'
import { cameraAt, toScene } from '../rays/view'

const products = loadProducts()
const shapes = Object.fromEntries(products.map(({ productID, shape }) => [productID, shape]))

const room = (id: string, inside: [number, number]): Room => ({
  ...{ id, name: id, inside, floor: bare, ceiling: bare },
  type: 15,
})
/**
 * Lengths are in millimetres. `more` is spread last, so it overrides the defaults, but the product
 * is set after it and stays the first in the catalog of that kind.
 */
const opening = (id: string, wall: string, kind: string, more: Partial<Opening> = {}): Opening => ({
  ...{ id, wall, at: 1500, width: 900, height: 1500, altitude: 0, wallSide: 1, openingSide: 1, values: {}, ...more },
  product: { dbId: products.find(({ shape }) => shape?.kind === kind)?.productID ?? '', type: 'productFurniture' },
})
/**
 * Small enough for quick tests. Only the detail 'photo' makes a Studio end its threads between
 * steps, so with 'far' one thread serves the whole photograph.
 */
const means = { threads: 1, textureSize: 32, detail: 'far' } as const

it('a home with very many materials gets coarser ones, which fit into the memory', () => {
  const sidesOf = (count: number) => {
    const pictures = Array.from({ length: count }, () => ({ name: 'squareTiles' }))
    // The set leaves one side only if all pictures got the same.
    return [...new Set(texturesThatFit(pictures, 2048, false))]
  }
  // At four bytes a pixel, colours and normals of one 2048 texture take 32 MiB. Ten fit into 1500
  // MiB; 100 would need 3200, so they are halved once to 800; 400 need two halvings.
  expect([10, 100, 400].map(sidesOf)).toEqual([[2048], [1024], [512]])
})

it('the surroundings begin six metres beyond the corners of a home, wherever it was drawn', () => {
  const { corners } = plan({ a: [10_000, 0], b: [16_000, 0], c: [16_000, 8000], d: [10_000, 8000] }, [])
  // The home measures 6 by 8 metres, so its diagonal is 10 and its corners lie 5 from the middle
  // at 13, 4.
  expect(aroundOf({ corners })).toEqual([[13, 4], 5 + 6])
})

it('a room can be photographed whatever somebody has named as its floor', async () => {
  // Looked up in a plain object, this name would find the object's prototype instead of nothing.
  const floor = { ...bare, material: { dbId: '__proto__', type: 'productMaterial' as const } }
  const level = plan({ a: [0, 0], b: [3000, 0], c: [3000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ ...room('own', [1500, 1500]), floor }],
  })
  const eye = { x: 1500, y: 1500, z: 1500 }
  // Nothing is compared: the test passes if the constructor doesn't throw.
  await new Studio(level, [eye], { shapes, backplate: 'garden' }, means).end()
})

it('things keep their colours and their light on a photograph', async () => {
  const [{ doc, camera }] = homeShots().filter(({ id }) => id === 'family-1 Living room')
  const { items } = doc.levels[0]
  const [eye, at] = [camera.eye, camera.at].map(([x, y, z]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 }))
  const studio = new Studio(doc.levels[0], [eye], { shapes, backplate: 'garden' }, means)
  // Under 160 pixels of width, the light is measured at full size too.
  const size = { width: 64, height: 36, samples: 4 }
  const { pixels, owners } = await studio.photograph(cameraAt(toScene(eye), toScene(at), 60, 16 / 9), size)
  await studio.end()
  const seen = (kind: string) => {
    // Owners count from 1, so 0 finds no item and its pixel is skipped. A kind that no pixel shows
    // yields NaN, which fails the comparison.
    const own = [...owners.keys()].filter(i => shapes[items[owners[i] - 1]?.product.dbId]?.kind === kind)
    return [0, 1, 2].map(k => own.reduce((sum, i) => sum + pixels[i * 4 + k], 0) / own.length)
  }
  const colors = {
    rug: [198, 169, 138],
    curtain: [185, 167, 148],
    sofa: [191, 164, 134],
    armchair: [175, 129, 94],
    coffeeTable: [186, 149, 108],
    sideTable: [117, 70, 40],
    ceilingLamp: [247, 242, 233],
  }
  // A precision of -1 allows a difference of less than 5: 198 accepts 194 to 202.
  const about = (color: number[]) => color.map(value => expect.closeTo(value, -1) as number)
  expect(Object.fromEntries(Object.keys(colors).map(kind => [kind, seen(kind)]))).toEqual(
    Object.fromEntries(Object.entries(colors).map(([kind, color]) => [kind, about(color)])),
  )
})

it('a room without a window or a lamp can be seen on its picture, though others have windows', async () => {
  const level = plan(
    { a: [0, 0], b: [3000, 0], c: [6000, 0], d: [6000, 3000], e: [3000, 3000], f: [0, 3000] },
    ['a-b', 'b-c', 'c-d', 'd-e', 'e-f', 'f-a', 'b-e'],
    {
      rooms: [room('cellar', [1500, 1500]), room('bright', [4500, 1500])],
      openings: [opening('door', 'b-e', 'door'), opening('window', 'c-d', 'window')],
    },
  )
  const eye = { x: 400, y: 400, z: 1500 }
  const studio = new Studio(level, [eye], { shapes, backplate: 'garden' }, means)
  // Looks along the cellar's outer wall, away from the window, which is in the other room.
  const camera = cameraAt(toScene(eye), toScene({ x: 400, y: 2900, z: 1400 }), 70, 1)
  const { pixels } = await studio.photograph(camera, { width: 16, height: 16, samples: 2 })
  await studio.end()
  const greens = pixels.filter((_, i) => i % 4 === 1)
  expect(greens.reduce((sum, green) => sum + green) / greens.length).toBeGreaterThan(60)
})

it('shows the sea in its colours from a dim room, by day and by night', async () => {
  const eye = { x: 1500, y: 3600, z: 1500 }
  const blues: number[] = []
  for (const polarAngle of [1, Math.PI]) {
    const level = plan({ a: [0, 0], b: [3000, 0], c: [3000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
      rooms: [room('dim', [1500, 1500])],
      openings: [opening('window', 'a-b', 'window', { width: 700, height: 800, altitude: 900 })],
      light: { azimuth: 1.6, polarAngle },
    })
    const studio = new Studio(level, [eye], { shapes, backplate: 'sea' }, { ...means, textureSize: 256 })
    const camera = cameraAt(toScene(eye), toScene({ ...eye, y: 0, z: 1300 }), 50, 1)
    const { pixels } = await studio.photograph(camera, { width: 48, height: 48, samples: 2 })
    await studio.end()
    // Column 22 of row 24, near the middle of the picture, where the camera looks through the
    // window.
    const [red, , blue] = pixels.subarray((24 * 48 + 22) * 4)
    blues.push(blue - red)
  }
  // The smaller difference decides, so day and night must both be bluish.
  expect(Math.min(...blues)).toBeGreaterThan(20)
})
