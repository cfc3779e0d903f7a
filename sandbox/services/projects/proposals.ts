import { Hono } from 'hono'

import type { Proposal, Review, ReviewStep } from '../../../app/services/api/types'
import type { RoomCut } from '../../../engine/plan/types'
import type { World } from '../World'
import { found } from '../answers'
import type { Feature } from '../feature'
import { findProject, intentRecord, loadPlan, ownProject, savePlan } from './projectRecords'
import type { StoredIntent, StoredProject, User } from '../records'
import { mayChange, mayOpen } from './rights'
import { followPlan, mergeRoom } from './rooms'
import { digest } from '../../data/ids'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'

interface ReviewOrder {
  status: Review
  message?: string | null
  /** The states of proposal and plan that the owner decides on. */
  seen?: { dateUpdate: string; revision: number }
}

/** Rooms that somebody drew, among them the proposals that collaborators make to the owner of a project. */
export const proposals: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/intents/:id', c => {
        const intent = find(world, c.req.param('id'))
        return mayOpen(findProject(world, String(intent.projectID)), userIdOf(c))
          ? c.json(intentRecord(world, intent))
          : c.body(null, 403)
      })
      .post('/api/3/intents/:id', async c => {
        const user = userOf(c)
        const { projectID, metaContent } = await c.req.json<Pick<StoredIntent, 'projectID' | 'metaContent'>>()
        const project = findProject(world, String(projectID))
        if (!mayChange(project, user.id)) return c.body(null, 403)
        if (world.data.intents.some(({ id }) => id === c.req.param('id'))) return c.body(null, 409)
        const now = new Date().toISOString()
        const intent: StoredIntent = {
          id: c.req.param('id'),
          userID: user.id,
          projectID: project.projectID,
          dateCreation: now,
          dateUpdate: now,
          metaContent: contentOf(world, project, c.req.param('id'), metaContent, user.id),
        }
        world.data.intents.push(intent)
        return c.json(intentRecord(world, intent))
      })
      .put('/api/3/intents/:id', async c => {
        const user = userOf(c)
        const intent = find(world, c.req.param('id'))
        const project = findProject(world, String(intent.projectID))
        const before = intent.metaContent.SCdata
        // What somebody proposes is theirs: its owner can only accept or refuse it.
        if (!isHolder(intent, project, user) || (before && intent.userID !== user.id)) return c.body(null, 403)
        if (before && isAccepted(before.reviewStatus)) return c.json({ error: { id: 'SC_edit_already_accepted' } }, 409)
        const { metaContent } = await c.req.json<Pick<StoredIntent, 'metaContent'>>()
        intent.metaContent = contentOf(world, project, intent.id, metaContent, user.id, before)
        intent.dateUpdate = new Date().toISOString()
        return c.json(intentRecord(world, intent))
      })
      .post('/api/3/intents/:id/review', async c => {
        const user = userOf(c)
        const intent = find(world, c.req.param('id'))
        const project = ownProject(world, String(intent.projectID), user)
        const proposal = found(intent.metaContent.SCdata)
        const { status, message = null, seen } = await c.req.json<ReviewOrder>()
        if (!['accepted', 'acceptedToMergeLater', 'refused'].includes(status)) return c.body(null, 400)
        if (proposal.reviewStatus === 'accepted') return c.json({ error: { id: 'SC_edit_already_accepted' } }, 409)
        // Nobody decides on what they haven't seen.
        if (seen?.dateUpdate !== intent.dateUpdate || seen.revision !== project.revision)
          return c.json({ error: { id: 'changed_elsewhere' } }, 409)

        const { plan: room, levelUUID } = intent.metaContent
        const plan = loadPlan(world, project)
        const merged = status === 'accepted' && room && plan ? mergeRoom(plan, levelUUID, room as RoomCut) : undefined
        if (merged) savePlan(world, project, merged)

        const date = new Date().toISOString()
        const statuses = [proposal.reviewStatus, status]
        proposal.reviewHistory.push({ userID: user.id, statuses, date, message, changes: null })
        proposal.reviewStatus = status
        intent.dateUpdate = date
        if (merged) followPlan(world, project, user, plan, merged)
        return c.json(intentRecord(world, intent))
      })
      .delete('/api/3/intents/:id', c => {
        const user = userOf(c)
        const intent = find(world, c.req.param('id'))
        if (!isHolder(intent, findProject(world, String(intent.projectID)), user)) return c.body(null, 403)
        world.data.intents = world.data.intents.filter(other => other !== intent)
        return c.body(null, 200)
      }),
}

const find = (world: World, id: string) => found(world.data.intents.find(intent => intent.id === id))
/** Its author while they work on the project, and the owner of the project. */
const isHolder = ({ userID }: StoredIntent, project: StoredProject, { id }: User) =>
  project.ownerId === id || (userID === id && mayChange(project, id))
const isAccepted = (status: Review) => status === 'accepted' || status === 'acceptedToMergeLater'

/**
 * The room as it is kept. A proposal waits for the owner again whenever it is saved; what happened to it before is
 * written here only, and a room that comes without its proposal keeps it.
 */
function contentOf(
  world: World,
  project: StoredProject,
  id: string,
  content: StoredIntent['metaContent'],
  userID: number,
  before?: Proposal,
): StoredIntent['metaContent'] {
  const proposal = content.SCdata ?? before
  if (!proposal) return { ...content, designIntentUUID: id }
  return {
    ...content,
    designIntentUUID: id,
    SCdata: {
      ...proposal,
      userID: before?.userID ?? userID,
      thumbnail: keepPicture(world, project, id, proposal.thumbnail),
      reviewStatus: 'pending',
      reviewHistory: before ? [...before.reviewHistory, ...stepsBetween(before, proposal, userID)] : [],
    },
  }
}

/** What its author has done to a proposal that is sent again. */
function stepsBetween(before: Proposal, { description }: Proposal, userID: number): ReviewStep[] {
  const isReworded = before.description !== description
  if (before.reviewStatus === 'pending' && !isReworded) return []
  return [
    {
      userID,
      statuses: [before.reviewStatus, 'pending'],
      date: new Date().toISOString(),
      message: null,
      changes: isReworded ? { description: [before.description ?? '', description ?? ''] } : null,
    },
  ]
}

/** A picture that travels inside the record becomes a file: lists of projects would carry it otherwise. */
function keepPicture(world: World, { projectUUID }: StoredProject, id: string, picture: string | null) {
  const [, content] = /^data:image\/\w+;base64,(.+)$/.exec(picture ?? '') ?? []
  if (!content) return picture
  const path = `images/proposals/${digest(id + content).slice(0, 16)}.jpg`
  world.writeFile(world.path('uploads', projectUUID, path), Buffer.from(content, 'base64'))
  return `/data/rovelleProjects/${projectUUID}/${path}`
}
