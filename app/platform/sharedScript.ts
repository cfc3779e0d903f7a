/** Phones have the whole app in one file. */
export {}
