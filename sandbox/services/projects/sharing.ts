import type { Context } from 'hono'
import { Hono } from 'hono'
import { z } from 'zod'

import { bodyOf, found, refuse } from '../answers'
import type { Feature } from '../feature'
import { checkAllowance } from './allowance'
import { findProject, ownProject } from './projectRecords'
import { invitationFor, isValid } from './rights'
import type { StoredProject } from '../records'
import type { Environment } from '../service'
import { userOf } from '../tokens'

const InvitationOrder = z.object({
  key: z.string().regex(/^\w{8,64}-\d{13}$/),
  /** How long ago the link was made (ms): without a connection the app tells of it later. */
  age: z.number().min(0).max(1e12).default(0),
})
/** Each look at the invitation makes a link; the latest stay. */
const mostLinks = 1000
/** An invited person accepts or declines; nothing else can be set from outside. */
const Answer = z.object({ status: z.enum(['Approved', 'Refused']) })

export const invitationOver = { error: { id: 'invitation_over' } }

/** The key of the invitation link that the user followed; the app sends it as a header. */
export const keyIn = (c: Context) => c.req.header('x-rovelle-invitation')

/** Invitations and collaborators of a project. */
export const sharing: Feature = {
  webService: world =>
    new Hono<Environment>()
      // Registers a link that the app has made. It lets others in for as long as it is new.
      .post('/service/project/:id/invitation', async c => {
        const { key, age } = await bodyOf(c.req, InvitationOrder)
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const date = new Date(Date.now() - age).toISOString()
        // The link was made before somebody was removed, who may have it.
        if (date <= (project.linksEndedAt ?? '')) refuse(410)
        checkAllowance(world, project.ownerId, { key, date })
        const valid = project.invitations?.filter(isValid).slice(-mostLinks) ?? []
        // The app tells again of a link if no answer reached it.
        if (!valid.some(other => other.key === key)) valid.push({ key, date, userIds: [] })
        project.invitations = valid
        return c.body(null, 204)
      })
      .post('/service/project/:id/share', async c => {
        const { status } = await bodyOf(c.req, Answer)
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        if (project.ownerId === user.id) return c.body(null, 403)
        const known = project.collaborators.find(({ userId }) => userId === user.id)
        if (known && known.status !== 'Pending') return c.body(null, 409)
        if (!followsLink(project, user.id, c) && !known) refuse(403, invitationOver)
        if (known) known.status = status
        else project.collaborators.push({ userId: user.id, status })
        return c.json(project.conversationID ? { convId: project.conversationID } : {})
      })
      .patch('/service/project/:id/share', async c => {
        const { status } = await bodyOf(c.req, Answer)
        const user = userOf(c)
        const project = findProject(world, c.req.param('id'))
        const known = found(project.collaborators.find(({ userId }) => userId === user.id))
        const isLeaving = status === 'Refused' && known.status !== 'Removed'
        if (!isLeaving && !followsLink(project, user.id, c) && known.status !== 'Pending') refuse(403, invitationOver)
        known.status = status
        return c.body(null, 204)
      })
      .delete('/service/project/:id/share', async c => {
        const wanted = c.req.query('userId') ?? (await c.req.json<{ userId?: string }>().catch(() => undefined))?.userId
        const project = ownProject(world, c.req.param('id'), userOf(c))
        const removed = found(project.collaborators.find(({ userId }) => String(userId) === String(wanted)))
        // Asked again by another device of the owner: links made since stay.
        if (removed.status === 'Removed') return c.body(null, 204)
        removed.status = 'Removed'
        // All links end, too: they may have others than the one they used, and could come back signed out or with
        // another account. The owner makes a new one for the next guest.
        project.invitations = []
        project.linksEndedAt = new Date().toISOString()
        return c.body(null, 204)
      }),
}

/** Checks the invitation that somebody answers, and notes that they have used it. */
function followsLink(project: StoredProject, userId: number, c: Context): boolean {
  const invitation = invitationFor(project, userId, keyIn(c))
  if (invitation && !invitation.userIds.includes(userId)) invitation.userIds.push(userId)
  return invitation !== undefined
}
