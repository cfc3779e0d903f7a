import type { Camera } from './Camera'
import { sideMeant } from '../plan/coverings'
import { add, distance, distanceToAxis, distanceToSegment, pointAt, rotate, type P } from '../plan/geometry'
import { isSolid, outlineOf } from '../plan/outline'
import { footprint, isOver } from '../plan/place'
import { canTurn } from '../plan/products'
import { roomAt } from '../plan/rooms'
import type { Item, Level, Session, Thing } from '../plan/types'
import type { Catalog, Hit, Look } from '../view'

/** How near to a wall a finger must come to mean it, as a part of the fingertip. */
const wallReach = 0.45

/** The place of the round handle that turns the selected piece: in front of it, at the same distance at any zoom. */
export function turnHandle(item: Item, camera: Camera): P {
  const reach = item.size.y / 2 + 30 / camera.scale
  return add([item.pos.x, item.pos.y], rotate([0, reach], item.angle))
}

/** Finds what a finger at this point means: handles first, then the topmost thing. Near misses count, too. */
export function pickAt(
  level: Level,
  session: Session,
  { look, catalog }: { look: Pick<Look, 'editing'>; catalog: Catalog },
  camera: Camera,
  at: P,
  reachPixels: number,
): Hit | undefined {
  const p = camera.toPlan(at)
  const reach = reachPixels / camera.scale
  const hit = (thing: Hit['thing'], z = 0): Hit => ({ thing, at: { x: p[0], y: p[1], z } })

  const handle = session.guides.find(g => g.type === 'handle' && distance(g.at, p) < reach * 1.3)
  if (handle?.type === 'handle') return hit({ type: 'handle', id: handle.id })
  const selected = session.selection.length === 1 ? session.selection[0] : undefined
  const chosen = selected?.type === 'item' ? level.items.find(i => i.id === selected.id) : undefined
  const hasHandle = chosen && look.editing && !session.tool && canTurn(catalog.find(chosen.product))
  if (hasHandle && distance(turnHandle(chosen, camera), p) < reach * 1.1) return hit({ type: 'handle', id: 'turn' })
  if (chosen && isOver(p, chosen)) return hit({ type: 'item', id: chosen.id }, chosen.pos.z + chosen.size.z)

  const found: { thing: Thing; away: number; rank: number; z?: number }[] = []
  const meant = (thing: Thing, away: number, within: number, rank: number, z?: number) => {
    if (away < within) found.push({ thing, away: Math.max(0, away), rank, z })
  }
  for (const item of level.items) {
    const isSmall = Math.min(item.size.x, item.size.y) < reach * 2
    // Of things that lie on each other the smaller one is on top. Rugs give way to all that stands on them; walls and
    // doors are drawn over large things, such as the crown of a tree.
    const rank = isFlat(item) ? 6 : (isSmall ? 0 : 5) + (item.size.x * item.size.y) / 1e9
    meant(
      { type: 'item', id: item.id },
      isOver(p, item) ? 0 : distanceTo(p, item),
      isSmall ? reach * 0.6 : 1,
      rank,
      item.pos.z + item.size.z,
    )
  }
  const { walls, loose, at: corners } = outlineOf(level)
  const half = (id: string) => {
    const wall = walls.get(id)?.sides[0].wall
    return wall && isSolid(wall) ? wall.thickness / 2 : 0
  }
  for (const { id, wall, at: place, width } of level.openings) {
    const axis = walls.get(wall)?.axis
    if (!axis) continue
    const [from, to] = [place - width / 2, place + width / 2].map(d => pointAt(axis, d / axis.length))
    meant({ type: 'opening', id }, distanceToSegment(p, from, to) - half(wall), reach * 0.5, 2)
  }
  for (const id of loose)
    meant({ type: 'corner', id }, distance(corners.get(id) ?? [Infinity, 0], p) - reach * 0.5, reach * 0.2, 3)
  for (const [id, { axis }] of walls)
    meant({ type: 'wall', id }, distanceToAxis(p, axis) - half(id), reach * wallReach, 4)
  const best = found.sort((a, b) => a.away - b.away || a.rank - b.rank).at(0)
  if (best) return hit(best.thing, best.z)

  const room = roomAt(level, p)
  return room && hit({ type: 'floor', id: room.id })
}

/** Finds the side of a wall or the floor that a finger at this point means, whatever stands there. */
export function surfaceAt(
  level: Level,
  { singleRoom }: Session,
  camera: Camera,
  at: P,
  reachPixels: number,
): Thing | undefined {
  const p = camera.toPlan(at)
  const walls = [...outlineOf(level).walls.values()].flatMap(({ axis, sides: [{ wall }] }) =>
    isSolid(wall) ? [{ id: wall.id, away: distanceToAxis(p, axis) - wall.thickness / 2 }] : [],
  )
  const nearest = walls.sort((a, b) => a.away - b.away).at(0)
  if (nearest && nearest.away < (reachPixels * wallReach) / camera.scale)
    return sideMeant(level, nearest.id, p, singleRoom)
  const room = roomAt(level, p)
  return room && { type: 'floor', id: room.id }
}

/** Whether a thing is flat like a rug. A finger there means whatever stands on it. */
const isFlat = (item: Item) => item.size.z < 40

const distanceTo = (p: P, item: Item) => {
  const print = footprint(item)
  return Math.min(...print.map((a, i) => distanceToSegment(p, a, print[(i + 1) % 4])))
}
