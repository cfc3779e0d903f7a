import { Paths } from './Paths'
import type { Placed } from './Placed'
import type { Rect } from './rect'
import type { Settled, Stage } from './settle'
import type { Space } from './space'
import { isSeat, needsFront } from './traits'

/** The free floor with one more zone, if the way from every door to every zone stays free. */
export function walkable(space: Space, stage: Stage, next: Settled): Paths | undefined {
  const blocking = next.pieces.filter(isInWay)
  if (!blocking.length) return stage.paths
  const paths = new Paths(space, stage.paths)
  for (const { rect } of blocking) paths.block(rect)
  const seen = paths.walked()
  return seen && [...stage.zones, next].every(zone => isUsable(zone, paths, seen)) ? paths : undefined
}

const isInWay = ({ stands, isFlat }: Placed) => stands && !isFlat

function isUsable({ zone: { heart }, pieces }: Settled, paths: Paths, seen: Uint8Array): boolean {
  const hearts = pieces
    .filter(isInWay)
    .filter(({ member }) => member.item === heart.item || (isSeat(member.kind) && member.worth > 3))
  if (heart.kind === 'bed')
    return hearts.some(({ rect }) => besides(rect).some(side => paths.isReached(seen, side, 260)))
  if (needsFront(heart.kind)) return hearts.some(({ rect }) => paths.isReached(seen, before(rect), 260))
  return !hearts.length || hearts.some(({ rect }) => paths.isReached(seen, rect))
}

/** The floor before a piece, where one stands to use it. */
const before = ({ x, y, c, s, w, d }: Rect): Rect => ({
  x: x - s * (d + 150),
  y: y + c * (d + 150),
  c,
  s,
  w: w * 0.8,
  d: 150,
})
/** The floor beside a bed, where one gets out of it. */
const besides = ({ x, y, c, s, w, d }: Rect): Rect[] =>
  [-1, 1].map(side => ({ x: x + c * side * (w + 150), y: y + s * side * (w + 150), c, s, w: 150, d: d * 0.6 }))
