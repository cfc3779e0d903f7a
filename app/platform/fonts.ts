/**
 * Resolves when texts can be drawn in the app's fonts. On a phone they are part of the app (see the plugins in
 * app.json).
 */
export const fontsReady: Promise<unknown> = Promise.resolve()
