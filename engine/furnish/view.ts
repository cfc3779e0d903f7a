import type { Space } from './space'
import type { Wish } from './spots'
import type { Zone } from './zones'
import { length, rotate, sub, type P } from '../plan/geometry'

/** How one room is laid over another: turned by quarters, after it was mirrored or not. */
export interface RoomSight {
  quarter: number
  isMirrored: boolean
}

export const views: readonly RoomSight[] = [0, 1, 2, 3].flatMap(quarter =>
  [false, true].map(isMirrored => ({ quarter, isMirrored })),
)

const turned = ([x, y]: P, { quarter, isMirrored }: RoomSight): P =>
  rotate([isMirrored ? -x : x, y], (quarter * Math.PI) / 2)

/** The place that a group of the other room would have in this one. */
export function wishFor(zone: Zone, view: RoomSight, { frame }: Space): Wish {
  const [u, v] = turned([zone.at[0] - 0.5, zone.at[1] - 0.5], view)
  return {
    at: rotate([frame.left + (u + 0.5) * frame.width, frame.top + (v + 0.5) * frame.depth], frame.angle),
    out: rotate(turned(zone.out, view), frame.angle),
    isMirrored: view.isMirrored,
  }
}

/** How much the light and the doors are on other sides than in the other room. */
export function strangeness(from: Space, to: Space, view: RoomSight): number {
  const inFrame = ({ frame }: Space, p: P): P => {
    const [x, y] = rotate(p, -frame.angle)
    return [(x - frame.left) / frame.width - 0.5, (y - frame.top) / frame.depth - 0.5]
  }
  const then = (points: P[]) => points.map(p => turned(inFrame(from, p), view))
  const now = (points: P[]) => points.map(p => inFrame(to, p))
  const [doorsThen, doorsNow] = [then(from.doors), now(to.doors)]
  const [windowsThen, windowsNow] = [then(from.windows.map(w => w.at)), now(to.windows.map(w => w.at))]
  return 2 * (away(doorsNow, doorsThen) + away(windowsNow, windowsThen) + away(windowsThen, windowsNow))
}

/** The average distance from each point to the nearest of the others. */
const away = (points: readonly P[], others: readonly P[]): number =>
  points.length && others.length
    ? points.reduce((sum, p) => sum + Math.min(...others.map(q => length(sub(p, q)))), 0) / points.length
    : 0
