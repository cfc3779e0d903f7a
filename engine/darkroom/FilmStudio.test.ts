import { expect, it } from 'vitest'

import { FilmStudio } from './FilmStudio'
import { Studio, type Photograph } from './Studio'
import { loadProducts } from '../../sandbox/data/catalog'
import { homeShots } from '../../sandbox/data/homes'
import { cameraAt, toScene } from '../rays/view'

const [{ doc, camera }] = homeShots().filter(({ id }) => id === 'family-1 Kitchen')
const mm = ([x, y, z]: readonly number[]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
const order = {
  backplate: 'garden' as const,
  shapes: Object.fromEntries(loadProducts().map(({ productID, shape }) => [productID, shape])),
}
const means = { threads: 1, textureSize: 32, detail: 'far' as const }
const size = { width: 48, height: 27, samples: 4 }

/** How bright nine parts of a picture are. */
function parts({ pixels, width, height }: Photograph): number[] {
  const sums = Array.from({ length: 9 }, () => 0)
  for (let i = 0; i < width * height; i++) {
    const part = Math.floor((Math.floor(i / width) * 3) / height) * 3 + Math.floor(((i % width) * 3) / width)
    sums[part] += (pixels[i * 4] + pixels[i * 4 + 1] + pixels[i * 4 + 2]) / 3 / ((width * height) / 9)
  }
  return sums
}

it('lights a film as a photograph of the same view', async () => {
  const eye = mm(camera.eye)
  const view = cameraAt(toScene(eye), toScene(mm(camera.at)), 60, 16 / 9)
  const [still, moving] = [Studio, FilmStudio].map(
    Kind => new Kind(doc.levels[0], [eye], order, means, () => undefined),
  )
  try {
    const photograph = parts(await still.photograph(view, size))
    const frame = parts(await (moving as FilmStudio).frame(view, size))
    for (const [i, light] of frame.entries()) expect(Math.abs(light - photograph[i])).toBeLessThan(30)
  } finally {
    await Promise.all([still.end(), moving.end()])
  }
}, 120_000)

it('films what is cut out on white', async () => {
  const eye = { x: 0, y: 0, z: 60_000 }
  const studio = new FilmStudio(doc.levels[0], [eye], { ...order, backplate: 'transparent' }, means, () => undefined)
  try {
    const { pixels } = await studio.frame(cameraAt(toScene(eye), toScene({ ...eye, x: 60_000 }), 60, 16 / 9), size)
    expect([...pixels.subarray(0, 3)]).toEqual([255, 255, 255])
  } finally {
    await studio.end()
  }
}, 120_000)
