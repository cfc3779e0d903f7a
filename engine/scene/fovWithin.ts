/**
 * The vertical field of view (degrees) of a picture that is cut from the middle of a view, as large as it fits in. Shapes
 * are width over height.
 */
export function fovWithin(fov: number, view: number, picture: number): number {
  return narrowed(fov, Math.max(1, picture / view))
}

/**
 * The vertical field of view of somebody who walks, in a view of that shape. The studio counts as cameras do, across a
 * wide picture: its 70° are a lens of 26 mm. Counted upwards, they would stretch all that stands at the sides.
 */
export const fovOfLens = (degrees: number, view: number): number =>
  narrowed(degrees, Math.min(16 / 9, Math.max(1, view)))

const narrowed = (fov: number, times: number) => (Math.atan(Math.tan((fov * Math.PI) / 360) / times) * 360) / Math.PI
