import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

import { refuse } from './answers'

export interface PlannerBuild { id: string; zip: Uint8Array }

const builder = new URL('../planner/build.ts', import.meta.url)
let build: Promise<PlannerBuild> | undefined

/** The planner page of this machine, built when it is first asked for. */
export function plannerBuild(): Promise<PlannerBuild> {
  if (!existsSync(fileURLToPath(builder))) refuse(404)
  build ??= import(builder.href).then((module: { buildPlanner(): Promise<PlannerBuild> }) => module.buildPlanner())
  // A failed build is tried again at the next request.
  build.catch(() => { build = undefined })
  return build
}
