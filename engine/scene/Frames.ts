import type { Eye } from './Eye'
import type { House } from './House'
import { Average, type Stage } from './Stage'
import type { Part, Sight } from './parts'
import { toScene } from './points'
import type { ViewHost } from '../view'

const samplesAtRest = { space: 32, walk: 48 }
/** Frames averaged in baked light, where only the edges are left to smooth. */
const samplesWhenLit = 16
/**
 * Frames of a moving view are drawn coarser when they come slower than this (ms), and finer again when there is time.
 */
const slowFrame = 30
const quickFrame = 18
/** A device with so few processors and no graphics chip has no time to refine a picture. */
const fewProcessors = 2
/**
 * After a finger lifts, refining waits this long (ms): the user may touch again at once, and must not wait for a fine
 * frame.
 */
const pause = 250
/** After a plan first shows, refining waits this long (ms): users look for a moment, then touch it. */
const firstLook = 1000
/** New light fades in this slowly (ms), so that it doesn't startle. */
const fadeTime = 1200
/** The app's joysticks and films send one step per frame of theirs (ms). */
const longestStep = 150

/** Decides when to draw: plainly while something moves, finer and finer once all is at rest. */
export class Frames {
  private readonly parts: Part[] = []
  private frame = 0
  private drawnAt = 0
  private isOutdated = false
  private wasMoving = false
  private isHurried = false
  /** Pixels per CSS pixel while the view moves. */
  private ratio = 1
  private average?: Average
  private isHeld = false
  private isAtRest = false
  /** Whether only the light has changed, so that it fades in. */
  private isRelit = false
  /** The share of the new light that is still missing, from 1 to 0. */
  private fade?: { left: number; drawnAt?: number }
  private freeSince = 0
  movedAt = 0
  /** Resolves when the scene is free again: it is lent to one user at a time. */
  private lent: Promise<unknown> = Promise.resolve()
  private isLent = false
  isCovered = false
  /** Whether the view was uncovered and has not come to rest since. */
  private isNew = false

  constructor(
    private readonly element: HTMLElement,
    private readonly host: ViewHost,
    private readonly stage: Stage,
    private readonly house: House,
    private readonly eye: Eye,
  ) {}

  /** From now on this takes part in every frame. */
  add(part: Part) {
    this.parts.push(part)
  }

  /** Something looks different now: the next frame shows it. */
  changed() {
    this.isOutdated = true
    this.forget()
    this.schedule()
  }

  /** The light is another one. A view at rest fades over to it. */
  relit() {
    if (!this.isAtRest) return this.changed()
    this.forget()
    this.isRelit = true
    this.schedule()
  }

  /** The app moves the camera step by step. */
  moved() {
    this.movedAt = this.freeSince = performance.now()
    this.changed()
  }

  /** A finger is down: until it lifts, nothing is refined. */
  hold() {
    this.isHeld = true
  }
  free() {
    this.isHeld = false
    this.freeSince = performance.now()
    this.schedule()
  }

  /** Hides the view until its first picture is complete: a visible canvas would hold up the page until then. */
  cover() {
    this.isCovered = true
    this.element.style.visibility = 'hidden'
  }
  /** Most of a first picture's time goes into its shaders: they are made while plan, products and textures arrive. */
  rehearse() {
    this.isOutdated = false
    this.eye.hurry()
    this.house.lookFrom(this.eye)
    this.makeShaders(this.eye)
  }
  /** Shows the view, complete and with the camera at its goal. */
  uncover() {
    if (!this.isCovered) return
    this.isCovered = false
    this.element.style.visibility = ''
    this.eye.hurry()
    this.house.lookFrom(this.eye)
    this.isNew = true
    this.changed()
  }

  /** Lends the scene out for pictures from elsewhere. The view waits meanwhile, and goes on where it was. */
  lend<T>(work: () => Promise<T>): Promise<T> {
    const turn = this.lent.then(async () => {
      this.isLent = true
      this.forget()
      try {
        return await work()
      } finally {
        this.isLent = false
        this.house.lookFrom(this.eye)
        // Drawn before the browser shows the canvas, or the lent picture would flash up.
        this.drawMoving()
        this.changed()
      }
    })
    this.lent = turn.catch(() => undefined)
    return turn
  }

  dispose() {
    cancelAnimationFrame(this.frame)
    this.forget()
    for (const part of this.parts) part.dispose?.()
  }

  private forget() {
    this.average?.dispose()
    this.average = undefined
    this.fade = undefined
  }

  private schedule() {
    if (!this.frame && !this.isLent) this.frame = requestAnimationFrame(time => this.tick(time))
  }

  private tick(time: number) {
    this.frame = 0
    // Another view is shown; this one is resized when it comes back.
    if (!this.element.isConnected || this.isLent) return
    if (this.isCovered) {
      if (this.isOutdated) this.rehearse()
      return
    }
    const since = time - this.drawnAt
    this.drawnAt = time
    const seconds = Math.min(0.05, since / 1000)
    const isMoving = this.eye.advance(seconds, time)
    if (isMoving) this.host.cameraChanged()
    const isGivingWay = this.house.giveWay(this.eye, seconds)
    const hasMore = this.parts.filter(part => part.advance?.(seconds, time)).length > 0
    if (!isMoving && !isGivingWay && !hasMore && !this.isOutdated) {
      this.wasMoving = false
      this.rest(time)
      return
    }
    const isInMotion = isMoving || this.isHeld || time - this.movedAt < longestStep
    // A texture that has come in can wait until the graphics chip is free, else the page would wait for it.
    if (!isInMotion && !this.isNew && !this.stage.isReady) return this.changed()
    this.tell(false)
    if (this.wasMoving && isInMotion) this.adapt(since)
    // One quick frame among slow ones has no time for shadows either.
    this.isHurried = this.wasMoving && isInMotion && this.ratio < 1
    this.wasMoving = isInMotion
    this.drawMoving()
    this.changed()
    this.isOutdated = false
  }

  private rest(time: number) {
    if (this.isNew) this.freeSince = time + firstLook
    this.isNew = false
    if (this.isHeld) {
      // Shadows that a hurried frame left out are drawn now.
      if (this.isHurried) this.drawPlain(this.ratio)
      this.isHurried = false
    } else if (time - this.freeSince < pause || !this.stage.isReady) this.schedule()
    else if (this.stage.isSoftware && !this.hasTime) this.finish()
    else this.refine()
  }

  /** Without a graphics chip, refining plain light takes longer than baking it. */
  private get hasTime(): boolean {
    return navigator.hardwareConcurrency > fewProcessors && !this.parts.some(part => part.awaitsLight)
  }

  /** Draws one more plain frame when the last one was coarse or hurried. */
  private finish() {
    if (this.isHurried || this.ratio < this.finest) this.drawPlain(this.finest)
    this.isHurried = false
    this.tell(true)
  }

  /** The shaders of plain frames. */
  private makeShaders(sight: Sight) {
    this.house.prepare(sight, this.eye.size.height, 'plain')
    this.stage.rehearse(sight.camera)
  }

  /**
   * A complete picture leaves time to try the way down to eye height on a single pixel. Else the page would stand still on
   * its first frames. Each part has a frame of its own, so that a finger hardly feels it.
   */
  private readonly rehearsals = [
    // Its end is chosen.
    () => void this.eye.onFoot.start(),
    // Walls fade in.
    () =>
      this.tryBelow(below => {
        this.house.giveWay(below, 0.1)
        this.makeShaders(this.eye)
      }),
    // A garden grows behind the windows.
    () => this.tryBelow(below => this.house.lookFrom(below)),
    // Ceilings close.
    () =>
      this.tryBelow(below => {
        this.house.lookFrom(below)
        this.makeShaders(below)
      }),
  ]

  /** Leaves the house as it was: a finger may come down before the next part. */
  private tryBelow(part: (below: Sight) => void) {
    const { eye, house } = this
    const end = eye.onFoot.start()
    const camera = eye.camera.clone()
    camera.position.copy(toScene(end.eye))
    camera.lookAt(toScene(end.sight))
    part({ camera, isInside: true, seesThroughWalls: false })
    house.lookFrom(eye)
    house.prepare(eye, eye.size.height, 'fine')
    // Brings back the shadows. Drawn with the next frame, it covers the pixel.
    this.average?.add(eye.camera)
  }

  private rehearseWalk() {
    const rehearse = this.eye.mode === 'space' && this.rehearsals.shift()
    if (!rehearse) return
    rehearse()
    this.schedule()
  }

  private drawMoving() {
    this.drawPlain(this.ratio, this.isHurried)
  }

  private drawPlain(ratio: number, isHurried = false) {
    const { width, height } = this.eye.size
    this.stage.resize(width, height, ratio)
    this.house.prepare(this.eye, height, 'plain', { ratio })
    this.stage.draw(this.eye.camera, isHurried)
    this.drawOver()
  }

  /** The picture at rest is the average of many, each laid over the one before. */
  private refine() {
    const { camera, size, mode } = this.eye
    const ratio = this.finest
    if (this.isRelit) {
      this.isRelit = false
      this.fade = { left: 1 }
      // The next movement would wait for them.
      this.makeShaders(this.eye)
      return this.schedule()
    }
    if (!this.average) {
      this.average = new Average(this.stage, Math.round(size.width * ratio), Math.round(size.height * ratio))
      // New light fades in over the picture that is there.
      if (!this.fade) this.drawPlain(ratio)
      this.house.prepare(this.eye, size.height, 'fine')
      this.tell(true)
      return this.schedule()
    }
    const samples = this.house.lights.has(this.eye.isInside) ? samplesWhenLit : samplesAtRest[mode]
    if (this.average.count >= samples && this.average.isShown && !this.fade?.left) return this.rehearseWalk()
    if (this.average.count < samples) this.average.add(camera)
    const { count } = this.average
    // Coarse at first: it fades in over the plain frame.
    const opacity = count < 4 ? 0 : this.fade?.left ? this.nextOf(this.fade) : count < 12 ? 0.4 : 1
    if (opacity) {
      this.average.draw(opacity)
      this.drawOver()
    }
    this.schedule()
  }

  /** How strongly the new light is laid over what there is of it already. */
  private nextOf(fade: NonNullable<Frames['fade']>): number {
    const now = performance.now()
    const { left, drawnAt = now } = fade
    fade.drawnAt = drawnAt
    // A weaker layer would be lost in rounding, so it waits until 60 ms have passed. After a pause of the page the fade
    // goes on without a jump.
    if (now - drawnAt < 60) return 0
    const step = Math.min(left, Math.min(now - drawnAt, longestStep) / fadeTime)
    Object.assign(fade, { left: left - step, drawnAt: now })
    return step / left
  }

  private tell(isAtRest: boolean) {
    if (!isAtRest && !this.isAtRest) return
    this.isAtRest = isAtRest
    for (const part of this.parts) part.rest?.(isAtRest)
  }

  private drawOver() {
    for (const part of this.parts) part.drawOver?.(this.eye.camera)
  }

  /** A finger waits for the frame that is being drawn: without a graphics chip, fine pixels would take seconds. */
  private get finest(): number {
    return Math.min(this.eye.size.ratio, this.stage.isSoftware ? 1 : 2)
  }

  private adapt(ms: number) {
    for (const part of this.parts) part.paced?.(ms, this.ratio)
    if (ms > slowFrame) this.ratio = Math.max(0.5, this.ratio * 0.93)
    else if (ms < quickFrame) this.ratio = Math.min(this.finest, this.ratio * 1.02)
  }
}
