/*
 * Turns a point on the screen into the one thing in the plan that it means. The point and the
 * finger's reach are first converted to plan units, then candidates are tested in a fixed order
 * and the first match returns. That order is the rule to keep: handles, the selected piece,
 * upright furniture, openings, loose wall ends, walls, flat pieces, and last the room's floor.
 * Outside every room the result is undefined.
 */
import type { Camera } from './Camera'
import { add, distance, distanceToAxis, distanceToSegment, pointAt, rotate, type P } from '../model/geometry'
import { isSolid, outlineOf } from '../model/outline'
import { footprint, isOver } from '../model/place'
import { roomAt } from '../model/rooms'
import type { Item, Level, Session } from '../model/types'
import type { Hit, ViewHost } from '../view'

/** Where the round handle that turns the selected piece lies: in front of it, at the same distance however near one looks. */
export function turnHandle(item: Item, camera: Camera): P {
  // Dividing by the scale turns 30 pixels into plan units: at scale 0.1 that is 300, so a piece
  // 600 deep gets its handle 600 from its centre.
  const reach = item.size.y / 2 + 30 / camera.scale
  return add([item.pos.x, item.pos.y], rotate([0, reach], item.angle))
}

/** What a finger on this point means: handles first, then what lies on top; near misses count within its reach. */
export function pickAt(level: Level, session: Session, host: ViewHost, camera: Camera, at: P, reachPixels: number): Hit | undefined {
  const p = camera.toPlan(at)
  const reach = reachPixels / camera.scale
  const hit = (thing: Hit['thing'], z = 0): Hit => ({ thing, at: { x: p[0], y: p[1], z } })

  const handle = session.guides.find(g => g.type === 'handle' && distance(g.at, p) < reach * 1.3)
  if (handle?.type === 'handle') return hit({ type: 'handle', id: handle.id })
  const selected = session.selection.length === 1 ? session.selection[0] : undefined
  const chosen = selected?.type === 'item' ? level.items.find(i => i.id === selected.id) : undefined
  if (chosen && host.look.editing && !session.tool && distance(turnHandle(chosen, camera), p) < reach * 1.1) return hit({ type: 'handle', id: 'turn' })
  // The selected piece wins over anything that overlaps it, even a smaller piece on top.
  if (chosen && isOver(p, chosen)) return hit({ type: 'item', id: chosen.id }, chosen.pos.z + chosen.size.z)

  // Near misses count only for pieces narrower than the reach. Upright comes before flat, then the
  // smaller footprint, so a 300 x 300 lamp beats the 1600 x 900 table under it.
  const items = level.items
    .filter(item => isOver(p, item) || (Math.min(item.size.x, item.size.y) < reach && isNear(p, item, reach * 0.6)))
    .sort((a, b) => Number(isFlat(a)) - Number(isFlat(b)) || a.size.x * a.size.y - b.size.x * b.size.y)
  const upright = items.find(item => !isFlat(item))
  if (upright) return hit({ type: 'item', id: upright.id }, upright.pos.z + upright.size.z)

  const { walls, loose, at: corners } = outlineOf(level)
  // A corner without a position is infinitely far and never matches. The result waits until the
  // openings have been tried.
  const end = loose.find(id => distance(corners.get(id) ?? [Infinity, 0], p) < reach * 0.7)
  for (const opening of level.openings) {
    const axis = walls.get(opening.wall)?.axis
    if (!axis) continue
    // An opening's position is its middle, measured along the axis: at 2000, 900 wide, on a 5000
    // axis, it spans the fractions 0.31 to 0.49.
    const [from, to] = [opening.at - opening.width / 2, opening.at + opening.width / 2].map(d => pointAt(axis, d / axis.length))
    const half = (walls.get(opening.wall)?.sides[0].wall.thickness ?? 0) / 2
    if (distanceToSegment(p, from, to) < Math.max(half, reach * 0.6)) return hit({ type: 'opening', id: opening.id })
  }
  if (end) return hit({ type: 'corner', id: end })
  // Inside a solid wall the distance is negative, so where walls meet, the one whose face lies
  // deepest around the point wins.
  const wall = [...walls.entries()]
    .map(([id, own]) => ({ id, away: distanceToAxis(p, own.axis) - (isSolid(own.sides[0].wall) ? own.sides[0].wall.thickness / 2 : 0) }))
    .filter(({ away }) => away < reach * 0.45)
    .sort((a, b) => a.away - b.away)
    .at(0)
  if (wall) return hit({ type: 'wall', id: wall.id })

  // Only flat pieces can be left here, since an upright one has already returned.
  const rug = items.at(0)
  if (rug) return hit({ type: 'item', id: rug.id })
  const room = roomAt(level, p)
  return room && hit({ type: 'floor', id: room.id })
}

/** Rugs and the like: whatever stands on them is meant first. */
const isFlat = (item: Item) => item.size.z < 40

const isNear = (p: P, item: Item, reach: number) => {
  const print = footprint(item)
  // The modulo closes the outline from the fourth corner back to the first.
  return print.some((a, i) => distanceToSegment(p, a, print[(i + 1) % 4]) < reach)
}
