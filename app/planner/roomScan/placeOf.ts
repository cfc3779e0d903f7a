import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { PlannerEntry } from '@/services/planner/plannerEntry'

/** Where the room belongs, for a planner that opens with it later. */
export async function placeOf({
  plannerInputs,
  plannerState,
  isInit,
  runAndWait,
}: PlannerServices): Promise<PlannerEntry> {
  const { projectID, projectConvId, levelIndex, levelUUID } = plannerInputs
  const own = { mode: 'edit', isMine: true } as const
  // The size comes from the scan.
  if (!isInit()) return { ...plannerInputs, roomID: plannerInputs.roomUUID, roomSurface: undefined, ...own }
  // The open plan may have begun with another room, and the user may have gone to another level.
  const level = plannerState.isReady ? await runAndWait('getLevelDefinition').catch(() => undefined) : undefined
  return { projectID, projectConvId, levelIndex, levelUUID: level?.id ?? levelUUID, ...own }
}
