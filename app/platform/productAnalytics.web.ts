import type { productAnalytics as phone } from './productAnalytics'

/** The service counts phones only. */
export const productAnalytics: typeof phone = {
  allow: async () => {},
  logEvent: async () => {},
  setUserId: async () => {},
  setUserProperties: async () => {},
}
