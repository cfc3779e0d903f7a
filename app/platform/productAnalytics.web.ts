import type { productAnalytics as phone } from './productAnalytics'

/** The service only collects statistics about phones. */
export const productAnalytics: typeof phone = {
  allow: async () => {},
  logEvent: async () => {},
  setUserId: async () => {},
  setUserProperties: async () => {},
}
