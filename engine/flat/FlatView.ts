/*
 * Shows a level from above and turns gestures into moves of the camera or calls to the host. Until
 * show has brought a level and a session, nothing is drawn or picked. Most changes go through
 * redraw, which asks for one frame; that frame moves the camera, draws, and asks for the next one
 * as long as something moved. The camera moves by itself in two ways, a flight to a known goal and
 * a glide that fades, and a flight goes first. Pictures and prints use a camera of their own, so
 * the view on the screen stays where it is.
 */
import { Camera, paper } from './Camera'
import { Draughtsman } from './Draughtsman'
import { isGraphicsEmulated, TopViews } from './TopViews'
import { anchorOf, pointsOf } from './anchor'
import { pickAt, surfaceAt } from './pick'
import { listen, type Spot } from '../Gestures'
import { barsOver } from '../freeArea'
import { placed } from '../plan/cut'
import { boxOf, type Box, type P } from '../plan/geometry'
import { neighbourOf } from '../plan/level'
import { roomFaces } from '../plan/outline'
import { footprint } from '../plan/place'
import { levelOf } from '../plan/session'
import type { Doc, Level, Session, Thing, Viewpoint } from '../plan/types'
import type { Hit, Point, View, ViewHost } from '../view'

/** The space for texts around the plan (px). */
const paperMargins = { side: 40, top: 36, bottom: 84 }

/**
 * Radius in pixels within which a finger means a thing.
 */
const fingertip = 22
/** Speed left after a second of gliding. */
const glide = 0.004

/** The plan from above, on a canvas: modes 0 and 3. */
export class FlatView implements View {
  readonly element = document.createElement('canvas')
  private readonly context: CanvasRenderingContext2D
  private readonly camera = new Camera()
  private readonly draughtsman: Draughtsman
  private level: Level | undefined
  /**
   * Shows through faintly, and lends its extent to a level that is still empty.
   */
  private neighbour: Level | undefined
  private session: Session | undefined
  private ratio = 1
  /**
   * The frame that has been asked for, or 0 when there is none.
   */
  private frame = 0
  /**
   * Pixels per second, left over from the last gesture.
   */
  private speed: P = [0, 0]
  /**
   * Began is on the clock of performance.now, which the times given to animation frames share.
   */
  private flight:
    | { to: { x: number; y: number; scale: number }; from: { x: number; y: number; scale: number }; began: number }
    | undefined
  /**
   * Stays 0 until the first frame; reframe then jumps instead of flying.
   */
  private lastFrame = 0
  /** How much of the view the app has moved out of the screen since the plan was last fitted (px). */
  private above = 0
  private pointer: Point['pointer'] = 'mouse'
  private adds = false
  private readonly stopListening: () => void

  constructor(private readonly host: ViewHost) {
    // The canvas needs no transparency, since each drawing begins by filling all of it.
    const context = this.element.getContext('2d', { alpha: false, willReadFrequently: isGraphicsEmulated })
    if (!context) throw new Error('No canvas')
    this.context = context
    this.element.className = 'view'
    this.draughtsman = new Draughtsman(host, this.camera, new TopViews(() => this.redraw()))
    // Listens in the capture phase and is added before the gestures, so the kind of pointer is
    // known by the time they pick something.
    this.element.addEventListener('pointerdown', this.notePointer, true)
    this.stopListening = this.listen()
    // Text measured before its font is there would be drawn in another one.
    void document.fonts?.ready.then(() => this.redraw())
  }

  show(doc: Doc, session: Session) {
    // Both are read before the new session is stored, because isOnPaper looks at the stored one.
    const [wasOnPaper, levelBefore] = [this.isOnPaper, this.level?.id]
    this.session = session
    this.level = levelOf(session, doc)
    this.neighbour = neighbourOf(doc, this.level)
    // Another level may have been chosen while the plan was seen in space.
    if (wasOnPaper !== this.isOnPaper || (wasOnPaper && levelBefore !== this.level.id)) this.reframe()
    this.redraw()
  }

  /**
   * Draws at once instead of waiting for a frame: the drawing is what asks for the top views that
   * are then awaited.
   */
  async settled() {
    this.draw()
    await this.draughtsman.topViews.finished()
  }

  lookChanged() {
    this.redraw()
  }

  productsArrived() {
    // The doors and windows were drawn from a catalogue that has since grown.
    this.draughtsman.forgetOpenings()
    this.redraw()
  }

  resize(width: number, height: number, pixelRatio: number) {
    // Compared below with the new shape. Turning a phone from 390 × 844 to 844 × 390 fits the plan
    // again, while a change in height that keeps the view wide leaves the camera alone.
    const wasNarrow = this.camera.width < this.camera.height
    this.camera.width = width
    this.camera.height = height
    // Above 3 the canvas would only cost memory and time: at a ratio of 4, a view 400 wide gets
    // 1200 pixels, not 1600.
    this.ratio = Math.min(3, pixelRatio)
    this.element.width = Math.round(width * this.ratio)
    this.element.height = Math.round(height * this.ratio)
    this.element.style.width = `${width}px`
    this.element.style.height = `${height}px`
    if (this.isOnPaper || wasNarrow !== width < height) this.reframe(this.above)
    // Setting the size of a canvas empties it, so waiting for the next frame could show a blank
    // one.
    this.draw()
  }

  pick(x: number, y: number): Hit | undefined {
    if (!this.level || !this.session) return undefined
    return pickAt(this.level, this.session, this.host, this.camera, [x, y], this.tip)
  }

  surfaceAt(x: number, y: number) {
    return this.level && this.session && surfaceAt(this.level, this.session, this.camera, [x, y], this.tip)
  }

  /** Pixels around a pointer that it means, too. */
  private get tip() {
    // A mouse points more exactly than a finger.
    return this.pointer === 'mouse' ? 9 : fingertip
  }

  anchor(thing: Thing) {
    return this.level && this.session && anchorOf(this.level, this.session, this.host, this.camera, thing)
  }

  reframe(above = 0) {
    // Remembered so that a later resize fits the plan into the same free area.
    this.above = above
    const box = this.extent()
    if (!box) return
    // On paper the plan is fitted into the sheet, otherwise between the app's bars.
    const to = this.isOnPaper ? this.onPaper(box) : this.camera.fitting(box, above)
    const { x, y, scale } = this.camera
    // The logarithm treats nearer and farther alike. 3 stands for a factor of about 20, so going
    // from 0.1 to 0.004, a factor of 25, is a jump.
    const isFar = Math.abs(Math.log(scale / to.scale)) > 3
    if (!this.lastFrame || isFar || matchMedia('(prefers-reduced-motion: reduce)').matches) {
      Object.assign(this.camera, to)
      this.redraw()
      return
    }
    // A glide left over would otherwise go on as soon as the flight has landed.
    this.speed = [0, 0]
    this.flight = { from: { x, y, scale }, to, began: performance.now() }
    this.redraw()
  }

  /** A plan whose top would lie under a panel of this height (px) slides down, as far as there is room below it. */
  clear(panel: number) {
    const box = this.extent()
    if (!box) return
    const { camera } = this
    // Goes to the end of a running flight first, so the measuring below is done where the plan is
    // about to be. Without a flight this changes nothing.
    Object.assign(camera, this.flight?.to)
    const [top, end] = [box.top, box.bottom].map(y => camera.toScreen([0, y])[1])
    // The smaller of what is needed and what is free below. With the top at 100, a panel of 300,
    // and 140 pixels free under the plan, it slides by 140 and not by 200.
    const by = Math.min(panel - top, camera.height - barsOver(camera.width, camera.height).bottom - end)
    // A user who has zoomed in looks at the part that they mean: it stays.
    if (top < 0 || by <= 0) return
    const { x, y, scale } = camera
    // A smaller y moves the camera up, and thereby the plan down. The shift is in pixels and has
    // to be divided by the scale.
    this.flight = { from: { x, y, scale }, to: { x, y: y - by / scale, scale }, began: performance.now() }
    this.redraw()
  }

  reveal(thing: Thing) {
    const { camera } = this
    const box = boxOf((this.level && pointsOf(this.level, thing)) ?? [])
    // Without a level, or for a thing without points, the view stays as it is.
    if (!box) return
    // As in clear, whether the thing is in sight is judged from where a running flight would end.
    Object.assign(camera, this.flight?.to)
    const bars = barsOver(camera.width, camera.height)
    const isInSight = (p: P) => {
      const [x, y] = camera.toScreen(p)
      return x > bars.side && x < camera.width - bars.side && y > bars.top && y < camera.height - bars.bottom
    }
    const middle: P = [(box.left + box.right) / 2, (box.top + box.bottom) / 2]
    // A wall that grew has pushed others away: unless both its ends are in sight, the whole plan is shown.
    if (thing.type === 'wall') {
      // Two opposite corners of the wall's box. If both lie between the bars, so does everything
      // between them.
      const ends: P[] = [
        [box.left, box.top],
        [box.right, box.bottom],
      ]
      return ends.every(isInSight) ? undefined : this.reframe()
    }
    if (isInSight(middle)) return
    const { scale } = camera
    // The thing comes to the middle, and the zoom stays as the user chose it.
    this.flight = {
      from: { x: camera.x, y: camera.y, scale },
      to: { x: middle[0], y: middle[1], scale },
      began: performance.now(),
    }
    this.redraw()
  }

  /** Whether the finished plan is shown, not the drawing that is edited. */
  private get isOnPaper() {
    return this.session?.camera.mode === 3
  }

  /**
   * Like the camera's own fitting, but within the sheet that lies in the middle of the view.
   */
  private onPaper(box: Box) {
    const { side, top, bottom } = paperMargins
    const { width, height } = this.camera.paperSize
    // The limit of 0.25 keeps a tiny plan from being blown up to fill the sheet.
    const scale = Math.min(
      (width - 2 * side) / (box.right - box.left),
      (height - top - bottom) / (box.bottom - box.top),
      0.25,
    )
    // The lower margin is larger by 48 pixels, so the plan's middle goes 24 above the view's. At a
    // scale of 0.05 the camera moves down by 480 mm for that.
    return { x: (box.left + box.right) / 2, y: (box.top + box.bottom) / 2 + (bottom - top) / 2 / scale, scale }
  }

  /**
   * The box that fitting, picturing and the checks of sight share. It is undefined before a level
   * is shown.
   */
  private extent(): Box | undefined {
    const { level, session } = this
    if (!level) return undefined
    const single = session?.singleRoom && roomFaces(level).get(session.singleRoom)
    // The walls stand around its floor.
    if (single) return boxOf(around(single.outline, Math.max(...single.sides.map(({ wall }) => wall.thickness))))
    const { floorPlan } = level
    // An empty level borrows the walls of the storey next to it, so the user starts above what
    // there is to build upon.
    const { corners, walls } = level.corners.length ? level : (this.neighbour ?? level)
    // Corners lie in the middle of their walls, which reach beyond them by half their thickness.
    const beside = Math.max(0, ...walls.map(wall => wall.thickness)) / 2
    const picture: P[] = floorPlan
      ? [
          [floorPlan.x, floorPlan.y],
          [floorPlan.x + floorPlan.width * floorPlan.mmPerPixel, floorPlan.y + floorPlan.height * floorPlan.mmPerPixel],
        ]
      : []
    // A room that is being placed counts with its corners and its handles, or fitting could leave
    // them outside the view.
    const coming = session?.placing ? placed(session.placing).corners : []
    const handles = session?.placing ? session.guides.flatMap(guide => (guide.type === 'handle' ? [guide.at] : [])) : []
    const faces = around([...[...corners, ...coming].map(({ x, y }): P => [x, y]), ...handles], beside)
    // With nothing drawn at all, eight by eight metres around the origin are shown.
    return (
      boxOf([...faces, ...level.items.flatMap(footprint), ...picture]) ?? {
        left: -4000,
        right: 4000,
        top: -4000,
        bottom: 4000,
      }
    )
  }

  /**
   * Asks for at least 40 pixels of overlap with the view, and for a longer side of more than 60
   * pixels. A plan that is only a speck doesn't count as seen.
   */
  isPlanInView(): boolean {
    const box = this.extent()
    if (!box) return true
    const [left, top] = this.camera.toScreen([box.left, box.top])
    const [right, bottom] = this.camera.toScreen([box.right, box.bottom])
    const margin = 40
    const seen =
      right > margin && bottom > margin && left < this.camera.width - margin && top < this.camera.height - margin
    return seen && Math.max(right - left, bottom - top) > 60
  }

  centre() {
    const [x, y] = this.camera.toPlan([this.camera.width / 2, this.camera.height / 2])
    return { x, y }
  }

  /**
   * Straight down from ten metres above the middle. The height is fixed and doesn't follow the
   * zoom.
   */
  viewpoint(): Viewpoint {
    const { x, y } = this.centre()
    return { eye: { x, y, z: 10_000 }, sight: { x, y, z: 0 } }
  }

  /** A picture of the whole plan. */
  async picture(size: { width: number; height: number }): Promise<string> {
    const box = this.extent()
    if (!box) throw new Error('Nothing to picture')
    const width = Math.round(size.width)
    const height = Math.round(size.height)
    // Takes 92 percent of each direction at most: in a picture 800 wide the plan gets up to 736,
    // which leaves 32 on either side.
    const scale = Math.min((width * 0.92) / (box.right - box.left), (height * 0.92) / (box.bottom - box.top))
    const middle = { x: (box.left + box.right) / 2, y: (box.top + box.bottom) / 2 }
    return (await this.complete({ ...middle, scale, width, height }, 1)).toDataURL('image/png')
  }

  /** Takes the part of the view within the studio's frame, as large as it is printed. */
  async print(): Promise<Blob> {
    const { x, y, scale, paperSize } = this.camera
    // On paper, letters are smaller than on a phone.
    const width = Math.max(paperSize.width, 1000)
    const ratio = paper.width / width
    // The scale grows along with the width, so the same part of the plan is seen. A sheet 390 wide
    // becomes 1000, its scale 2.56 times as large, and the ratio of 3.465 brings it to 3465 × 2450
    // pixels.
    const part = { x, y, scale: (scale * width) / paperSize.width, width, height: paper.height / ratio }
    const plan = await this.complete(part, ratio)
    // The browser answers with null when it can't make the picture, which becomes an error here.
    return new Promise((resolve, reject) =>
      plan.toBlob(blob => (blob ? resolve(blob) : reject(new Error('The plan is too large'))), 'image/jpeg', 0.94),
    )
  }

  private async complete(...part: Parameters<FlatView['drawn']>): Promise<HTMLCanvasElement> {
    // The first drawing only asks for all textures and shapes that it needs.
    this.drawn(...part)
    await this.draughtsman.topViews.finished()
    // Draws again from the start, on a new canvas, now that the top views are there.
    return this.drawn(...part)
  }

  private drawn(part: Pick<Camera, 'x' | 'y' | 'scale' | 'width' | 'height'>, ratio: number): HTMLCanvasElement {
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(part.width * ratio)
    canvas.height = Math.round(part.height * ratio)
    const context = canvas.getContext('2d')
    if (!context || !this.level || !this.session) throw new Error('Nothing to picture')
    const camera = Object.assign(new Camera(), part)
    // A copy without selection and guides, so the picture shows no marks of editing. The session
    // on the screen isn't touched.
    const session = { ...this.session, selection: [], guides: [] }
    // Sharing the top views is what lets the second drawing find those that the first one asked
    // for. The neighbour isn't passed on and so doesn't show.
    new Draughtsman(this.host, camera, this.draughtsman.topViews).draw(context, ratio, this.level, session)
    return canvas
  }

  dispose() {
    // A frame still waiting would otherwise run after the view is gone.
    cancelAnimationFrame(this.frame)
    this.stopListening()
    this.draughtsman.topViews.dispose()
    this.element.remove()
  }

  // ---- Frames ----

  private redraw() {
    // However often this is called before the next frame, one frame is asked for.
    this.frame ||= requestAnimationFrame(this.tick)
  }

  private readonly tick = (now: number) => {
    // Cleared first, so that redraw can ask for the next frame from within this one.
    this.frame = 0
    // A view that isn't shown doesn't draw; it does when it comes back.
    if (!this.element.isConnected) return
    // After a pause the time passed could be seconds long, and a glide would leap. It counts as 50
    // ms at most.
    const passed = Math.min(50, now - this.lastFrame)
    this.lastFrame = now
    // The glide has its turn only when there is no flight.
    const moved = this.fly(now) || this.slide(passed)
    this.draw()
    // The step that lands a flight counts as a move, too, so the host hears of the final position.
    if (moved) {
      this.host.cameraChanged()
      this.redraw()
    }
  }

  private fly(now: number): boolean {
    if (!this.flight) return false
    const { from, to, began } = this.flight
    const t = Math.min(1, (now - began) / 320)
    // Fast at first, then slowing down: after half of the 320 ms, seven eighths of the way are
    // done.
    const eased = 1 - (1 - t) ** 3
    // The scale is multiplied along the way, not added to, which makes the zoom look even. Halfway
    // from 0.05 to 0.2 it is 0.1.
    this.camera.scale = from.scale * (to.scale / from.scale) ** eased
    this.camera.x = from.x + (to.x - from.x) * eased
    this.camera.y = from.y + (to.y - from.y) * eased
    if (t === 1) this.flight = undefined
    return true
  }

  private slide(ms: number): boolean {
    // Below 12 pixels per second the glide ends, as it would otherwise fade on without end and
    // keep asking for frames.
    if (Math.hypot(...this.speed) < 12) {
      this.speed = [0, 0]
      return false
    }
    this.camera.pan((this.speed[0] * ms) / 1000, (this.speed[1] * ms) / 1000)
    // Depends on the time passed and not on the number of frames, so screens of different speeds
    // glide alike. After half a second about 6 percent is left: 63 of 1000 pixels per second.
    const left = glide ** (ms / 1000)
    this.speed = [this.speed[0] * left, this.speed[1] * left]
    return true
  }

  private draw() {
    if (this.level && this.session)
      this.draughtsman.draw(this.context, this.ratio, this.level, this.session, this.neighbour)
  }

  // ---- Fingers ----

  private readonly notePointer = (event: PointerEvent) => {
    // A pen counts as touch and gets the wider reach.
    this.pointer = event.pointerType === 'mouse' ? 'mouse' : 'touch'
    this.adds = event.shiftKey
  }

  /**
   * Reach is in millimetres, as the floor point is: a finger's 22 pixels are 440 mm at a scale of
   * 0.05. What is given in more comes last and wins.
   */
  private pointOf({ x, y }: Spot, more: Partial<Point> = {}): Point {
    const [fx, fy] = this.camera.toPlan([x, y])
    return {
      x,
      y,
      floor: { x: fx, y: fy },
      pointer: this.pointer,
      reach: (this.pointer === 'mouse' ? 12 : fingertip) / this.camera.scale,
      adds: this.adds,
      ...more,
    }
  }

  private listen() {
    const moved = () => {
      this.host.cameraChanged()
      this.redraw()
    }
    return listen(this.element, {
      // A finger put down catches a plan that is still moving.
      start: () => {
        this.speed = [0, 0]
        this.flight = undefined
      },
      // The tap brings its own word on whether it adds, which replaces the one noted when the
      // pointer went down.
      tap: at => this.host.tapped(this.pick(at.x, at.y), this.pointOf(at, { adds: at.adds })),
      doubleTap: at => {
        const hit = this.pick(at.x, at.y)
        // A second tap on furniture or a wall doesn't zoom; the floor and empty ground do.
        if (!hit || hit.thing.type === 'floor') this.zoomTo(at, 1.8)
      },
      grab: at => this.host.grabbed(this.pick(at.x, at.y), this.pointOf(at)),
      drag: at => this.host.dragged(this.pointOf(at)),
      drop: cancelled => this.host.dropped(cancelled),
      turn: (dx, dy) => {
        this.camera.pan(dx, dy)
        moved()
      },
      pinch: (was, now, spread) => {
        // Panning comes first: it brings the point that was between the fingers to where they are
        // now, and the zoom then holds that point still.
        this.camera.pan(now.x - was.x, now.y - was.y)
        this.camera.zoom([now.x, now.y], spread)
        moved()
      },
      wheel: (at, amount) => {
        this.speed = [0, 0]
        this.flight = undefined
        // Through the exponential, equal turns back and forth cancel out. An amount of 100 takes
        // the scale to about 0.85 of itself, and -100 to 1.17.
        this.camera.zoom([at.x, at.y], Math.exp(-amount * 0.0016))
        moved()
      },
      end: speed => {
        // The glide starts from here: the frame asked for next makes its first step.
        this.speed = [speed.x, speed.y]
        this.redraw()
      },
    })
  }

  private zoomTo(at: Spot, by: number) {
    const { x, y, scale } = this.camera
    this.flight = {
      from: { x, y, scale },
      to: this.camera.zoomed([at.x, at.y], by),
      began: performance.now(),
    }
    this.redraw()
  }
}

/** The corners of squares around some points, which reach this far to each side. */
const around = (points: P[], reach: number) =>
  points.flatMap(([x, y]): P[] => [
    [x - reach, y - reach],
    [x + reach, y + reach],
  ])
