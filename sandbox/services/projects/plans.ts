import { Hono } from 'hono'
import { z } from 'zod'

import { bodyOf } from '../answers'
import type { Feature } from '../feature'
import { keepLevels } from './mediaRecords'
import { sentPlan } from './planCheck'
import { findProject, loadPlan, ownProject, savePlan } from './projectRecords'
import { mayOpen } from './rights'
import { followPlan } from './rooms'
import type { Doc } from '../../../engine/plan/types'
import { storedPlan } from '../../../engine/plan/versions'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'
import { withoutHidden } from '../userProducts/naming'

const PlanOrder = z.looseObject({
  revision: z.number().optional(),
  doc: z.unknown(),
  /** The revision from which the plan was made. What was saved since isn't in it. */
  basedOn: z.number().optional(),
})

/** Reads and saves the plan of a project. */
export const plans: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/:id/plan', c => {
        const project = findProject(world, c.req.param('id'))
        if (!mayOpen(project, userIdOf(c))) return c.body(null, 403)
        const plan = loadPlan(world, project)
        return c.json({ revision: project.revision, doc: plan ? storedPlan(plan) : null })
      })
      .put('/api/3/projects/:id/plan', async c => {
        const { revision, basedOn = revision, doc } = await bodyOf(c.req, PlanOrder)
        // Only the owner saves the plan; collaborators make proposals instead.
        const user = userOf(c)
        const project = ownProject(world, c.req.param('id'), user)
        if (revision !== project.revision) return c.json({ revision: project.revision }, 409)
        const before = readable(() => loadPlan(world, project))
        const plan = withoutHidden(world, sentPlan(doc), user.id, project)
        savePlan(world, project, plan)
        if (before) keepLevels(world, project, before, plan)
        followPlan(world, project, user, before, plan, basedOn)
        return c.json({ revision: project.revision })
      }),
}

/**
 * Reads a plan, or returns undefined if the disk has damaged it: then a device that still has it open can save it
 * again.
 */
function readable(load: () => Doc | undefined): Doc | undefined {
  try {
    return load()
  } catch {
    return undefined
  }
}
