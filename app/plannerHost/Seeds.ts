import type { PlannerInputs, PlannerMode } from './plannerInputs'

/**
 * What the plan begins with, such as a new room, until it is stored. A page that starts again must not add it a second
 * time.
 */
export class Seeds {
  /** The planner's mode after the page has started again. */
  modeAfterCrash: PlannerMode | undefined
  /** The owner goes on in the room of an accepted proposal, but copies of that are offered when the whole home opens. */
  opensHomeAfterCrash = false

  constructor(private readonly inputs: PlannerInputs) {
    // Pictures from which a room is furnished are lost with the page.
    this.modeAfterCrash = inputs.mode === 'autofurnish' ? 'edit' : inputs.mode
  }

  /** Once the plan is stored with them, a reload simply opens it. */
  forget = (): void => {
    const { inputs } = this
    if (inputs.shouldMergeAtStart) inputs.designIntentUUID = undefined
    for (const field of seedFields) inputs[field] = undefined
    this.modeAfterCrash = 'edit'
  }
}

const seedFields = [
  'roomShape',
  'roomSurface',
  'ceilingHeight',
  'startRoomCreationFlow',
  'roomIMProjPath',
  'insertFurniture',
  'floorPlanPath',
  'mediaID',
  'mediaProjectID',
  'mediaLevelIndex',
  'mediaRoomUUID',
  'shouldSaveAtStart',
  'shouldMergeAtStart',
  'productIds',
  'isUserProduct',
  'autoFurnishMediaID',
  'autoFurnishMediaThumbnail',
] as const satisfies (keyof PlannerInputs)[]
