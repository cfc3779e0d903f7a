export interface Box {
  x: number
  y: number
  width: number
  height: number
}
interface Place {
  top: number
  left: number
  width: number
}

export const MARGIN = 8
const WIDEST = 400
const NARROWEST = 240

interface Space {
  /** Height of the banner. */
  height: number
  window: { width: number; height: number }
  /** The upper limit for the banner. */
  highest: number
  /** Whether the banner is worth covering something where no place is free. */
  mayCover: boolean
}

/** The highest place in the upper half where a banner covers nothing that is kept clear, or null. */
export function bannerPlace(kept: readonly Box[], { height, window, highest, mayCover }: Space): Place | null {
  const below = kept.map(box => box.y + box.height + MARGIN).filter(top => top > highest && top < window.height / 2)
  for (const top of [highest, ...below.sort((a, b) => a - b)]) {
    const { left, width } = roomBetween(
      kept.filter(box => box.y < top + height && box.y + box.height > top),
      window.width,
    )
    if (width >= NARROWEST) return { top, left, width }
  }
  return mayCover ? { top: highest, ...roomBetween([], window.width) } : null
}

/**
 * The free width around the window's middle: between what stands at the left and at the right. None where something
 * spans the middle.
 */
function roomBetween(beside: readonly Box[], windowWidth: number) {
  const middle = windowWidth / 2
  const from = Math.max(0, ...beside.filter(({ x }) => x < middle).map(({ x, width }) => x + width)) + MARGIN
  const to = Math.min(windowWidth, ...beside.filter(({ x }) => x >= middle).map(({ x }) => x)) - MARGIN
  const width = from < middle ? Math.min(WIDEST, to - from) : 0
  return { width, left: Math.min(Math.max(middle - width / 2, from), to - width) }
}
