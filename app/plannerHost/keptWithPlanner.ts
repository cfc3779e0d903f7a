import type { PlannerServices } from './PlannerServices'

/**
 * State of a feature that lives as long as the planner is open: `const studioOf = keptWithPlanner(() => new Studio())`,
 * and then `studioOf(usePlannerServices())`. The first call makes it; another planner gets its own.
 */
export function keptWithPlanner<Kept extends object>(make: (planner: PlannerServices) => Kept) {
  const all = new WeakMap<PlannerServices, Kept>()
  return (planner: PlannerServices): Kept => {
    const kept = all.get(planner) ?? make(planner)
    all.set(planner, kept)
    return kept
  }
}
