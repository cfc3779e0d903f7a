/*
 * Checks how things are found in a picture from the number each pixel holds, and which sizes and
 * rays an order gets. Small hand-made pictures stand for rendered ones, so that boxes and pins can
 * be worked out on paper.
 */
import { expect, it } from 'vitest'

import { seenIn, spotsIn } from './pins'
import { meansFor } from './work'

it('puts a pin into the thickest part of what is seen, and leaves out what is hardly seen', () => {
  const width = 100,
    height = 60,
    ids = new Uint8Array(width * height)
  // The right and lower bounds are left out. Number 1 stands for the first item in the list, and 0
  // for nothing.
  const fill = (id: number, x0: number, y0: number, x1: number, y1: number) => {
    for (let y = y0; y < y1; y++) ids.fill(id, y * width + x0, y * width + x1)
  }
  fill(1, 10, 20, 60, 24) // a thin arm…
  fill(1, 60, 10, 90, 40) // …and a body
  fill(2, 0, 45, 100, 60)
  fill(3, 5, 5, 6, 6)
  // Of 6000 pixels a thing needs at least 2.4, so the cup with its single one drops out. The rug
  // has 1500, the lamp 200 + 900 = 1100.
  const seen = seenIn(ids, width, height, [{ id: 'lamp' }, { id: 'rug' }, { id: 'cup' }])
  expect(
    seen.map(({ item }) => item),
    'what is seen, the largest first',
  ).toEqual(['rug', 'lamp'])
  const [rug, lamp] = seen
  expect(rug).toMatchObject({ x: 0, y: 0.75, width: 1 })
  expect(lamp).toMatchObject({ x: 0.1, width: 0.8 })
  // The arm is 4 pixels thick and the body 30, so the deepest point lies near the body's middle,
  // at x = 75 and y = 25.
  expect(Math.abs(lamp.pin.x - 0.75)).toBeLessThan(0.02)
  expect(Math.abs(lamp.pin.y * height - 25)).toBeLessThan(2)
})

it('finds things at the same places in pictures of every size', () => {
  // These widths are searched in steps of 1, 2 and 3 pixels.
  for (const width of [96, 1280, 1920]) {
    const height = (width * 9) / 16
    // The vase stands in the right half, a little above the middle.
    const owners = Uint16Array.from({ length: width * height }, (_, i) => {
      const [x, y] = [(i % width) / width, Math.floor(i / width) / height]
      // The vase is nearly square in pixels, about 179 by 180 at a width of 1280, so its deepest
      // point lies close to its centre.
      return Number(x >= 0.5 && x < 0.64 && y >= 0.25 && y < 0.5)
    })
    const [{ x, y, pin }] = spotsIn({ owners, width, height }, [{ id: 'vase' }])
    const about = [0.5, 0.25, 0.57, 0.375].map(at => expect.closeTo(at, 1) as number)
    expect([x, y, pin.x, pin.y], `${width} pixels wide`).toEqual(about)
  }
})

it('takes an ordered picture or film in its size and with all details, and only drafts without', () => {
  const means = (quality: 'fhdRenders' | 'video4K' | 'panoramicImages', isDraft: boolean) => {
    const order = { quality, aspectRatio: 2, ...(quality === 'video4K' && { path: [] }) } as never
    // Threads are left out, as their number depends on the machine's cores.
    const { width, height, detail, samples, textureSize, framesPerSecond } = meansFor(order, isDraft)
    return `${width}×${height}, ${detail}, ${samples} rays, textures of ${textureSize}, ${framesPerSecond} a second`
  }
  expect([means('fhdRenders', false), means('video4K', false), means('panoramicImages', false)]).toEqual([
    '1080×1920, photo, 16 rays, textures of 2048, 25 a second',
    '2160×3840, photo, 8 rays, textures of 2048, 25 a second',
    '4096×2048, photo, 8 rays, textures of 2048, 25 a second',
  ])
  // The longer side shrinks to 96, a scale of 0.05, and 1080 becomes 54.
  expect(means('fhdRenders', true)).toBe('54×96, far, 2 rays, textures of 32, 2 a second')
})
