import { clamp, type Range } from '@/components/fields/sliderRules'

/** Side of the square in which the sun is placed, in points. */
export const DIAL = 75

interface Dial {
  /** Centre of the sun's way, on both axes. */
  centre: number
  radius: number
  /** Possible angles in radians, counter-clockwise from the top. */
  range: Range
}
export type SunMode = 'azimuth' | 'sunInclinaison'
export const dials: Record<SunMode, Dial> = {
  // The direction: the page may give any angle of a turn. The height: a touch gives at most a quarter turn.
  azimuth: { centre: DIAL / 2, radius: DIAL / 2, range: [-1.5 * Math.PI, Math.PI] },
  sunInclinaison: { centre: DIAL, radius: DIAL, range: [0.05, Math.PI / 2] },
}

export function touchedAngle({ centre, range }: Dial, x: number, y: number): number {
  'worklet'
  const within = (position: number) => clamp(position, 0, DIAL - 0.0001)
  return Math.max(range[0], Math.atan2(centre - within(y), within(x) - centre) - Math.PI / 2)
}

export function sunPlace({ centre, radius }: Dial, angle: number): { x: number; y: number } {
  'worklet'
  return { x: centre - radius * Math.sin(angle), y: centre - radius * Math.cos(angle) }
}
