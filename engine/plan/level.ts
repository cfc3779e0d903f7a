import { newId } from './ids'
import type { Doc, Item, Level } from './types'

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

/** A level, or a room of it, under a ceiling of another height: what hangs there goes along. */
export function withHeight<Storey extends { height?: number; items: Item[] }>(
  storey: Storey,
  height: number,
  hangs: (item: Item) => boolean,
): Storey {
  const by = height - (storey.height ?? height)
  if (!by) return storey
  const items = storey.items.map(i => (hangs(i) ? { ...i, pos: { ...i.pos, z: i.pos.z + by } } : i))
  return { ...storey, height, items }
}

/** The number of a new level above all others, or below them. */
export function nextNumber(levels: readonly Level[], way: 1 | -1): number {
  const numbers = levels.map(({ levelNumber }) => levelNumber)
  return way === 1 ? Math.max(...numbers) + 1 : Math.min(...numbers) - 1
}

/** The storey next to a level, towards the ground: its walls are mostly the same. */
export const neighbourOf = (doc: Doc, { levelNumber }: Level): Level | undefined =>
  doc.levels.find(l => l.levelNumber === levelNumber + (levelNumber < 0 ? 1 : -1) && l.walls.length > 0)
