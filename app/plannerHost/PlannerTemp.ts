import type { PlannerInputs } from './plannerInputs'

/** What several features of the planner pass on to each other. It is gone when the planner closes. */
export interface PlannerTemp {
  autoFurnish: AutoFurnish
  /** The project that the user made out of the open plan. */
  createdProjectId?: number
}
export interface AutoFurnish {
  /** In the order of choice. `index`: the proposal that was made from it. */
  images: { id: number | string; thumbnail?: string; index?: number }[]
  launchAtStart?: boolean
  roomType?: number
  roomUUID?: string
  areaFloor?: number
  semanticPrompt?: string
  /** How many things the room had before. */
  originalFurnituresCount?: number
}

/** A picture that the user came with furnishes at once. */
export function temporaryRecord({
  mode,
  autoFurnishMediaID: id = 0,
  autoFurnishMediaThumbnail: thumbnail,
  roomType,
  roomUUID,
}: PlannerInputs): PlannerTemp {
  const autoFurnish: AutoFurnish =
    mode === 'autofurnish' && id > 0
      ? { images: [{ id, thumbnail }], launchAtStart: true, roomType, roomUUID }
      : { images: [], launchAtStart: false }
  return { autoFurnish }
}
