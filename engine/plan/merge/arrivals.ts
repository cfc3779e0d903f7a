import { mergeLevel } from './mergeLevel'
import type { NameOf } from '../edit'
import type { Level } from '../types'

/**
 * A level that was worked out from `before`, with what has come into the plan since: on a slow line products arrive
 * while the finger is down.
 */
export const withArrivals = (level: Level, before: Level, now: Level, nameOf: NameOf): Level =>
  now === before ? level : (mergeLevel({ base: before, own: level, other: now }, nameOf) ?? level)
