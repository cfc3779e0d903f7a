import { MathUtils, Vector3, type Box3, type PerspectiveCamera } from 'three'

/** Where the camera turns around: a point of the floor, how far from it, and from which side. */
export interface Stand {
  target: Vector3
  distance: number
  /** 0 looks up the plan, growing as the camera walks around counter-clockwise. */
  azimuth: number
  /** From straight above: 0 to nearly level. */
  polar: number
}

const steepest = 0.02
const flattest = 1.42

/** Turns, moves and nears the view around the plan, and lets it run on when a finger lets go. */
export class Orbit {
  stand: Stand = { target: new Vector3(), distance: 14, azimuth: 0.5, polar: 0.85 }
  private speed = { azimuth: 0, polar: 0, x: 0, z: 0, zoom: 0 }
  private bounds?: Box3

  /** `free` is the part of the view that the plan is fitted into. */
  fit(bounds: Box3, camera: PerspectiveCamera, free = 0.9): Stand {
    this.bounds = bounds
    const target = bounds.getCenter(new Vector3()).setY(0)
    const size = bounds.getSize(new Vector3())
    const { azimuth, polar } = this.stand
    // A long plan lies along a narrow view.
    const turned = camera.aspect < 1 === size.x < size.z ? azimuth : azimuth + Math.PI / 2
    const stand: Stand = { target, distance: 1, azimuth: turned, polar }
    stand.distance = this.distanceFor(bounds, stand, camera) / free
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
    const distance = MathUtils.clamp(stand.distance / factor, 1.2, 140)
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
      target, distance: from.length(), azimuth: Math.atan2(from.x, from.z),
      polar: MathUtils.clamp(Math.acos(MathUtils.clamp(from.y / (from.length() || 1), -1, 1)), steepest, flattest),
    }
  }

  private distanceFor(bounds: Box3, stand: Stand, camera: PerspectiveCamera): number {
    const halfHeight = Math.tan(MathUtils.degToRad(camera.fov / 2))
    const halfWidth = halfHeight * camera.aspect
    const back = eyeOf({ ...stand, distance: 1 }).sub(stand.target)
    const right = new Vector3(Math.cos(stand.azimuth), 0, -Math.sin(stand.azimuth))
    const up = back.clone().cross(right)
    let distance = 3
    for (const x of [bounds.min.x, bounds.max.x]) {
      for (const y of [0, bounds.max.y]) {
        for (const z of [bounds.min.z, bounds.max.z]) {
          const corner = new Vector3(x, y, z).sub(stand.target)
          const near = corner.dot(back)
          distance = Math.max(distance, near + Math.abs(corner.dot(right)) / halfWidth, near + Math.abs(corner.dot(up)) / halfHeight)
        }
      }
    }
    return distance
  }
}

export const eyeOf = ({ target, distance, azimuth, polar }: Stand) => new Vector3().setFromSphericalCoords(distance, polar, azimuth).add(target)
