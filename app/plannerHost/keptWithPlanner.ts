import type { PlannerServices } from './PlannerServices'

/**
 * What a feature remembers for as long as the planner is open: `const studioOf = keptWithPlanner(() => new Studio())`,
 * and then `studioOf(usePlannerServices())`. Whoever asks first makes it; another planner has another one.
 */
export function keptWithPlanner<Kept extends object>(make: (planner: PlannerServices) => Kept) {
  const all = new WeakMap<PlannerServices, Kept>()
  return (planner: PlannerServices): Kept => {
    const kept = all.get(planner) ?? make(planner)
    all.set(planner, kept)
    return kept
  }
}
