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
  const view = open(flat)
  view.setMode('walk')
  const { lights } = view.parts.house
  const began = performance.now()
  while (!lights.has(true)) {
    if (performance.now() - began > longestWait) throw new Error('This machine is too slow to keep light')
    await new Promise(resolve => setTimeout(resolve, 100))
  }
  const fullFrames = async () => {
    await warm(view, 500)
    const { framesPerSecond } = await paceOf(view.element, seconds)
    const { width, height } = view.parts.stage.renderer.domElement
    return (framesPerSecond * width * height) / (innerWidth * innerHeight)
  }
  const kept = await fullFrames()
  lights.clear()
  const plain = await fullFrames()
  view.dispose()
  return { plain, kept }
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
