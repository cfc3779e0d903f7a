import type { Turn } from '@/platform/Turn'

/** The direction in which the picture is first seen, in degrees. */
export const FIRST_LONGITUDE = 180
export const INITIAL_FOV = 75
const MIN_FOV = 30
const MAX_FOV = 120
const RAD_TO_DEG = 180 / Math.PI

/** The field of view during a pinch. Each pinch starts from the first field of view. */
export function fovOf(pinch: number): number {
  'worklet'
  return Math.min(Math.max(INITIAL_FOV / pinch, MIN_FOV), MAX_FOV)
}

/** The direction in which a device looks: to the right and up, compared with the sensor's own directions. */
export function sightOf({ qw, qx, qy, qz }: Turn): { lon: number; lat: number } {
  'worklet'
  const pitch = Math.atan2(2 * (qw * qx + qy * qz), 1 - 2 * (qx * qx + qy * qy))
  const yaw = Math.atan2(2 * (qw * qz + qx * qy), 1 - 2 * (qy * qy + qz * qz))
  return { lon: -yaw * RAD_TO_DEG, lat: pitch * RAD_TO_DEG }
}
