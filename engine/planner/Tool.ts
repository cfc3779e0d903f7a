import type { Hit, Point } from '../view'

/** What the finger does on the plan. One is in hand at any time. */
export interface Tool {
  /** The very spot under the finger matters: it is shown enlarged. */
  readonly isPrecise?: boolean
  /** What it shows is only tried on: nothing of it is stored before it is kept. */
  readonly isTrial?: boolean
  /** The app's panel for it moves the plan up by this much (px), out of the screen. */
  readonly movedUp?: number
  /** It is about this room: the others are out of sight meanwhile. */
  readonly room?: string
  tapped?(hit: Hit | undefined, at: Point): void
  /** Called when a finger begins to drag. True: the tool takes the drag; false: it moves the camera. */
  grabbed?(hit: Hit | undefined, at: Point): boolean
  dragged?(at: Point): void
  dropped?(cancelled: boolean): void
  /** The plan changed, by this tool or by a step back or forth: tell the app. */
  changed?(): void
  /** Another tool is taken: this one keeps its work and tells the app that it has ended. */
  leave?(): void
}
