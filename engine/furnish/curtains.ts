import { topOf, type Placed } from './Placed'
import { overlaps, rectOf } from './rect'
import { isInside, type Space } from './space'
import { add } from '../plan/geometry'
import { newId } from '../plan/ids'
import type { Item } from '../plan/types'

/**
 * How much wider than the window a curtain may be (mm), both sides together: the widest that the wall allows is taken.
 */
const margins = [1000, 700, 400, 200]

/** Every window gets curtains like those of the other room, cut to its own size. */
export function hangCurtains(curtains: readonly Item[], pieces: readonly Placed[], space: Space): Item[] {
  const pattern = curtains.find(({ size }) => size.z > 1500) ?? curtains.at(0)
  const hung: Item[] = []
  if (!pattern) return hung
  const isFree = (curtain: Item) => {
    const rect = rectOf(curtain)
    const top = curtain.pos.z + curtain.size.z
    return (
      isInside(space, rect) &&
      !space.keep.some(({ low, rect: door }) => low === 0 && overlaps(door, rect)) &&
      !hung.some(other => overlaps(rectOf(other), rect)) &&
      !pieces.some(
        piece =>
          !piece.isFlat && piece.item.pos.z < top && topOf(piece) > curtain.pos.z && overlaps(piece.rect, rect, 0),
      )
    )
  }
  for (const window of space.windows) {
    const curtain = margins.map(margin => cut(pattern, window, margin, space.height)).find(isFree)
    if (curtain) hung.push(curtain)
  }
  return hung
}

function cut(
  pattern: Item,
  { at, out, width, low, high }: Space['windows'][number],
  margin: number,
  ceiling: number,
): Item {
  const isLong = pattern.pos.z < 50
  const height = Math.min(ceiling - 50, isLong ? high + 200 : high - low + 200)
  const [x, y] = add(at, out, pattern.size.y / 2 + 30)
  return {
    ...pattern,
    id: newId(),
    size: { ...pattern.size, x: width + margin, z: height },
    pos: { x, y, z: isLong ? 0 : Math.min(ceiling - 50, high + 100) - height },
    angle: Math.atan2(out[1], out[0]) - Math.PI / 2,
  }
}
