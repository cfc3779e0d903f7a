import type { Proposal } from './furnishLike'
import type { Item, Level, Surface } from '../plan/types'

/** A proposal as the user sees it: which of its parts are in the room. */
export interface Solution {
  zones: { items: Item[]; isOn: boolean }[]
  walls: Proposal['walls']
  floor?: Surface
  onWall: boolean
  onFloor: boolean
}

export function solutionOf({ zones, curtains, walls, floor }: Proposal): Solution {
  // A wall for which the other room has no covering keeps its own.
  const covered = walls.filter(({ surface }) => surface.material)
  return {
    zones: [...zones, curtains].filter(items => items.length).map(items => ({ items, isOn: true })),
    walls: covered,
    floor: floor.material && floor,
    onWall: covered.length > 0,
    onFloor: Boolean(floor.material),
  }
}

/** The room with what is on of a solution, in place of the furniture in `gone`. */
export function withSolution(level: Level, room: string, gone: ReadonlySet<string>, solution: Solution): Level {
  const { zones, walls, floor, onWall, onFloor } = solution
  const covers = new Map(onWall ? walls.map(({ wall, side, surface }) => [`${wall} ${side}`, surface]) : [])
  return {
    ...level,
    items: [
      ...level.items.filter(({ id }) => !gone.has(id)),
      ...zones.filter(({ isOn }) => isOn).flatMap(({ items }) => items),
    ],
    rooms: level.rooms.map(r => (r.id === room && floor && onFloor ? { ...r, floor } : r)),
    walls: level.walls.map(wall => {
      const [first, second] = wall.sides.map((own, i) => covers.get(`${wall.id} ${i}`) ?? own)
      return first === wall.sides[0] && second === wall.sides[1] ? wall : { ...wall, sides: [first, second] }
    }),
  }
}

/** The solution with its furniture as the user left it on the level: moved or turned. */
export const asOn = ({ items }: Level, solution: Solution): Solution => {
  const now = new Map(items.map(item => [item.id, item]))
  return {
    ...solution,
    zones: solution.zones.map(zone => ({ ...zone, items: zone.items.map(item => now.get(item.id) ?? item) })),
  }
}
