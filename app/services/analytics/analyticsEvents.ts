/** Events of the data lake: their names, what the user has to agree to for each, and the words that their data use. */
export const AnalyticsEventNames = {
  CatalogProductDisplayed1: 'rvl.common.catalog.product_displayed.1',
  ProductSheetDisplayed1: 'rvl.common.product_sheet.displayed.1',
  ProductSheetRelatedProductDisplayed1: 'rvl.common.product_sheet.related_product_displayed.1',
  ProductVisitStore1: 'rvl.common.product_visit_store.1',
  /** The form before `ProductAction2`; nothing sends it any more. */
  ProductAction1: 'rvl.common.product_action.1',
  ProductAction2: 'rvl.common.product_action.2',
  CatalogSearch1: 'rvl.common.catalog.search.1',
  AdBannerDisplayed1: 'rvl.common.catalog.ad_banner.displayed.1',
  AdBannerClicked1: 'rvl.common.catalog.ad_banner.clicked.1',
  ProjectCreateClicked1: 'rvl.common.project.create_clicked.1',
  PlannerAssistantAvailable1: 'rvl.common.planner_assistant.available.1',
  PlannerAssistantPanelOpened1: 'rvl.common.planner_assistant.panel_opened.1',
  PlannerAssistantPanelClosed1: 'rvl.common.planner_assistant.panel_closed.1',
  PlannerAssistantMessageSent1: 'rvl.common.planner_assistant.message_sent.1',
  PlannerAssistantTurnCompleted1: 'rvl.common.planner_assistant.turn_completed.1',
  PlannerAssistantStopPressed1: 'rvl.common.planner_assistant.stop_pressed.1',
  PlannerAssistantConversationReset1: 'rvl.common.planner_assistant.conversation_reset.1',
  PlannerAssistantToolCompleted1: 'rvl.common.planner_assistant.tool_completed.1',
  PlannerAssistantFeedbackShown1: 'rvl.common.planner_assistant.feedback_shown.1',
  PlannerAssistantFeedbackDismissed1: 'rvl.common.planner_assistant.feedback_dismissed.1',
  PlannerAssistantFeedbackSubmitted1: 'rvl.common.planner_assistant.feedback_submitted.1',
} as const
/**
 * Union of the name strings themselves, such as 'rvl.common.catalog.search.1', not of the keys. It
 * depends on `as const` above: without it the values would widen to plain `string`, and any text
 * would pass as an event name.
 */
export type AnalyticsEventName = (typeof AnalyticsEventNames)[keyof typeof AnalyticsEventNames]

/**
 * Keys and values must stay identical, because `ConsentValue` is made from the keys while the same
 * words are used as strings in consent lists and mappings.
 */
export const ConsentValues = { Functional: 'Functional', Mandatory: 'Mandatory', Tracking: 'Tracking' } as const
export type ConsentValue = keyof typeof ConsentValues

const E = AnalyticsEventNames
/**
 * The three lists from here on sort the names by consent, and each name stands in exactly one of
 * them. The element type rejects a misspelt name but not a forgotten one, so a new event has to be
 * entered by hand. In a mapping for `UserConsentServices`, a missing name would make the client
 * ignore the event, and a name in two lists would keep the consent that is read first.
 */
export const MandatoryAnalyticsEvents: AnalyticsEventName[] = [
  E.ProductVisitStore1,
  E.AdBannerDisplayed1,
  E.AdBannerClicked1,
]
export const FunctionalAnalyticsEvents: AnalyticsEventName[] = [
  E.CatalogProductDisplayed1,
  E.ProductAction1,
  E.ProductAction2,
  E.ProductSheetDisplayed1,
  E.ProductSheetRelatedProductDisplayed1,
  E.CatalogSearch1,
  E.ProjectCreateClicked1,
  E.PlannerAssistantAvailable1,
  E.PlannerAssistantPanelOpened1,
  E.PlannerAssistantPanelClosed1,
  E.PlannerAssistantMessageSent1,
  E.PlannerAssistantTurnCompleted1,
  E.PlannerAssistantStopPressed1,
  E.PlannerAssistantConversationReset1,
  E.PlannerAssistantToolCompleted1,
  E.PlannerAssistantFeedbackShown1,
  E.PlannerAssistantFeedbackDismissed1,
  E.PlannerAssistantFeedbackSubmitted1,
]
/**
 * Typed although empty, so that it fits wherever the other two lists do. `SetMapping` loops over
 * zero names for such a list and declares nothing.
 */
export const TrackingAnalyticsEvents: AnalyticsEventName[] = []

/**
 * The strings on the right are what ends up in the data; the keys are handles for the code.
 * Renaming a key leaves the data as they are, while changing a string makes new events differ from
 * those already collected. The same holds for the tables below.
 */
export const ProjectCreateEntryPointValues = {
  MyProjectsFab: 'my_projects_fab',
  MyProjectsEmpty: 'my_projects_empty',
  MyProjectsDeeplink: 'my_projects_deeplink',
  MyProjectsNotAuthenticated: 'my_projects_not_authenticated',
  LegacyOfflineNewProject: 'legacy_offline_new_project',
} as const
export const SearchTypeValues = {
  All: 'all',
  Textual: 'textual',
  ClosedTags: 'closed_tags',
  Brand: 'brand',
  TextualClosedTags: 'textual_closed_tags',
} as const
export const PlannerAssistantModelValues = { System: 'system', Pcc: 'pcc' } as const
export const PlannerAssistantToolSetValues = { Edit: 'edit', Readonly: 'readonly' } as const
export const PlannerAssistantMessageSourceValues = { Typed: 'typed', StarterChip: 'starter_chip' } as const
export const PlannerAssistantTurnOutcomeValues = { Success: 'success', Error: 'error', Cancelled: 'cancelled' } as const
export const PlannerAssistantStopIntentValues = { Decline: 'decline', Abort: 'abort' } as const
/**
 * With a single member and `as const`, the value's type is exactly 'user_button'; a second reason
 * would widen it to a union.
 */
export const PlannerAssistantConversationResetReasonValues = { UserButton: 'user_button' } as const
export const PlannerAssistantToolFailureReasonValues = {
  NotEditable: 'not_editable',
  NoSelection: 'no_selection',
  UnknownCategory: 'unknown_category',
  NoResults: 'no_results',
  NoQuery: 'no_query',
  SearchError: 'search_error',
  ResolveError: 'resolve_error',
  PlannerError: 'planner_error',
} as const
export const PlannerAssistantFeedbackTriggerValues = {
  SceneEdits: 'scene_edits',
  FailureStreak: 'failure_streak',
} as const
