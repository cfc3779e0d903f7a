/*
 * Opens the product viewer once for each of four products and compares the middle of the rendered
 * picture with an expected colour. Answers for the user's own products, their model and their
 * picture are routed before the first visit, so the page finds them on each load. The last page
 * stays open for the change of theme.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'

import { address, heard, page, run } from './testing'
import { covering } from '../fixtures/products'
import { Piece } from '../furniture/Piece'
import { writeModel } from '../furniture/modelFile/writeModel'

/** A green block that a user brought. */
const own = new Piece('photo', 0).block('#20a040', [0.6, 0.7, 0.6], [0, 0, 0]).built().parts
const chest = {
  id: 'chest',
  nk3UUID: 'chest',
  classification: { categoryTagID: 1 },
  definition: { categoryID: 1, commercialInfos: [] },
  presentation_status: { thumbnail: { largeResolutionUrl: '/picture.jpg' } },
  shape: { kind: 'uploaded', values: { model: 'chest', width: 600, depth: 600, height: 700 } },
}
const photograph = {
  ...chest,
  id: 'photograph',
  nk3UUID: 'photograph',
  definition: { categoryID: 3, commercialInfos: [] },
  shape: { kind: 'covering', values: { finish: 'own/photograph' } },
}

it('shows a covering, a door, a thing and a picture of the user’s own by themselves, and follows the theme', async () => {
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.route('**/api/3/userProducts/**', route => route.fulfill({ json: [chest, photograph] }))
  // One block serves as all three variants of the model, so the expected colour holds whichever of
  // them is loaded.
  const body = Buffer.from(writeModel({ model: { photo: own, planner: own, far: own }, pictures: new Map() }))
  const headers = { 'Access-Control-Allow-Origin': '*' }
  await page.route('**/model.glb', route => route.fulfill({ body, headers }))
  const blue = await sharp({ create: { width: 40, height: 30, channels: 3, background: '#2050c0' } })
    .jpeg()
    .toBuffer()
  await page.route('**/photograph/picture.jpg', route => route.fulfill({ body: blue, headers }))
  const colorAt = async (left: number, top: number) => {
    // The first callback runs before its frame is painted; the second comes a frame later, when
    // the change can be on screen.
    await page.evaluate('new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)))')
    const clip = { x: left, y: top, width: 40, height: 40 }
    const { channels } = await sharp(await page.screenshot({ clip })).stats()
    return channels.slice(0, 3).map(({ mean }) => mean)
  }
  // These are colours as rendered, not as defined: the block's #20a040 is 32, 160, 64, yet 41,
  // 146, 56 is expected under the viewer's light.
  for (const [product, color] of [
    [covering('plaster #c99b7d').material?.dbId, [178, 132, 101]],
    ['door', [221, 217, 209]],
    ['chest', [41, 146, 56]],
    ['photograph', [35, 73, 178]],
  ] as const) {
    await page.goto(`${address}?appName="ProductViewerApp"&productDBID="${product}"&isDarkMode=false`)
    await heard(m => m.data === 'loadingCompleted', `${product} is shown`)
    // The window is 390 by 844, so a 40 pixel square from 175, 402 lies around its centre at 195,
    // 422.
    const apart = (await colorAt(175, 402)).map((part, i) => Math.abs(part - color[i]))
    expect(Math.max(...apart), `how far the colour of ${product} is from its own`).toBeLessThan(25)
  }
  const [bright] = await colorAt(0, 0)
  await run('updateTheme(true)')
  // Only red is compared, without a reload: a ground of 220 would have to fall below 110.
  expect((await colorAt(0, 0))[0], 'the ground in the dark theme').toBeLessThan(bright / 2)
})
