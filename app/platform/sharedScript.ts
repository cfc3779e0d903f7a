/** Loads the code that several later parts of the app share. On phones the whole app is one file. */
export const loadShared = async (): Promise<void> => {}
