import { expect, it } from 'vitest'

import { Camera } from './Camera'

/** How far down the app's buttons reach from the upper edge (px). */
const BUTTONS = 52

it.each([
  [390, 844],
  [844, 390],
  [1024, 768],
])('shows a whole plan below the buttons of a screen of %i × %i', (width, height) => {
  const camera = Object.assign(new Camera(), { width, height })
  const box = { left: 0, right: 4870, top: 0, bottom: 4870 }
  Object.assign(camera, camera.fitting(box))
  expect(camera.toScreen([0, box.top])[1]).toBeGreaterThan(BUTTONS)
  expect(camera.toScreen([0, box.bottom])[1]).toBeLessThan(height)
})
