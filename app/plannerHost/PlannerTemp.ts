import type { PlannerInputs } from './plannerInputs'

/** Values that features of the planner pass on to each other. They are gone when the planner closes. */
export interface PlannerTemp {
  autoFurnish: AutoFurnish
  /** The id of the project that was made of the open plan. */
  createdProjectId?: number
}
export interface AutoFurnish {
  /** The chosen pictures, in the order of choice. `index` is the proposal that was made from one. */
  images: { id: number | string; thumbnail?: string; index?: number }[]
  launchAtStart?: boolean
  roomType?: number
  roomUUID?: string
  areaFloor?: number
  semanticPrompt?: string
  /** The number of things that the room held before. */
  originalFurnituresCount?: number
}

/** A picture with which the planner was opened is chosen from the start. */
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
