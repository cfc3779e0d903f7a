import type { PerspectiveCamera } from 'three'

import type { Eye } from './Eye'
import type { Finder } from './Finder'
import type { Frames } from './Frames'
import type { House } from './House'
import type { Stage } from './Stage'
import type { ViewHost } from '../view'

/**
 * The parts of the scene, each with one duty. Further features (paths, baked light, proposals) are classes in files of
 * their own that are given these parts, and take part in the frames with `frames.add(this)`.
 */
export interface Parts {
  /** The page around the view. */
  host: ViewHost
  /** Draws, in motion and at rest. */
  stage: Stage
  /** The house: all of the plan that is built. */
  house: House
  /** The camera, turned around the plan or carried through it. */
  eye: Eye
  /** Decides when to draw. */
  frames: Frames
  /** Tells what lies under a point of the screen. */
  finder: Finder
}

/** Something that takes part in each frame. */
export interface Part {
  /** Moves on by some time; returns whether that changes the picture. */
  advance?(seconds: number, time: number): boolean
  /** While the view moves: how long its last frame took, and how many pixels that had per CSS pixel. */
  paced?(ms: number, ratio: number): void
  /** Lays something over the finished picture, in motion and at rest. */
  drawOver?(camera: PerspectiveCamera): void
  /** The view has come to rest, also once more when its light changes; or it moves on. */
  rest?(isAtRest: boolean): void
  /** Whether better light for the view is being worked out, or will be as soon as it rests. */
  readonly awaitsLight?: boolean
  dispose?(): void
}

/** From where the house is looked at. */
export interface Sight {
  camera: PerspectiveCamera
  /**
   * The camera is below the ceilings: roofs are on, doors open when it comes near, and rooms that can't be seen are
   * left out.
   */
  isInside: boolean
  /** Walls that stand between the camera and a room give way. */
  seesThroughWalls: boolean
}
