import { Hono } from 'hono'

import type { Feature } from '../feature'
import { findProject, loadPlan, mayChange, maySee, planDate, savePlan } from './projectRecords'
import { settleProposals } from './rooms'
import type { Doc } from '../../planner/model/types'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

/** What is drawn and placed in a project. */
export const plans: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/projects/:id/plan', c => {
        const project = findProject(world, c.req.param('id'))
        if (!maySee(project, userIdOf(c))) return c.body(null, 403)
        return c.json({
          revision: project.revision,
          date: planDate(world, project),
          doc: loadPlan(world, project) ?? null,
        })
      })
      .put('/api/3/projects/:id/plan', async c => {
        const project = findProject(world, c.req.param('id'))
        if (!mayChange(project, userOf(c).id)) return c.body(null, 403)
        const { revision, doc } = await c.req.json<{ revision?: number; doc?: Doc }>()
        if (!doc?.levels) return c.body(null, 400)
        if (revision !== project.revision) return c.json({ revision: project.revision }, 409)
        savePlan(world, project, doc)
        settleProposals(world, project, doc)
        return c.json({ revision: project.revision })
      }),
}
