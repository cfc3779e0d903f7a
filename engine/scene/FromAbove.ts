import type { Eye } from './Eye'
import type { Spot } from '../Gestures'
import type { House } from './House'
import { eyeOf, Orbit, type Stand } from './Orbit'
import type { Stance, Steering } from './Stance'
import { barsOver, type Margins } from '../freeArea'
import { toPlan, toScene } from './points'
import type { P } from '../plan/geometry'
import type { Viewpoint } from '../plan/types'

/** Width over height. */
const WIDEST_FRAME = 16 / 9

/** The view from above the house, without its roof: the plan turns under the finger. */
export class FromAbove implements Stance {
  readonly fov = 42
  /** Whether the view looks straight down, as on a drawing: then the finger moves the plan instead of turning it. */
  isStraight = false
  /** Whether the studio's frame lies over the view: then the plan is fitted into the widest one. */
  isFramed = false
  /** The height of the view's upper part that is off the screen, in pixels. */
  hidden = 0
  private readonly orbit = new Orbit()
  private begun?: Stand
  /** The outline for which the view of the whole was last laid out. */
  private fitted?: House['shape']

  constructor(
    private readonly eye: Eye,
    private readonly house: House,
  ) {}

  get reach() {
    return this.orbit.stand.distance
  }

  /** The whole plan, or the room that is shown alone. */
  start(): Viewpoint {
    const { width, height } = this.eye.size
    this.fitted = this.house.shape
    this.begun = this.fill(width / height, this.margins)
    return viewOf(this.begun)
  }

  /** The view of the whole, from a side that the user chose. */
  wholeFrom(azimuth: number): Viewpoint {
    const { aspect } = this.eye.camera
    this.fitted = this.house.shape
    this.begun = this.orbit.fit(this.house.shape, { aspect, fov: this.fov, margins: this.margins, azimuth })
    return viewOf(this.begun)
  }

  private get margins(): Margins {
    const { width, height } = this.eye.size
    const bars = barsOver(width, height, this.hidden)
    const beside = this.isFramed ? Math.max(0, (1 - width / height / WIDEST_FRAME) / 2) + 0.01 : 0
    return {
      side: bars.side / width,
      top: Math.max(beside, bars.top / height),
      bottom: Math.max(beside, bars.bottom / height),
    }
  }

  /** As `start`, for a picture with a shape of its own. */
  whole(aspect: number): Viewpoint {
    return viewOf(this.fill(aspect))
  }

  /** Whether the plan still shows as a whole: nobody has turned or moved it since. */
  get isWhole(): boolean {
    return !!this.begun && eyeOf(this.begun).distanceTo(toScene(this.eye.goal.eye)) < 0.01
  }

  /** Whether walls have changed since. */
  get isOutgrown(): boolean {
    return this.fitted !== this.house.shape
  }

  /** The place that the user has come near to. */
  get subject(): P | undefined {
    const { target, distance } = this.orbit.stand
    return this.begun && distance < this.begun.distance * 0.6 ? [target.x * 1000, target.z * 1000] : undefined
  }

  /** A long house lies along the longer side of the view, if it is much larger then. */
  private fill(aspect: number, margins?: Margins): Stand {
    const azimuth = this.isStraight ? 0 : aspect < 1 ? 0.14 : 0.32
    const polar = this.isStraight ? 0 : undefined
    const [straight, turned] = [azimuth, azimuth - Math.PI / 2].map(azimuth =>
      this.orbit.fit(this.house.shape, { aspect, fov: this.fov, margins, azimuth, polar }),
    )
    return turned.distance < straight.distance * 0.8 ? turned : straight
  }

  takeOver({ eye, sight }: Viewpoint) {
    this.orbit.takeOver(toScene(eye), toScene(sight))
    this.apply()
  }

  turn(dx: number, dy: number) {
    const { width, height } = this.eye.size
    const from = { x: width / 2, y: height / 2 }
    if (this.isStraight) this.pinch(from, { x: from.x + dx, y: from.y + dy }, 1, 0)
    else this.orbit.turn(dx * this.turnPerPixel, dy * this.turnPerPixel)
  }

  /** Keeps the points under the fingers. */
  pinch(from: Spot, to: Spot, spread: number, twist: number) {
    const before = this.eye.onFloor(from)
    this.orbit.zoom(spread, before)
    this.orbit.stand.azimuth += twist
    this.apply()
    const after = this.eye.onFloor(to)
    if (before && after) this.orbit.shift(before.x - after.x, before.z - after.z)
    this.apply()
  }

  wheel(at: Spot, amount: number) {
    this.orbit.zoom(Math.exp(-amount * 0.0014), this.eye.onFloor(at))
  }

  letGo(speed: Spot, fingers: 1 | 2) {
    if (fingers === 1 && !this.isStraight) {
      this.orbit.throw({ azimuth: speed.x * this.turnPerPixel, polar: speed.y * this.turnPerPixel })
      return
    }
    const middle = { x: this.eye.size.width / 2, y: this.eye.size.height / 2 }
    const from = this.eye.onFloor(middle)
    const to = this.eye.onFloor({ x: middle.x + speed.x / 50, y: middle.y + speed.y / 50 })
    if (from && to) this.orbit.throw({ x: (from.x - to.x) * 50, z: (from.z - to.z) * 50 })
  }

  steer({ forward, right, turn }: Steering, seconds: number) {
    this.orbit.turn((turn + right) * 1.6 * seconds, 0)
    this.orbit.zoom(Math.exp(forward * 1.2 * seconds))
  }

  run(seconds: number): boolean {
    const isMoving = this.orbit.run(seconds)
    this.apply()
    return isMoving
  }

  stop() {
    this.orbit.stop()
  }

  private apply() {
    this.orbit.apply(this.eye.camera)
    this.eye.camera.updateMatrixWorld()
  }

  private get turnPerPixel() {
    const { width, height } = this.eye.size
    return 3.6 / Math.min(700, Math.max(width, height))
  }
}

const viewOf = (stand: Stand): Viewpoint => ({ eye: toPlan(eyeOf(stand)), sight: toPlan(stand.target) })
