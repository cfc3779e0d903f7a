/**
 * How a device is held: the turn, as a unit quaternion, from the ground with its z axis up to the screen with its z axis
 * towards the eye.
 */
export interface Turn {
  qw: number
  qx: number
  qy: number
  qz: number
}

/** Sensors follow the device. Its screen may lie across it, turned by 90, 180 or 270 degrees. */
export function turnOfScreen({ qw, qx, qy, qz }: Turn, degrees: number): Turn {
  'worklet'
  const half = (-degrees * Math.PI) / 360
  const [w, z] = [Math.cos(half), Math.sin(half)]
  return { qw: qw * w - qz * z, qx: qx * w + qy * z, qy: qy * w - qx * z, qz: qz * w + qw * z }
}
