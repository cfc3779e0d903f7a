/**
 * The vertical field of view (degrees) of a picture that is cut from the middle of a view, as large as it fits in. Shapes
 * are width over height.
 */
export function fovWithin(fov: number, view: number, picture: number): number {
  const half = Math.tan((fov * Math.PI) / 360) * Math.min(1, view / picture)
  return (Math.atan(half) * 360) / Math.PI
}
