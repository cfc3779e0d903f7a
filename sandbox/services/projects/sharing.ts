import type { Context } from 'hono'
import { Hono } from 'hono'

import { found, refuse } from '../answers'
import type { Feature } from '../feature'
import { findProject, ownProject } from './projectRecords'
import { mayJoin } from './rights'
import type { Environment } from '../service'
import { userOf } from '../tokens'

/** Who works on a project with its owner. */
export const sharing: Feature = {
  webService: world =>
    new Hono<Environment>()
      // The app made a link; while it is new, it lets others in.
      .post('/service/project/:id/invitation', c => {
        ownProject(world, c.req.param('id'), userOf(c)).invitedAt = new Date().toISOString()
        return c.body(null, 204)
      })
      .post('/service/project/:id/share', async c => {
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const status = await answer(c)
        if (project.ownerId === user.id) return c.body(null, 403)
        const known = project.collaborators.find(({ userId }) => userId === user.id)
        if (known && known.status !== 'Pending') return c.body(null, 409)
        if (!mayJoin(project, user.id)) return c.body(null, 403)
        if (known) known.status = status
        else project.collaborators.push({ userId: user.id, status })
        return c.json(project.conversationID ? { convId: project.conversationID } : {})
      })
      .patch('/service/project/:id/share', async c => {
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const known = found(project.collaborators.find(({ userId }) => userId === user.id))
        const status = await answer(c)
        const isLeaving = status === 'Refused' && known.status !== 'Removed'
        if (!isLeaving && !mayJoin(project, user.id)) return c.body(null, 403)
        known.status = status
        return c.body(null, 204)
      })
      .delete('/service/project/:id/share', async c => {
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const wanted = c.req.query('userId') ?? (await c.req.json<{ userId?: string }>().catch(() => undefined))?.userId
        const removed = found(project.collaborators.find(({ userId }) => String(userId) === String(wanted)))
        Object.assign(removed, { status: 'Removed', removedAt: new Date().toISOString() })
        return c.body(null, 204)
      }),
}

/** An invited person accepts or declines; nothing else can be set from outside. */
async function answer(c: Context): Promise<'Approved' | 'Refused'> {
  const { status } = await c.req.json<{ status?: string }>()
  return status === 'Approved' || status === 'Refused' ? status : refuse(400)
}
