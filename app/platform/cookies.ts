import CookieManager from '@preeternal/react-native-cookie-manager'

import { device } from './device'

/** The cookies that the app's requests and its web pages share. */
export const cookies = {
  /** Deletes all cookies and answers whether that succeeded. iPhones keep those of web pages in a separate store. */
  clearAll: (webPagesToo: boolean): Promise<boolean> =>
    webPagesToo ? CookieManager.clearAllStores() : CookieManager.clearAll(),
  /**
   * Only Android stores session cookies separately, and writes cookies late. On an iPhone neither call does anything.
   */
  removeSessionCookies: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.removeSessionCookies()
  },
  flush: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.flush()
  },
}
