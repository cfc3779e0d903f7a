import { expect, it } from 'vitest'

import { seenIn } from './pins'

it('puts a pin into the thickest part of what is seen, and leaves out what is hardly seen', () => {
  const width = 100,
    height = 60,
    ids = new Uint8Array(width * height)
  const fill = (id: number, x0: number, y0: number, x1: number, y1: number) => {
    for (let y = y0; y < y1; y++) ids.fill(id, y * width + x0, y * width + x1)
  }
  fill(1, 10, 20, 60, 24) // a thin arm…
  fill(1, 60, 10, 90, 40) // …and a body
  fill(2, 0, 50, 100, 60)
  fill(3, 5, 5, 6, 6)
  const [first, second, ...more] = seenIn(ids, width, height, [{ id: 'lamp' }, { id: 'rug' }, { id: 'cup' }])
  expect(more).toEqual([])
  expect(second).toMatchObject({ item: 'rug', x: 0, y: 0.8333, width: 1 })
  expect(first).toMatchObject({ item: 'lamp', x: 0.1, width: 0.8 })
  expect(Math.abs(first.pin.x - 0.75)).toBeLessThan(0.02)
  expect(Math.abs(first.pin.y * height - 25)).toBeLessThan(2)
})
