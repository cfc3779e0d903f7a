import { Box3, MathUtils, Vector3, type PerspectiveCamera } from 'three'

import type { Margins } from '../freeArea'

/** The camera's position around the plan: the point of the floor that it turns around, its distance, and its side. */
export interface Stand {
  target: Vector3
  distance: number
  /** The direction from which it looks: 0 looks up the plan; it grows as the camera goes around counter-clockwise. */
  azimuth: number
  /** The angle from straight above: 0 to nearly level. */
  polar: number
}

/** How a picture of the whole is laid out. */
export interface Framing {
  aspect: number
  /** Vertical, degrees. */
  fov: number
  /** The margins as parts of the view. */
  margins?: Margins
  azimuth?: number
  polar?: number
}

const narrow: Margins = { side: 0.04, top: 0.04, bottom: 0.04 }
const steepest = 0.02
const flattest = 1.42
/** A house of 60 m just fills a phone from here (m). */
const farthest = 300

/** Turns, moves and nears the view around the plan, and lets it run on when a finger lets go. */
export class Orbit {
  stand: Stand = { target: new Vector3(), distance: 14, azimuth: 0.32, polar: 0.8 }
  private speed = { azimuth: 0, polar: 0, x: 0, z: 0, zoom: 0 }
  private bounds?: Box3

  /**
   * The nearest stand from which all points are seen between the margins. The camera may still have another lens, on
   * its way up from eye height.
   */
  fit(
    points: readonly Vector3[],
    // A tall view looks more from above.
    { aspect, fov, margins = narrow, azimuth = this.stand.azimuth, polar = aspect < 1 ? 0.62 : 0.82 }: Framing,
  ): Stand {
    const bounds = new Box3().setFromPoints([...points])
    this.bounds = bounds
    const stand: Stand = {
      target: bounds.getCenter(new Vector3()).setY(0),
      // From nearer than this, some of a large house would lie behind the camera.
      distance: 3 * bounds.getSize(new Vector3()).length(),
      azimuth,
      polar: Math.max(steepest, polar),
    }
    for (let round = 0; round < 8; round++) nearTo(stand, points, { aspect, fov, margins })
    return stand
  }

  turn(x: number, y: number) {
    this.stand.azimuth -= x
    this.stand.polar = MathUtils.clamp(this.stand.polar - y, steepest, flattest)
  }

  /** Moves the view over the floor, in metres of the plan. */
  shift(x: number, z: number) {
    const { target } = this.stand
    target.x += x
    target.z += z
    // The plan can't be lost: its middle stays within reach.
    if (this.bounds) target.clamp(this.bounds.min.clone().addScalar(-4), this.bounds.max.clone().addScalar(4))
    target.y = Math.max(0, target.y)
  }

  /** Nearer or farther, while `about` stays where it is on the screen. */
  zoom(factor: number, about?: { x: number; z: number }) {
    const { stand } = this
    const distance = MathUtils.clamp(stand.distance / factor, 1.2, farthest)
    const share = 1 - distance / stand.distance
    stand.distance = distance
    if (about) this.shift((about.x - stand.target.x) * share, (about.z - stand.target.z) * share)
  }

  /** The finger let go at this speed, per second. */
  throw(speed: Partial<Orbit['speed']>) {
    this.speed = { azimuth: 0, polar: 0, x: 0, z: 0, zoom: 0, ...speed }
  }

  stop() {
    this.throw({})
  }

  /** Runs on, slower and slower; false when it stands. */
  run(seconds: number): boolean {
    const { speed } = this
    const isTurning = Math.hypot(speed.azimuth, speed.polar) > 0.02
    const isShifting = Math.hypot(speed.x, speed.z) > 0.01 * this.stand.distance
    const isZooming = Math.abs(speed.zoom) > 0.02
    if (!isTurning && !isShifting && !isZooming) {
      this.stop()
      return false
    }
    this.turn(speed.azimuth * seconds, speed.polar * seconds)
    this.shift(speed.x * seconds, speed.z * seconds)
    if (speed.zoom) this.zoom(Math.exp(speed.zoom * seconds))
    const slowed = Math.exp(-4.5 * seconds)
    for (const key of Object.keys(speed) as (keyof typeof speed)[]) speed[key] *= slowed
    return true
  }

  apply(camera: PerspectiveCamera) {
    camera.position.copy(eyeOf(this.stand))
    camera.up.set(0, 1, 0)
    camera.lookAt(this.stand.target)
  }

  /** Takes over a view that was reached in another way. */
  takeOver(eye: Vector3, sight: Vector3) {
    const away = eye.clone().sub(sight)
    // Look on to the floor, so that fingers move what they touch.
    const reach = away.y > 0.2 ? eye.y / away.y : 1
    const target = eye.clone().addScaledVector(away, -reach)
    target.y = Math.max(0, target.y)
    const from = eye.clone().sub(target)
    this.stand = {
      target,
      distance: from.length(),
      azimuth: Math.atan2(from.x, from.z),
      polar: MathUtils.clamp(Math.acos(MathUtils.clamp(from.y / (from.length() || 1), -1, 1)), steepest, flattest),
    }
  }
}

/** Moves a stand so that the points fill what the margins leave free, and lie in its middle. */
function nearTo(
  stand: Stand,
  points: readonly Vector3[],
  { aspect, fov, margins }: Required<Omit<Framing, 'azimuth' | 'polar'>>,
) {
  const up = Math.tan(MathUtils.degToRad(fov / 2))
  const eye = eyeOf(stand)
  const back = eye.clone().sub(stand.target).normalize()
  const right = new Vector3(Math.cos(stand.azimuth), 0, -Math.sin(stand.azimuth))
  const above = back.clone().cross(right)
  const seen = { left: Infinity, right: -Infinity, bottom: Infinity, top: -Infinity }
  for (const point of points) {
    const corner = point.clone().sub(eye)
    const away = Math.max(0.1, -corner.dot(back))
    const [x, y] = [corner.dot(right) / away / aspect / up, corner.dot(above) / away / up]
    Object.assign(seen, {
      left: Math.min(seen.left, x),
      right: Math.max(seen.right, x),
      bottom: Math.min(seen.bottom, y),
      top: Math.max(seen.top, y),
    })
  }
  const ahead = new Vector3(-Math.sin(stand.azimuth), 0, -Math.cos(stand.azimuth))
  const [x, y] = [(seen.left + seen.right) / 2, (seen.top + seen.bottom) / 2 + margins.top - margins.bottom]
  stand.target.addScaledVector(right, x * stand.distance * up * aspect)
  stand.target.addScaledVector(ahead, (y * stand.distance * up) / Math.max(0.3, Math.cos(stand.polar)))
  const width = (seen.right - seen.left) / 2 / (1 - 2 * margins.side)
  const height = (seen.top - seen.bottom) / 2 / (1 - margins.top - margins.bottom)
  stand.distance = Math.max(3, stand.distance * Math.max(width, height))
}

export const eyeOf = ({ target, distance, azimuth, polar }: Stand) =>
  new Vector3().setFromSphericalCoords(distance, polar, azimuth).add(target)
