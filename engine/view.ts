import type { P } from './plan/geometry'
import type { ProductInfo } from './plan/products'
import type { Doc, Ref, Session, Thing, Vec, Viewpoint } from './plan/types'

/**
 * What the page asks of a view and hears from it. There are two: `flat/` draws modes 0 and 3 on a canvas,
 * `scene/` draws modes 1 and 2 with three.js. `scene/index.ts` exports `createScene: CreateView<SceneView>`.
 *
 * The page owns plan, selection and tools. A view draws what it is shown, moves its own camera with the finger,
 * and reports the rest. Points of the screen are CSS pixels from the view's upper left corner.
 */
export type CreateView<V extends View> = (host: ViewHost) => V

export interface View {
  /** Fills its parent; the page puts it into the document and takes it out again. */
  readonly element: HTMLElement
  /**
   * Draw `doc` (not always `session.doc`: a drag or a review may show another one) at `session.currentLevel`, only
   * `session.singleRoom` if set, with `session.selection` marked. Called for every change, also during a drag:
   * compare by reference and touch only what changed. The drawing itself may wait for the next frame.
   */
  show(doc: Doc, session: Session): void
  /** Waits until what is shown stands there complete, so that nothing pops up after the loader is gone. */
  settled?(): Promise<void>
  /** The view is hidden until `uncover`: it needn't draw before. */
  cover?(): void
  uncover?(): void
  /** Theme, unit, model detail or language changed: read `host.look` again. */
  lookChanged(): void
  /** These products came in from the server: draw again what is made of them. */
  productsArrived(dbIds: ReadonlySet<string>): void
  resize(width: number, height: number, pixelRatio: number): void
  /** Finds the thing under a point of the screen. */
  pick(x: number, y: number): Hit | undefined
  /** Finds the floor, ceiling or side of a wall under a point of the screen, whatever stands or hangs before it. */
  surfaceAt(x: number, y: number): Thing | undefined
  /**
   * The point for a thing's toolbar: the middle of its upper edge, and how far down it reaches. Absent when out of
   * view.
   */
  anchor(thing: Thing): { x: number; y: number; bottom: number } | undefined
  /**
   * Fits the whole plan (or the single room) into the view. `above`: what the app has moved out of the screen at the top,
   * for a panel at the lower edge.
   */
  reframe(above?: number): void
  /** Moves or turns the view so that this thing, which was just added, is in sight. */
  reveal(thing: Thing): void
  isPlanInView(): boolean
  /** Middle of what the view shows, on the floor: new furniture is put here. */
  centre(): { x: number; y: number }
  viewpoint(): Viewpoint
  /** A picture of exactly this size, of the current view, as a data address. */
  picture(size: Pick<Shot, 'width' | 'height' | 'isAwaited'>): Promise<string>
  dispose(): void
}

export interface SceneView extends View {
  /** The device runs short of memory: the view drops what it can do without. */
  freeMemory(): void
  /**
   * 'space' turns around the plan, 'above' looks straight down at it, 'walk' stands in it at eye height. `isFramed`: the
   * studio's frame lies over the view.
   */
  setMode(mode: 'space' | 'above' | 'walk', isFramed?: boolean): void
  /** At eye height: stands in the room of the thing, and looks at it. */
  visit(thing: Thing): void
  /** Glides there in `ms`; 0 jumps. */
  goTo(view: Viewpoint, ms: number): Promise<void>
  /** The place on the screen of a point of the plan. Absent for points behind the camera. */
  onScreen(at: Vec): P | undefined
  /** At eye height: vertical, degrees, 47 to 92. */
  readonly fov: number
  setFov(degrees: number): void
  /** The shape of the studio's frame over the view, width over height: the lens is that of the picture in it. */
  setFrame(shape: number | undefined): void
  /** Moves the eye and turns the sight for one frame, kept inside the rooms: mm and rad. */
  walk(step: { forward: number; right: number; turn: number; tilt: number }): void
  /** When the camera was last moved by a step from outside, on the page's clock. */
  readonly movedAt: number
  /** Puts the camera there for one frame. */
  carry(view: Viewpoint, fov: number): void
  /**
   * A picture from any place, as a data address. From below the ceilings it shows a room, from above the open house.
   */
  photograph(shot: Shot): Promise<string>
  /** The view of a picture of this shape (width over height): as much of the present view as fits, from its middle. */
  framed(aspect: number): Pick<Shot, 'view' | 'fov'>
}

export interface Shot {
  view: Viewpoint
  /** Vertical, degrees. */
  fov: number
  width: number
  height: number
  /** Frames that it is averaged from: 12 for a thumbnail, 64 for the best. */
  samples: number
  /** Whether somebody waits for the picture: then a plain one now is better than a fine one later. */
  isAwaited?: true
}

export interface ViewHost {
  readonly look: Look
  readonly catalog: Catalog
  /** A finger went down and up without moving. `hit` absent: beside everything. */
  tapped(hit: Hit | undefined, at: Point): void
  /**
   * A finger begins to move on something. True: the page takes this drag, and the camera stays;
   * then `dragged` follows for every move and `dropped` at the end. False: the view moves its camera.
   */
  grabbed(hit: Hit | undefined, at: Point): boolean
  dragged(at: Point): void
  /** `cancelled`: a second finger came down, or the system took the pointer away. The drag is undone. */
  dropped(cancelled: boolean): void
  /** After every frame in which the camera moved, by finger or by itself. */
  cameraChanged(): void
}

export interface Point {
  /** On the screen. */
  x: number
  y: number
  /** On the floor, or on the horizontal plane that the drag began on; for what hangs, at the wall under the finger. */
  floor: { x: number; y: number }
  /** In the solid views, while something is dragged along walls: how high up the wall, if one can tell from there. */
  height?: number
  /** A mouse can point precisely: it also drags furniture that isn't selected. */
  pointer: 'mouse' | 'touch'
  /** Plan length that a fingertip covers here (mm): things this near are meant too. */
  reach: number
  /** The Shift key or a long press: adds to the selection. */
  adds?: boolean
  /** The camera stands among the walls: what is dragged stays on this side of them. */
  isAmongWalls?: boolean
}

export interface Hit {
  /** A handle is one of `session.guides`. */
  thing: Thing | { type: 'handle'; id: string }
  /** The point touched, in the plan. */
  at: Vec
}

export interface Look {
  isDark: boolean
  imperial: boolean
  language: string
  /** 1 Low, 2 Medium, 3 MediumEco, 4 High. */
  quality: 1 | 2 | 3 | 4
  editing: boolean
  /** User products stand as plain boxes. */
  forceGrayBoxes: boolean
  grayBoxes: ReadonlySet<string>
}

export interface Catalog {
  /** Absent while it is being fetched, or when the catalog doesn't know it: `productsArrived` tells. */
  find(ref: Ref): ProductInfo | undefined
}
