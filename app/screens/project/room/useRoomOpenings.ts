/*
 * Builds the functions that open a room or an intent in the planner, each with an entry suited to
 * the user's role. Opening is possible for every role, while makePicture and merge are undefined
 * unless the user is the owner, and propose unless the user is a collaborator, so callers must
 * check before calling. All of them navigate through the same route.
 */
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { RoomIntent } from '@/models/projects/intents'
import type { Room } from '@/models/projects/plan'
import { container } from '@/navigation/routes'
import { planEntry, type ProjectRole } from '@/screens/project/planEntry'
import { Analytics } from '@/services/analytics/Analytics'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

const { View2D, ViewFP } = ViewingModes
/**
 * Renames a Room's id, name and typeID to the keys a planner entry uses.
 */
const named = ({ id, name, typeID }: Room) => ({ roomID: id, roomName: name, roomType: typeID })

/** The ways to open a room in the planner. Those that the user isn't allowed are absent. */
export function useRoomOpenings(project: ProjectV2, role: ProjectRole, levelIndex: number) {
  const level = project.getLevelFromIndex(levelIndex)
  const projectID = project.id
  const isMine = role === 'owner'
  const open = (entry: PlannerEntry) => container.navigate('plannerContext', entry)
  const countOpening = () => Analytics()?.track('room_opening', { screen_name: 'room_details_project_page' })

  return {
    // With three rooms, or no level found, the room's keys are spread over the plan entry. With
    // exactly one room the condition is false, and spreading false adds nothing.
    openRoom(room: Room) {
      countOpening()
      // If the level has only this room, the whole level opens.
      open({ ...planEntry(project, levelIndex, role), ...(level?.rooms.length !== 1 && named(room)) })
    },
    makePicture: isMine
      ? (room: Room) => {
          Analytics()?.track('studio', { type: 'open', origin: 'room_details' })
          open({ ...named(room), projectID, levelIndex, mode: 'studioPhoto', viewMode: ViewFP })
        }
      : undefined,
    propose:
      role === 'collaborator'
        ? (room: Room) =>
            open({
              ...named(room),
              projectID,
              projectConvId: project.conversationID,
              levelUUID: level?.id,
              levelIndex,
              mode: 'edit',
              SCMode: true,
              viewMode: View2D,
            })
        : undefined,
    // Anyone but the owner gets the intent read-only. No project keys are passed here, unlike in
    // merge.
    openIntent({ designIntentUUID }: RoomIntent) {
      countOpening()
      open({ designIntentUUID, mode: isMine ? 'edit' : 'viewer-readonly', viewMode: View2D })
    },
    merge: isMine
      ? ({ designIntentUUID }: RoomIntent) =>
          open({
            designIntentUUID,
            projectID,
            projectConvId: project.conversationID,
            levelIndex,
            isMine,
            mode: 'edit',
            viewMode: View2D,
            shouldMergeAtStart: true,
          })
      : undefined,
  }
}
