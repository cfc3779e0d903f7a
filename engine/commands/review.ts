import { loadPlan, loadProposal } from './openPlan'
import { addRoom } from './plan'
import { insertRoom, isSameRoom, roomIn } from '../plan/cut'
import { cleared } from '../plan/level'
import { levelWith } from '../plan/rooms'
import { openSession } from '../plan/session'
import type { Proposal, RoomCut } from '../plan/types'
import { Refusal, type Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'

/**
 * The owner of a project decides on a room that a collaborator proposes. The services merge an accepted change of a
 * room into the plan by themselves (sandbox/services/projects/rooms.ts). A new room, or one that is gone from the plan,
 * is "accepted to merge later": the owner puts it in its place here, and it is merged when they save.
 */
export const reviewCommands = (planner: Planner): Handlers => ({
  async acceptRoomIntent(isAddedRoom) {
    // A room that is gone from the plan needs a new place, as a new room does. One that was sent as new while it was gone,
    // and is back by now, has its place.
    const needsPlace = !opened(planner).proposal.original
    const before = await decide(planner, needsPlace ? 'acceptedToMergeLater' : 'accepted')
    if (!before) return false
    const { proposal, projectID } = opened(planner)
    const { doc, revision } = await loadPlan(planner, projectID)
    const level = doc.levels.find(l => l.id === proposal.levelUUID) ?? doc.levels[0]
    // Whoever doesn't like what the room has done to its neighbours undoes it.
    const state = { basedOn: before.revision }
    const undo = needsPlace ? [] : [{ doc: before.doc, from: level.id, to: level.id, state }]
    const { intentUUID, modified } = proposal
    const { camera } = planner.session
    const plan = { doc, revision, saved: doc, base: doc, projectID, undo, currentLevel: level.id, camera }
    planner.set(openSession(doc, needsPlace ? plan : { ...plan, singleRoom: modified.room.id }), {
      byLevelCommand: true,
    })
    // What the owner does from here on is work on the home, though only the room shows.
    planner.openedRoom = undefined
    planner.announce()
    planner.reframe()
    // The app waits for the answer with a time-out; the user takes longer to find the room's place.
    if (needsPlace || isAddedRoom) {
      setTimeout(() => {
        planner.bridge.lifecycle('loadingCompleted')
        if (needsPlace) addRoom(planner, { ...modified, room: { ...modified.room, proposal: intentUUID } })
      })
    }
    return true
  },

  async refuseRoomIntent(message) {
    if (!(await decide(planner, 'refused', message))) throw new Refusal('changed_elsewhere')
  },

  switchToOriginalRoom() {
    const { original } = opened(planner).proposal
    if (!original) throw new Error('The original room is gone')
    showAlone(planner, original)
    return true
  },
  switchToModifiedRoom: () => planner.preview(undefined),
})

function opened({ session }: Planner): { proposal: Proposal; projectID: number } {
  const { proposal, projectID } = session
  if (!proposal || !projectID) throw new Error('No proposal is open')
  return { proposal, projectID }
}

/**
 * Sends the owner's decision on what they see, and answers with the plan in which it was made. Undefined when the
 * proposal, or the room that it replaces, was changed since: then the present state shows. Changes elsewhere in the plan
 * don't matter.
 */
async function decide(planner: Planner, status: string, message: string | null = null) {
  for (;;) {
    const { proposal, projectID } = opened(planner)
    // The decision only counts if the plan still has the revision that is shown here.
    const plan = await loadPlan(planner, projectID)
    const { id } = proposal.modified.room
    // A room whose walls are open is neither gone nor can anything be merged into it.
    if (status !== 'refused' && levelWith(id, plan.doc) && !roomIn(plan.doc, id)) throw new Refusal('unclosed_room')
    const { intentUUID, dateUpdate } = proposal
    const seen = { dateUpdate, revision: planner.session.revision }
    try {
      const reviewed = await planner.platform.send<{ id?: unknown } | undefined>(
        'POST',
        `api/3/intents/${encodeURIComponent(intentUUID)}/review`,
        { status, message, seen },
      )
      if (reviewed?.id !== intentUUID) throw new Error('The server did not confirm the decision')
      return plan
    } catch (error) {
      if (!(error instanceof StatusError && error.status === 409)) throw error
      if (error.body.includes('SC_edit_already_accepted')) throw new Refusal('SC_edit_already_accepted')
    }
    const { doc, revision, proposal: now, singleRoom } = await loadProposal(planner, intentUUID)
    const isAsSeen = now && isSame(now.modified, proposal.modified) && isSame(now.original, proposal.original)
    const { session, isPreviewing } = planner
    planner.set({ ...session, revision, proposal: now, ...(!isAsSeen && { doc, saved: doc, singleRoom }) })
    // The switch of the app still stands on the original room.
    if (isPreviewing && now?.original) showAlone(planner, now.original)
    if (!isAsSeen) return undefined
  }
}

const isSame = (one: RoomCut | undefined, other: RoomCut | undefined) =>
  one && other ? isSameRoom(one, other) : one === other

/** Shows the stored room in the place of the proposed one. */
function showAlone(planner: Planner, cut: RoomCut) {
  const { level, session } = planner
  const shown = insertRoom(cleared(level), { cut, x: 0, y: 0, angle: 0 }, planner.nameOf)
  const [room, ...others] = shown.rooms
  planner.preview({ ...shown, rooms: [{ ...room, id: session.singleRoom ?? room.id }, ...others] })
}
