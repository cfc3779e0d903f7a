import type { Context } from 'hono'
import { Hono } from 'hono'

import { found, refuse } from '../answers'
import type { Feature } from '../feature'
import { findProject, ownProject } from './projectRecords'
import type { CollaboratorStatus } from '../../../app/services/api/types'
import type { Environment } from '../service'
import { userOf } from '../tokens'

/** Who works on a project with its owner. */
export const sharing: Feature = {
  webService: world =>
    new Hono<Environment>()
      .post('/service/project/:id/share', async c => {
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const status = await answer(c)
        if (project.ownerId === user.id) return c.body(null, 403)
        const known = project.collaborators.find(({ userId }) => userId === user.id)
        if (known && known.status !== 'Pending') return c.body(null, 409)
        if (known) known.status = status
        else project.collaborators.push({ userId: user.id, status })
        return c.json(project.conversationID ? { convId: project.conversationID } : {})
      })
      .patch('/service/project/:id/share', async c => {
        const user = userOf(c)
        const known = found(
          findProject(world, c.req.param('id')).collaborators.find(({ userId }) => userId === user.id),
        )
        known.status = await answer(c)
        return c.body(null, 204)
      })
      .delete('/service/project/:id/share', async c => {
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const wanted = c.req.query('userId') ?? (await c.req.json<{ userId?: string }>().catch(() => undefined))?.userId
        found(project.collaborators.find(({ userId }) => String(userId) === String(wanted))).status = 'Removed'
        return c.body(null, 204)
      }),
}

/** An invited person accepts or declines; nothing else can be set from outside. */
async function answer(c: Context): Promise<CollaboratorStatus> {
  const { status } = await c.req.json<{ status?: string }>()
  return status === 'Approved' || status === 'Refused' ? status : refuse(400)
}
