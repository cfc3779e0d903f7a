/** Set once when the app registers itself. The light "clip" variant never starts the product analytics. */
export const appVariant = { isClip: false }
