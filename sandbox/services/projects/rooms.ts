import { replaceRoom } from '../../planner/model/cut'
import type { Doc, RoomCut } from '../../planner/model/types'
import type { World } from '../World'
import type { StoredProject } from '../records'

/** Puts an accepted room into its level, in the place of the one that it changes. */
export function mergeRoom(plan: Doc, levelId: string, cut: RoomCut): Doc {
  return { levels: plan.levels.map(level => (level.id === levelId ? replaceRoom(level, cut, () => 'Room') : level)) }
}

/** A new room that the owner accepted "to merge later" is accepted for good once a saved plan holds it. */
export function settleProposals(world: World, { projectID }: StoredProject, plan: Doc) {
  const rooms = new Set(plan.levels.flatMap(level => level.rooms.map(room => room.id)))
  for (const { metaContent } of world.data.intents.filter(intent => intent.projectID === projectID)) {
    const proposal = metaContent.SCdata
    const room = (metaContent.plan as RoomCut | undefined)?.room.id ?? metaContent.currentUUID ?? ''
    if (proposal?.reviewStatus === 'acceptedToMergeLater' && rooms.has(room)) proposal.reviewStatus = 'accepted'
  }
}
