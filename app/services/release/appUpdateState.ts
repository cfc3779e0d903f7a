/** Storage key of the state of updates. Nothing is stored until a check finds the app up to date. */
export const APP_UPDATE_STATE_KEY = '@APP_UPDATE_STATE3'
