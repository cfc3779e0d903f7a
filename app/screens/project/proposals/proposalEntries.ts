import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { RoomIntent } from '@/models/projects/intents'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

/** The ways to open a proposal in the planner: its author can go on with it, and the project's owner reviews it. */
export function proposalEntries(
  project: ProjectV2,
  { id, status, SCdata, levelUUID, roomUUID }: RoomIntent,
  isOwner: boolean,
  isAuthor: boolean,
) {
  const reviewStatus = SCdata?.reviewStatus
  const isAccepted = reviewStatus === 'accepted' || reviewStatus === 'acceptedToMergeLater'
  // The owner can still place a new room that was accepted but isn't in the plan yet.
  const canReview = isOwner && (reviewStatus === 'pending' || reviewStatus === 'acceptedToMergeLater')
  const levelIndex = project.getLevelIndexFromUUID(levelUUID)
  const entry: PlannerEntry = {
    designIntentUUID: id,
    projectID: project.id,
    projectConvId: project.conversationID,
    // The level may no longer exist.
    ...(levelIndex >= 0 && { levelIndex }),
  }
  const look = (mode: PlannerEntry['mode']): PlannerEntry => ({
    ...entry,
    mode,
    roomID: roomUUID,
    viewMode: ViewingModes.View2D,
  })
  const isNewRoom = status === 'addRoom'
  return {
    modify: isAuthor && !isAccepted ? { ...entry, mode: 'edit' as const, levelUUID, SCMode: true } : undefined,
    review: canReview ? look(isNewRoom ? 'SCAddRoomReviewChanges' : 'SCUpdateRoomReviewChanges') : undefined,
    view: look(isNewRoom ? 'viewer-readonly' : 'SCViewer-readonly'),
  }
}
