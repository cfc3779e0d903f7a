import CookieManager from '@preeternal/react-native-cookie-manager'

import { device } from './device'

/** The cookies that the app's requests and its web pages share. */
export const cookies = {
  /** Says whether they are gone. iPhones keep those of web pages in a store of their own. */
  clearAll: (webPagesToo: boolean): Promise<boolean> =>
    webPagesToo ? CookieManager.clearAllStores() : CookieManager.clearAll(),
  /** Only Android keeps session cookies apart and writes cookies late: on an iPhone neither call has work to do. */
  removeSessionCookies: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.removeSessionCookies()
  },
  flush: async (): Promise<void> => {
    if (device.platform === 'android') await CookieManager.flush()
  },
}
