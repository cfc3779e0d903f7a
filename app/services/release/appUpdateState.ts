/** Kept from the first check for updates that finds the app up to date; absent on the first runs. */
export const APP_UPDATE_STATE_KEY = '@APP_UPDATE_STATE3'
