import {
  getAnalytics,
  logEvent,
  setAnalyticsCollectionEnabled,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics'
import { getApps } from '@react-native-firebase/app'

/** The service that counts how the app is used. */
const service = {
  /** Nothing is counted before the user allowed it: firebase.json keeps the service quiet until then. */
  allow: (isAllowed: boolean): Promise<void> => setAnalyticsCollectionEnabled(getAnalytics(), isAllowed),
  logEvent: async (name: string, parameters?: Record<string, unknown>): Promise<void> =>
    void (await logEvent(getAnalytics(), name, parameters)),
  /** No id: nobody is signed in. */
  setUserId: async (id: string | null): Promise<void> => void (await setUserId(getAnalytics(), id)),
  setUserProperties: async (properties: Record<string, string | null>): Promise<void> =>
    void (await setUserProperties(getAnalytics(), properties)),
}

/** A build without an analytics project counts nothing. */
const silence: typeof service = {
  allow: async () => {},
  logEvent: async () => {},
  setUserId: async () => {},
  setUserProperties: async () => {},
}

export const productAnalytics = getApps().length ? service : silence
