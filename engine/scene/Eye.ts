import { MathUtils, PerspectiveCamera, Plane, Raycaster, Vector2, Vector3 } from 'three'

import { FromAbove } from './FromAbove'
import type { Spot } from '../Gestures'
import type { House } from './House'
import { OnFoot } from './OnFoot'
import type { Stance } from './Stance'
import { fovOfLens } from './fovWithin'
import { touchLayer } from './layers'
import type { Sight } from './parts'
import { toPlan } from './points'
import { between, type Way } from './viewOf'
import type { Viewpoint } from '../plan/types'

/**
 * The farthest distance at which the floor is looked for (m): near the horizon one pixel of it would be a kilometre.
 */
const farthestFloor = 500
const floor = new Plane(new Vector3(0, 1, 0), 0)

interface Glide {
  from: Viewpoint
  to: Viewpoint
  began: number
  ms: number
  way: Way
  /** How far ahead lies what is looked at by now (m): whoever turns back halfway goes around that. */
  reach: number
  /** The lens with which it began: a sudden change would look like a jump. */
  fov: number
  done: () => void
}

/** The camera that the user moves: around the plan ('space'), or through it at eye height ('walk'). */
export class Eye implements Sight {
  readonly camera = new PerspectiveCamera(42, 1, 0.08, 900)
  isInside = false
  /** The size of the view in CSS pixels. */
  size = { width: 1, height: 1, ratio: 1 }
  mode: 'space' | 'walk' = 'space'
  /** The shape of the studio's frame over the view, width over height. */
  frame?: number
  readonly onFoot: OnFoot
  readonly fromAbove: FromAbove
  private glide?: Glide

  constructor(private readonly house: House) {
    this.onFoot = new OnFoot(this, house)
    this.fromAbove = new FromAbove(this, house)
  }

  get stance(): Stance {
    return this.mode === 'space' ? this.fromAbove : this.onFoot
  }
  /** On the way up all walls stand: those that gave way to a camera there might not come back. */
  get seesThroughWalls() {
    return this.mode === 'space' && this.glide?.way !== 'overTheWalls'
  }

  resize(width: number, height: number, ratio: number) {
    this.size = { width: Math.max(1, width), height: Math.max(1, height), ratio }
    const wasNarrow = this.camera.aspect < 1
    this.camera.aspect = this.size.width / this.size.height
    this.camera.updateProjectionMatrix()
    if (this.glide) return
    if (wasNarrow !== this.camera.aspect < 1 && this.mode === 'space') this.settle()
    else this.focus(this.fov)
  }

  // ---- Going somewhere ----

  viewpoint(): Viewpoint {
    const { position } = this.camera
    const sight = this.camera.getWorldDirection(new Vector3()).multiplyScalar(this.reach).add(position)
    return { eye: toPlan(position), sight: toPlan(sight) }
  }

  private get reach(): number {
    return (this.glide ?? (this.isInside ? this.onFoot : this.fromAbove)).reach
  }

  /** Where the camera is on its way to, or stands. */
  get goal(): Viewpoint {
    return this.glide?.to ?? this.viewpoint()
  }

  goTo(to: Viewpoint, ms: number): Promise<void> {
    this.glide?.done()
    this.stance.stop()
    return new Promise(done => {
      const isWalking = this.mode === 'walk'
      const way = isWalking !== this.isInside ? 'overTheWalls' : isWalking ? 'onTheSpot' : 'around'
      const { reach, camera } = this
      this.glide = { from: this.viewpoint(), to, way, reach, fov: camera.fov, began: performance.now(), ms, done }
      if (ms <= 0) this.advance(0, performance.now())
    })
  }

  setMode(mode: Eye['mode'], isStraight = false, isFramed = false) {
    const { fromAbove } = this
    const isSame = this.mode === mode && (mode === 'walk' || fromAbove.isStraight === isStraight)
    // A view that the user chose stays when the studio opens over it.
    const isOtherFrame = fromAbove.isFramed !== isFramed
    const isFittedAgain = mode === 'space' && fromAbove.isWhole && (isOtherFrame || fromAbove.isOutgrown)
    fromAbove.isFramed = isFramed
    if (isSame && !isFittedAgain) return
    const { subject } = this.stance
    this.mode = mode
    this.fromAbove.isStraight = isStraight
    if (this.house.level) void this.goTo(this.stance.start(subject), 1000)
  }

  /** Jumps to where the view begins. */
  settle() {
    void this.goTo(this.stance.start(), 0)
  }

  halt() {
    this.stance.stop()
    this.arrive()
  }

  /** Ends a glide at once, at its goal. */
  hurry() {
    if (!this.glide) return
    this.glide.ms = 0
    this.advance(0, performance.now())
  }

  /** Moves the camera on; false when it stands. */
  advance(seconds: number, time: number): boolean {
    const { glide } = this
    let isMoving = true
    let { fov } = this
    if (glide) {
      const t = glide.ms > 0 ? MathUtils.clamp((time - glide.began) / glide.ms, 0, 1) : 1
      const eased = MathUtils.smootherstep(t, 0, 1)
      const { eye, sight } = between(glide.from, glide.to, eased, glide.way)
      this.camera.position.copy(eye)
      this.camera.lookAt(sight)
      glide.reach = eye.distanceTo(sight)
      fov = MathUtils.lerp(glide.fov, fov, eased)
      if (t === 1) this.arrive()
    } else isMoving = this.stance.run(seconds)
    this.focus(fov)
    // Before the next frame is drawn, others ask where on the screen a thing lies.
    this.camera.updateMatrixWorld()
    return isMoving
  }

  private arrive() {
    const { glide } = this
    if (!glide) return
    this.glide = undefined
    this.stance.takeOver({ eye: toPlan(this.camera.position), sight: glide.to.sight })
    glide.done()
  }

  private get fov(): number {
    return this.mode === 'walk' ? fovOfLens(this.onFoot.fov, this.camera.aspect, this.frame) : this.fromAbove.fov
  }

  /** Sets the lens, and the nearest visible distance for the camera's height. */
  private focus(fov: number) {
    const { camera, mode } = this
    const ceiling = (this.house.level?.height ?? 2500) / 1000
    this.isInside = mode === 'walk' && camera.position.y < ceiling
    const near = nearOf(camera.position.y, this.isInside)
    if (Math.abs(fov - camera.fov) < 0.01 && Math.abs(near / camera.near - 1) < 0.2) return
    Object.assign(camera, { fov, near })
    camera.updateProjectionMatrix()
  }

  // ---- What the camera sees ----

  rayAt({ x, y }: Spot): Raycaster {
    const ray = new Raycaster()
    ray.layers.enable(touchLayer)
    this.camera.updateMatrixWorld()
    ray.setFromCamera(new Vector2((x / this.size.width) * 2 - 1, 1 - (y / this.size.height) * 2), this.camera)
    return ray
  }

  onFloor(at: Spot, plane = floor): Vector3 | undefined {
    const { ray } = this.rayAt(at)
    const found = ray.intersectPlane(plane, new Vector3())
    return found && found.distanceTo(ray.origin) < farthestFloor ? found : undefined
  }

  /** The point of the floor in the middle of the view, in mm. */
  centre(): { x: number; y: number } {
    const middle = { x: this.size.width / 2, y: this.size.height / 2 }
    const at = this.onFloor(middle) ?? this.house.bounds.getCenter(new Vector3())
    const { x, z } = this.camera.position
    // At eye height the middle of the view may lie rooms away.
    const share = this.mode === 'walk' ? Math.min(1, 2 / Math.max(0.01, Math.hypot(at.x - x, at.z - z))) : 1
    return { x: MathUtils.lerp(x, at.x, share) * 1000, y: MathUtils.lerp(z, at.z, share) * 1000 }
  }

  isPlanInView(): boolean {
    const { bounds } = this.house
    if (this.mode === 'walk' || bounds.isEmpty()) return true
    const middle = bounds.getCenter(new Vector3()).setY(0).project(this.camera)
    const size = bounds.getSize(new Vector3()).length() / this.stance.reach
    return Math.abs(middle.x) < 1 && Math.abs(middle.y) < 1 && size > 0.15
  }
}

/**
 * The nearest distance that is drawn. It grows with the camera's height, since floors and the ground below them could
 * not be told apart otherwise.
 */
export const nearOf = (height: number, isInside: boolean) => (isInside ? 0.06 : MathUtils.clamp(height / 20, 0.06, 3))
