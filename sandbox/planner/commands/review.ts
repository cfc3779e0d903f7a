/*
 * Lets a project's owner answer a proposed room: accept it, refuse it, or compare it with the
 * stored one. Each command but the return to the modified room first takes the open proposal from
 * the session and throws if there is none. Accepting sends the verdict, loads the project's plan
 * anew and opens it as the session; a comparison only sets a preview.
 */
import { addRoom } from './plan'
import { insertRoom } from '../model/cut'
import { newLevel } from '../model/level'
import { openSession } from '../model/session'
import type { Doc, Proposal, RoomCut } from '../model/types'
import type { Handlers } from '../page/Bridge'
import type { Planner } from '../page/Planner'
import { loadPlan } from '../page/Start'

/** What the owner of a project does with a room that a collaborator proposes. */
export const reviewCommands = (planner: Planner): Handlers => ({
  async acceptRoomIntent(isAddedRoom) {
    const { proposal, projectID } = opened(planner)
    // Awaited before the session is touched: if sending the verdict or loading the plan fails, the
    // proposal stays open.
    await review(planner, proposal, isAddedRoom ? 'acceptedToMergeLater' : 'accepted')
    const { doc, revision } = await loadPlan(planner, projectID)
    // The level may be gone from the plan by now; the first one then takes its place.
    const level = doc.levels.find(l => l.id === proposal.levelUUID) ?? doc.levels[0]
    const plan = { doc, revision, saved: doc, projectID, currentLevel: level.id, camera: planner.session.camera }
    // An added room still has to be placed, so the whole plan opens; a changed room opens alone.
    planner.set(openSession(doc, isAddedRoom ? plan : { ...plan, singleRoom: proposal.modified.room.id }), {
      byLevelCommand: true,
    })
    planner.announce()
    planner.reframe()
    // The app waits for the answer with a time-out; the user takes longer to find the room's place.
    if (isAddedRoom) {
      setTimeout(() => {
        planner.bridge.lifecycle('loadingCompleted')
        addRoom(planner, proposal.modified)
      })
    }
    return true
  },

  refuseRoomIntent: message => review(planner, opened(planner).proposal, 'refused', message),

  switchToOriginalRoom() {
    const { original } = opened(planner).proposal
    if (!original) throw new Error('The original room is gone')
    planner.preview(alone(planner, original))
    return true
  },
  switchToModifiedRoom: () => planner.preview(undefined),
})

/**
 * A project id of 0 counts as none, just like a missing one.
 */
function opened({ session }: Planner): { proposal: Proposal; projectID: number } {
  const { proposal, projectID } = session
  if (!proposal || !projectID) throw new Error('No proposal is open')
  return { proposal, projectID }
}

const review = async (planner: Planner, { intentUUID }: Proposal, status: string, message: string | null = null) => {
  await planner.platform.send('POST', `api/3/intents/${encodeURIComponent(intentUUID)}/review`, { status, message })
}

/** The stored room in the place of the proposed one. */
function alone(planner: Planner, cut: RoomCut): Doc['levels'][number] {
  const level = insertRoom(
    { ...newLevel('', 0, planner.level.height), id: planner.level.id },
    { cut, x: 0, y: 0, angle: 0 },
    planner.nameOf,
  )
  // The stored room takes the id of the room being edited, so whatever looks up `singleRoom` finds
  // it in the preview.
  return {
    ...level,
    rooms: level.rooms.map(r =>
      r.id === cut.room.id && planner.session.singleRoom ? { ...r, id: planner.session.singleRoom } : r,
    ),
  }
}
