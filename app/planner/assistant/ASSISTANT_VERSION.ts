/** Raise it when the assistant has changed: users are then asked for their opinion again. */
export const ASSISTANT_VERSION = 1
