/*
 * Draws tiny frames with `FilmStudio` and judges them by their pixel values, from 0 to 255. They
 * are held against a photograph of the same view, against plain white, and against their own
 * neighbouring pixels. A studio carries its exposure from frame to frame, so the order of the
 * calls is part of what is tested. Every studio is ended in `finally`, also when an expectation
 * fails.
 */
import { expect, it } from 'vitest'

import { FilmStudio } from './FilmStudio'
import { Studio, type Photograph } from './Studio'
import { loadProducts } from '../../sandbox/data/catalog'
import { homeShots } from '../../sandbox/data/homes'
import { catalog, put } from '../fixtures/products'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'
import type { CameraPath, Vec } from '../plan/types'
import { cameraAt, toScene } from '../rays/view'

const shotOf = (room: string) => homeShots().filter(({ id }) => id === `family-1 ${room}`)[0]
const { doc, camera } = shotOf('Kitchen')
const mm = ([x, y, z]: readonly number[]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
const order = {
  backplate: 'garden' as const,
  shapes: Object.fromEntries(loadProducts().map(({ productID, shape }) => [productID, shape])),
}
const means = { threads: 1, textureSize: 32, detail: 'far' as const }
const size = { width: 48, height: 27, samples: 4 }

/**
 * The studio takes only the eyes from this path, to know which rooms to show; each frame gets its
 * own camera.
 */
const pathThrough = (...eyes: Vec[]): CameraPath['timeline'] =>
  eyes.map((eye, i) => ({ t: i * 2000, view: { eye, sight: { ...eye, x: eye.x + 1000 } }, fov: 60 }))

/** How red, green and blue nine parts of a picture are. */
function parts({ pixels, width, height }: Photograph): number[] {
  const sums = Array.from({ length: 27 }, () => 0)
  for (let i = 0; i < width * height; i++) {
    // Counts the parts row by row: in 48 x 27, pixel 500 lies at x 20, y 10, which gives 1 * 3 + 1
    // = 4, the middle.
    const part = Math.floor((Math.floor(i / width) * 3) / height) * 3 + Math.floor(((i % width) * 3) / width)
    for (const k of [0, 1, 2]) sums[part * 3 + k] += pixels[i * 4 + k] / ((width * height) / 9)
  }
  return sums
}

const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length

it('lights a film as a photograph of the same view, also in a room that it comes to later', async () => {
  const eye = mm(camera.eye)
  const view = cameraAt(toScene(eye), toScene(mm(camera.at)), 60, 16 / 9)
  const still = new Studio(doc.levels[0], [eye], order, means)
  // The path starts in the bedroom, so the kitchen is the room that it comes to later.
  const moving = new FilmStudio(doc.levels[0], pathThrough(mm(shotOf('Bedroom').camera.eye), eye, eye), order, means)
  try {
    const photograph = parts(await still.photograph(view, size))
    const frame = parts(await moving.frame(view, size))
    const farthest = Math.max(...frame.map((light, i) => Math.abs(light - photograph[i])))
    expect(farthest, 'how much brighter or darker than its photograph a part of the film is').toBeLessThan(25)
    // Takes off the difference in red of the same part, so that only a shift in tint is left: for
    // i = 5, red is at 3.
    const tints = frame.map((light, i) =>
      Math.abs(light - photograph[i] - (frame[i - (i % 3)] - photograph[i - (i % 3)])),
    )
    expect(Math.max(...tints), 'how much greener or bluer').toBeLessThan(6)

    // From a dark floor the camera looks up into the bright room, and gets used to it as eyes do.
    const bright = mean(frame)
    const down = cameraAt(toScene(eye), toScene({ ...eye, y: eye.y + 100, z: 0 }), 60, 16 / 9)
    // Each frame goes 6% of the way to the right exposure, so after 60 about 0.94 ** 60, or 2%, of
    // the gap is left.
    for (let i = 0; i < 60; i++) await moving.frame(down, size)
    const first = mean(parts(await moving.frame(view, size)))
    for (let i = 0; i < 60; i++) await moving.frame(view, size)
    expect(first - bright, 'how much brighter the room is at first').toBeGreaterThan(5)
    expect(mean(parts(await moving.frame(view, size))) - bright, 'and a little later').toBeLessThan(2)
  } finally {
    await Promise.all([still.end(), moving.end()])
  }
})

it('films what is cut out on white', async () => {
  const eye = { x: 0, y: 0, z: 60_000 }
  const studio = new FilmStudio(doc.levels[0], pathThrough(eye), { ...order, backplate: 'transparent' }, means)
  try {
    // From 60 m up the camera looks level, over the house, so nothing covers the first pixel.
    const { pixels } = await studio.frame(cameraAt(toScene(eye), toScene({ ...eye, x: 60_000 }), 60, 16 / 9), size)
    expect([...pixels.subarray(0, 3)]).toEqual([255, 255, 255])
  } finally {
    await studio.end()
  }
})

it('lights a cushion evenly, though the inside of the lamp above is very bright', async () => {
  const lamp = { ...put('ceilingLamp', 1000, 1000, 0, { width: 440, depth: 440 }, 2380), lightOn: true }
  const items = [lamp, put('armchair', 2600, 1800, 0, { style: 'slim' })]
  // The sun's angle counts from the zenith: at π it stands straight below, which leaves the room
  // to the lamp.
  const room = plan({ a: [0, 0], b: [3600, 0], c: [3600, 2600], d: [0, 2600] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [1500, 1200], floor: bare, ceiling: bare }],
    items,
    light: { azimuth: 0, polarAngle: Math.PI },
  })
  const shapes = Object.fromEntries(items.map(({ product }) => [product.dbId, catalog.find(product)?.shape]))
  // With `photo` the light is baked at full quality, on texels of 4 cm instead of 20.
  const fine = { ...means, detail: 'photo' as const }
  const studio = new FilmStudio(room, pathThrough(mm([2.6, 2.5, 1.4])), { ...order, shapes }, fine)
  try {
    const view = cameraAt([2.6, 1.4, 2.5], [2.6, 0.45, 1.85], 24, 16 / 9)
    const { pixels } = await studio.frame(view, { width: 64, height: 36, samples: 4 })
    const at = (x: number) => pixels[(24 * 64 + x) * 4 + 1]
    // An even slope cancels out, as 110 between 100 and 120 gives 0; only a spot brighter than
    // both sides fails.
    for (let x = 26; x < 42; x++) expect(at(x) - (at(x - 8) + at(x + 8)) / 2).toBeLessThan(7)
  } finally {
    await studio.end()
  }
})
