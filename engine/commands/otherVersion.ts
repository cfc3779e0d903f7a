import { loadProducts, overrules, withHomeOf, withOwnHome, withRoomBeside, withRoomOf, type Work } from './joinVersions'
import { loadPlan, loadProposal, type Opened } from './openPlan'
import { levelOf, openVersion } from '../plan/session'
import type { Doc, Session, Step } from '../plan/types'
import { Refusal } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { Arrange } from '../tools/Arrange'

/**
 * Prepares to replace a version that was saved elsewhere, and answers with its revision: the one that the user was asked
 * about, if they were. What only the other version has changed comes in from there, as far as that can be.
 *
 * | open here | changed here and there                  | what comes out                             | by             |
 * | --------- | --------------------------------------- | ------------------------------------------ | -------------- |
 * | a home    | different things, walls, floors         | the work of both                           | withOwnHome    |
 * |           | a room moved, and work in it            | that work where the room is now            | withOwnHome    |
 * |           | the same thing                          | the thing as it is here                    | withOwnHome    |
 * |           | a floor, in ways that can't be joined   | the floor as it is here                    | withOwnHome    |
 * | one room  | different things, in it or elsewhere    | the work of both                           | withRoomOf     |
 * |           | the same thing                          | the thing as it is here                    | withRoomOf     |
 * |           | this room, in ways that can't be joined | both rooms, this one beside the home       | withRoomBeside |
 *
 * "Can't be joined": both have built the same room, or one has removed a room in which the other has worked, or something
 * would then stand outside its room.
 */
export async function keepOwnVersion(planner: Planner, projectID: number, asked?: number): Promise<number> {
  const plan = await loadPlan(planner, projectID)
  await loadProducts(planner, plan.doc.levels)
  planner.take(new Arrange(planner))
  const { session } = planner
  const { singleRoom, undo, redo, revision: former } = session
  const revision = asked ?? plan.revision
  // If the answer to the save gets lost, the next one has to know what came in here already.
  const now = { ...session, revision, base: plan.doc }
  const merged = singleRoom
    ? withRoomOf(plan.doc, singleRoom, session, planner)
    : withOwnHome(plan.doc, session, planner)
  if (merged) {
    const [before, after] = [undo, redo].map(steps => brought(planner, steps, plan.doc, { keepsHome: !singleRoom }))
    // What was accepted elsewhere since is still there, but not what gives way to this version.
    const basedOn = session.basedOn ?? (overrules(plan.doc, session, planner) ? former : undefined)
    planner.set({ ...now, doc: merged.doc, undo: before, redo: after, basedOn })
  } else if (singleRoom) {
    planner.set({ ...now, ...besideHome(planner, plan.doc, singleRoom) })
  }
  // The open room may have come to another place.
  if (singleRoom) planner.reframe()
  return revision
}

/** Opens the version that was saved elsewhere. It comes in as a step, so that undoing it brings back the work of this page. */
export async function openOtherVersion(planner: Planner, projectID: number) {
  const { proposal } = planner.session
  const opened: Opened = proposal
    ? await loadProposal(planner, proposal.intentUUID)
    : await loadPlan(planner, projectID)
  const { doc, revision, proposal: now, singleRoom = planner.session.singleRoom } = opened
  await loadProducts(planner, doc.levels)
  await planner.backups.setAside()
  planner.take(new Arrange(planner))
  const { session } = planner
  // The open room may be gone there.
  const { singleRoom: own } = session
  // Work on the whole home may overrule what was accepted since, if the user takes it back.
  const isTakenBack = !own && !now && overrules(doc, session, planner)
  const basedOn = session.basedOn ?? (isTakenBack ? session.revision : undefined)
  const state = { basedOn, singleRoom: own, ...(now && { base: session.base }) }
  const next = openVersion({ ...session, singleRoom }, doc, state)
  const undo = now ? next.undo : brought(planner, next.undo, doc, { keepsHome: false })
  planner.set({ ...next, undo, saved: doc, base: doc, revision, basedOn: undefined, proposal: now })
  planner.reframe()
}

/**
 * Steps of this page, made from another version of the home, as far as that can be. Where it can't, saving asks again
 * before it replaces the other version. If the user keeps the whole home, the steps end there: joined once more with what
 * is stored then, they would undo nothing.
 */
function brought(planner: Planner, steps: Step[], home: Doc, { keepsHome }: { keepsHome: boolean }): Step[] {
  const next: Step[] = []
  const { singleRoom } = planner.session
  const joined = (work: Work) =>
    singleRoom ? withRoomOf(home, singleRoom, work, planner) : withHomeOf(home, work, planner)
  let { revision, base } = planner.session
  for (const step of steps.toReversed()) {
    const { revision: itsRevision = revision, base: itsBase = base, ...state } = step.state ?? {}
    revision = itsRevision
    base = itsBase
    const own = next.length < MOST_JOINED ? joined({ doc: step.doc, base }) : undefined
    if (!own && keepsHome) break
    next.unshift(own ? { ...step, doc: own.doc, state } : { ...step, state: { ...state, revision, base } })
  }
  return next
}

/** Joining takes time, in which the page stands still: earlier steps come as if that couldn't be. */
const MOST_JOINED = 100

/** Both versions of the open room stay: the user goes on with theirs beside the home, and so do the steps. */
function besideHome(planner: Planner, home: Doc, room: string): Partial<Session> {
  const { session } = planner
  const { base, undo, redo } = session
  const place = (doc: Doc, id?: string) =>
    withRoomBeside(home, levelOf(session, home), room, { doc, base }, planner, id)
  const now = place(session.doc)
  if (!now) throw new Refusal('unclosed_room')
  const [before, after] = [undo, redo].map(steps =>
    steps.flatMap(({ doc, from, to }) => {
      const placed = place(doc, now.singleRoom)
      return placed ? [{ doc: placed.doc, from, to }] : []
    }),
  )
  return { ...now, undo: before, redo: after }
}
