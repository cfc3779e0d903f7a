/*
 * Serves the routes that start, join, look up and rename the conversation of a project. The
 * owner's first call adds the record to world.data.conversations and stores its id on the project
 * as conversationID; the other routes find the conversation through that id. Starting and renaming
 * pass checkAllowance before they change any record.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { z } from 'zod'

import type { World } from '../World'
import { bodyOf, found, Name, refuse } from '../answers'
import type { Feature } from '../feature'
import { checkAllowance } from './allowance'
import { findProject, ownProject } from './projectRecords'
import { mayChange, mayOpen } from './rights'
import type { StoredProject, User } from '../records'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

/** The conversation of a project. */
export const conversations: Feature = {
  webService: world =>
    new Hono<Environment>()
      .post('/ajax/project/:id/conversation', async c => {
        // The only await comes before the lookup, so two calls at once can't both find no
        // conversation and create one each.
        const sent = await bodyOf(c.req, z.object({ title: Name.optional() }))
        const user = known(c)
        const project = findProject(world, c.req.param('id'))
        if (project.ownerId !== user.id) refuse(403, { message: 'Only the owner can start the conversation' })
        const { title = project.projectName } = sent
        // A repeated call gets the id of the existing conversation, and the title it sends is
        // ignored.
        let conversation = world.data.conversations.find(({ id }) => id === project.conversationID)
        if (!conversation) {
          conversation = { id: world.nextId(), projectID: project.projectID, title, members: [user.id], messages: [] }
          // A refusal throws here, before the conversation is listed or the project points to it.
          checkAllowance(world, user.id, conversation)
          world.data.conversations.push(conversation)
          project.conversationID = conversation.id
        }
        return c.json({ convId: conversation.id })
      })
      .post('/ajax/project/:id/conversation/members', c => {
        const user = known(c)
        const project = findProject(world, c.req.param('id'))
        const conversation = conversationOf(world, project)
        if (!mayChange(project, user.id)) refuse(403, { message: 'Not a collaborator' })
        if (!conversation.members.includes(user.id)) conversation.members.push(user.id)
        return c.json({ convId: conversation.id })
      })
      .get('/ajax/project/:id/conversation', c => {
        const project = findProject(world, c.req.param('id'))
        return mayOpen(project, userIdOf(c)) ? c.json({ convId: conversationOf(world, project).id }) : c.body(null, 403)
      })
      .post('/ajax/project/:id/conversation/title', async c => {
        const { title } = await bodyOf(c.req, z.object({ title: Name.min(1) }))
        const user = userOf(c)
        const conversation = conversationOf(world, ownProject(world, c.req.param('id'), user))
        // Only growth counts: from "Attic" to "Attic room" asks for 5 more characters, while a
        // title that isn't longer passes even in a full account.
        checkAllowance(world, user.id, title, conversation.title)
        conversation.title = title
        return c.body(null, 204)
      }),
}

/**
 * A project whose conversation was never started has no id that matches, which ends in the 404.
 */
function conversationOf(world: World, { conversationID }: StoredProject) {
  return found(
    world.data.conversations.find(({ id }) => id === conversationID),
    404,
    { message: 'No conversation' },
  )
}

/** The caller, who must have a login name in the community: conversations live there. */
function known(c: Context<Environment>): User {
  const user = userOf(c)
  return user.keyfoldLogin ? user : refuse(401, { message: 'Keyfold ID is not defined' })
}
