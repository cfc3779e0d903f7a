// Positions of a row that slides to the left: 0 is closed, negative is open. All of it runs while a finger moves.

export const openWidth = (widthPerOption: number, count: number) => -widthPerOption * count

/** The row's place for a finger. Beyond the open position it follows at a fifth of the speed. */
export function pulledTo(finger: number, lowerBound: number): number {
  'worklet'
  return finger >= lowerBound ? finger : lowerBound + 0.2 * (finger - lowerBound)
}

/** Whether a finger has gone so far that letting go carries out the last option. */
export function isPulledThrough(finger: number, lowerBound: number, rowWidth: number): boolean {
  'worklet'
  return finger < lowerBound && rowWidth + finger < 0.4 * rowWidth
}

/** The open or the closed position, whichever is nearer to where the drag was going. */
export function restingPlace(translation: number, velocity: number, lowerBound: number): number {
  'worklet'
  const aim = translation + 0.2 * velocity
  return Math.abs(aim - lowerBound) <= Math.abs(aim) ? lowerBound : 0
}
