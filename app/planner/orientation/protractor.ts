/** Diameter of the protractor in points. */
export const PROTRACTOR = 100
const CENTRE = PROTRACTOR / 2
const TURN = 2 * Math.PI

/** The angle of a touch around the centre, counter-clockwise from the right. */
export function touchedAngle(x: number, y: number): number {
  'worklet'
  const within = (position: number) => Math.min(Math.max(position, 0), PROTRACTOR - 0.0001)
  return Math.atan2(CENTRE - within(y), within(x) - CENTRE)
}

/** Any angle as one from −π to π, half a turn further. */
export function halfTurnOn(angle: number): number {
  'worklet'
  return (((angle % TURN) + TURN) % TURN) - Math.PI
}

/** The orientation in degrees, clockwise, as the user sees the protractor turn. */
export function degreesText(orientation: number): string {
  'worklet'
  return `${Math.round((-orientation * 180) / Math.PI) % 360 || 0}°`
}

/**
 * The index of the next proposal, in a list by rising orientation. From a proposal it goes round the list; from another
 * orientation it is the nearest one in that direction.
 */
export function nextPlace(
  proposals: readonly { orientation: number }[],
  held: { place?: number; orientation: number },
  way: 'forward' | 'backward',
): number {
  const last = proposals.length - 1
  const { place, orientation } = held
  if (place !== undefined) return (place + (way === 'forward' ? 1 : last)) % proposals.length
  if (way === 'forward') {
    const next = proposals.findIndex(proposal => proposal.orientation > orientation)
    return next === -1 ? last : next
  }
  return Math.max(
    0,
    proposals.findLastIndex(proposal => proposal.orientation < orientation),
  )
}
