/*
 * Gives fixed measures, so nothing here asks for a window.
 */
import type { screen as phone } from './screen'

export const screen: typeof phone = { longSide: 844, pixelRatio: 3 }
