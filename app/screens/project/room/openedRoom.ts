import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { RoomIntent } from '@/models/projects/intents'
import type { Room } from '@/models/projects/plan'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'

/** A room of the plan, or one that was drawn separately. */
export type OpenedRoom = { kind: 'room'; room: Room } | { kind: 'intent'; room: RoomIntent }

/** Undefined if the room was deleted meanwhile. */
export function findRoom(
  project: ProjectV2,
  { levelIndex, roomID, designIntentUUID }: ProjectPageRoutes['projectRoomDetails'],
): OpenedRoom | undefined {
  if (designIntentUUID !== undefined) {
    const intent = project.getRoomIntent(levelIndex, designIntentUUID)
    return intent && { kind: 'intent', room: intent }
  }
  const room = project.getRoom(levelIndex, roomID)
  return room && { kind: 'room', room }
}
