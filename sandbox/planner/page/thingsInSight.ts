import type { Planner } from './Planner'

export interface ThingInSight {
  type: string
  /** Of the product or the room; of a wall its kind. */
  name: string
  x: number
  y: number
}

const STEP = 6

/** For journeys: where on the screen a finger finds what, in the middle of where it can be touched. */
export function thingsInSight({ view, level, catalog }: Planner): ThingInSight[] {
  const touched = new Map<string, { type: string; points: { x: number; y: number }[] }>()
  const { width, height } = view.element.getBoundingClientRect()
  for (let y = STEP; y < height; y += STEP)
    for (let x = STEP; x < width; x += STEP) {
      const thing = view.pick(x, y)?.thing
      if (!thing) continue
      const { points } = touched.get(thing.id) ?? { points: [] }
      touched.set(thing.id, { type: thing.type, points: [...points, { x, y }] })
    }
  const nameOf = (id: string) => {
    const thing = level.items.find(i => i.id === id) ?? level.openings.find(o => o.id === id)
    if (thing) return catalog.find(thing.product)?.name ?? ''
    return level.walls.find(w => w.id === id)?.kind ?? level.rooms.find(r => r.id === id)?.name ?? ''
  }
  return [...touched].map(([id, { type, points }]) => {
    const middle = (of: 'x' | 'y') => points.reduce((sum, point) => sum + point[of], 0) / points.length
    const [x, y] = [middle('x'), middle('y')]
    const distance = (point: { x: number; y: number }) => Math.hypot(point.x - x, point.y - y)
    return { type, name: nameOf(id), ...points.reduce((a, b) => (distance(b) < distance(a) ? b : a)) }
  })
}
