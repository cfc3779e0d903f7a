import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { planEntry, type ProjectRole } from '@/screens/project/planEntry'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

import type { OpenedRoom } from './openedRoom'

const { View2D, ViewFP } = ViewingModes

interface RoomEntries {
  open: PlannerEntry
  /** With the studio. */
  picture?: PlannerEntry
  proposal?: PlannerEntry
  /** Gives a room its place that was drawn apart from the plan. */
  merge?: PlannerEntry
}

/** The ways to open a room in the planner. Those that the user isn't allowed are absent. */
export function roomEntries(
  project: ProjectV2,
  role: ProjectRole,
  levelIndex: number,
  { kind, room }: OpenedRoom,
): RoomEntries {
  const level = project.getLevelFromIndex(levelIndex)
  const isMine = role === 'owner'
  const place = { projectID: project.id, levelIndex }
  const edited = { ...place, projectConvId: project.conversationID, mode: 'edit', viewMode: View2D } as const
  if (kind === 'intent') {
    const { designIntentUUID } = room
    return {
      open: { designIntentUUID, mode: isMine ? 'edit' : 'viewer-readonly', viewMode: View2D },
      ...(isMine && { merge: { ...edited, designIntentUUID, isMine, shouldMergeAtStart: true } }),
    }
  }
  const named = { roomID: room.id, roomName: room.name, roomType: room.typeID }
  return {
    // If the level has only this room, the whole level opens.
    open: { ...planEntry(project, levelIndex, role), ...(level?.rooms.length !== 1 && named) },
    ...(isMine && { picture: { ...place, ...named, mode: 'studioPhoto', viewMode: ViewFP } }),
    ...(role === 'collaborator' && { proposal: { ...edited, ...named, levelUUID: level?.id, SCMode: true } }),
  }
}
