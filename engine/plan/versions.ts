import { emptyLevel } from './level'
import type { Doc, Level } from './types'

/** A plan as it is kept: on the server, and in the copies of unsaved work. */
export interface StoredPlan extends Doc {
  version: number
}

/** Each update brings a plan to the next version; the first one takes plans from before there were versions. */
const updates: ((plan: Doc) => Doc)[] = [plan => ({ levels: plan.levels.map(completed) })]
const version = updates.length

export const storedPlan = ({ levels }: Doc): StoredPlan => ({ version, levels })

/** The plan that was stored, brought up to date. */
export function readPlan(stored: unknown): Doc {
  if (!isPlan(stored)) throw new Error('This is no plan')
  const { version: from = 0, levels } = stored
  // A plan of a later version would lose with the next save what this one doesn't know.
  if (from > version) throw new Error(`The plan has version ${from}, which is newer than ${version}`)
  return updates.slice(from).reduce((plan, update) => update(plan), { levels })
}

const isPlan = (stored: unknown): stored is Doc & { version?: number } =>
  typeof stored === 'object' && stored !== null && 'levels' in stored && Array.isArray(stored.levels)

/** Levels were stored without the members that nobody had used. */
function completed({ id, name, levelNumber, height, ...level }: Level): Level {
  const empty = emptyLevel(id, name, levelNumber, height)
  return {
    ...empty,
    ...level,
    light: { ...empty.light, ...level.light },
    plan2d: { ...empty.plan2d, ...level.plan2d },
  }
}
