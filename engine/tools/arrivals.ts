import type { Level } from '../plan/types'

/**
 * A level that was worked out from `before`, with the products that have come into the plan since: on a slow line they
 * arrive while the finger is down.
 */
export function withArrivals(level: Level, before: Level, now: Level): Level {
  const known = new Set(before.items.map(({ id }) => id))
  const arrived = now.items.filter(({ id }) => !known.has(id))
  return arrived.length ? { ...level, items: [...level.items, ...arrived] } : level
}
