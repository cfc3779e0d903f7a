/*
 * Replaces the statistics service with calls that resolve at once and send nothing.
 */
import type { productAnalytics as phone } from './productAnalytics'

/** Tests read the calls. */
export const productAnalytics: typeof phone = {
  allow: async () => {},
  logEvent: async () => {},
  setUserId: async () => {},
  setUserProperties: async () => {},
}
