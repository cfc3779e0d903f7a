/**
 * The vertical field of view (degrees) of a picture that is cut from the middle of a view, as large as it fits in. Shapes
 * are width over height.
 */
export function fovWithin(fov: number, view: number, picture: number): number {
  return resized(fov, 1 / Math.max(1, picture / view))
}

/**
 * The vertical field of view of somebody who walks, in a view of that shape. The studio counts as cameras do, across a
 * wide picture: its 70° are a lens of 26 mm. Counted upwards, they would stretch all that stands at the sides. With the
 * studio's frame over the view, the lens is that of the picture in it, and what lies around the frame comes on top.
 */
export const fovOfLens = (degrees: number, view: number, frame = view): number =>
  resized(degrees, Math.max(1, frame / view) / Math.min(16 / 9, Math.max(1, frame)))

const resized = (fov: number, times: number) => (Math.atan(Math.tan((fov * Math.PI) / 360) * times) * 360) / Math.PI
