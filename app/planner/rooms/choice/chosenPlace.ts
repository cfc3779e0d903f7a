import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { PlannerInputs } from '@/plannerHost/plannerInputs'

/** What the planner opens in a project with a single room: the level around that. Of several, the user chooses one. */
export function onlyPlaceIn(project: ProjectV2): Partial<PlannerInputs> | undefined {
  if (project.totalNbRooms > 1) return undefined
  const levelIndex = project.levelIndexOfFirstRoom
  const [room] = project.getRealRoomsFromIndex(levelIndex)
  return {
    projectID: project.id,
    projectConvId: project.conversationID,
    levelIndex,
    roomName: room?.name,
    roomType: room && parseInt(room.typeID, 10),
  }
}

/** The level of which a room is to be furnished: the open one. None is all of them, where that has no stored room. */
export function levelToFurnish(project: ProjectV2, openLevel: PlannerInputs['levelIndex'] = 0): number | undefined {
  const level = Number(openLevel)
  return project.getRealRoomsFromIndex(level).length ? level : undefined
}

/** What the planner opens for one of several rooms. `asked`: what it was to open before the user chose. */
export function placeIn(
  project: ProjectV2,
  levelIndex: number,
  roomUUID: string,
  asked: PlannerInputs,
): Partial<PlannerInputs> {
  const room = project.getRealRoomsFromIndex(levelIndex).find(({ id }) => id === roomUUID)
  return {
    projectID: project.id,
    projectConvId: project.conversationID,
    levelIndex,
    roomUUID,
    readonly: false,
    // The name that the planner was opened with goes before that of the room.
    roomName: asked.roomName ?? room?.name ?? 'unknown',
    roomType: asked.roomType || (room && parseInt(room.typeID, 10)),
  }
}
