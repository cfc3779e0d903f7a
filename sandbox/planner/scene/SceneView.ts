/*
 * Shows one level of a plan on a canvas, seen from above on an orbit or walked through at eye
 * height, and takes pictures of it with the same camera. Whatever alters the view ends in
 * changed(), which drops the unfinished still and asks for a frame; tick() then moves the camera
 * and the folding walls on and either draws a quick frame or adds a sample to the still. Pictures
 * borrow camera and stage through apart(), one after the other, and ticks pause meanwhile.
 * Gestures and keys move the camera here or go to the host as points on the plan. The plan counts
 * in millimetres with z up, the scene in metres with y up.
 */
import {
  Box3,
  Color,
  MathUtils,
  Mesh,
  PerspectiveCamera,
  Plane,
  Raycaster,
  Vector2,
  Vector3,
  type Group,
  type Object3D,
} from 'three'

import { isInFace, isSolid, outlineOf, roomFaces, type Face } from '../model/outline'
import { roomAt } from '../model/rooms'
import type { Doc, Item, Level, Opening, Ref, Room, Session, Thing, Vec, Viewpoint } from '../model/types'
import type { CreateView, FilmOrder, Hit, Point, SceneView, Shot, ViewHost } from '../view'
import { Around, cubeSides } from './Around'
import { Building } from './Building'
import { Furniture } from './Furniture'
import { listen, type Press, type Spot } from './Gestures'
import { eyeOf, Orbit } from './Orbit'
import { Outline } from './Outline'
import { ShadeMap } from './ShadeMap'
import { Average, Stage, type Lamp, type Window } from './Stage'
import { Surfaces } from './Surfaces'
import { Surroundings } from './Surroundings'
import { daylightOf } from './daylight'
import { touchLayer } from './layers'
import { doorsNear, unseenFrom, type Unseen } from './sight'
import { eyeHeight, obstaclesOf, viewpointsOf, walked, type Obstacle } from './walking'
import type { Finish } from '../../furniture/types'
import { directionAt, normal, placeOf, pointAt, type P } from '../model/geometry'

/**
 * So many samples go into a still before drawing stops until the next change.
 */
const samplesAtRest = { space: 32, walk: 48 }
/** The lens from above, in degrees; at eye height it is wider. */
const fovAbove = 42
/**
 * Frames of a moving view are drawn coarser when they come slower than this (ms), and finer again when there is time.
 */
const slowFrame = 30
/**
 * Between the two limits the ratio stays as it is, which keeps it from swinging to and fro.
 */
const quickFrame = 18

export const createScene: CreateView<SceneView> = host => new Scene(host)

interface Glide {
  from: Viewpoint
  to: Viewpoint
  began: number
  ms: number
  done: () => void
}

/**
 * While `isLent` is set, the camera belongs to a picture and no frame may be scheduled. `frame` is
 * 0 when no animation frame is pending, and `average` holds the still that grows while the view
 * rests.
 */
class Scene implements SceneView {
  readonly element = document.createElement('div')
  private readonly camera = new PerspectiveCamera(fovAbove, 1, 0.08, 900)
  private readonly stage = new Stage(quality => this.dress(quality))
  private readonly surfaces: Surfaces
  private readonly building: Building
  private readonly furniture: Furniture
  private readonly surroundings = new Surroundings()
  private readonly shadeMap: ShadeMap
  private readonly outline: Outline
  private readonly orbit = new Orbit()
  private readonly stopListening: () => void

  private mode: 'space' | 'walk' = 'space'
  private level?: Level
  private onlyRoom?: string
  private selection: Thing[] = []
  /**
   * Points in metres that the view from above is fitted to; `bounds` is the box around them.
   */
  private shape: Vector3[] = [new Vector3()]
  private bounds = new Box3()
  /**
   * Worked out when first needed and dropped when the level is replaced.
   */
  private obstacles?: Obstacle[]
  private size = { width: 1, height: 1, ratio: 1 }
  /**
   * Device pixels per CSS pixel for moving frames; adapt() keeps it between 0.5 and the finest
   * ratio of the screen, at most 2.
   */
  private movingRatio = 1
  private walkFov = 70
  private glide?: Glide
  /**
   * Radians per second by which the look turns on after a finger has let go at eye height.
   */
  private sightSpeed = { turn: 0, tilt: 0 }
  /**
   * The level plane a drag runs on: at the height of what was grabbed, otherwise on the floor.
   */
  private dragPlane = new Plane(new Vector3(0, 1, 0), 0)

  private frame = 0
  private drawnAt = 0
  private unseen?: Unseen
  private seenFrom?: { level: Level; room?: Room }
  /** Pictures are taken one after the other. */
  private lent: Promise<unknown> = Promise.resolve()
  private isLent = false
  private needsDraw = false
  private wasMoving = false
  private shadowsWait = false
  private shadowsAt = 0
  private average?: Average
  private readonly keys = new Set<string>()

  constructor(private readonly host: ViewHost) {
    const canvas = this.stage.renderer.domElement
    canvas.style.cssText = 'display:block;width:100%;height:100%;outline:none'
    this.element.style.cssText = 'position:absolute;inset:0;overflow:hidden'
    this.element.append(canvas)
    const finishOf = (material: Ref): Finish | undefined => {
      const finish = host.catalog.find(material)?.shape?.values.finish
      return typeof finish === 'string' ? finish : undefined
    }
    this.surfaces = new Surfaces(() => this.changed(), this.stage.isSoftware, host.look.quality > 1 ? 512 : 256)
    this.building = new Building(this.surfaces, finishOf)
    this.furniture = new Furniture(this.surfaces, host.catalog, finishOf, item => this.isGray(item))
    this.shadeMap = new ShadeMap(this.surfaces.shade)
    this.outline = new Outline(this.stage.renderer, new Color('#304ee4'))
    this.stage.scene.add(this.surroundings.group, this.building.group, this.furniture.group)
    this.stopListening = this.listen(canvas)
  }

  // ---- What the page shows ----

  show(doc: Doc, { currentLevel, singleRoom, selection }: Session) {
    const level = doc.levels.find(l => l.id === currentLevel)
    if (!level) return
    // Levels and selections are compared by identity. An edit has to arrive as a new object, or it
    // goes unnoticed here.
    const isSame = this.level === level && this.onlyRoom === singleRoom
    if (isSame && this.selection === selection) return
    // Another level or another single room gets a fresh view further down; an edit within the same
    // one leaves the camera where it is.
    const isFirst = this.level?.id !== level.id || this.onlyRoom !== singleRoom
    const old = this.level
    this.selection = selection
    this.level = level
    this.onlyRoom = singleRoom
    if (!isSame) {
      this.building.follow(level, singleRoom)
      this.furniture.follow(level, this.shownIn(level, singleRoom))
      this.shadeMap.follow(level)
      if (old?.corners !== level.corners || old.walls !== level.walls || isFirst) {
        this.shape = this.shapeOf(level)
        this.bounds = new Box3().setFromPoints(this.shape)
      }
      // Has to go before settle(): at eye height that looks for a place to stand, and it would
      // reuse the obstacles of the old level.
      this.obstacles = undefined
      if (isFirst) this.settle()
      this.light()
    }
    this.changed()
  }

  lookChanged() {
    this.furniture.forget(() => true)
    this.followAgain()
  }

  productsArrived(dbIds: ReadonlySet<string>) {
    this.furniture.forget(id => dbIds.has(id))
    const { level } = this
    // Building surfaces are covered anew only if a wall side, floor or ceiling uses one of the
    // products that came.
    const covers = level && [...level.walls.flatMap(w => w.sides), ...level.rooms.flatMap(r => [r.floor, r.ceiling])]
    if (covers?.some(s => s.material && dbIds.has(s.material.dbId))) this.building.coverAgain()
    this.followAgain()
  }

  resize(width: number, height: number, pixelRatio: number) {
    // At least one pixel each way, so that the aspect is never a division by zero.
    this.size = { width: Math.max(1, width), height: Math.max(1, height), ratio: pixelRatio }
    const wasNarrow = this.camera.aspect < 1
    this.camera.aspect = this.size.width / this.size.height
    this.camera.updateProjectionMatrix()
    // From above, the view is fitted again when it turns from upright to wide or back: 600 by 800
    // has an aspect of 0.75, 800 by 600 one of 1.33. Other sizes keep the view, and a glide under
    // way is left alone.
    if (this.level && wasNarrow !== this.camera.aspect < 1 && this.mode === 'space' && !this.glide) this.settle()
    this.changed()
  }

  dispose() {
    // First of all, so that no pending tick draws with parts that are already disposed.
    cancelAnimationFrame(this.frame)
    this.stopListening()
    for (const part of [
      this.average,
      this.building,
      this.furniture,
      this.surfaces,
      this.surroundings,
      this.outline,
      this.stage,
    ])
      part?.dispose()
    this.element.remove()
  }

  // ---- Finding things on the screen ----

  pick(x: number, y: number): Hit | undefined {
    const ray = this.rayAt({ x, y })
    const hits = ray.intersectObjects([this.building.group, this.furniture.group], true)
    // The hits come sorted from near to far. The raycaster also finds invisible objects, hence
    // isShown(); hits that belong to no thing are passed through to what lies behind.
    for (const { object, point, face } of hits) {
      if (!isShown(object)) continue
      const thing = this.furniture.thingAt(object) ?? this.building.thingAt(object, face?.materialIndex ?? 0)
      if (thing) return { thing, at: toPlan(point) }
    }
    return undefined
  }

  anchor(thing: Thing) {
    const object = this.building.meshOf(thing)?.mesh
    const box = object ? new Box3().setFromObject(object) : this.furniture.boxOf(thing.id)
    if (!box) return undefined
    const [top, bottom] = [box.max.y, box.min.y].map(y => box.getCenter(new Vector3()).setY(y))
    // In camera space things ahead have a negative z. A point behind the eye, or less than 5 cm
    // before it, would project to a place that means nothing, so there is no anchor then.
    if ([top, bottom].some(at => at.clone().applyMatrix4(this.camera.matrixWorldInverse).z > -0.05)) return undefined
    top.project(this.camera)
    bottom.project(this.camera)
    // Off to a side, wholly below or wholly above the view. A thing that reaches past the upper or
    // lower edge still counts.
    if (Math.abs(top.x) > 1 || top.y < -1 || bottom.y > 1) return undefined
    // From -1..1 with y up to CSS pixels with y down: 0.5 in a view 800 high becomes 200.
    const down = (y: number) => ((1 - y) / 2) * this.size.height
    return { x: ((top.x + 1) / 2) * this.size.width, y: down(top.y), bottom: down(bottom.y) }
  }

  centre() {
    // Where the middle of the view meets no floor nearby, the centre of the plan stands in. At eye
    // height the result stays within 2 m of the eye: floor 8 m away gives a reach of 0.25, a
    // quarter of the way.
    const at = this.onFloor({ x: this.size.width / 2, y: this.size.height / 2 }) ?? this.bounds.getCenter(new Vector3())
    const eye = this.camera.position
    // At eye height the middle of the view may lie rooms away.
    const reach = this.mode === 'walk' ? Math.min(1, 2 / Math.max(0.01, Math.hypot(at.x - eye.x, at.z - eye.z))) : 1
    return { x: MathUtils.lerp(eye.x, at.x, reach) * 1000, y: MathUtils.lerp(eye.z, at.z, reach) * 1000 }
  }

  isPlanInView(): boolean {
    if (this.mode === 'walk' || this.bounds.isEmpty()) return true
    const middle = this.bounds.getCenter(new Vector3()).setY(0).project(this.camera)
    // The plan's diagonal compared with the distance of the orbit. A diagonal of 12 m seen from
    // 100 m gives 0.12, too small to count as in view.
    const size = this.bounds.getSize(new Vector3()).length() / this.orbit.stand.distance
    return Math.abs(middle.x) < 1 && Math.abs(middle.y) < 1 && size > 0.15
  }

  // ---- The camera ----

  viewpoint(): Viewpoint {
    // The sight lies as far ahead as the orbit's distance, so that eye and sight together also
    // tell how far away the camera stands. At eye height 2 m will do.
    const sight = this.camera
      .getWorldDirection(new Vector3())
      .multiplyScalar(this.mode === 'walk' ? 2 : this.orbit.stand.distance)
      .add(this.camera.position)
    return { eye: toPlan(this.camera.position), sight: toPlan(sight) }
  }

  reframe() {
    if (this.mode === 'walk') return
    // The orbit itself isn't changed yet; it takes over when the glide ends.
    const stand = this.orbit.fit(this.shape, this.camera.aspect, fovAbove)
    void this.goTo({ eye: toPlan(eyeOf(stand)), sight: toPlan(stand.target) }, 600)
  }

  setMode(mode: 'space' | 'walk') {
    if (this.mode === mode) return
    this.mode = mode
    // Without a level the mode is just remembered, and the first show() settles the view
    // accordingly.
    if (!this.level) return
    const view = mode === 'walk' ? this.placeToStand(this.level) : this.placeAbove()
    void this.goTo(view, 1000)
  }

  goTo(view: Viewpoint, ms: number): Promise<void> {
    // Whoever waits for the old glide is released, and the new one sets out from wherever the
    // camera is now. endGlide() isn't used here, because the orbit need not take over between the
    // two.
    this.glide?.done()
    this.orbit.stop()
    this.sightSpeed = { turn: 0, tilt: 0 }
    return new Promise(resolve => {
      this.glide = { from: this.viewpoint(), to: view, began: performance.now(), ms, done: resolve }
      // No time means a jump: the camera arrives at once, without waiting for a frame.
      if (ms <= 0) this.advance(performance.now(), 0)
      this.changed()
    })
  }

  setFov(degrees: number) {
    this.walkFov = degrees
    this.changed()
  }

  walk({ forward, right, turn, tilt }: { forward: number; right: number; turn: number; tilt: number }) {
    if (!this.level) return
    this.endGlide()
    // Only the level part of the look counts, so looking down doesn't slow the walk. The limit on
    // the tilt in look() keeps this part from vanishing at eye height.
    const heading = this.camera.getWorldDirection(new Vector3()).setY(0).normalize()
    // Distances are in millimetres, and right is a quarter turn from the heading: facing -z, 100
    // to the right gives [100, 0] on the plan.
    const by: P = [heading.x * forward - heading.z * right, heading.z * forward + heading.x * right]
    if (forward || right) {
      // The step goes through walked() together with the obstacles, so the camera ends where that
      // allows. Its height stays the same.
      this.obstacles ??= obstaclesOf(this.level)
      const { x, z } = this.camera.position
      const [nextX, nextY] = walked([x * 1000, z * 1000], by, this.obstacles)
      this.camera.position.set(nextX / 1000, this.camera.position.y, nextY / 1000)
    }
    this.look(turn, tilt)
    this.changed()
  }

  picture({ width, height }: { width: number; height: number }): Promise<string> {
    return this.photograph({ view: this.viewpoint(), fov: this.camera.fov, width, height, samples: 24 })
  }

  async photograph({ width, height, samples, ...shot }: Shot): Promise<string> {
    return this.apart(shot, width / height, async camera => {
      const average = await this.averaged(camera, width, height, samples)
      this.stage.fill(width, height, () => average.draw())
      average.dispose()
      return this.stage.renderer.domElement.toDataURL('image/jpeg', 0.92)
    })
  }

  async panorama({ eye, width, samples }: { eye: Vec; width: number; samples: number }): Promise<string> {
    return this.apart({ view: { eye, sight: { ...eye, y: eye.y - 1000 } }, fov: 90 }, 1, async camera => {
      const sides: Average[] = []
      for (const { way, up } of cubeSides) {
        // Has to come before lookAt(), which reads `up` to know how the side is rolled. apart()
        // sets it upright again afterwards.
        camera.up.copy(up)
        camera.lookAt(camera.position.clone().add(way))
        sides.push(await this.averaged(camera, width / 4, width / 4, samples))
      }
      const around = new Around(sides)
      this.stage.fill(width, width / 2, () => around.draw(this.stage.renderer))
      around.dispose()
      for (const side of sides) side.dispose()
      return this.stage.renderer.domElement.toDataURL('image/jpeg', 0.9)
    })
  }

  async film(
    frames: readonly { view: Viewpoint; fov: number }[],
    { width, height, samples, each }: FilmOrder,
  ): Promise<void> {
    const [first] = frames
    // The whole film is one loan, so other pictures and the moving view wait until its last frame.
    // `each` is awaited because the next frame is drawn over the same canvas.
    await this.apart(first, width / height, async camera => {
      for (const [i, frame] of frames.entries()) {
        aim(camera, frame)
        const average = await this.averaged(camera, width, height, samples)
        this.stage.fill(width, height, () => average.draw())
        average.dispose()
        await each(this.stage.renderer.domElement, i)
      }
    })
  }

  private async averaged(camera: PerspectiveCamera, width: number, height: number, samples: number): Promise<Average> {
    camera.updateMatrixWorld()
    this.building.join()
    // From 16 samples on the furniture is chosen in photo quality. The selection plays no part in
    // a picture, hence the empty set.
    this.furniture.choose(camera, height, samples >= 16 ? 'photo' : 'fine', thing => this.isLeftOut(thing), new Set())
    const average = new Average(this.stage, width, height)
    for (let i = 0; i < samples; i++) {
      average.add(camera)
      // Fingers elsewhere on the page don't wait for the whole picture.
      if (i % 2) await new Promise(resolve => setTimeout(resolve))
    }
    return average
  }

  /** Lends the scene to another camera; the moving view waits, and goes on where it was. */
  private apart<T>(
    shot: { view: Viewpoint; fov: number },
    aspect: number,
    work: (camera: PerspectiveCamera) => Promise<T>,
  ): Promise<T> {
    // Waits for the picture before it, then for the surfaces to be painted.
    const turn = this.lent.then(async () => {
      await this.surfaces.painted()
      const { camera, isInside } = this
      // Copies, as the camera's own vectors are overwritten by the picture.
      const held = {
        position: camera.position.clone(),
        quaternion: camera.quaternion.clone(),
        fov: camera.fov,
        aspect: camera.aspect,
      }
      this.isLent = true
      // The still was gathered for the view on the screen and can't go on with another camera.
      this.average?.dispose()
      this.average = undefined
      camera.aspect = aspect
      aim(camera, shot)
      // After aim() and before light(): the light depends both on where the camera stands and on
      // whether it is below the ceiling.
      this.isInside = !!this.level && shot.view.eye.z < this.level.height
      this.light()
      this.building.foldNow(camera)
      this.lookAround()
      try {
        return await work(camera)
      } finally {
        // Cleared before changed() below, since schedule() asks for no frame while the camera is
        // lent.
        this.isLent = false
        this.isInside = isInside
        // A panorama leaves the camera rolled to its last side.
        camera.up.set(0, 1, 0)
        Object.assign(camera, { fov: held.fov, aspect: held.aspect })
        camera.position.copy(held.position)
        camera.quaternion.copy(held.quaternion)
        camera.updateProjectionMatrix()
        this.light()
        this.building.foldNow(camera)
        // In the same moment, or the picture would flash up on the screen.
        this.drawMoving()
        this.changed()
      }
    })
    // A failed picture must not block those queued behind it. The caller still gets the failure
    // through `turn`.
    this.lent = turn.catch(() => undefined)
    return turn
  }

  // ---- Frames ----

  /** Draws the next frame; an unfinished still starts anew. */
  private changed() {
    this.needsDraw = true
    this.average?.dispose()
    this.average = undefined
    this.schedule()
  }

  private schedule() {
    // At most one frame is pending, however many changes arrive before it.
    if (!this.frame && !this.isLent) this.frame = requestAnimationFrame(time => this.tick(time))
  }

  private tick(time: number) {
    // Reset first, or schedule() would refuse to ask for another frame from within this one.
    this.frame = 0
    // Another view is shown; this one is resized when it comes back.
    if (!this.element.isConnected || this.isLent) return
    const since = time - this.drawnAt
    this.drawnAt = time
    // The time since the last frame can be long after a rest. Without the limit, a key pressed
    // after 2 s of standing still would walk 3.4 m at once; with it the first step is at most 85
    // mm.
    const seconds = Math.min(0.05, since / 1000)
    const isMoving = this.advance(time, seconds)
    const folding = this.building.fold(this.camera, seconds, this.mode === 'space')
    // Shadows wait until the walls have stopped folding. They are then drawn at once if the camera
    // stands, and no more often than every 400 ms while it moves.
    this.shadowsWait ||= folding.hasSettled
    // Drawing them costs as much as a frame.
    if (this.shadowsWait && !folding.isMoving && (!isMoving || time - this.shadowsAt > 400)) {
      this.stage.shadowsChanged()
      this.shadowsWait = false
      this.shadowsAt = time
    }
    if (isMoving) this.host.cameraChanged()
    if (isMoving || folding.isMoving || folding.hasSettled || this.needsDraw) {
      // Two moving frames in a row are needed, as otherwise `since` also contains the time at rest
      // and tells nothing about speed.
      if (this.wasMoving && isMoving) this.adapt(since)
      this.wasMoving = isMoving
      // This drops the still and asks for the next tick, so that a still begins once a whole tick
      // has passed without change. It also sets `needsDraw`, which is cleared right after;
      // otherwise moving frames would go on forever.
      this.changed()
      this.needsDraw = false
      this.drawMoving()
      return
    }
    this.wasMoving = false
    this.drawAtRest()
  }

  private drawMoving() {
    this.setRatio(this.movingRatio)
    this.prepare(this.size.height, 'plain')
    this.stage.draw(this.camera)
    this.outline.draw(this.marked(), this.camera)
  }

  private drawAtRest() {
    const ratio = Math.min(this.size.ratio, 2)
    const { width, height } = this.size
    // The first tick at rest shows a sharp plain frame and makes ready for the fine samples, which
    // start with the next tick.
    if (!this.average) {
      this.average = new Average(this.stage, Math.round(width * ratio), Math.round(height * ratio))
      this.setRatio(ratio)
      this.prepare(height, 'plain')
      this.stage.draw(this.camera)
      this.outline.draw(this.marked(), this.camera)
      this.prepare(height, 'fine')
      return this.schedule()
    }
    this.average.add(this.camera)
    // Samples 1 to 3 leave the plain frame on the screen, 4 to 11 are laid over it at 0.4, and
    // from 12 on the average covers it. The outline is drawn again each time, since it would
    // vanish below.
    const { count } = this.average
    // Coarse at first: it fades in over the plain frame.
    if (count >= 4) {
      this.average.draw(count < 12 ? 0.4 : 1)
      this.outline.draw(this.marked(), this.camera)
    }
    if (count < samplesAtRest[this.mode]) this.schedule()
  }

  private prepare(height: number, quality: 'plain' | 'fine') {
    // The order matters: lookAround() opens doors and finds what is out of sight from the camera's
    // place, and choose() then asks isLeftOut(), which reads that result.
    this.camera.updateMatrixWorld()
    this.lookAround()
    this.building.join()
    this.furniture.choose(
      this.camera,
      height,
      quality,
      thing => this.isLeftOut(thing),
      new Set(this.selection.map(t => t.id)),
    )
  }

  private setRatio(ratio: number) {
    const { renderer } = this.stage
    const { width, height } = this.size
    const canvas = renderer.domElement
    // Setting the size of a canvas clears it, even to the same size, so this is skipped when
    // nothing changes. Rounding down matches what the renderer does itself.
    if (canvas.width === Math.floor(width * ratio) && canvas.height === Math.floor(height * ratio)) return
    renderer.setPixelRatio(ratio)
    // `false` leaves the canvas's style alone; it fills its element at 100%.
    renderer.setSize(width, height, false)
  }

  private adapt(ms: number) {
    const finest = Math.min(this.size.ratio, 2)
    // Coarser quickly, finer slowly: one slow frame takes a ratio of 2 down to 1.86, and it needs
    // about four quick ones to get back there.
    if (ms > slowFrame) this.movingRatio = Math.max(0.5, this.movingRatio * 0.93)
    else if (ms < quickFrame) this.movingRatio = Math.min(finest, this.movingRatio * 1.02)
  }

  /** Moves the camera on; false when it stands. */
  private advance(time: number, seconds: number): boolean {
    const { glide } = this
    if (glide) {
      // A glide without duration is at its end straight away, which also avoids dividing by zero.
      const t = glide.ms > 0 ? MathUtils.clamp((time - glide.began) / glide.ms, 0, 1) : 1
      const eased = MathUtils.smootherstep(t, 0, 1)
      const between = (a: Vec, b: Vec) => toScene(a).lerp(toScene(b), eased)
      this.camera.position.copy(between(glide.from.eye, glide.to.eye))
      this.camera.lookAt(between(glide.from.sight, glide.to.sight))
      // True is returned for the last step as well, so that the place of arrival gets drawn.
      if (t === 1) this.endGlide()
      this.frameLens()
      return true
    }
    let isMoving = this.walkByKeys(seconds)
    if (this.mode === 'space') {
      // run() stands first so that it is called even when keys already move the camera; the other
      // way round `||` would skip it.
      isMoving = this.orbit.run(seconds) || isMoving
      this.orbit.apply(this.camera)
    } else if (Math.hypot(this.sightSpeed.turn, this.sightSpeed.tilt) > 0.02) {
      this.look(this.sightSpeed.turn * seconds, this.sightSpeed.tilt * seconds)
      // Fades evenly at any frame rate: after 0.2 s about 37% of the speed is left. Below 0.02 the
      // look stands still, so that a still can begin.
      const slowed = Math.exp(-5 * seconds)
      this.sightSpeed = { turn: this.sightSpeed.turn * slowed, tilt: this.sightSpeed.tilt * slowed }
      isMoving = true
    }
    this.frameLens()
    return isMoving
  }

  private endGlide() {
    const { glide } = this
    if (!glide) return
    this.glide = undefined
    // Also reached when a gesture breaks a glide off. The camera stays where it is, and the orbit
    // goes on from there, as it places the camera from the next frame on.
    if (this.mode === 'space') this.orbit.takeOver(this.camera.position, toScene(glide.to.sight))
    glide.done()
  }

  /** The lens widens on the way down to eye height; below the ceiling there is a ceiling. */
  private frameLens() {
    const ceiling = (this.level?.height ?? 2500) / 1000
    const isInside = this.mode === 'walk' && this.camera.position.y < ceiling
    // 1 from four metres above the ceiling upwards, 0 at the ceiling. With a ceiling at 2.5 m and
    // the camera at 4.5 m it is 0.5, so the lens is halfway between 70 and 42 degrees: 56.
    const down = MathUtils.clamp((this.camera.position.y - ceiling) / 4, 0, 1)
    const fov = this.mode === 'walk' ? MathUtils.lerp(this.walkFov, fovAbove, down) : fovAbove
    // From afar, floors and the ground below them need the depth that would go to what lies before one's nose.
    const near = this.isInside ? 0.06 : MathUtils.clamp(this.camera.position.y / 20, 0.06, 3)
    // Tiny differences are let pass, so the projection isn't worked out again for every bit of
    // movement.
    if (Math.abs(fov - this.camera.fov) > 0.01 || Math.abs(near / this.camera.near - 1) > 0.2) {
      Object.assign(this.camera, { fov, near })
      this.camera.updateProjectionMatrix()
    }
    // The light is set up anew just when the camera passes the ceiling or the mode makes the
    // difference. The flag has to be set before, because light() reads it.
    if (this.isInside === isInside) return
    this.isInside = isInside
    this.light()
  }
  private isInside = false

  private look(turn: number, tilt: number) {
    const ahead = this.camera.getWorldDirection(new Vector3())
    const heading = Math.atan2(ahead.x, -ahead.z) + turn
    // Rounding can bring `ahead.y` slightly past 1, where asin gives NaN. The tilt ends at 1.35
    // radians, about 77 degrees, so that the view never tips over and always keeps a heading.
    const pitch = MathUtils.clamp(Math.asin(MathUtils.clamp(ahead.y, -1, 1)) + tilt, -1.35, 1.35)
    const sight = new Vector3(
      Math.sin(heading) * Math.cos(pitch),
      Math.sin(pitch),
      -Math.cos(heading) * Math.cos(pitch),
    )
    this.camera.lookAt(sight.add(this.camera.position))
  }

  private settle() {
    // Takes the view to its place without a glide, for a new level or room or a changed format.
    if (this.mode === 'walk' && this.level) {
      void this.goTo(this.placeToStand(this.level), 0)
      return
    }
    this.orbit.stand = this.orbit.fit(this.shape, this.camera.aspect, fovAbove)
    this.orbit.apply(this.camera)
  }

  private placeToStand(level: Level): Viewpoint {
    const { x, y } = this.centre()
    // The single room shown comes first, then the room in the middle of the view, then the largest
    // one.
    const room = level.rooms.find(r => r.id === this.onlyRoom) ?? roomAt(level, [x, y]) ?? largest(level)
    this.obstacles ??= obstaclesOf(level)
    const [best] = room ? viewpointsOf(level, room, 1, this.obstacles) : []
    // With no room or no good place in it, one stands at eye height in the middle and looks 2 m
    // ahead, slightly down.
    return best ?? { eye: { x, y, z: eyeHeight }, sight: { x, y: y - 2000, z: eyeHeight - 200 } }
  }

  private placeAbove(): Viewpoint {
    const stand = this.orbit.fit(this.shape, this.camera.aspect, fovAbove)
    return { eye: toPlan(eyeOf(stand)), sight: toPlan(stand.target) }
  }

  // ---- Light and materials ----

  private light() {
    const { level, isInside } = this
    if (!level) return
    const daylight = daylightOf(level.light)
    // Runs again whenever inside and outside change: building, surroundings, shade and stage all
    // depend on it, and have to agree.
    this.building.open(!isInside)
    this.surroundings.show(daylight, this.bounds, isInside, this.host.look.isDark)
    this.surfaces.shade.strength.value.set(0.32, isInside ? 0.22 : 0, 0.5, 0.5)
    this.stage.set({
      bounds: this.bounds,
      isOpen: !isInside,
      windows: isInside ? this.windowsNear(level) : [],
      lamps: this.lampsNear(),
      daylight,
    })
  }

  /** Daylight comes in where an opening has a room on one side only. */
  private windowsNear(level: Level): Window[] {
    const outline = outlineOf(level)
    const rooms = new Set([...roomFaces(level).values()])
    const eye: P = [this.camera.position.x * 1000, this.camera.position.z * 1000]
    const found: { window: Window; away: number }[] = []
    for (const opening of level.openings) {
      const own = outline.walls.get(opening.wall)
      // Openings from the floor up let daylight in only from 1100 mm on: a door of 900 is left
      // out, a glazed front of 2000 counts.
      if (!own || (opening.altitude === 0 && opening.width < 1100)) continue
      const inner = own.sides.filter(side => side.face && rooms.has(side.face))
      // Two rooms mean an opening within the house, none means that it leads into no room.
      if (inner.length !== 1) continue
      // `at` is a length along the wall, pointAt() wants a share of it: 1500 on a wall of 6000 is
      // 0.25. A wall without length is divided by 1 instead.
      const place = opening.at / (own.axis.length || 1)
      const [x, y] = pointAt(own.axis, place)
      const d = directionAt(own.axis, place)
      const n = normal(d)
      // The normal is turned round if the room lies on the other side, so that `inwards` points
      // into the room.
      const way = inner[0].index === 0 ? 1 : -1
      // Windows of other rooms count as 6 m further away. One 5 m off in the room of the eye thus
      // goes before one 1 m off next door, which counts as 7 m.
      found.push({
        away: Math.hypot(x - eye[0], y - eye[1]) + (isInFace(eye, inner[0].face as Face) ? 0 : 6000),
        window: {
          at: new Vector3(x / 1000, (opening.altitude + opening.height / 2) / 1000, y / 1000),
          inwards: new Vector3(n[0] * way, 0, n[1] * way),
          along: new Vector3(d[0], 0, d[1]).multiplyScalar(opening.width / 2000),
          halfHeight: opening.height / 2000,
        },
      })
    }
    // The stage gets the four nearest at most.
    return found
      .sort((a, b) => a.away - b.away)
      .slice(0, 4)
      .map(f => f.window)
  }

  /** From above all lamps shine, at eye height those that may be seen. */
  private lampsNear(): Lamp[] {
    // Nearest first, measured from the eye inside and from the point the orbit looks at otherwise.
    // The limit then drops the farthest ones.
    const from = this.isInside ? this.camera.position : this.orbit.stand.target
    const lamps = this.furniture.lamps().sort((a, b) => a.at.distanceTo(from) - b.at.distanceTo(from))
    return this.isInside ? lamps.slice(0, 6) : lamps.slice(0, 24)
  }

  private dress(quality: 'plain' | 'fine') {
    this.building.show(quality)
    this.furniture.show(quality)
  }

  // ---- What is shown ----

  private followAgain() {
    // show() would return early here, as the level is still the same object. So building and
    // furniture are told directly.
    const { level } = this
    if (!level) return
    this.building.follow(level, this.onlyRoom)
    this.furniture.follow(level, this.shownIn(level, this.onlyRoom))
    this.light()
    this.changed()
  }

  private shownIn(level: Level, onlyRoom?: string): (thing: Item | Opening) => boolean {
    // A room that has no face on this level hides nothing.
    const face = onlyRoom ? roomFaces(level).get(onlyRoom) : undefined
    if (!face) return () => true
    const walls = new Set(face.sides.map(side => side.wall.id))
    // What has a `wall` is shown if that wall borders the room; other things go by the place they
    // stand at.
    return thing => ('wall' in thing ? walls.has(thing.wall) : isInFace([thing.pos.x, thing.pos.y], face))
  }

  /** The foot of all walls, and the top of those that are more than a border. */
  private shapeOf(level: Level): Vector3[] {
    // Reads `onlyRoom`, so show() sets that first. A single room counts with its full height all
    // round.
    const face = this.onlyRoom ? roomFaces(level).get(this.onlyRoom) : undefined
    const high = new Set(level.walls.filter(isSolid).flatMap(wall => [wall.from, wall.to]))
    const points: { p: P; isHigh: boolean }[] = face
      ? face.outline.map(p => ({ p, isHigh: true }))
      : level.corners.map(({ id, x, y }) => ({ p: [x, y], isHigh: high.has(id) }))
    const shape = points.flatMap(({ p: [x, y], isHigh }) =>
      (isHigh ? [0, level.height] : [0]).map(z => new Vector3(x / 1000, z / 1000, y / 1000)),
    )
    // An empty level gets a box 6 m wide, so that the camera has something to be fitted to.
    return shape.length ? shape : [new Vector3(-3, 0, -3), new Vector3(3, level.height / 1000, 3)]
  }

  private isGray(item: Item) {
    const { forceGrayBoxes, grayBoxes } = this.host.look
    return item.product.type === 'userProductFurniture' && (forceGrayBoxes || grayBoxes.has(item.id))
  }

  private isLeftOut({ id, wall }: { id: string; wall?: string }) {
    // What hangs on a wall goes with it, whether the wall is folded away or out of sight.
    return !!this.unseen?.items.has(id) || (!!wall && (this.building.isFolded(wall) || !!this.unseen?.walls.has(wall)))
  }

  /** At eye height doors open for who comes near, and rooms behind closed ones are left out. */
  private lookAround() {
    const { level, isInside } = this
    if (!level) return
    const { x, z } = this.camera.position
    const eye: P = [x * 1000, z * 1000]
    // From above the list is empty, as nobody comes near a door.
    const doorsMoved = this.furniture.open(isInside ? doorsNear(level, eye) : [])
    const room = isInside ? roomAt(level, eye) : undefined
    // What is out of sight is worked out again only if a door moved or the eye came to another
    // room or level; steps within one room change nothing here.
    if (!doorsMoved && this.seenFrom?.level === level && this.seenFrom.room === room) return
    this.seenFrom = { level, room }
    // Asks which doors are closed, so the doors have to be opened above first.
    this.unseen = isInside ? unseenFrom(level, eye, opening => this.furniture.isClosed(opening.id)) : undefined
    this.building.leaveOut(this.unseen)
    this.stage.shadowsChanged()
  }

  private objectOf(thing: Thing): { object: Mesh | Group; layer?: number } | undefined {
    if (thing.type === 'item' || thing.type === 'opening') {
      const object = this.furniture.groupOf(thing.id)
      return object && { object }
    }
    const found = this.building.meshOf(thing)
    return found && { object: found.mesh, layer: found.layer }
  }

  private marked() {
    // Selected things without an object in the scene are skipped.
    return this.selection.flatMap(thing => this.objectOf(thing) ?? [])
  }

  // ---- Fingers, mouse and keys ----

  private listen(canvas: HTMLCanvasElement): () => void {
    // A canvas takes the focus, and with it key events, only with a tab index.
    canvas.tabIndex = 0
    const press = (event: KeyboardEvent) => {
      // Shortcuts with Ctrl or the command key stay with the browser and the page.
      if (!(event.code in keyWays) || event.ctrlKey || event.metaKey) return
      this.keys.add(event.code)
      event.preventDefault()
      this.schedule()
    }
    const release = (event: KeyboardEvent) => this.keys.delete(event.code)
    // Once the focus is lost, the release of a key is no longer heard here, and the camera would
    // walk on by itself.
    const leave = () => this.keys.clear()
    canvas.addEventListener('keydown', press)
    canvas.addEventListener('keyup', release)
    canvas.addEventListener('blur', leave)
    const stop = listen(canvas, {
      // A touch halts whatever still moves: the orbit, the turning look and a glide.
      start: () => {
        canvas.focus({ preventScroll: true })
        this.orbit.stop()
        this.sightSpeed = { turn: 0, tilt: 0 }
        if (this.glide) this.endGlide()
      },
      tap: at => this.host.tapped(this.pick(at.x, at.y), this.pointAt(at)),
      doubleTap: at => this.step(at),
      grab: at => {
        const hit = this.pick(at.x, at.y)
        // Set before pointAt(), which measures on this plane. For something touched 750 mm above
        // the floor the constant is -0.75, so the point stays under the finger at that height
        // instead of on the floor far behind it.
        this.dragPlane.constant = -(hit?.at.z ?? 0) / 1000
        return this.host.grabbed(hit, this.pointAt(at))
      },
      drag: at => this.host.dragged(this.pointAt(at)),
      drop: cancelled => {
        this.host.dropped(cancelled)
        this.dragPlane.constant = 0
      },
      turn: (dx, dy) => {
        if (this.mode === 'space') this.orbit.turn(dx * this.turnPerPixel(), dy * this.turnPerPixel())
        else this.look(-dx * this.sightPerPixel(), dy * this.sightPerPixel())
        this.moved()
      },
      pinch: (from, to, spread, twist) => {
        // At eye height two fingers walk: 12 mm for a pixel up or down, and spreading them to
        // twice the distance goes ln 2 * 2500, about 1730 mm, forward.
        if (this.mode === 'walk')
          this.walk({
            forward: (to.y - from.y) * 12 + Math.log(spread) * 2500,
            right: -(to.x - from.x) * 8,
            turn: 0,
            tilt: 0,
          })
        else this.pinch(from, to, spread, twist)
        this.moved()
      },
      wheel: (at, amount) => {
        // An amount of 100 steps back 250 mm at eye height; from above it zooms by a factor of
        // about 0.87 around the floor under the pointer.
        if (this.mode === 'walk') this.walk({ forward: -amount * 2.5, right: 0, turn: 0, tilt: 0 })
        else this.orbit.zoom(Math.exp(-amount * 0.0014), this.onFloor(at))
        this.moved()
      },
      end: (speed, fingers) => {
        // One finger lets the view turn on, in either mode. Several let the view from above slide
        // on along the floor, but end a walk on the spot.
        if (this.mode === 'walk') {
          if (fingers === 1)
            this.sightSpeed = { turn: -speed.x * this.sightPerPixel(), tilt: speed.y * this.sightPerPixel() }
        } else if (fingers === 1)
          this.orbit.throw({ azimuth: speed.x * this.turnPerPixel(), polar: speed.y * this.turnPerPixel() })
        else this.throwAlong(speed)
        // No changed() needed: the tick finds out itself whether anything still moves.
        this.schedule()
      },
    })
    return () => {
      stop()
      canvas.removeEventListener('keydown', press)
      canvas.removeEventListener('keyup', release)
      canvas.removeEventListener('blur', leave)
    }
  }

  private moved() {
    this.changed()
    this.host.cameraChanged()
  }

  private turnPerPixel() {
    // A swipe along the longer side of a small view turns by 3.6 radians, a little more than half
    // way round. On large screens 700 pixels are enough for that.
    return 3.6 / Math.min(700, Math.max(this.size.width, this.size.height))
  }

  /** What is under the finger stays under it. */
  private sightPerPixel() {
    // With a lens of 70 degrees in a view 800 high, a pixel is worth 0.0875 degrees.
    return MathUtils.degToRad(this.camera.fov) / this.size.height
  }

  private pinch(from: Spot, to: Spot, spread: number, twist: number) {
    // Measured with the old camera; `after` is measured once zoom and twist are applied. Shifting
    // by the difference brings the floor that was under the fingers back under them. Where either
    // misses the floor, the shift is left out.
    const before = this.onFloor(from)
    this.orbit.zoom(spread, before)
    this.orbit.stand.azimuth += twist
    this.orbit.apply(this.camera)
    this.camera.updateMatrixWorld()
    const after = this.onFloor(to)
    if (before && after) this.orbit.shift(before.x - after.x, before.z - after.z)
    this.orbit.apply(this.camera)
    this.camera.updateMatrixWorld()
  }

  private throwAlong(speed: Spot) {
    const middle = { x: this.size.width / 2, y: this.size.height / 2 }
    const from = this.onFloor(middle)
    // The speed is in pixels per second, so this looks a fiftieth of a second ahead: 500 becomes
    // 10 pixels. The way on the floor times 50 is then metres per second, against the fingers,
    // since the camera moves and not the floor.
    const to = this.onFloor({ x: middle.x + speed.x / 50, y: middle.y + speed.y / 50 })
    if (from && to) this.orbit.throw({ x: (from.x - to.x) * 50, z: (from.z - to.z) * 50 })
  }

  /** At eye height a double tap on the floor walks there. */
  private step(at: Spot) {
    const hit = this.mode === 'walk' ? this.pick(at.x, at.y) : undefined
    if (!this.level || hit?.thing.type !== 'floor') return
    const { eye, sight } = this.viewpoint()
    this.obstacles ??= obstaclesOf(this.level)
    const [x, y] = walked([eye.x, eye.y], [hit.at.x - eye.x, hit.at.y - eye.y], this.obstacles)
    // The sight moves by the same way as the eye, so the direction of the look is kept. It is the
    // way really walked, which may end before the tapped point.
    const away = { x: x - eye.x, y: y - eye.y }
    void this.goTo(
      { eye: { x, y, z: eye.z }, sight: { x: sight.x + away.x, y: sight.y + away.y, z: sight.z } },
      250 + Math.hypot(away.x, away.y) * 0.15,
    )
  }

  private walkByKeys(seconds: number): boolean {
    if (!this.keys.size) return false
    const way = { forward: 0, right: 0, turn: 0 }
    // Keys held together add up, so opposite ones cancel out.
    for (const key of this.keys)
      for (const [name, amount] of Object.entries(keyWays[key])) way[name as keyof typeof way] += amount
    // 1.7 m per second at eye height. From above, going sideways turns the orbit just as turning
    // does, and forward zooms in.
    if (this.mode === 'walk')
      this.walk({
        forward: way.forward * 1700 * seconds,
        right: way.right * 1700 * seconds,
        turn: way.turn * 1.6 * seconds,
        tilt: 0,
      })
    else {
      this.orbit.turn((way.turn + way.right) * 1.6 * seconds, 0)
      this.orbit.zoom(Math.exp(way.forward * 1.2 * seconds))
    }
    return true
  }

  private rayAt({ x, y }: Spot): Raycaster {
    const ray = new Raycaster()
    // A raycaster looks at the default layer alone; this adds the objects that are there for
    // touching.
    ray.layers.enable(touchLayer)
    // The camera may have moved since the last frame, and the ray is built from its matrix.
    this.camera.updateMatrixWorld()
    ray.setFromCamera(new Vector2((x / this.size.width) * 2 - 1, 1 - (y / this.size.height) * 2), this.camera)
    return ray
  }

  private onFloor(at: Spot, plane = floorPlane): Vector3 | undefined {
    // Undefined when the ray doesn't meet the plane, as with a look above the horizon.
    const { ray } = this.rayAt(at)
    const found = ray.intersectPlane(plane, new Vector3())
    // Near the horizon a pixel would be a kilometre.
    return found && found.distanceTo(ray.origin) < 250 ? found : undefined
  }

  private pointAt({ x, y, pointer, adds }: Press): Point {
    const at = { x, y }
    // A point always carries a place on the floor; if the ray finds none, it is the centre of the
    // plan.
    const floor = this.onFloor(at, this.dragPlane) ?? this.bounds.getCenter(new Vector3())
    const away = floor.distanceTo(this.camera.position) * 1000
    const fingertip = pointer === 'mouse' ? 4 : 18
    // How many millimetres a fingertip covers at that distance. 10 m away, with a lens of 42
    // degrees in a view 800 high, a finger of 18 pixels covers about 173 mm, and a mouse with 4
    // about 38.
    const reach = (away * 2 * Math.tan(MathUtils.degToRad(this.camera.fov / 2)) * fingertip) / this.size.height
    return { ...at, pointer, adds, reach, floor: { x: floor.x * 1000, y: floor.z * 1000 }, wall: this.wallAt(at) }
  }

  private wallAt(at: Spot): Point['wall'] {
    const { level } = this
    if (!level) return undefined
    // Looks at the building alone, so furniture in front of a wall doesn't hide it. Floors and
    // other parts are passed through until a wall side is found.
    for (const { object, point, face } of this.rayAt(at).intersectObjects(this.building.group.children, false)) {
      if (!isShown(object)) continue
      const thing = this.building.thingAt(object, face?.materialIndex ?? 0)
      if (thing?.type !== 'wallSide') continue
      const axis = outlineOf(level).walls.get(thing.id)?.axis
      return (
        axis && {
          id: thing.id,
          at: placeOf(axis, [point.x * 1000, point.z * 1000]) * axis.length,
          z: point.y * 1000,
          side: thing.side,
        }
      )
    }
    return undefined
  }
}

function aim(camera: PerspectiveCamera, { view, fov }: { view: Viewpoint; fov: number }) {
  camera.fov = fov
  camera.position.copy(toScene(view.eye))
  // After the position, as the direction is taken from there. Both matrices are then updated by
  // hand, because the camera is used before a frame would do it.
  camera.lookAt(toScene(view.sight))
  camera.updateProjectionMatrix()
  camera.updateMatrixWorld()
}

const floorPlane = new Plane(new Vector3(0, 1, 0), 0)

/**
 * Codes name the place of a key and not its letter, so W, A, S and D lie together on other
 * keyboard layouts too.
 */
const keyWays: Record<string, Partial<Record<'forward' | 'right' | 'turn', number>>> = {
  ArrowUp: { forward: 1 },
  KeyW: { forward: 1 },
  ArrowDown: { forward: -1 },
  KeyS: { forward: -1 },
  KeyA: { right: -1 },
  KeyD: { right: 1 },
  ArrowLeft: { turn: -1 },
  ArrowRight: { turn: 1 },
  KeyQ: { turn: -1 },
  KeyE: { turn: 1 },
}

/**
 * Swaps y and z and turns millimetres into metres: (2000, 3000, 1600) on the plan is (2, 1.6, 3)
 * in the scene. toPlan() is the way back.
 */
const toScene = ({ x, y, z }: Vec) => new Vector3(x / 1000, z / 1000, y / 1000)
const toPlan = ({ x, y, z }: Vector3): Vec => ({ x: x * 1000, y: z * 1000, z: y * 1000 })

/**
 * An object keeps its own `visible` even when a group above it is hidden, so the whole line of
 * parents is asked.
 */
const isShown = (object: Object3D | null): boolean => !object || (object.visible && isShown(object.parent))

const largest = (level: Level) => {
  const faces = roomFaces(level)
  // Sorts a copy, since sort() would reorder the rooms of the document. Rooms without a face count
  // as 0, and a level without rooms gives undefined.
  return [...level.rooms].sort((a, b) => (faces.get(b.id)?.area ?? 0) - (faces.get(a.id)?.area ?? 0))[0]
}
