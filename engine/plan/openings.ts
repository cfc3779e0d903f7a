import { outlineOf, straightSpan } from './outline'
import type { Level, Opening } from './types'
import { type FurnitureParameter, ParameterTypes } from '../../app/services/planner/vocabulary'

/** The first and last place along a wall's axis at which the middle of an opening may be. */
function spanOf(level: Level, opening: Opening): [number, number] {
  const wall = outlineOf(level).walls.get(opening.wall)
  if (!wall) return [opening.at, opening.at]
  const [from, to] = straightSpan(wall)
  const half = opening.width / 2
  const others = level.openings.filter(o => o.wall === opening.wall && o !== opening)
  const before = Math.max(from, ...others.filter(o => o.at < opening.at).map(o => o.at + o.width / 2))
  const after = Math.min(to, ...others.filter(o => o.at > opening.at).map(o => o.at - o.width / 2))
  return [before + half, Math.max(before + half, after - half)]
}

/** An opening that ends under the ceiling: lower in its wall, and if it must be, lower itself. */
export function underCeiling(opening: Opening, ceiling: number): Opening {
  const height = Math.min(opening.height, ceiling)
  const altitude = Math.min(opening.altitude, ceiling - height)
  return height === opening.height && altitude === opening.altitude ? opening : { ...opening, height, altitude }
}

/** The position of an opening for the panel's slider: −1 is as near to the wall's start as possible, 1 to its end. */
export function openingPosition(level: Level, opening: Opening, displayName: string): FurnitureParameter {
  const [from, to] = spanOf(level, opening)
  const value = to - from < 1 ? 0 : ((opening.at - from) / (to - from)) * 2 - 1
  return {
    id: 'installation_position',
    type: ParameterTypes.STRING,
    displayName,
    currentValue: String(Math.round(value * 1e4) / 1e4),
    possibleValues: { set: [] },
    displayValues: {},
  }
}

/** The place that a position stands for. Without one an opening stays where it is, as far as it fits there. */
export function atPosition(level: Level, opening: Opening, value?: unknown): number {
  const position = Number.parseFloat(String(value))
  const [from, to] = spanOf(level, opening)
  return Number.isFinite(position) && Math.abs(position) <= 1
    ? from + ((position + 1) / 2) * (to - from)
    : Math.max(from, Math.min(to, opening.at))
}
