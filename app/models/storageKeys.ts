/** Absent or "1" until the user has left the onboarding, then "0". */
export const ROOT_FIRST_TIME_LAUNCH_KEY = 'firstTimeLaunch'
/** "OK" once the planner's tutorial was offered. */
export const PLANNER_ONBOARDING_KEY = '@planner_onboarding'
export const SEARCH_STORE_STORAGE_KEY = '@search_store'
export const MODEL_VERSION_KEY = 'modelVersion'
export const CURRENT_MODEL_VERSION = '3'
