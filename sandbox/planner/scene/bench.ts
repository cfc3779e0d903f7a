import { createScene } from './SceneView'
import { flat } from '../fixtures/flat'
import { large } from '../fixtures/large'
import { catalog } from '../fixtures/products'
import { openSession } from '../model/session'
import type { Doc } from '../model/types'

export interface Pace {
  framesPerSecond: number
  /** The slowest frame in twenty, ms. */
  slowest: number
}

/** A finger turns the view for some seconds; every frame that comes to the screen counts. */
export async function pace(element: HTMLElement, seconds: number): Promise<Pace> {
  const canvas = element.querySelector('canvas') ?? element
  const { width, height, left, top } = canvas.getBoundingClientRect()
  const send = (type: string, x: number, y: number) =>
    canvas.dispatchEvent(
      new PointerEvent(type, {
        pointerId: 1,
        pointerType: 'touch',
        clientX: left + x,
        clientY: top + y,
        bubbles: true,
      }),
    )
  const captures = canvas.setPointerCapture
  // Only real pointers can be captured.
  canvas.setPointerCapture = () => undefined
  const times: number[] = []
  send('pointerdown', width / 2, 2)
  await new Promise<void>(resolve => {
    let began = 0
    let last = 0
    const move = (time: number) => {
      began ||= time
      const t = (time - began) / 1000
      if (last) times.push(time - last)
      last = time
      send('pointermove', width * (0.5 + 0.45 * Math.sin(t * 1.3)), height * (0.5 + 0.1 * Math.sin(t * 0.9)))
      if (t < seconds) requestAnimationFrame(move)
      else resolve()
    }
    requestAnimationFrame(move)
  })
  send('pointercancel', 0, 0)
  canvas.setPointerCapture = captures
  // The first frames still make what is then kept.
  const steady = times.slice(Math.ceil(times.length / 5)).sort((a, b) => a - b)
  const all = steady.reduce((sum, ms) => sum + ms, 0)
  return { framesPerSecond: (steady.length * 1000) / all, slowest: steady[Math.floor(steady.length * 0.95)] }
}

/** How smoothly a large house moves, from above and at eye height. */
export async function bench(seconds = 4): Promise<Record<'space' | 'walk', Pace>> {
  const view = open(large())
  await warm(view, 1500)
  const space = await pace(view.element, seconds)
  view.setMode('walk')
  await warm(view, 2500)
  const walk = await pace(view.element, seconds)
  view.dispose()
  return { space, walk }
}

const longestWait = 60_000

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
    const { framesPerSecond } = await pace(view.element, seconds)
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
  await pace(element, 2)
}
