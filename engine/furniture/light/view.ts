import { cross, dot, unit, type Vector } from './vectors'

export interface PortraitView {
  eye: Vector
  at: Vector
  /** Vertical, degrees. */
  fov: number
  width: number
  height: number
}

const fov = 24

/**
 * Moves the camera as near as possible with all points in the picture, centred. `fill` is the part of the picture that
 * they may take.
 */
export function fitted(
  points: Vector[],
  towards: Vector,
  { width, height, fill = 0.92 }: { width: number; height: number; fill?: number },
): PortraitView {
  const back = unit(towards),
    right = unit(cross([0, 1, 0], back)),
    up = cross(back, right)
  const tan = Math.tan((fov * Math.PI) / 360) * fill,
    wide = tan * (width / height)
  // how far back the eye must be so that nothing leaves the picture at one edge, for any place of the middle
  const reach = (axis: Vector, slope: number) => {
    let [low, high] = [Infinity, -Infinity]
    for (const point of points) {
      const [place, nearer] = [dot(point, axis), dot(point, back) * slope]
      low = Math.min(low, place - nearer)
      high = Math.max(high, place + nearer)
    }
    return { middle: (low + high) / 2, away: (high - low) / 2 / slope }
  }
  const [across, along] = [reach(right, wide), reach(up, tan)]
  const away = Math.max(across.away, along.away)
  const eye = [0, 1, 2].map(k => right[k] * across.middle + up[k] * along.middle + back[k] * away) as Vector
  return { eye, at: [eye[0] - back[0], eye[1] - back[1], eye[2] - back[2]], fov, width, height }
}
