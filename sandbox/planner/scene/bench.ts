import { createScene } from './SceneView'
import { type FrameRate, paceOf } from './paceOf'
import { flat } from '../fixtures/flat'
import { large } from '../fixtures/large'
import { catalog } from '../fixtures/products'
import { openSession } from '../model/session'
import type { Doc } from '../model/types'

/** How smoothly a large house moves, from above and at eye height. */
export async function bench(seconds = 4): Promise<Record<'space' | 'walk', FrameRate>> {
  const view = open(large())
  await warm(view, 1500)
  const space = await paceOf(view.element, seconds)
  view.setMode('walk')
  await warm(view, 2500)
  const walk = await paceOf(view.element, seconds)
  view.dispose()
  return { space, walk }
}

const longestWait = 240_000

/**
 * How many frames of full size a second brings while somebody looks around in a furnished flat, in plain light and in that
 * which is kept on its surfaces. The view itself would rather draw coarser frames than fewer.
 */
export async function benchLight(seconds = 4): Promise<Record<'plain' | 'kept', number>> {
  const views = { plain: open(flat), kept: open(flat) }
  for (const view of Object.values(views)) view.setMode('walk')
  // Then it stays in its plain light.
  views.plain.freeMemory()
  const { lights } = views.kept.parts.house
  const began = performance.now()
  while (!lights.has(true)) {
    if (performance.now() - began > longestWait) throw new Error('This machine is too slow to keep light')
    await new Promise(resolve => setTimeout(resolve, 100))
  }
  const best = { plain: 0, kept: 0 }
  // In turns, and the better time of each: whatever else the machine does slows down one of them at a time.
  for (let turn = 0; turn < 3; turn++)
    for (const light of ['kept', 'plain'] as const) {
      const view = views[light]
      document.body.replaceChildren(view.element)
      await warm(view, 500)
      const { framesPerSecond } = await paceOf(view.element, seconds)
      const { width, height } = view.parts.stage.renderer.domElement
      best[light] = Math.max(best[light], (framesPerSecond * width * height) / (innerWidth * innerHeight))
    }
  for (const view of Object.values(views)) view.dispose()
  return best
}

function open(doc: Doc) {
  const view = createScene({
    catalog,
    look: {
      isDark: false,
      imperial: false,
      language: 'en',
      quality: 3,
      editing: false,
      forceGrayBoxes: false,
      grayBoxes: new Set(),
    },
    tapped: () => undefined,
    grabbed: () => false,
    dragged: () => undefined,
    dropped: () => undefined,
    cameraChanged: () => undefined,
  })
  document.body.append(view.element)
  view.resize(innerWidth, innerHeight, 1)
  view.show(doc, openSession(doc))
  return view
}

/** Shaders and textures are made once, however long the view is then used. */
async function warm({ element }: { element: HTMLElement }, ms: number) {
  await new Promise(resolve => setTimeout(resolve, ms))
  await paceOf(element, 2)
}
