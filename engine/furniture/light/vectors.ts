/**
 * Vector arithmetic on plain number triples, with no function changing its arguments.
 */
export type Vector = [x: number, y: number, z: number]

export const dot = (a: Vector, b: Vector) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
export const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
export const unit = ([x, y, z]: Vector): Vector => {
  // A zero vector stays zero instead of becoming NaN.
  const length = Math.hypot(x, y, z) || 1
  return [x / length, y / length, z / length]
}
