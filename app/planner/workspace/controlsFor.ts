import type { PlannerStateRecord } from '@/plannerHost/PlannerState'
import type { PlannerInputs, PlannerMode } from '@/plannerHost/plannerInputs'
import { ViewingModes } from '@/services/planner/vocabulary'

/** Modes in which the planner's own controls make room for others. */
const modesWithoutControls: (PlannerMode | undefined)[] = [
  'prepareStudioPhoto',
  'studioPhoto',
  'prepareAutofurnish',
  'autofurnish',
  'SCsave',
]

/** Which of the planner's own controls show just now; undefined while a tool or another mode has their place. */
export function controlsFor(inputs: PlannerInputs, state: PlannerStateRecord) {
  const { isReady, mode, isSafeEditing, ctxEditMode, viewMode, isOnboardingPlanner } = state
  if (ctxEditMode || modesWithoutControls.includes(mode)) return undefined
  const isOnline = mode !== 'waitingForNetwork'
  return {
    /** Without a connection it stands in the bar that says so. */
    close: isOnline,
    /** With undo and redo beside them. */
    catalogs: isSafeEditing && viewMode !== ViewingModes.ViewFP,
    save: isSafeEditing && isReady,
    studio: isSafeEditing && inputs.projectID !== undefined && !inputs.SCMode,
    settings: isOnline,
    tutorial: isSafeEditing && !isOnboardingPlanner && !inputs.SCMode && !inputs.floorPlanPath,
    assistant: isSafeEditing,
    discussion: isOnline && Boolean(inputs.projectConvId),
  }
}
