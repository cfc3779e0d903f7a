import { getApps } from '@react-native-firebase/app'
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
import { PermissionsAndroid, Platform } from 'react-native'

import { files } from './files'

/** A push message as the messaging service hands it over. */
export type PushMessage = { notification?: { title?: string; body?: string }; data?: Record<string, unknown> }
type Listener = (message: PushMessage) => void

const service = {
  /** Only a browser connects to a gateway: phones have a messaging service of their own. */
  connect: (_gateway: string): void => {},
  isAvailable: (): Promise<boolean> => isSupported(getMessaging()).catch(() => false),
  hasPermission: async (): Promise<boolean> => granted(await hasPermission(getMessaging())),
  /** Asks the user for permission, unless they have answered before. */
  async requestPermission(): Promise<boolean> {
    if (Platform.OS !== 'android') return granted(await requestPermission(getMessaging()))
    asking ??= askOnAndroid().finally(() => {
      asking = undefined
    })
    await asking
    return service.hasPermission()
  },
  /** The token that names this device to the sending service. Empty if nothing can be sent to it. */
  token: (): Promise<string> => getToken(getMessaging()),
  /** The token of the phone maker's own service, on devices that have one. */
  systemToken: (): Promise<string | null> => getAPNSToken(getMessaging()),
  onToken: (listener: (token: string) => void): (() => void) => onTokenRefresh(getMessaging(), listener),
  /** Calls with messages that arrive while the app is in front. */
  onMessage: (listener: Listener): (() => void) => onMessage(getMessaging(), listener),
  /** Calls when the user taps a message while the app is in the background. */
  onOpened: (listener: Listener): (() => void) => onNotificationOpenedApp(getMessaging(), listener),
  /** The message whose tap started the app. */
  launchingMessage: async (): Promise<PushMessage | undefined> =>
    (await getInitialNotification(getMessaging())) ?? undefined,
  onBackgroundMessage: (handler: (message: PushMessage) => Promise<void>): void =>
    setBackgroundMessageHandler(getMessaging(), handler),
  subscribe: (topic: string): Promise<void> => subscribeToTopic(getMessaging(), topic),
  unsubscribe: (topic: string): Promise<void> => unsubscribeFromTopic(getMessaging(), topic),
}

/** For builds without a messaging project, which act like a device that no message can reach. */
const silence: typeof service = {
  connect() {},
  isAvailable: async () => false,
  hasPermission: async () => false,
  requestPermission: async () => false,
  token: async () => '',
  systemToken: async () => null,
  onToken: () => () => {},
  onMessage: () => () => {},
  onOpened: () => () => {},
  launchingMessage: async () => undefined,
  onBackgroundMessage() {},
  subscribe: async () => {},
  unsubscribe: async () => {},
}

export const push = getApps().length ? service : silence

/** 1: authorised; 2: provisionally, for quiet messages. */
const granted = (status: number) => status === 1 || status === 2

/** Marks that the user was asked. The folder isn't part of a backup: on a new phone the user hasn't answered yet. */
const ASKED = 'temporary/asked-for-notifications'
/** Several parts of the app ask at the start, but the user is asked only once. */
let asking: Promise<void> | undefined

/**
 * Asks only once, as Android would show its question again. Before version 13 there is no question, and messages are
 * allowed.
 */
async function askOnAndroid(): Promise<void> {
  if (Number(Platform.Version) < 33 || (await files.kind(ASKED))) return
  await PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS')
  await files.write(ASKED, '')
}
