import { type FrameRate, paceOf } from './paceOf'
import { flat } from '../fixtures/flat'
import { large } from '../fixtures/large'
import { catalog } from '../fixtures/products'
import { openSession } from '../plan/session'
import type { Doc } from '../plan/types'
import { timeFrame } from '../scene/HomeBaking'
import { createScene } from '../scene/SceneView'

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

const pairs = 120

/**
 * How long a frame takes while somebody looks around in a furnished flat (ms), in plain light and in that which is kept on
 * its surfaces. Frames on the screen can't tell: they come with its beat.
 */
export async function benchLight(): Promise<Record<'plain' | 'kept', number>> {
  const view = open(flat)
  view.setMode('walk')
  const { house, frames } = view.parts
  const began = performance.now()
  while (!house.lights.has(true)) {
    if (performance.now() - began > longestWait) throw new Error('This machine is too slow to keep light')
    await new Promise(resolve => setTimeout(resolve, 100))
  }
  await warm(view, 500)
  const times = await frames.lend(() => {
    // Both are measured in turns, so that whatever else the machine does slows down both.
    const both = Array.from({ length: pairs }, () => [timeFrame(view.parts, false), timeFrame(view.parts, true)])
    return Promise.resolve(both)
  })
  view.dispose()
  const middle = (light: number) => times.map(pair => pair[light]).sort((a, b) => a - b)[pairs >> 1]
  return { plain: middle(0), kept: middle(1) }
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
