import type { Camera } from './Camera'
import { lengthPlace } from './Lettering'
import { turnHandle } from './pick'
import { boxOf, type P } from '../plan/geometry'
import { outlineOf, roomFaces } from '../plan/outline'
import { footprint } from '../plan/place'
import { canTurn } from '../plan/products'
import type { Level, Session, Thing } from '../plan/types'
import type { Catalog } from '../view'

/** Of the round handle that turns a piece, with some air around it (px). */
const handleRadius = 20

/** Where the app's bar for a thing points: it stands above `y` or below `bottom`. */
export function anchorOf(
  level: Level,
  { singleRoom }: Session,
  { catalog }: { catalog: Catalog },
  camera: Camera,
  thing: Thing,
): { x: number; y: number; bottom: number } | undefined {
  const box = boxOf((pointsOf(level, thing) ?? []).map(camera.toScreen))
  if (!box) return undefined
  const { width, height } = camera
  if (box.right < 0 || box.left > width || box.bottom < 0 || box.top > height) return undefined
  const x = clamp((box.left + box.right) / 2, 20, width - 20)
  const length = thing.type === 'wall' ? lengthPlace(level, thing.id, singleRoom, camera) : undefined
  if (box.bottom - box.top > height * 0.5) {
    // The bar stands beside the length of a long wall.
    if (length && length.top > 0 && length.bottom < height) return { x, y: length.top, bottom: length.bottom }
    // Of a large room the bar points to the middle: its edges may lie beyond the screen.
    const y = clamp((box.top + box.bottom) / 2, 170, height - 170)
    return { x, y, bottom: y }
  }
  // The bar leaves the handle free that turns a piece, which may stand above it as well as below.
  const item = thing.type === 'item' ? level.items.find(i => i.id === thing.id) : undefined
  const handle = item && canTurn(catalog.find(item.product)) ? camera.toScreen(turnHandle(item, camera))[1] : undefined
  const free = handle === undefined ? length : { top: handle - handleRadius, bottom: handle + handleRadius }
  return {
    x,
    y: Math.min(box.top - 10, free?.top ?? Infinity),
    bottom: Math.max(box.bottom + 10, free?.bottom ?? -Infinity),
  }
}

/** The points of the plan between which a thing lies. */
export function pointsOf(level: Level, thing: Thing): readonly P[] | undefined {
  const { walls, at } = outlineOf(level)
  switch (thing.type) {
    case 'item': {
      const item = level.items.find(i => i.id === thing.id)
      return item && footprint(item)
    }
    case 'opening': {
      const opening = level.openings.find(o => o.id === thing.id)
      const axis = opening && walls.get(opening.wall)?.axis
      if (!axis) return undefined
      const [from, to] = [opening.at - opening.width / 2, opening.at + opening.width / 2].map(d => d / axis.length)
      return [from, to].map(t => [axis.a[0] + (axis.b[0] - axis.a[0]) * t, axis.a[1] + (axis.b[1] - axis.a[1]) * t])
    }
    case 'wall':
    case 'wallSide':
      return walls.get(thing.id)?.sides.flatMap(side => side.line)
    case 'corner': {
      const corner = at.get(thing.id)
      return corner && [corner]
    }
    case 'floor':
    case 'ceiling':
      return roomFaces(level).get(thing.id)?.outline
  }
}

const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(most, value))
