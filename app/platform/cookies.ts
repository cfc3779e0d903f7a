import CookieManager from '@react-native-cookies/cookies'

import { device } from './device'

/** The cookies that the app's requests and its web pages share. */
export const cookies = {
  /** Says whether they are gone. Phones keep those of web pages in a store of their own. */
  clearAll: (webPagesToo: boolean): Promise<boolean> => CookieManager.clearAll(webPagesToo),
  /** The other phones have no store of session cookies apart, and write at once. */
  removeSessionCookies: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.removeSessionCookies()
  },
  flush: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.flush()
  },
}
