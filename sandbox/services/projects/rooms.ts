import type { Proposal, ReviewStep } from '../../../app/services/api/types'
import { isSameRoom, roomIn } from '../../../engine/plan/cut'
import { mergeRoom } from '../../../engine/plan/merge'
import { roomFaces } from '../../../engine/plan/outline'
import type { Doc, Room, RoomCut } from '../../../engine/plan/types'
import type { World } from '../World'
import { refuse } from '../answers'
import type { StoredIntent, StoredProject, User } from '../records'

const noPlace = { message: 'The room has no place in the plan' }
const otherWalls = { message: 'The room has other walls by now' }

/** Merges an accepted proposal into the plan. `begun` is the room from which its author began. */
export function withProposal(plan: Doc, levelId: string, cut: RoomCut, begun = roomIn(plan, cut.room.id)): Doc {
  const named = plan.levels.find(({ id }) => id === levelId)
  const holders = plan.levels.filter(level => roomFaces(level).has(cut.room.id))
  const place = holders.find(level => level === named) ?? holders.at(0)
  if (!place || !begun) return refuse(400, noPlace)
  const merged = mergeRoom(place, begun, cut, () => 'Room') ?? refuse(400, otherWalls)
  const ids = new Set(merged.rooms.map(({ id }) => id))
  const [before, after] = [roomFaces(place), roomFaces(merged)]
  // The owner has seen the proposed room only. It may push a wall, but of its neighbours most has to stay.
  const isKept = ({ id }: Room) =>
    ids.has(id) && (id === cut.room.id || (after.get(id)?.area ?? 0) >= (before.get(id)?.area ?? 0) / 2)
  if (![cut.room, ...place.rooms].every(isKept)) refuse(400, noPlace)
  return { levels: plan.levels.map(level => (level === place ? merged : level)) }
}

/** What a proposal's history says of a change that the owner has made to the room. */
export const noteOf = (userID: number, status: Proposal['reviewStatus'], change: string): ReviewStep => ({
  userID,
  statuses: [status, status],
  date: new Date().toISOString(),
  message: null,
  changes: { description: [change] },
})

/** Brings the proposals of a project up to date after its plan has changed. */
export function followPlan(world: World, { projectID }: StoredProject, by: User, before: Doc | undefined, plan: Doc) {
  const now = new Date().toISOString()
  for (const intent of world.data.intents.filter(intent => intent.projectID === projectID)) {
    const proposal = intent.metaContent.SCdata
    if (!proposal) continue
    const { reviewStatus, reviewHistory } = proposal
    const step = { userID: by.id, date: now, message: null, changes: null }
    const [was, is] = [before, plan].map(doc => roomOf(doc, intent))
    // A new room that the owner accepted "to merge later" is accepted for good once a saved plan holds it.
    if (reviewStatus === 'acceptedToMergeLater' && is) {
      reviewHistory.push({ ...step, statuses: [reviewStatus, 'accepted'] })
      proposal.reviewStatus = 'accepted'
    }
    // A proposal whose room was changed in the plan gets a note about it, for its author and for the owner. One that
    // was refused may be sent again.
    if (['pending', 'refused'].includes(reviewStatus) && was && !(is && isSameRoom(was, is))) {
      const { name, type } = was.room
      const isOnlyNamed = is && isSameRoom(was, { ...is, room: { ...is.room, name, type } })
      const notes = ['nameOrTypeUpdatedByOwner', 'contentUpdatedByOwner']
      const [kind, other] = isOnlyNamed ? notes : notes.toReversed()
      // One of each kind is enough, in whatever order the owner changes the room.
      const changeAt = (place: number) => reviewHistory[place]?.changes?.description.join()
      const former = reviewHistory.length - (changeAt(reviewHistory.length - 1) === other ? 2 : 1)
      if (changeAt(former) === kind) reviewHistory.splice(former, 1)
      reviewHistory.push(noteOf(by.id, reviewStatus, kind))
    }
  }
}

function roomOf(plan: Doc | undefined, { metaContent }: StoredIntent): RoomCut | undefined {
  const id = (metaContent.plan as Partial<RoomCut> | undefined)?.room?.id ?? metaContent.currentUUID ?? ''
  return plan && roomIn(plan, id)
}
