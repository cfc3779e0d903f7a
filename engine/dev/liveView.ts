import { FlatView } from '../flat'
import { build, kinds } from '../furniture/kinds'
import { bringModel } from '../furniture/kinds/uploaded'
import { plainMaterial } from '../furniture/modelFile/plainMaterial'
import type { Detail, ShapeValues } from '../furniture/types'
import { rotate } from '../plan/geometry'
import type { ProductInfo } from '../plan/products'
import { openSession } from '../plan/session'
import type { Doc, Viewpoint } from '../plan/types'
import { createScene } from '../scene'
import type { ViewHost } from '../view'

export interface Order {
  doc: Doc
  /** By the ids of products. */
  shapes: Record<string, ProductInfo['shape']>
  /** Whether the furniture shows as if its owner had brought it as 3D files. */
  isBrought: boolean
  part: Part
  width: number
  height: number
}

/**
 * The home from above with the way to eye height and back, the home at eye height, both as a device shows them that bakes
 * no light, and the plan of each level. Each part has a page of its own, so that they can be drawn side by side.
 */
export type Part = 'above' | 'inside' | 'plain' | 'plan'

export interface Picture {
  name: string
  /** Whether it was taken on the way between the two kinds of view. */
  isOnWay: boolean
  /** A data address. */
  picture: string
}

/** Milliseconds between two frames, and of the whole way between the two kinds of view. Each third frame of it is kept. */
const [beat, glide, kept] = [1000 / 48, 1000, 3]
/** The longest time after which a view comes to rest (ms). */
const longest = 60_000
/** Processors of a device that bakes the light of a home, and of one that doesn't. */
const [many, few] = [8, 3]
/** How far the sun is from its highest place. */
const [noon, evening, night] = [0.6, 1.32, Math.PI]

// The clock of the view goes on with its frames alone: on a busy machine it looks the same, and gives nothing up.
let now = 0
let frames: FrameRequestCallback[] = []
const later = window.setTimeout
performance.now = () => now
window.requestAnimationFrame = frame => frames.push(frame)
window.setTimeout = ((work: () => void, ms = 0) => (ms < 10_000 ? later(work, ms) : 0)) as typeof setTimeout
const pause = (ms: number) => new Promise(resolve => later(resolve, ms))

/** Runs in a worker before its own script, and answers whether that has work left: it waits for a timer then. */
function tellWork() {
  const later = self.setTimeout
  let waiting = 0
  self.setTimeout = ((work: () => void, ms: number) => {
    waiting++
    return later(() => {
      waiting--
      work()
    }, ms)
  }) as typeof setTimeout
  self.addEventListener('message', event => {
    if (event.data !== 'isWorking') return
    event.stopImmediatePropagation()
    self.postMessage({ isWorking: waiting > 0 })
  })
}

class AskedWorker extends Worker {
  static readonly all = new Set<AskedWorker>()
  private answer = (_isWorking: boolean) => {}
  private isPaused = false

  constructor(url: string | URL) {
    super(URL.createObjectURL(new Blob([`(${tellWork})(); importScripts('${url}')`])))
    AskedWorker.all.add(this)
    // Listens before the view does, which must not hear these answers.
    this.addEventListener('message', (event: MessageEvent<{ isWorking?: boolean }>) => {
      if (event.data.isWorking === undefined) return
      event.stopImmediatePropagation()
      this.answer(event.data.isWorking)
    })
  }

  /** Whatever the worker sent before has arrived by then. One that the view has paused only goes on with later frames. */
  async isWorking(): Promise<boolean> {
    super.postMessage('isWorking')
    return (await new Promise<boolean>(resolve => (this.answer = resolve))) && !this.isPaused
  }

  override postMessage(message: { isPaused?: boolean }) {
    this.isPaused = message.isPaused ?? this.isPaused
    super.postMessage(message)
  }

  override terminate() {
    AskedWorker.all.delete(this)
    this.answer(false)
    super.terminate()
  }
}
window.Worker = AskedWorker
const areWorking = async () =>
  (await Promise.all([...AskedWorker.all].map(worker => worker.isWorking()))).includes(true)

/**
 * Pictures of a home in the live view. The same home always gives the same pictures, however long they take. This file is
 * built in earlier checkouts, too, so it takes from others only what they had already.
 */
export async function draw(order: Order): Promise<Picture[]> {
  const { doc, shapes, isBrought, part, width, height } = order
  Object.defineProperty(navigator, 'hardwareConcurrency', { value: part === 'plain' ? few : many })
  const host = hostWith(isBrought ? withBrought(order) : shapes)
  if (part === 'plan') return drawPlans(host, order)
  const view = createScene(host)
  document.body.append(view.element)
  const { stage } = view.parts
  const pictures: Picture[] = []
  const take = (name: string, isOnWay = false) =>
    pictures.push({ name, isOnWay, picture: stage.renderer.domElement.toDataURL() })

  const step = async () => {
    now += beat
    for (const frame of frames.splice(0)) frame(now)
    do await pause(0)
    while (!stage.isReady || (await areWorking()))
  }
  const rest = async () => {
    const latest = now + longest
    do {
      for (; frames.length; await step()) if (now > latest) throw new Error('The view does not come to rest')
      await pause(10)
    } while ((await areWorking()) || frames.length)
  }
  const still = async (name: string) => {
    await rest()
    take(name)
  }
  const go = async (name: string, mode: 'walk' | 'space') => {
    view.setMode(mode)
    for (let i = 1; i * beat <= glide; i++) {
      await step()
      if (i % kept === 0) take(`${name}, ${Math.round(i * beat)} ms`, true)
    }
  }
  const light = (polarAngle: number, lightOn: boolean) => {
    const levels = doc.levels.map(level => ({
      ...level,
      light: { ...level.light, polarAngle },
      items: level.items.map(item => (item.lightOn === undefined ? item : { ...item, lightOn })),
    }))
    view.show({ levels }, openSession({ levels }))
  }

  view.cover()
  view.resize(width, height, 1)
  light(noon, false)
  if (part === 'inside') view.setMode('walk')
  await view.settled()
  view.uncover()
  if (part === 'inside') {
    await still('inside')
    light(evening, true)
    await still('inside, evening')
    light(night, true)
    await still('inside, night')
    return pictures
  }
  const whole = view.viewpoint()
  void view.goTo(nearer(whole, 0), 0)
  if (part === 'plain') {
    await still('plain light')
    light(night, true)
    await still('plain light, night')
    view.setMode('walk')
    await still('inside, plain light, night')
    light(noon, false)
    await still('inside, plain light')
    return pictures
  }
  for (const [quarter, side] of ['front', 'left', 'back', 'right'].entries()) {
    void view.goTo(nearer(whole, quarter), 0)
    await still(side)
  }
  light(evening, true)
  await still('right, evening')
  void view.goTo(nearer(whole, 0), 0)
  light(night, false)
  await still('front, night')
  light(noon, false)
  void view.goTo(whole, 0)
  await rest()
  await go('down', 'walk')
  await go('up', 'space')
  return pictures
}

async function drawPlans(host: ViewHost, { doc, width, height }: Order): Promise<Picture[]> {
  const view = new FlatView(host)
  document.body.append(view.element)
  // On a larger screen, names and sizes hide less of it.
  view.resize(width * 3, height * 3, 1 / 3)
  const pictures: Picture[] = []
  for (const [i, level] of doc.levels.entries()) {
    // What was added last may lie below all else, as a rug does.
    const items = level.items.toSorted((a, b) => b.pos.z + b.size.z - a.pos.z - a.size.z)
    const levels = [{ ...level, items }]
    view.show({ levels }, openSession({ levels }))
    view.reframe()
    await view.settled()
    for (const frame of frames.splice(0)) frame(now)
    pictures.push({ name: `plan ${i + 1}`, isOnWay: false, picture: view.element.toDataURL() })
  }
  return pictures
}

function hostWith(shapes: Order['shapes']): ViewHost {
  const ignored = () => undefined
  return {
    catalog: {
      find: ref => ({
        ref,
        name: '',
        brand: { id: 0, name: '' },
        image: '',
        category: 'furniture',
        size: { x: 0, y: 0, z: 0 },
        shape: shapes[ref.dbId],
        editable: new Set(),
      }),
    },
    look: {
      isDark: false,
      imperial: false,
      language: 'en',
      quality: 3,
      editing: false,
      forceGrayBoxes: false,
      grayBoxes: new Set(),
    },
    tapped: ignored,
    grabbed: () => false,
    dragged: ignored,
    dropped: ignored,
    cameraChanged: ignored,
  }
}

/** The whole view leaves room for the app's bars. From near by, and from each side of the house, one sees more. */
function nearer({ eye, sight }: Viewpoint, quarter: number): Viewpoint {
  const [x, y] = rotate([eye.x - sight.x, eye.y - sight.y], (quarter * Math.PI) / 2)
  const share = 0.75
  return { eye: { x: sight.x + x * share, y: sight.y + y * share, z: sight.z + (eye.z - sight.z) * share }, sight }
}

/** The shapes with those of all that stands on the floor as models from files: in their colours, but without textures. */
function withBrought({ doc, shapes }: Order): Order['shapes'] {
  const all = { ...shapes }
  for (const { product, size } of doc.levels.flatMap(({ items }) => items)) {
    const { dbId: model } = product
    const shape = shapes[model]
    if (!shape || kinds[shape.kind]?.place !== 'floor') continue
    const values = { ...(shape.values as ShapeValues), width: size.x, depth: size.y, height: size.z }
    const partsIn = (detail: Detail) =>
      build({ kind: shape.kind, values }, detail).parts.map(part => ({
        ...part,
        material: { ...plainMaterial, key: `${model} ${part.material.key}`, color: part.material.color },
      }))
    bringModel(model, { photo: [], planner: partsIn('planner'), far: partsIn('far') })
    all[model] = { kind: 'uploaded', values: { model } }
  }
  return all
}
