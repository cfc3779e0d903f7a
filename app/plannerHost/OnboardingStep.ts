import type { TextKey } from '@/i18n/translate'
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

/** A control of the planner, beside the selection's toolbar, that a tutorial can highlight. */
export type FocusKey = 'furnishCatalog' | 'buildCatalog' | 'materialCatalog' | '2D' | '3D' | 'FP' | 'save'

/** One instruction of a tutorial. The user completes it by doing it, or by a button. */
export interface OnboardingStep {
  /** "custom": a tool of the planner shows it. */
  type: VisibilityTypeEnum | 'custom'
  condition?: StepConditionEnum
  /** Any of these completes the step. */
  eventKeys?: TutorialKey[]
  /**
   * The step is about what the former one has selected. If nothing is selected any more, the former step shows again.
   */
  needsSelection?: true
  /** Name of the step in the statistics. */
  trackingKey?: string
  title?: string
  description?: string
  buttonText?: string
  icon?: 'touch' | 'drag' | 'door-open' | 'action-select' | 'paint' | 'catalog' | 'view-3D' | 'save'
  /** Controls to highlight: those of the selection's toolbar by their texts. */
  itemsToFocus?: { toolbar?: TextKey[]; overlay?: FocusKey[] }
  /** Milliseconds until the step moves on by itself. */
  autoSkipDelay?: number
  hideCloseBT?: boolean
  /** "1/2" */
  bottomLeftText?: string
  /** The control that a bubble points at. */
  selectorKey?: 'level' | 'addPlan2D'
}
