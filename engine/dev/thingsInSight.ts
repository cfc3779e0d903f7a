import type { Planner } from '../planner/Planner'
import type { Hit } from '../view'

export interface ThingInSight {
  type: string
  /** The name of the product or room; for a wall its kind. */
  name: string
  x: number
  y: number
}

/** In pixels: with wider steps a lamp on the plan is missed. */
const STEP = 6

/** For journeys: where on the screen a finger finds each thing, in the middle of the area where it can be touched. */
export function thingsInSight({ view, shownLevel: level, catalog }: Planner): ThingInSight[] {
  // A wall and its sides bear the same id: each is touched elsewhere.
  const touched = new Map<string, { thing: Hit['thing']; points: { x: number; y: number }[] }>()
  const { width, height } = view.element.getBoundingClientRect()
  for (let y = STEP; y < height; y += STEP)
    for (let x = STEP; x < width; x += STEP) {
      const thing = view.pick(x, y)?.thing
      if (!thing) continue
      const key = `${thing.type} ${thing.id}`
      const found = touched.get(key) ?? { thing, points: [] }
      found.points.push({ x, y })
      touched.set(key, found)
    }
  const nameOf = ({ type, id }: Hit['thing']) => {
    const thing = level.items.find(i => i.id === id) ?? level.openings.find(o => o.id === id)
    if (thing) return catalog.find(thing.product)?.name ?? ''
    if (type === 'wall') return level.walls.find(w => w.id === id)?.kind ?? ''
    return level.rooms.find(r => r.id === id)?.name ?? ''
  }
  return [...touched.values()].map(({ thing, points }) => {
    const middle = (of: 'x' | 'y') => points.reduce((sum, point) => sum + point[of], 0) / points.length
    const [x, y] = [middle('x'), middle('y')]
    const distance = (point: { x: number; y: number }) => Math.hypot(point.x - x, point.y - y)
    return { type: thing.type, name: nameOf(thing), ...points.reduce((a, b) => (distance(b) < distance(a) ? b : a)) }
  })
}
