import type { Pane } from './panes'
import type { LightSource } from '../furniture/types'
import type { Vec } from '../plan/types'

export type Triple = [number, number, number]

/** The light of a scene. Metres, y up; colours are linear. */
export interface Lighting {
  /** The direction from the house to the sun. */
  sunAt: Triple
  /** The sun's light, which is black at night. */
  sun: Triple
  sky: Triple
  /** How bright the picture around the house is, in each colour. */
  surroundings: Triple
  lamps: readonly LightSource[]
  lampStrength: number
  /** How bright the finished picture is: doublings of light. */
  exposure: number
}

/** The camera's view, and the light in it. */
export interface CameraView {
  width: number
  height: number
  /** Rays for each pixel: a power of two. */
  samples: number
  eye: Triple
  /** Straight ahead, and from the middle of the picture to its right and upper edge. Without edges: all around. */
  ahead: Triple
  edges?: { right: Triple; up: Triple }
  /** For 360° views with two eyes: how far this eye is to the right of the middle. */
  aside?: number
  lighting: Lighting
  panes: readonly Pane[]
  /** How much of the surroundings' light the camera sees. Their gleam on a floor is as bright as ever. */
  outside: number
  /** Whether the background is left empty, to be filled with a plain colour later. */
  isCutOut: boolean
}

/** A camera that looks from one place to another, `fov` degrees from the lower to the upper edge. */
export function cameraAt(
  eye: Triple,
  sight: Triple,
  fov: number,
  aspect: number,
): Required<Pick<CameraView, 'eye' | 'ahead' | 'edges'>> {
  const ahead = unit(sight.map((v, k) => v - eye[k]) as Triple)
  // Straight down, the picture's upper edge is north.
  const level = Math.hypot(ahead[0], ahead[2])
  const right: Triple = level > 1e-4 ? [-ahead[2] / level, 0, ahead[0] / level] : [1, 0, 0]
  const up: Triple = [
    right[1] * ahead[2] - right[2] * ahead[1],
    right[2] * ahead[0] - right[0] * ahead[2],
    right[0] * ahead[1] - right[1] * ahead[0],
  ]
  const half = Math.tan((fov * Math.PI) / 360)
  return { eye, ahead, edges: { right: scaled(right, half * aspect), up: scaled(up, half) } }
}

/** A photographer who looks up or down this little (rad) keeps the walls upright. */
export const mostShifted = 0.28

/**
 * The same, but the camera stands level, so that walls stand upright: the picture is moved up or down instead, as
 * photographers of houses do.
 */
export function levelCameraAt(eye: Triple, sight: Triple, fov: number, aspect: number): ReturnType<typeof cameraAt> {
  const [x, y, z] = sight.map((v, k) => v - eye[k])
  const far = Math.hypot(x, z)
  const half = Math.tan((fov * Math.PI) / 360)
  return {
    eye,
    ahead: [x / far, y / far, z / far],
    edges: { right: [(-z / far) * half * aspect, 0, (x / far) * half * aspect], up: [0, half, 0] },
  }
}

/** The camera as a photographer of houses holds it: level, unless they look far up or down. */
export function photographersCameraAt(...view: Parameters<typeof cameraAt>): ReturnType<typeof cameraAt> {
  const [x, y, z] = view[1].map((v, k) => v - view[0][k])
  const tilt = Math.atan2(Math.abs(y), Math.hypot(x, z))
  return (tilt < mostShifted ? levelCameraAt : cameraAt)(...view)
}

const scaled = (a: Triple, times: number): Triple => [a[0] * times, a[1] * times, a[2] * times]
const unit = (a: Triple): Triple => scaled(a, 1 / (Math.hypot(...a) || 1))

/** From millimetres on the plan. */
export const toScene = ({ x, y, z }: Vec): Triple => [x / 1000, z / 1000, y / 1000]
