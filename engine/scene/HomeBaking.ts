import { Vector3, type PerspectiveCamera } from 'three'

import { Lightmap } from './Lightmap'
import { Pace } from './Pace'
import type { Part, Parts } from './parts'
import { broughtModel, type BroughtModel } from '../furniture/kinds/uploaded'
import { isBrought, type Pixels } from '../furniture/textures/brought'
import { texture } from '../furniture/textures/textures'
import type { Camera } from '../lightmaps/HomeLightmap'
import type { Answer, Question } from '../lightmaps/lightmapWorker'
import type { ProductInfo } from '../plan/products'
import type { Item, Level, Ref } from '../plan/types'
import { cameraAt } from '../rays/view'

type LightAnswer = Extract<Answer, { kind: 'light' }>

/** Devices with fewer processors need them for the view itself. */
const leastProcessors = 4
/** The least memory in gigabytes. Browsers that don't tell are taken to have enough. */
const leastMemory = 4
/** Baking that takes longer than this (ms) would be late after every change: the device goes without. */
const patience = 15_000
/** While the view moves, the exposure is measured this often (ms), and the camera gets used to it within a few measurements. */
const metering = 400
const adapting = 0.35
/** Pixels of the side of a picture that only tells its colours. */
const glance = 32
/** A smaller change of the exposure can't be seen. */
const least = 0.03

/**
 * Has the light of the home worked out beside the page whenever the view comes to rest, and lends it to the scene. Where a
 * device can't do that, the scene stays in its plain light.
 */
export class HomeBaking implements Part {
  private worker?: Worker
  /** Names of the users' own models and pictures that the worker has already. */
  private readonly brought = new Set<string>()
  private hasGivenUp = !isAble()
  /** `isComplete`: all products had arrived. */
  private asked?: { level: Level; isInside: boolean; isComplete: boolean }
  private late: ReturnType<typeof setTimeout> | undefined
  private isAtRest = false
  private waiting?: LightAnswer
  private meteredAt = 0
  private exposure = 1
  /** How fast frames come from above, and from below the ceilings. */
  private readonly paces = { above: new Pace(), inside: new Pace() }
  /** Pixels per CSS pixel of the last moving frame. */
  private ratio = 1

  constructor(private readonly parts: Pick<Parts, 'host' | 'stage' | 'house' | 'eye' | 'frames'>) {}

  rest(isAtRest: boolean) {
    const { house, eye } = this.parts
    this.isAtRest = isAtRest
    if (this.hasGivenUp || !house.level) return
    // Comparing lends the scene out; the view comes to rest once more when it is back, and goes on from here.
    if (isAtRest && house.lights.has(eye.isInside) && this.pace.isInDoubt) return this.compare()
    this.worker?.postMessage({ kind: 'pause', isPaused: !isAtRest } satisfies Question)
    // A paused worker can't be late.
    clearTimeout(this.late)
    if (!isAtRest || isEmpty(house.level)) return
    const { waiting, asked } = this
    this.waiting = undefined
    if (waiting) this.hear(waiting)
    const isLit = house.lights.has(eye.isInside)
    // A visit to another floor loses the light of this one: then it is baked again.
    if (isLit && asked?.isComplete && asked.level === house.level && asked.isInside === eye.isInside)
      this.ask({ kind: 'camera', camera: cameraOf(eye.camera) })
    else this.askFor(house.level)
    if (!isLit) this.late = setTimeout(() => this.giveUp(), patience)
  }

  get awaitsLight(): boolean {
    const { house, eye } = this.parts
    return !this.hasGivenUp && !!house.level && !isEmpty(house.level) && !house.lights.has(eye.isInside)
  }

  advance(seconds: number, time: number): boolean {
    const { house, eye } = this.parts
    const light = house.lights.get(eye.isInside)
    if (!light) return false
    const { level } = house
    // Switches and moods act at once: their light is there already.
    if (level && this.asked && level !== this.asked.level && isSameHome(level, this.asked.level)) this.askFor(level)
    // What was measured inside says nothing about the view from above: that one goes on as it was left.
    if (this.isAtRest || this.asked?.isInside !== eye.isInside) return false
    if (time - this.meteredAt > metering) {
      this.meteredAt = time
      this.ask({ kind: 'camera', camera: cameraOf(eye.camera) })
    }
    if (!this.isOff(light)) return false
    light.exposure *= (this.exposure / light.exposure) ** Math.min(1, seconds / adapting)
    return true
  }

  paced(ms: number, ratio: number) {
    const { house, eye } = this.parts
    this.ratio = ratio
    if (house.lights.has(eye.isInside)) this.pace.note(ms)
  }

  dispose() {
    clearTimeout(this.late)
    this.worker?.terminate()
  }

  private get pace(): Pace {
    return this.paces[this.parts.eye.isInside ? 'inside' : 'above']
  }

  /** Draws the view in both kinds of light, without showing it, to compare how long they take. */
  private compare() {
    const { frames, eye, stage } = this.parts
    const { width, height } = eye.size
    void frames.lend(() => {
      stage.resize(width, height, this.ratio)
      if (this.pace.isSlowedDown(isLit => timeFrame(this.parts, isLit))) this.giveUp()
      return Promise.resolve()
    })
  }

  private askFor(level: Level) {
    const { house, eye } = this.parts
    const { isInside, camera } = eye
    const light = house.lights.get(isInside)
    const shapes = this.shapesIn(level)
    this.bring(shapes)
    this.asked = { level, isInside, isComplete: [...shapes.values()].every(Boolean) }
    this.exposure = light?.exposure ?? this.exposure
    this.ask({ kind: 'home', level, isInside, isLit: !!light, shapes, camera: cameraOf(camera) })
  }

  /** The worker has none of the models and pictures that users brought. Of pictures it only needs the colours. */
  private bring(shapes: ReadonlyMap<string, ProductInfo['shape']>) {
    const models = new Map<string, BroughtModel>()
    const pictures = new Map<string, Pixels>()
    const show = (name = '') => {
      if (isBrought(name)) pictures.set(name, { size: glance, color: texture(name, glance).color })
    }
    for (const name of new Set([...shapes.values()].flatMap(shape => [shape?.values.model, shape?.values.finish]))) {
      if (typeof name !== 'string' || this.brought.has(name)) continue
      const model = broughtModel(name)
      if (!model && !isBrought(name)) continue
      this.brought.add(name)
      show(name)
      if (!model) continue
      // The finest form is left out, because the view never shows it.
      models.set(name, { ...model, photo: [] })
      for (const { material } of [...model.planner, ...model.far]) show(material.texture)
    }
    if (models.size || pictures.size) this.ask({ kind: 'own', models, pictures })
  }

  private ask(question: Question) {
    this.worker ??= this.hire()
    this.worker.postMessage(question)
  }

  private hire(): Worker {
    const worker = new Worker(new URL('Light.js', document.baseURI))
    worker.onmessage = ({ data }: MessageEvent<Answer>) => this.hear(data)
    worker.onerror = ({ message }) => {
      console.warn('The light of the home could not be worked out', message)
      this.giveUp()
    }
    return worker
  }

  private hear(answer: Answer) {
    const { house, frames, eye } = this.parts
    if (answer.kind === 'light') {
      // The user left that level while the light was on its way.
      if (answer.level !== house.level?.id) return
      clearTimeout(this.late)
      if (!this.relight(answer)) return
    }
    this.exposure = answer.exposure
    const light = house.lights.get(eye.isInside)
    if (!this.isAtRest || !light) return
    if (answer.kind === 'exposure' && !this.isOff(light)) return
    light.exposure = this.exposure
    frames.relit()
  }

  /** Shows new light. False when that has to wait until the view rests. */
  private relight(answer: LightAnswer): boolean {
    const { isInside } = answer
    const { lights } = this.parts.house
    const layout = answer.layout ?? (this.waiting?.isInside === isInside ? this.waiting.layout : undefined)
    // Every thing has to find its new place in the light: a moving view has no time for that.
    this.waiting = layout && !this.isAtRest ? { ...answer, layout } : undefined
    if (this.waiting) return false
    const before = lights.get(isInside)
    const light = layout ? new Lightmap(layout) : before
    if (!light) return false
    light.show(answer)
    // The exposure of the light before fades into that of this one, as eyes get used to it.
    light.exposure = before?.exposure ?? answer.exposure
    lights.set(isInside, light)
    if (before !== light) before?.dispose()
    return true
  }

  private isOff = ({ exposure }: Lightmap) => Math.abs(Math.log(this.exposure / exposure)) > least

  /** Leaves the scene in plain light for good: the device needs its time or its memory for other things. */
  giveUp() {
    const { house, frames } = this.parts
    this.hasGivenUp = true
    this.dispose()
    house.forgetLight()
    frames.changed()
  }

  /** The shapes of all products that the level is made of, by the products' ids. */
  private shapesIn({ items, openings, walls, rooms }: Level) {
    const shapes = new Map<string, ProductInfo['shape']>()
    const add = (value: unknown) => {
      if (isRef(value)) shapes.set(value.dbId, this.parts.host.catalog.find(value)?.shape)
    }
    for (const { product, values } of [...items, ...openings]) [product, ...Object.values(values)].forEach(add)
    for (const { material } of [...walls.flatMap(w => w.sides), ...rooms.flatMap(r => [r.floor, r.ceiling])])
      add(material)
    return shapes
  }
}

/** How long a frame of a moving view takes in baked or in plain light (ms). The caller must have borrowed the scene. */
export function timeFrame({ house, eye, stage }: Pick<Parts, 'house' | 'eye' | 'stage'>, isLit: boolean): number {
  const gl = stage.renderer.getContext()
  house.prepare(eye, eye.size.height, 'plain', { isLit })
  const began = performance.now()
  stage.draw(eye.camera)
  // Waits until the frame is really drawn.
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4))
  return performance.now() - began
}

/** A new level has nothing that light could fall on. */
const isEmpty = ({ walls, items }: Level) => !walls.length && !items.length

const isRef = (value: unknown): value is Ref => typeof value === 'object' && value !== null && 'dbId' in value

/** Whether two levels differ only in the hour and in which lamps are on. */
const isSameHome = (a: Level, b: Level) =>
  a.walls === b.walls &&
  a.rooms === b.rooms &&
  a.openings === b.openings &&
  a.items.length === b.items.length &&
  a.items.every((item, i) => item === b.items[i] || sameButSwitched(item, b.items[i]))

const sameButSwitched = (a: Item, b: Item) =>
  (Object.keys(a) as (keyof Item)[]).every(key => key === 'lightOn' || a[key] === b[key])

const isAble = () =>
  navigator.hardwareConcurrency >= leastProcessors &&
  (!('deviceMemory' in navigator) || Number(navigator.deviceMemory) >= leastMemory)

function cameraOf(camera: PerspectiveCamera): Camera {
  const eye = camera.position
  const sight = camera.getWorldDirection(new Vector3()).add(eye)
  return cameraAt([eye.x, eye.y, eye.z], [sight.x, sight.y, sight.z], camera.fov, camera.aspect)
}
