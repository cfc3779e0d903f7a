import type { PlannerBuild } from '../../engine/build'

let underWay: Promise<PlannerBuild> | undefined

/** The planner page of this machine. The builder itself sees whether anything changed. */
export function plannerBuild(): Promise<PlannerBuild> {
  underWay ??= import('../../engine/build')
    .then(({ buildPlanner }) => buildPlanner())
    .finally(() => {
      underWay = undefined
    })
  return underWay
}
