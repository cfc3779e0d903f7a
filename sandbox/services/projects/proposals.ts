import type { HonoRequest } from 'hono'
import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import { randomUUID } from 'node:crypto'
import { z } from 'zod'

import type { IntentContent, Proposal, Review, ReviewStep } from '../../../app/services/api/types'
import { isOnRoom, isSameRoom, roomIn } from '../../../engine/plan/cut'
import { isBuiltAlike } from '../../../engine/plan/merge/way'
import { kindOf } from '../../../engine/plan/products'
import type { Doc, Ref, RoomCut } from '../../../engine/plan/types'
import type { World } from '../World'
import { bodyOf, checked, found, Name, refuse, Text } from '../answers'
import { catalogOf } from '../catalog/catalogRecords'
import { checkDiskShare, proposalPictures } from '../diskShare'
import type { Feature } from '../feature'
import { pictureIn } from '../pictures'
import { checkAllowance, withoutHistory } from './allowance'
import { checkRoom } from './planCheck'
import {
  dropPicture,
  findProject,
  givenTo,
  intentRecord,
  loadPlan,
  ownProject,
  pictureFrom,
  savePlan,
} from './projectRecords'
import type { StoredIntent, StoredProject, User } from '../records'
import { isAccepted, mayChange, mayReadRoom } from './rights'
import { followPlan, withProposal } from './rooms'
import type { Environment } from '../service'
import { userIdOf, userOf } from '../tokens'
import { withoutHidden } from '../userProducts/naming'

/**
 * The most characters of a room's record without its plan, because it is sent with every list of the owner's projects.
 */
const longestContent = 20_000
/** How many rooms of one collaborator may wait for the owner of a project at a time. */
const mostWaiting = 100

const Xyz = z.object({ x: z.number(), y: z.number(), z: z.number() })
/**
 * The record of a drawn room. Rooms that earlier versions kept on a device have a text as type, and more kinds of
 * status.
 */
const Content = z
  .looseObject({
    currentUUID: z.string().optional(),
    name: Name,
    typeID: z.coerce.number<string | number>().optional(),
    areaFloor: z.number(),
    levelUUID: z.string(),
    status: z.string() as unknown as z.ZodType<IntentContent['status']>,
    furnitures: z.array(z.object({ id: z.string(), count: z.number() })).optional(),
    plan: z.unknown().optional(),
    /** The room from which its author began. */
    begun: z.custom<RoomCut>().optional(),
    isDivided: z.boolean().optional(),
    SCdata: z
      .object({
        title: Name.nullish(),
        description: Text.nullable(),
        thumbnail: z.string().nullable(),
        viewpoint: z.object({ eye: Xyz, sight: Xyz }).nullish(),
      })
      .optional(),
  })
  .refine(
    ({ plan: _plan, begun: _begun, SCdata: _proposal, ...told }) => JSON.stringify(told).length <= longestContent,
    'The room says too much of itself',
  )
  .refine(
    ({ SCdata, plan, areaFloor, levelUUID, status }) =>
      !SCdata || (plan && areaFloor > 0 && levelUUID && ['addRoom', 'updateRoom'].includes(status)),
    // It would wait for the owner without being listed.
    'A proposal needs a room that can be shown',
  )
const IntentOrder = z.object({
  projectID: z.number().optional(),
  metaContent: Content,
  /** The state that the room was changed from. */
  dateUpdate: z.string().optional(),
  /** The things that a new wall has parted from a room that is sent again. */
  elsewhere: z.array(z.string()).optional(),
})
const ReviewOrder = z.object({
  status: z.enum(['accepted', 'acceptedToMergeLater', 'refused']),
  message: Text.nullish(),
  /** The states of proposal and plan that the owner saw when deciding. */
  seen: z.object({ dateUpdate: z.string(), revision: z.number() }).optional(),
})
const changedElsewhere = { error: { id: 'changed_elsewhere' } }
const notInvited = { error: { id: 'not_invited' } }

/** Rooms that somebody drew, among them the proposals that collaborators make to the owner of a project. */
export const proposals: Feature = {
  platform: world =>
    new Hono<Environment>()
      .get('/api/3/intents/:id', c => {
        const intent = find(world, c.req.param('id'))
        const project = findProject(world, String(intent.projectID))
        const user = userIdOf(c)
        if (!mayReadRoom(project, intent, user)) return c.body(null, 403)
        const record = intentRecord(world, intent)
        const { metaContent, userID } = record
        // The owner judges the room as it would come into the plan.
        const isJudged = metaContent.SCdata?.reviewStatus === 'pending' && user === project.ownerId && user !== userID
        const merged = isJudged ? mergedRoom(world, project, intent) : undefined
        return c.json(merged ? { ...record, metaContent: { ...metaContent, plan: merged } } : record)
      })
      .post('/api/3/intents/:id', async c => {
        const user = userOf(c)
        const { projectID, ...sent } = await sentRoom(c.req, user.id)
        const id = checked(Name, c.req.param('id'))
        const project = findProject(world, String(projectID))
        if (!mayChange(project, user.id)) refuse(403, notInvited)
        if (world.data.intents.some(other => other.id === id)) return c.body(null, 409)
        const isWaiting = ({ projectID: other, userID, metaContent }: StoredIntent) =>
          other === project.projectID &&
          userID === user.id &&
          (metaContent.SCdata?.reviewStatus ?? 'pending') === 'pending'
        if (user.id !== project.ownerId && world.data.intents.filter(isWaiting).length >= mostWaiting)
          refuse(429, { error: { id: 'too_many_proposals' } })
        sent.metaContent.begun ??= roomAsItIs(world, project, user.id, sent.metaContent)
        checkAllowance(world, user.id, sent.metaContent)
        sent.metaContent = withoutHidden(world, sent.metaContent, user.id, project)
        const now = new Date().toISOString()
        const intent: StoredIntent = {
          id,
          userID: user.id,
          projectID: project.projectID,
          dateCreation: now,
          dateUpdate: now,
          metaContent: contentOf(world, project, id, sent, user.id),
        }
        intent.metaContent.isBegunElsewhere = isFromElsewhere(world, project, intent)
        world.data.intents.push(intent)
        return c.json(intentRecord(world, intent))
      })
      .put('/api/3/intents/:id', async c => {
        const user = userOf(c)
        const { dateUpdate, elsewhere, ...sent } = await sentRoom(c.req, user.id)
        const intent = find(world, c.req.param('id'))
        const project = findProject(world, String(intent.projectID))
        const before = intent.metaContent.SCdata
        // Only the author changes a proposal; the owner of the project can only accept or refuse it.
        if (!isHolder(intent, project, user) || (before && intent.userID !== user.id)) refuse(403, notInvited)
        if (before && isAccepted(before.reviewStatus)) return c.json({ error: { id: 'SC_edit_already_accepted' } }, 409)
        // A change must be based on the latest state, so that nobody overwrites what they haven't seen. Rooms that
        // aren't proposals may come without a state.
        if ((before || dateUpdate !== undefined) && dateUpdate !== intent.dateUpdate)
          return c.json(changedElsewhere, 409)
        // The app tells it once more only if its first try got no answer.
        const isBegunAnew = sent.metaContent.begun !== undefined
        const { begun, isDivided, isBegunElsewhere } = intent.metaContent
        if (!isBegunAnew) {
          const items = begun?.items.filter(({ id }) => !elsewhere?.includes(id))
          sent.metaContent.begun = begun && items && { ...begun, items }
          sent.metaContent.isDivided ||= isDivided
        }
        checkAllowance(world, intent.userID, sent.metaContent, withoutHistory(intent.metaContent))
        // The history keeps both wordings.
        const description = sent.metaContent.SCdata?.description
        if (before && description !== before.description)
          checkAllowance(world, user.id, [before.description, description])
        sent.metaContent = withoutHidden(world, sent.metaContent, user.id, project, intent)
        const metaContent = contentOf(world, project, intent.id, sent, user.id, before)
        metaContent.isBegunElsewhere = isBegunAnew
          ? isFromElsewhere(world, project, { ...intent, metaContent })
          : isBegunElsewhere
        intent.metaContent = metaContent
        intent.dateUpdate = stateAfter(intent)
        dropPicture(world, before?.thumbnail)
        return c.json(intentRecord(world, intent))
      })
      .post('/api/3/intents/:id/review', async c => {
        const { status, message = null, seen } = await bodyOf(c.req, ReviewOrder)
        const user = userOf(c)
        const intent = find(world, c.req.param('id'))
        const project = ownProject(world, String(intent.projectID), user)
        const proposal = found(intent.metaContent.SCdata)
        if (proposal.reviewStatus === 'accepted') return c.json({ error: { id: 'SC_edit_already_accepted' } }, 409)
        // A decision counts only if the owner saw the latest proposal and plan.
        if (seen?.dateUpdate !== intent.dateUpdate || seen.revision !== project.revision)
          return c.json(changedElsewhere, 409)
        // Asked again, after a lost answer or for the place of a new room, a decision stays as it is.
        if (proposal.reviewStatus === status) return c.json(intentRecord(world, intent))
        // Its author first has to send it anew: otherwise the history could grow without end.
        if (proposal.reviewStatus === 'refused') refuse(400, { error: { id: 'refused_already' } })
        checkAllowance(world, user.id, message ?? undefined)

        if (status !== 'refused' && intent.metaContent.plan) checkNamed(intent.metaContent.plan, intent.metaContent)
        const plan = loadPlan(world, project)
        const merged = status === 'accepted' && plan ? planWith(world, project, plan, intent) : undefined
        if (merged) {
          savePlan(world, project, merged)
          intent.metaContent.acceptedIn = project.revision
          // Its author may have called it new.
          intent.metaContent.status = 'updateRoom'
        }

        const date = stateAfter(intent)
        const statuses = [proposal.reviewStatus, status]
        if (status === 'acceptedToMergeLater') makeWay(world, intent, user)
        proposal.reviewHistory.push({ userID: user.id, statuses, date, message, changes: null })
        proposal.reviewStatus = status
        intent.dateUpdate = date
        if (merged) followPlan(world, project, user, plan, merged)
        return c.json(intentRecord(world, intent))
      })
      .delete('/api/3/intents/:id', c => {
        const user = userOf(c)
        const intent = find(world, c.req.param('id'))
        // Its author may take it back even if the owner has removed them.
        const project = findProject(world, String(intent.projectID))
        const isOwner = project.ownerId === user.id
        const { SCdata: proposal } = intent.metaContent
        if (intent.userID !== user.id && !isOwner) return c.body(null, 403)
        // Until the owner has given an accepted room its place, it stands here alone.
        if (!isOwner && proposal?.reviewStatus === 'acceptedToMergeLater')
          refuse(409, { message: 'The owner has accepted the room, and still has to give it its place' })
        if (isAccepted(proposal?.reviewStatus)) project.given = givenTo(world, project)
        world.data.intents = world.data.intents.filter(other => other !== intent)
        dropPicture(world, proposal?.thumbnail)
        return c.body(null, 200)
      }),
}

/**
 * Whether the room has other walls than its author says it had. Only of walls that were seen here is it known how the
 * owner moves them later: else an author could have a room moved over its neighbours.
 */
function isFromElsewhere(world: World, project: StoredProject, { metaContent: { begun, currentUUID } }: StoredIntent) {
  const present = begun && roomIn(loadPlan(world, project) ?? { levels: [] }, currentUUID ?? '')
  return Boolean(present && !isBuiltAlike(begun, present))
}

/** A home's plan with a proposed room, if that can be merged into it. */
function planWith(world: World, project: StoredProject, plan: Doc, intent: StoredIntent): Doc | undefined {
  const { plan: room, isDivided, isBegunElsewhere, levelUUID } = intent.metaContent
  if (!room) return undefined
  // A product may have been hidden since the proposal was sent. The room is the owner's now, with what is theirs.
  const shown = withoutHidden(world, { cut: room as RoomCut, begun: begunOf(world, intent) }, project.ownerId, project)
  const { byId } = catalogOf(world)
  const placeOf = ({ dbId }: Ref) => kindOf(byId.get(dbId))?.place ?? 'floor'
  return withProposal(plan, { ...shown, levelUUID, isDivided, isBegunElsewhere }, placeOf)
}

/**
 * A proposal that doesn't say from what it was begun was begun from the room as it is, unless that was drawn by itself:
 * then it lies elsewhere in the home.
 */
function roomAsItIs(
  world: World,
  project: StoredProject,
  author: number,
  { plan, currentUUID = '' }: Sent['metaContent'],
) {
  if (plan !== undefined) checkNamed(plan, { currentUUID })
  const present = roomIn(loadPlan(world, project) ?? { levels: [] }, currentUUID)
  const drawn = plan as RoomCut | undefined
  const isThere = present && drawn && (isOnRoom(present, drawn.room.inside) || isOnRoom(drawn, present.room.inside))
  return isThere && !roomSentAsNew(world.data.intents, project.projectID, author, currentUUID) ? present : undefined
}

/**
 * A new room of the home as its author has last sent it, drawn by itself. After a lost answer they may build on and send
 * it again, as if it were another one.
 */
function roomSentAsNew(intents: StoredIntent[], project: number, author: number, room: string): RoomCut | undefined {
  const sent = intents.findLast(
    ({ projectID, userID, metaContent: { currentUUID, begun, SCdata } }) =>
      projectID === project && userID === author && currentUUID === room && !begun && isAccepted(SCdata?.reviewStatus),
  )
  return sent?.metaContent.plan as RoomCut | undefined
}

function begunOf({ data: { intents } }: World, intent: StoredIntent): RoomCut | undefined {
  const { projectID, userID, metaContent } = intent
  const { begun, currentUUID = '' } = metaContent
  const place = intents.indexOf(intent)
  const sentIn = (others: StoredIntent[]) => roomSentAsNew(others, projectID, userID, currentUUID)
  // If the home has what its author has sent later, nothing in this one is new.
  const isOver = !begun && sentIn(intents.slice(place + 1))
  return isOver ? (metaContent.plan as RoomCut) : (begun ?? sentIn(intents.slice(0, place)))
}

/** The room as it would come into the plan, if that has changed since its author began. */
function mergedRoom(world: World, project: StoredProject, intent: StoredIntent): RoomCut | undefined {
  const { currentUUID = '' } = intent.metaContent
  const begun = begunOf(world, intent)
  const plan = loadPlan(world, project)
  const present = plan && roomIn(plan, currentUUID)
  if (!present || !begun || isSameRoom(begun, present)) return undefined
  try {
    const merged = planWith(world, project, plan, intent)
    return merged && roomIn(merged, currentUUID)
  } catch (error) {
    // It shows as its author drew it, and the owner hears why when they accept it.
    if (error instanceof HTTPException) return undefined
    throw error
  }
}

const find = (world: World, id: string) =>
  found(
    world.data.intents.find(intent => intent.id === id),
    404,
    { error: { id: 'proposal_deleted' } },
  )
/**
 * Whether the user may change a drawn room: its author as long as they work on the project, and the project's owner.
 */
const isHolder = ({ userID }: StoredIntent, project: StoredProject, { id }: User) =>
  project.ownerId === id || (userID === id && mayChange(project, id))
/** The date of a new state, later than the one before even within the same millisecond. */
const stateAfter = ({ dateUpdate }: StoredIntent) =>
  new Date(Math.max(Date.now(), Date.parse(dateUpdate) + 1)).toISOString()

/**
 * A room that is gone from the plan gets one new place. Another proposal that the owner had accepted for it waits again,
 * as a change to the room that comes back.
 */
function makeWay(world: World, { projectID, metaContent: { currentUUID } }: StoredIntent, { id }: User) {
  for (const { projectID: project, metaContent } of world.data.intents) {
    const { SCdata } = metaContent
    if (project !== projectID || metaContent.currentUUID !== currentUUID) continue
    if (SCdata?.reviewStatus !== 'acceptedToMergeLater') continue
    const statuses: Review[] = [SCdata.reviewStatus, 'pending']
    SCdata.reviewHistory.push({ userID: id, statuses, date: new Date().toISOString(), message: null, changes: null })
    SCdata.reviewStatus = 'pending'
  }
}

/**
 * Checks the drawn room. It must be the one that its record names: that one is compared with it when the owner decides,
 * so another one would be replaced unseen.
 */
function checkNamed(plan: unknown, { currentUUID }: { currentUUID?: string }) {
  checkRoom(plan)
  if ((plan as RoomCut).room.id !== currentUUID) refuse(400, { message: 'The record names another room' })
}

type Sent = Pick<z.infer<typeof IntentOrder>, 'metaContent'> & { picture?: Uint8Array }

/** Reads a room from a request. Its picture arrives inside the record and is taken out. */
async function sentRoom(request: HonoRequest, sender: number) {
  const order = await bodyOf(request, IntentOrder)
  const [, content] = /^data:image\/\w+;base64,(.+)$/.exec(order.metaContent.SCdata?.thumbnail ?? '') ?? []
  const picture = content ? await pictureIn(new Blob([Buffer.from(content, 'base64')]), sender, 1920) : undefined
  if (picture && order.metaContent.SCdata) order.metaContent.SCdata.thumbnail = null
  return { ...order, picture }
}

/**
 * Checks a room and makes the record that is stored for it. A proposal waits for the owner again whenever it is saved.
 * Its history is written only here, and a room that is sent without its proposal keeps the stored one.
 */
function contentOf(
  world: World,
  project: StoredProject,
  id: string,
  { metaContent: { SCdata, ...content }, picture }: Sent,
  userID: number,
  before?: Proposal,
): StoredIntent['metaContent'] {
  for (const room of [content.plan, content.begun]) if (room !== undefined) checkNamed(room, content)
  const proposal = SCdata ?? before
  if (!proposal) return { ...content, designIntentUUID: id }
  return {
    ...content,
    designIntentUUID: id,
    SCdata: {
      ...proposal,
      viewpoint: proposal.viewpoint ?? null,
      userID: before?.userID ?? userID,
      thumbnail: picture
        ? keepPicture(world, project, before?.userID ?? userID, picture)
        : pictureFrom(world, proposal.thumbnail),
      reviewStatus: 'pending',
      reviewHistory: before ? historyAfter(before, proposal, userID) : [],
    },
  }
}

/**
 * The history after the author has sent a proposal again. If nobody has answered since they last reworded it, that step
 * takes the new words: otherwise the history could grow without end, and it is sent with every list of projects.
 */
function historyAfter(before: Proposal, { description }: Pick<Proposal, 'description'>, userID: number): ReviewStep[] {
  const isReworded = before.description !== description
  if (before.reviewStatus === 'pending' && !isReworded) return before.reviewHistory
  const last = before.reviewHistory.at(-1)
  const isGoingOn = last?.userID === userID && before.reviewStatus === 'pending'
  const [first] = (isGoingOn && last.changes?.description) || [before.description ?? '']
  const step: ReviewStep = {
    userID,
    statuses: isGoingOn ? last.statuses : [before.reviewStatus, 'pending'],
    date: new Date().toISOString(),
    message: null,
    changes: isReworded ? { description: [first, description ?? ''] } : null,
  }
  return [...before.reviewHistory.slice(0, isGoingOn ? -1 : undefined), step]
}

/** Stores a proposal's picture as a file; inside the record it would be sent with every list of projects. */
function keepPicture(world: World, { projectUUID }: StoredProject, author: number, picture: Uint8Array) {
  checkDiskShare(world, author, picture.length)
  const path = `${proposalPictures(author)}/${randomUUID()}.jpg`
  world.writeFile(world.path('uploads', projectUUID, path), picture)
  return `/data/rovelleProjects/${projectUUID}/${path}`
}
