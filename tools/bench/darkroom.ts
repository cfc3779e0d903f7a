/*
 * Times three workloads on the same kitchen, seen from the same eye point: one photograph, one
 * film frame and a bare loop of ray queries. They run one after another, and each renderer is
 * ended before the next step begins. The results come back together in milliseconds.
 */
import { FilmStudio } from '../../engine/darkroom/FilmStudio'
import { Studio } from '../../engine/darkroom/Studio'
import { settingOf } from '../../engine/rays/Setting'
import { pack } from '../../engine/rays/packed'
import { raysIn } from '../../engine/rays/rays'
import { roofOf } from '../../engine/rays/roof'
import { cameraAt, toScene } from '../../engine/rays/view'
import { loadProducts } from '../../sandbox/data/catalog'
import { homeShots } from '../../sandbox/data/homes'

const size = { width: 1280, height: 720 }
const means = { threads: 4, textureSize: 1024, detail: 'photo' as const }

/** The time for a photograph, for a frame of a film, and for ten million rays through the same kitchen (ms). */
export async function timeDarkroom(): Promise<{ picture: number; frame: number; rays: number }> {
  const [{ doc, camera }] = homeShots().filter(({ id }) => id === 'family-1 Kitchen')
  const [level] = doc.levels
  // Eye and target are scaled by 1000, so 1.5 becomes 1500, before toScene or a renderer gets
  // them.
  const [eye, sight] = [camera.eye, camera.at].map(([x, y, z]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 }))
  const shapes = Object.fromEntries(loadProducts().map(({ productID, shape }) => [productID, shape]))
  const order = { shapes, backplate: 'garden' as const }
  const view = cameraAt(toScene(eye), toScene(sight), 60, size.width / size.height)
  const time = async (work: () => unknown) => {
    const began = performance.now()
    await work()
    return performance.now() - began
  }

  const studio = new Studio(level, [eye], order, means)
  // No warm-up comes before this call, so work that the studio does only once counts here, unlike
  // in the film.
  const picture = await time(() => studio.photograph(view, { ...size, samples: 16 }))
  await studio.end()
  const filming = new FilmStudio(level, [{ t: 0, view: { eye, sight }, fov: 60 }], order, means)
  // The first frame includes working out the light, which happens once, so it isn't measured.
  await filming.frame(view, { ...size, samples: 8 })
  const frame = await time(() => filming.frame(view, { ...size, samples: 8 }))
  await filming.end()

  const setting = settingOf(level, [eye], ({ dbId }) => shapes[dbId], 'photo')
  const { first } = raysIn(pack(setting.things, roofOf(setting.lid), 1))
  const [x, y, z] = toScene(eye)
  const rays = await time(() => {
    // The direction is never zero: x and z lie on the unit circle and y stays within ±0.5, so its
    // length runs from 1 to about 1.12.
    for (let i = 0; i < 10_000_000; i++) first(x, y, z, Math.cos(i), Math.sin(i * 0.7) * 0.5, Math.sin(i))
  })
  return { picture, frame, rays }
}
