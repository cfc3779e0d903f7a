import { Color, MathUtils, Vector3 } from 'three'

import type { Light } from '../types'

/**
 * The light of the sky at one moment. Colours are linear, powers in the renderer's unit (π lights a white wall fully).
 */
export interface Daylight {
  isNight: boolean
  /** From the house to the sun. */
  sunAt: Vector3
  sun: Color
  sunPower: number
  /** How far the sun is smeared: hazy light has wide penumbras. Radians. */
  sunWidth: number
  sky: Color
  skyPower: number
  /** Light thrown back by the ground and, indoors, by floors. */
  ground: Color
  zenith: Color
  horizon: Color
}

const mix = (from: string, to: string, t: number) => new Color(from).lerp(new Color(to), t)

/** The `polarAngle` runs from 0, overhead, over the horizon at π/2 to π, which stands for night. */
export function daylightOf({ azimuth, polarAngle, mood }: Light): Daylight {
  const isNight = polarAngle > 2.4
  const sunAt = new Vector3().setFromSphericalCoords(1, Math.min(polarAngle, 1.45), Math.PI / 2 - azimuth)
  if (isNight) {
    return {
      isNight,
      sunAt: new Vector3(0.4, 0.8, 0.3).normalize(),
      sun: new Color('#9fb4e0'),
      sunPower: 0.25,
      sunWidth: 0.06,
      sky: new Color('#5d75ab'),
      skyPower: 0.5,
      ground: new Color('#3a3a44'),
      zenith: new Color('#0b1430'),
      horizon: new Color('#2b3a5e'),
    }
  }
  // 0 at noon, 1 when the sun touches the horizon.
  const late = MathUtils.smoothstep(polarAngle, 0.75, 1.5)
  const isSoft = mood === 'nordic'
  return {
    isNight,
    sunAt,
    sun: isSoft ? new Color('#f3f4ff') : mix('#fff0dc', '#ffa860', late),
    sunPower: (isSoft ? 1.5 : 4.6) * (1 - 0.45 * late),
    sunWidth: isSoft ? 0.25 : 0.035,
    sky: isSoft ? new Color('#dfe8f5') : mix('#e3edfb', '#f3dfc6', late),
    skyPower: (isSoft ? 3.4 : 2.7) * (1 - 0.35 * late),
    ground: isSoft ? new Color('#d8d4cc') : mix('#e8d6bd', '#dcb489', late),
    zenith: isSoft ? new Color('#a9bccd') : mix('#5f9bd6', '#6f86b5', late),
    horizon: isSoft ? new Color('#e9eef2') : mix('#e4eff6', '#ffd2a6', late),
  }
}
