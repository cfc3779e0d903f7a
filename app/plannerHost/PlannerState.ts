import { comparer, computed, makeAutoObservable, observable } from 'mobx'

import type { ViewMode } from '@/services/planner/vocabulary'

import type { OnboardingStep } from './OnboardingStep'
import type { RoomCreationStep } from './RoomCreationFlow'
import type { PlannerInputs, PlannerMode } from './plannerInputs'

/** A tool of the planner that replaces the planner's own controls. */
export type CtxEditMode =
  | 'addWalls'
  | 'applyMaterial'
  | 'applyBay'
  | 'materialOrientation'
  | 'mergeRoom'
  | 'moveRoom'
  | 'moveExterior'
  | 'floorPlanOpacity'
  | 'floorPlanScale'
export interface Layout {
  x: number
  y: number
  width: number
  height: number
}
/** The upper right of an area, down to `bottom`. It stays the same when the area gets wider or narrower. */
export interface Corner {
  width: number
  bottom: number
}

/** The plan stays as it was edited while its user takes pictures of it. */
const savable: ReadonlySet<PlannerMode> = new Set(['edit', 'SCsave', 'studioPhoto', 'prepareStudioPhoto'])

/** What the page has reported about itself, and what the user is doing in it. */
export class PlannerState {
  isReady = false
  hasBeenReady = false
  mode: PlannerMode | undefined
  /** The mode before the connection was lost. */
  modeBeforeLoss: PlannerMode | undefined = undefined
  ctxEditMode: CtxEditMode | null = null
  roomCreationStep: RoomCreationStep | null = null
  /** The present step of the running tutorial. */
  onboarding: { index: number; step: OnboardingStep } | null = null
  viewMode: ViewMode | undefined
  /** The plan has unsaved changes. */
  hasChanges = false
  /** How often the page has reported whether there are any. */
  changeReports = 0
  canUndo = false
  canRedo = false
  savePending = false
  plannerLayout: Layout = { x: 0, y: 0, width: 0, height: 0 }
  /** What the planner's buttons at the upper right take of its area. */
  actionsCorner: Corner | undefined = undefined

  constructor(private readonly inputs: PlannerInputs) {
    this.mode = inputs.mode
    this.viewMode = inputs.viewMode
    makeAutoObservable<this, 'inputs'>(this, {
      inputs: false,
      onboarding: observable.ref,
      record: computed({ keepAlive: true, equals: comparer.shallow }),
    })
  }

  set(changes: Partial<Omit<PlannerState, 'set' | 'isSafeEditing' | 'record'>>): void {
    Object.assign(this, changes)
  }

  /** Whether the plan is being edited, or will be when the connection is back. */
  get isSafeEditing(): boolean {
    return this.mode === 'edit' || (this.mode === 'waitingForNetwork' && this.modeBeforeLoss === 'edit')
  }

  /** The state for screens: a new record after every change. */
  get record() {
    const {
      isReady,
      mode,
      isSafeEditing,
      ctxEditMode,
      roomCreationStep,
      onboarding,
      viewMode,
      canUndo,
      canRedo,
      savePending,
      plannerLayout,
      actionsCorner,
    } = this
    return {
      isReady,
      mode,
      isSafeEditing,
      ctxEditMode,
      viewMode,
      canUndo,
      canRedo,
      savePending,
      plannerLayout,
      actionsCorner,
      canSave: this.hasChanges && mode !== undefined && savable.has(mode),
      readonly: mode !== 'edit' && Boolean(this.inputs.readonly),
      roomCreationStep,
      isOnboardingPlanner: onboarding !== null,
      currentOnboardingStepIndex: onboarding?.index ?? 0,
      currentStep: onboarding?.step,
    }
  }
}
export type PlannerStateRecord = PlannerState['record']
