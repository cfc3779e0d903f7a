import {
  getAPNSToken,
  getInitialNotification,
  getMessaging,
  getToken,
  hasPermission,
  isSupported,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  requestPermission,
  setBackgroundMessageHandler,
  subscribeToTopic,
  unsubscribeFromTopic,
} from '@react-native-firebase/messaging'

/** A push message as the messaging service hands it over. */
export type PushMessage = { notification?: { title?: string; body?: string }; data?: Record<string, unknown> }

/** 1: authorised; 2: provisionally, for quiet messages. */
const granted = (status: number) => status === 1 || status === 2

export const push = {
  /** Phones have a messaging service of their own; a browser listens to this address. */
  connect: (_gateway: string): void => {},
  isAvailable: (): Promise<boolean> => isSupported(getMessaging()).catch(() => false),
  hasPermission: async (): Promise<boolean> => granted(await hasPermission(getMessaging())),
  /** Asks the user, unless they answered before. */
  requestPermission: async (): Promise<boolean> => granted(await requestPermission(getMessaging())),
  /** Names this device to the service that sends. */
  token: (): Promise<string> => getToken(getMessaging()),
  /** The phone maker's own name for this device, on those that have one. */
  systemToken: (): Promise<string | null> => getAPNSToken(getMessaging()),
  onToken: (listener: (token: string) => void): (() => void) => onTokenRefresh(getMessaging(), listener),
  /** Messages that arrive while the app is in front. */
  onMessage: (listener: (message: PushMessage) => void): (() => void) => onMessage(getMessaging(), listener),
  /** The user tapped a message while the app was in the background. */
  onOpened: (listener: (message: PushMessage) => void): (() => void) =>
    onNotificationOpenedApp(getMessaging(), listener),
  /** The message whose tap started the app. */
  launchingMessage: async (): Promise<PushMessage | undefined> =>
    (await getInitialNotification(getMessaging())) ?? undefined,
  onBackgroundMessage: (handler: (message: PushMessage) => Promise<void>): void =>
    setBackgroundMessageHandler(getMessaging(), handler),
  subscribe: (topic: string): Promise<void> => subscribeToTopic(getMessaging(), topic),
  unsubscribe: (topic: string): Promise<void> => unsubscribeFromTopic(getMessaging(), topic),
}
