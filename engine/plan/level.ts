import { newId } from './ids'
import { underCeiling } from './openings'
import { hungUnder, isHung } from './resized'
import type { Doc, Item, Level, Opening, Ref } from './types'
import type { Standing } from '../furniture/types'

export const ceilingHeight = 2500
export const wallThickness = { outer: 200, inner: 100 }

export const emptyLevel = (id: string, name: string, levelNumber: number, height = ceilingHeight): Level => ({
  id,
  name,
  levelNumber,
  height,
  corners: [],
  walls: [],
  rooms: [],
  openings: [],
  items: [],
  plan2d: {
    showFurnitures: true,
    showMaterials: true,
    showRoomName: true,
    showRoomSurface: true,
    showAnnotations: true,
    showBayMeasures: false,
    showMeasures: [],
    measureSize: 2,
    wallColor: 'black',
  },
  light: { azimuth: Math.PI / 4, polarAngle: Math.PI / 4 },
})

export const newLevel = (name: string, levelNumber: number, height?: number) =>
  emptyLevel(newId(), name, levelNumber, height)

/** An empty level with the same height and light. */
export const cleared = (level: Level): Level => ({
  ...level,
  corners: [],
  walls: [],
  rooms: [],
  openings: [],
  items: [],
  floorPlan: undefined,
})

/**
 * A level, or a room of it, under a ceiling of another height: what hangs there goes along, and nothing in a wall or on it
 * gets through the ceiling.
 */
export function withHeight<Storey extends { height?: number; items: Item[]; openings: Opening[] }>(
  storey: Storey,
  height: number,
  placeOf: (product: Ref) => Standing,
): Storey {
  const by = height - (storey.height ?? height)
  if (!by) return storey
  const items = storey.items.map(item => {
    const place = placeOf(item.product)
    const along = place === 'ceiling' ? { ...item, pos: { ...item.pos, z: item.pos.z + by } } : item
    return isHung(place) ? hungUnder(along, height) : item
  })
  return { ...storey, height, items, openings: storey.openings.map(opening => underCeiling(opening, height)) }
}

/** The number of a new level above all others, or below them. */
export function nextNumber(levels: readonly Level[], way: 1 | -1): number {
  const numbers = levels.map(({ levelNumber }) => levelNumber)
  return way === 1 ? Math.max(...numbers) + 1 : Math.min(...numbers) - 1
}

/** The storey next to a level, towards the ground: its walls are mostly the same. */
export const neighbourOf = (doc: Doc, { levelNumber }: Level): Level | undefined =>
  doc.levels.find(l => l.levelNumber === levelNumber + (levelNumber < 0 ? 1 : -1) && l.walls.length > 0)
