/*
 * Turns gestures, wheel and steering into moves of an orbiting camera. Input changes the orbit's
 * stand or the speed it runs on with, and the camera follows only in apply, which run, pinch and
 * takeOver call. After turn, wheel or steer the picture therefore waits for the next run.
 */
import type { Eye } from './Eye'
import type { Spot } from './Gestures'
import type { House } from './House'
import { eyeOf, Orbit } from './Orbit'
import type { Stance, Steering } from './Stance'
import { toPlan, toScene } from './points'
import type { Viewpoint } from '../model/types'

/** The plan turns under the finger, its roof off. */
export class FromAbove implements Stance {
  readonly fov = 42
  private readonly orbit = new Orbit()

  constructor(
    private readonly eye: Eye,
    private readonly house: House,
  ) {}

  get reach() {
    return this.orbit.stand.distance
  }

  /** The whole plan, or the room that is shown alone. */
  start(): Viewpoint {
    const stand = this.orbit.fit(this.house.shape, this.eye.camera.aspect, this.fov)
    return { eye: toPlan(eyeOf(stand)), sight: toPlan(stand.target) }
  }

  takeOver({ eye, sight }: Viewpoint) {
    this.orbit.takeOver(toScene(eye), toScene(sight))
    this.apply()
  }

  turn(dx: number, dy: number) {
    this.orbit.turn(dx * this.turnPerPixel, dy * this.turnPerPixel)
  }

  /** What the fingers are on stays under them. */
  pinch(from: Spot, to: Spot, spread: number, twist: number) {
    // Taken before zoom and twist move the view. The first apply below is needed so that the
    // second reading sees the new camera, and the shift then closes the gap between both points.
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
    if (fingers === 1) {
      this.orbit.throw({ azimuth: speed.x * this.turnPerPixel, polar: speed.y * this.turnPerPixel })
      return
    }
    const middle = { x: this.eye.size.width / 2, y: this.eye.size.height / 2 }
    const from = this.eye.onFloor(middle)
    // Measures the floor passed in a fiftieth of a second, then scales back to metres per second.
    // A middle that misses the floor throws nothing.
    const to = this.eye.onFloor({ x: middle.x + speed.x / 50, y: middle.y + speed.y / 50 })
    if (from && to) this.orbit.throw({ x: (from.x - to.x) * 50, z: (from.z - to.z) * 50 })
  }

  steer({ forward, right, turn }: Steering, seconds: number) {
    this.orbit.turn((turn + right) * 1.6 * seconds, 0)
    this.orbit.zoom(Math.exp(forward * 1.2 * seconds))
  }

  run(seconds: number): boolean {
    const isMoving = this.orbit.run(seconds)
    // Also needed when the orbit stands, since a turn or wheel may have changed it.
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
    // At 700 pixels or more, a drag of 100 turns by about 0.51 radians.
    return 3.6 / Math.min(700, Math.max(width, height))
  }
}
