import { getAnalytics, logEvent, setUserId, setUserProperties } from '@react-native-firebase/analytics'

/** The service that counts how the app is used. */
export const productAnalytics = {
  logEvent: async (name: string, parameters?: Record<string, unknown>): Promise<void> =>
    void (await logEvent(getAnalytics(), name, parameters)),
  /** No id: nobody is signed in. */
  setUserId: async (id: string | null): Promise<void> => void (await setUserId(getAnalytics(), id)),
  setUserProperties: async (properties: Record<string, string>): Promise<void> =>
    void (await setUserProperties(getAnalytics(), properties)),
}
