import type { Spot } from '../Gestures'
import type { P } from '../plan/geometry'
import type { Viewpoint } from '../plan/types'

/** A way of looking at the house, and what fingers and keys do in it. Lengths on the screen are CSS pixels. */
export interface Stance {
  /** Vertical, degrees. */
  readonly fov: number
  /** How far ahead lies what is looked at, in metres. */
  readonly reach: number
  /** One finger. */
  turn(dx: number, dy: number): void
  /** Two fingers. */
  pinch(from: Spot, to: Spot, spread: number, twist: number): void
  wheel(at: Spot, amount: number): void
  /** The view runs on at the speed that the fingers had, per second. */
  letGo(speed: Spot, fingers: 1 | 2): void
  steer(way: Steering, seconds: number): void
  /** Runs on; false when it stands. */
  run(seconds: number): boolean
  stop(): void
  /** The camera was moved here by something else, and looks at this place. */
  takeOver(view: Viewpoint): void
  /** Where this way of looking begins. `subject`: what the user looked at closely before. */
  start(subject?: P): Viewpoint
  readonly subject?: P
}

/** What the keys held down ask for, each from −1 to 1. */
export interface Steering {
  forward: number
  right: number
  turn: number
}
