import { Hono } from 'hono'

import type { Feature } from '../feature'
import { findProject, loadPlan, ownProject, savePlan } from './projectRecords'
import { mayOpen } from './rights'
import { followPlan } from './rooms'
import type { Doc } from '../../../engine/plan/types'
import { readPlan, storedPlan } from '../../../engine/plan/versions'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

/** What is drawn and placed in a project. */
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
        // Who works on it with its owner makes proposals.
        const user = userOf(c)
        const project = ownProject(world, c.req.param('id'), user)
        const { revision, doc } = await c.req.json<{ revision?: number; doc?: Doc }>()
        if (!doc?.levels) return c.body(null, 400)
        if (revision !== project.revision) return c.json({ revision: project.revision }, 409)
        const before = loadPlan(world, project)
        const plan = readPlan(doc)
        savePlan(world, project, plan)
        followPlan(world, project, user, before, plan)
        return c.json({ revision: project.revision })
      }),
}
