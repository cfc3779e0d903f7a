import { Vector3 } from 'three'

import type { Vec } from '../plan/types'

/** The plan is measured in millimetres with z up, the scene in metres with y up. */
export const toScene = ({ x, y, z }: Vec) => new Vector3(x / 1000, z / 1000, y / 1000)
export const toPlan = ({ x, y, z }: Vector3): Vec => ({ x: x * 1000, y: z * 1000, z: y * 1000 })
