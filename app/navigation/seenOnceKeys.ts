/** Where the app keeps that a highlighted entry has been used. */
export const FURNITURE_DETECTION_ONBOARDING = '@FURNITURE_DETECTION_ONBOARDING'
export const ASSISTANT_PLANNER_ENTRY_SEEN = '@ASSISTANT_PLANNER_ENTRY_SEEN'
