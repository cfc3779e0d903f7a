import type { Hit, Point } from '../view'

/** A tool decides what the finger does on the plan. One is in hand at any time. */
export interface Tool {
  /** Whether the exact spot under the finger matters, so that it is shown enlarged. */
  readonly isPrecise?: boolean
  /** Whether the tool only tries something on: nothing of it is stored until the user keeps it. */
  readonly isTrial?: boolean
  /** The app's panel for it moves the plan up by this much (px), out of the screen. */
  readonly movedUp?: number
  /** The room that the tool is about: the others are hidden meanwhile. */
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
