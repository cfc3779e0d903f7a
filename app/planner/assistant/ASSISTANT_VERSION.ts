/** A new one asks its users for their opinion anew. */
export const ASSISTANT_VERSION = 1
