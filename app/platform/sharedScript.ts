/** Loads what several later parts of the app share. Phones have the whole app in one file. */
export const loadShared = async (): Promise<void> => {}
