import type { Vector, View } from './rasterize'
import { unit } from './rasterize'

const fov = 24

/** As near as it can be with all corners in the picture. `fill`: the part of the picture that they may take. */
export function fitted(corners: Vector[], at: Vector, towards: Vector, { width, height, fill = 0.92 }: { width: number; height: number; fill?: number }): View {
  const [dx, dy, dz] = unit(towards)
  const tan = Math.tan((fov * Math.PI) / 360) * fill
  const right = unit([dz, 0, -dx])
  const up = unit([-dy * dx, dx * dx + dz * dz, -dy * dz])
  const distance = Math.max(...corners.map(corner => {
    const [x, y, z] = corner.map((value, i) => value - at[i])
    const nearer = x * dx + y * dy + z * dz
    return nearer + Math.max(Math.abs(x * right[0] + z * right[2]) / (tan * (width / height)), Math.abs(x * up[0] + y * up[1] + z * up[2]) / tan)
  }))
  return { eye: [at[0] + dx * distance, at[1] + dy * distance, at[2] + dz * distance], at, fov, width, height }
}
