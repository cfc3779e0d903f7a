import { Linking } from 'react-native'

/** Addresses that open the app, and those that it opens. */
export const links = {
  /** The address that launched the app. */
  first: (): Promise<string | null> => Linking.getInitialURL(),
  /** Calls for each address that arrives while the app runs. Returns what ends it. */
  subscribe(listener: (url: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url))
    return () => subscription.remove()
  },
  open: (url: string): Promise<void> => Linking.openURL(url),
  canOpen: (url: string): Promise<boolean> => Linking.canOpenURL(url),
  /** Opens the app's page in the device's settings. */
  openSettings: (): Promise<void> => Linking.openSettings(),
}
