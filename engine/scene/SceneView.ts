/*
 * Builds the parts of the 3D view around one canvas and passes the page's calls on to them. A plan
 * comes in through `show`, which compares it with what the house holds and follows it if it
 * differs. Calls that change the house or the eye are followed by `frames.changed()` or
 * `frames.moved()`, here or in the method they hand over to. Pictures leave by the photographer,
 * which gets a viewpoint read from the eye and looks through a camera of its own.
 */
import { Color, Vector3 } from 'three'

import { Eye } from './Eye'
import { Finder } from './Finder'
import { Fingers } from './Fingers'
import { Frames } from './Frames'
import { HomeBaking } from './HomeBaking'
import { House } from './House'
import { Keys } from './Keys'
import { Mirrors } from './Mirrors'
import { Photographer } from './Photographer'
import { SelectionOutline } from './SelectionOutline'
import { Stage } from './Stage'
import { fovWithin } from './fovWithin'
import type { Parts } from './parts'
import { toPlan } from './points'
import { viewOf } from './viewOf'
import { neighbourOf } from '../plan/level'
import { roomsOf } from '../plan/rooms'
import { levelOf } from '../plan/session'
import type { Doc, Session, Thing, Vec, Viewpoint } from '../plan/types'
import type { CreateView, SceneView, Shot, ViewHost } from '../view'

/**
 * Typed with `Scene` rather than `SceneView`, so that whoever creates the view also gets at
 * `parts`.
 */
export const createScene: CreateView<Scene> = host => new Scene(host)

/** The house in three dimensions. Puts the parts together and hands them what the page asks. */
export class Scene implements SceneView {
  readonly element = document.createElement('div')
  /** The parts of the scene, on which further features can be built. */
  readonly parts: Parts
  private readonly photographer: Photographer
  /**
   * Kept apart from `parts` because `freeMemory` has to reach it later.
   */
  private readonly baking: HomeBaking

  constructor(host: ViewHost) {
    const stage = new Stage()
    const canvas = stage.renderer.domElement
    canvas.style.cssText = 'display:block;width:100%;height:100%;outline:none'
    this.element.style.cssText = 'position:absolute;inset:0;overflow:hidden'
    this.element.append(canvas)
    // Under its cover the view waits for its last texture, and is then drawn as a whole.
    const house = new House(host, stage, () => frames.isCovered || frames.changed())
    const eye = new Eye(house)
    // The callback handed to the house above refers to this constant, so it must not be called
    // before this line has run.
    const frames = new Frames(this.element, host, stage, house, eye)
    this.parts = { host, stage, house, eye, frames, finder: new Finder(house, eye) }
    this.photographer = new Photographer(this.parts)
    // What is added from here on takes `this.parts`, which therefore has to be complete by now.
    frames.add(new Fingers(canvas, this.parts))
    frames.add(new Keys(canvas, this.parts))
    frames.add((this.baking = new HomeBaking(this.parts)))
    frames.add(new Mirrors(this.parts))
    frames.add(new SelectionOutline(stage.renderer, new Color('#304ee4'), () => house.marked()))
    // A lost WebGL context takes textures, buffers and shaders with it, so after its return the
    // stage starts afresh before a frame is asked for.
    canvas.addEventListener('webglcontextrestored', () => {
      stage.drawAnew()
      frames.changed()
    })
  }
  // ---- What is shown ----

  show(doc: Doc, session: Session) {
    const { house, eye, frames } = this.parts
    const level = levelOf(session, doc)
    // A level without corners has no walls to show, so a neighbouring storey is looked up for it.
    const neighbour = level.corners.length ? undefined : neighbourOf(doc, level)
    // Levels are compared by identity: a plan that was edited in place would pass for the same one
    // and not be built again. This has to be read before `follow`, like `staysInRoom` below.
    const isSame = house.level === level && house.onlyRoom === session.singleRoom && house.neighbour === neighbour
    if (isSame && house.selection === session.selection) return
    // If nothing but the selection differs, the house isn't followed again, but a frame is still
    // asked for to show the new outline.
    house.selection = session.selection
    // Whoever stands in the room from which the whole level is opened stays there.
    const staysInRoom = eye.mode === 'walk' && house.level?.id === level.id && !session.singleRoom
    // `follow` stands before `!staysInRoom` on purpose: the other way round, the house would not
    // follow the new level while somebody stays in the room.
    if (!isSame && house.follow(level, session.singleRoom, neighbour) && !staysInRoom) eye.settle()
    frames.changed()
  }

  /**
   * The rehearsal comes before `painted()`, so that the promise also covers the materials it asks
   * for.
   */
  settled(): Promise<void> {
    const { house, frames } = this.parts
    // What stands near has materials of its own, which nothing has asked for yet.
    if (frames.isCovered) frames.rehearse()
    return house.surfaces.painted()
  }

  cover() {
    this.parts.frames.cover()
  }
  uncover() {
    this.parts.frames.uncover()
  }

  lookChanged() {
    this.parts.house.buildAgain()
    this.parts.frames.changed()
  }

  productsArrived(dbIds: ReadonlySet<string>) {
    this.parts.house.productsArrived(dbIds)
    this.parts.frames.changed()
  }

  resize(width: number, height: number, pixelRatio: number) {
    this.parts.eye.resize(width, height, pixelRatio)
    this.parts.frames.changed()
  }

  freeMemory() {
    this.baking.giveUp()
  }

  /**
   * The frames go first, so that none is drawn from a house or a stage that is already gone.
   */
  dispose() {
    const { frames, house, stage } = this.parts
    for (const part of [frames, house, stage]) part.dispose()
    this.element.remove()
  }

  // ---- Things on the screen ----

  pick(x: number, y: number) {
    return this.parts.finder.pick({ x, y })
  }
  surfaceAt(x: number, y: number) {
    return this.parts.finder.surfaceAt({ x, y })
  }
  anchor(thing: Thing) {
    return this.parts.finder.anchor(thing)
  }
  onScreen(at: Vec) {
    return this.parts.finder.onScreen(at)
  }

  // ---- The camera ----

  centre() {
    return this.parts.eye.centre()
  }
  isPlanInView() {
    return this.parts.eye.isPlanInView()
  }
  viewpoint() {
    return this.parts.eye.viewpoint()
  }

  /**
   * `above` is handed to the view from above in either mode, but the camera moves in `space`
   * alone; somebody who walks stays where they are.
   */
  reframe(above = 0) {
    const { eye } = this.parts
    eye.fromAbove.hidden = above
    if (eye.mode === 'space') void this.goTo(eye.stance.start(), 600)
  }

  reveal(thing: Thing, ms = 700) {
    const view = viewOf(thing, this.parts)
    if (view) void this.goTo(view, ms)
  }

  /**
   * Goes to a place in a room of the thing, then turns to the thing itself. The single room on
   * show is preferred if the thing belongs to it, else the first of its rooms is taken.
   */
  visit(thing: Thing) {
    const { eye, house } = this.parts
    const rooms = house.level ? roomsOf(house.level, thing) : []
    const room = rooms.find(({ id }) => id === house.onlyRoom) ?? rooms.at(0)
    const isAround = thing.type === 'floor' || thing.type === 'ceiling'
    // A floor or ceiling surrounds the viewer, so its centre is no good to look at; without `at`,
    // the usual start of the room is used. The same happens if the thing has no box.
    const at = isAround ? undefined : house.boxOf(thing)?.getCenter(new Vector3())
    const view =
      room && (at ? eye.onFoot.startBefore(room, { id: thing.id, at: toPlan(at) }) : eye.onFoot.start(room.inside))
    if (view) void eye.goTo(view, 1000)
    this.reveal(thing, 1000)
  }

  /**
   * Three modes become two stances and a flag: `above` is `space` seen from above, so it arrives
   * as ('space', true), and `walk` as ('walk', false).
   */
  setMode(mode: 'space' | 'above' | 'walk', isFramed = false) {
    this.parts.eye.setMode(mode === 'walk' ? 'walk' : 'space', mode === 'above', isFramed)
    this.parts.frames.changed()
  }

  goTo(view: Viewpoint, ms: number): Promise<void> {
    const arrived = this.parts.eye.goTo(view, ms)
    this.parts.frames.changed()
    return arrived
  }

  /**
   * The lens for walking, which can differ from that of the camera at this moment; pictures use
   * `eye.camera.fov`.
   */
  get fov() {
    return this.parts.eye.onFoot.fov
  }
  setFov(degrees: number) {
    this.parts.eye.onFoot.fov = degrees
    this.parts.frames.moved()
  }

  setFrame(shape: number | undefined) {
    this.parts.eye.frame = shape
    this.parts.frames.moved()
  }

  get movedAt() {
    return this.parts.frames.movedAt
  }
  /**
   * Takes mm and radians: `forward: 500` is half a metre, or less if a wall or furniture is in the
   * way. The eye is halted first, because the step is measured from where the camera stands.
   */
  walk(step: { forward: number; right: number; turn: number; tilt: number }) {
    const { eye, frames } = this.parts
    eye.halt()
    eye.onFoot.walk(step)
    frames.moved()
  }

  /**
   * `setFov` reports the move, so the eye can be placed here without asking for a frame.
   */
  carry(view: Viewpoint, fov: number) {
    void this.parts.eye.goTo(view, 0)
    this.setFov(fov)
  }

  // ---- Pictures ----

  /** A picture of the current view. If that is still the whole plan, the plan fills the picture. */
  picture(size: Pick<Shot, 'width' | 'height' | 'isAwaited'>): Promise<string> {
    const { eye } = this.parts
    // The whole plan is fitted anew to the shape of the picture: 1200 × 800 asks for an aspect of
    // 1.5, whatever the screen has.
    const isWhole = eye.mode === 'space' && eye.fromAbove.isWhole
    const view = isWhole ? eye.fromAbove.whole(size.width / size.height) : eye.viewpoint()
    // 24 samples are above the photographer's limit of 16 for full detail. An awaited picture on a
    // software renderer is drawn plainly and ignores them.
    return this.photograph({ ...size, view, fov: eye.camera.fov, samples: 24 })
  }
  photograph(shot: Shot) {
    return this.photographer.photograph(shot)
  }
  /** The part of the view within the studio's frame: the largest of that shape, in the middle. */
  framed(aspect: number): Pick<Shot, 'view' | 'fov'> {
    const { eye, frames } = this.parts
    // Has to come before the viewpoint and the camera's lens are read, so that both belong to the
    // same moment.
    eye.hurry()
    frames.changed()
    const { camera } = eye
    return { view: this.viewpoint(), fov: fovWithin(camera.fov, camera.aspect, aspect) }
  }
}
