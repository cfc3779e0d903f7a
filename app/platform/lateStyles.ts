/** Styles on phones are plain objects. */
export {}
