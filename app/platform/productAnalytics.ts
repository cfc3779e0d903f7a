import {
  getAnalytics,
  logEvent,
  setAnalyticsCollectionEnabled,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics'
import { getApps } from '@react-native-firebase/app'

/** The service that collects statistics about the use of the app. */
const service = {
  /** Without the user's permission nothing is sent: firebase.json keeps the service off until then. */
  allow: (isAllowed: boolean): Promise<void> => setAnalyticsCollectionEnabled(getAnalytics(), isAllowed),
  logEvent: async (name: string, parameters?: Record<string, unknown>): Promise<void> =>
    void (await logEvent(getAnalytics(), name, parameters)),
  /** null when nobody is signed in. */
  setUserId: async (id: string | null): Promise<void> => void (await setUserId(getAnalytics(), id)),
  setUserProperties: async (properties: Record<string, string | null>): Promise<void> =>
    void (await setUserProperties(getAnalytics(), properties)),
}

/** For builds without an analytics project, which send nothing. */
const silence: typeof service = {
  allow: async () => {},
  logEvent: async () => {},
  setUserId: async () => {},
  setUserProperties: async () => {},
}

export const productAnalytics = getApps().length ? service : silence
