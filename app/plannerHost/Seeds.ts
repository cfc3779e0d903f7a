import type { PlannerInputs, PlannerMode } from './plannerInputs'

/** What the plan began with, until it is stored: a page that starts again must not bring it in a second time. */
export class Seeds {
  /** What a page that starts again begins in. */
  modeAfterCrash: PlannerMode | undefined

  constructor(private readonly inputs: PlannerInputs) {
    // The pictures that a room is furnished from don't outlive the page.
    this.modeAfterCrash = inputs.mode === 'autofurnish' ? 'edit' : inputs.mode
  }

  /** The plan is stored with them: a reload opens it as it is. */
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
