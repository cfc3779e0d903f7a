/** A sheet closes when it was dragged down further than this. */
export const MIN_VALUE_TO_CLOSE_BOTTOM_SHEET = 100
export const OPENING_MS = 250
export const HIDING_MS = 200

/**
 * Easing that takes over a finger's speed: the movement starts as fast as the finger left it and ends at rest.
 * `speed` is in points per second, `distance` what is left to go; both point the same way when their signs agree.
 */
export function carryOn(speed: number, distance: number, duration: number): (t: number) => number {
  'worklet'
  // Above 3 the curve would run past its end and come back.
  const start = distance ? Math.min(Math.max((speed * duration) / 1000 / distance, 0), 3) : 0
  return t => {
    'worklet'
    return start * (t * t * t - 2 * t * t + t) + t * t * (3 - 2 * t)
  }
}
