import type { Spot } from '../Gestures'
import type { P } from '../plan/geometry'
import type { Viewpoint } from '../plan/types'

/** A way of looking at the house, and what fingers and keys do in it. Lengths on the screen are CSS pixels. */
export interface Stance {
  /** Vertical, degrees. */
  readonly fov: number
  /** How far ahead lies what is looked at, in metres. */
  readonly reach: number
  /** Moves the view with one finger. */
  turn(dx: number, dy: number): void
  /** Moves the view with two fingers. */
  pinch(from: Spot, to: Spot, spread: number, twist: number): void
  wheel(at: Spot, amount: number): void
  /** The view runs on at the speed that the fingers had, per second. */
  letGo(speed: Spot, fingers: 1 | 2): void
  steer(way: Steering, seconds: number): void
  /** Runs on; false when it stands. */
  run(seconds: number): boolean
  stop(): void
  /** Goes on from a view to which something else has moved the camera. */
  takeOver(view: Viewpoint): void
  /** The view with which this way of looking begins. `subject` is the place that the user looked at closely before. */
  start(subject?: P): Viewpoint
  readonly subject?: P
}

/** The movements for the keys that are held down, each from −1 to 1. */
export interface Steering {
  forward: number
  right: number
  turn: number
}
