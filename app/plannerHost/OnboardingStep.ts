import type { TutorialKey } from '@/services/planner/records'

/** How a step shows. */
export enum VisibilityTypeEnum {
  /** A card at the bottom of the planner. */
  Bottom = 'bottom',
  /** A bubble that points at a control. */
  Contextual = 'contextual',
  /** The question whether to sign in. */
  Popin = 'popin',
}

/** When a step applies. */
export enum StepConditionEnum {
  LoggedIn = 'loggedIn',
  NotLoggedIn = 'notLoggedIn',
  NotIn3D = 'notIn3D',
  CanSave = 'canSave',
}

/** One instruction of a tutorial. The user completes it by doing it, or by a button. */
export interface OnboardingStep {
  /** "custom": a tool of the planner shows it. */
  type: VisibilityTypeEnum | 'custom'
  condition?: StepConditionEnum
  /** Any of these completes the step. */
  eventKeys?: TutorialKey[]
  /** It speaks of what the step before has selected: without that, the step before is shown once more. */
  needsSelection?: true
  /** For the statistics. */
  trackingKey?: string
  title?: string
  description?: string
  buttonText?: string
  icon?: 'touch' | 'drag' | 'door-open' | 'action-select' | 'paint' | 'catalog' | 'view-3D' | 'save'
  /** Controls to point at: of the planner by their focus keys, of the selection's bar by their texts. */
  itemsToFocus?: { toolbar?: string[]; overlay?: string[] }
  /** Milliseconds until the step moves on by itself. */
  autoSkipDelay?: number
  hideCloseBT?: boolean
  /** "1/2" */
  bottomLeftText?: string
  /** The control that a bubble points at. */
  selectorKey?: 'level' | 'addPlan2D'
}
