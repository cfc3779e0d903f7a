/**
 * Settles when texts can be drawn in the app's fonts. A phone has them in the app itself (see the plugins in app.json).
 */
export const fontsReady: Promise<unknown> = Promise.resolve()
