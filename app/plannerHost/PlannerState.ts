import { comparer, computed, makeAutoObservable, observable } from 'mobx'

import type { ViewMode } from '@/services/planner/vocabulary'

import type { OnboardingStep } from './OnboardingStep'
import type { RoomCreationStep } from './RoomCreationFlow'
import type { PlannerInputs, PlannerMode } from './plannerInputs'

/** A tool of the planner that has the screen to itself. */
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

/** What the page has told of itself, and what the user is doing in it. */
export class PlannerState {
  isReady = false
  hasBeenReady = false
  mode: PlannerMode | undefined
  /** What the user did when the connection went. */
  modeBeforeLoss: PlannerMode | undefined = undefined
  ctxEditMode: CtxEditMode | null = null
  roomCreationStep: RoomCreationStep | null = null
  /** The running tutorial. */
  onboarding: { index: number; step: OnboardingStep } | null = null
  viewMode: ViewMode | undefined
  /** There is something that the stored plan lacks. */
  hasChanges = false
  /** How often the page has said so or otherwise. */
  changeReports = 0
  canUndo = false
  canRedo = false
  savePending = false
  plannerLayout: Layout = { x: 0, y: 0, width: 0, height: 0 }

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

  /** Editing, or waiting for the connection to go on with it. */
  get isSafeEditing(): boolean {
    return this.mode === 'edit' || (this.mode === 'waitingForNetwork' && this.modeBeforeLoss === 'edit')
  }

  /** What screens draw from: a new record after every change. */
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
      canSave: this.hasChanges && mode === 'edit',
      readonly: mode !== 'edit' && Boolean(this.inputs.readonly),
      roomCreationStep,
      isOnboardingPlanner: onboarding !== null,
      currentOnboardingStepIndex: onboarding?.index ?? 0,
      currentStep: onboarding?.step,
    }
  }
}
export type PlannerStateRecord = PlannerState['record']
