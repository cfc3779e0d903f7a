/** Set once at the start. The light "clip" variant never starts the product analytics. */
export const appVariant = { isClip: false }
