/** A browser reports a broken answer by itself. */
export {}
