import { currentRVLLanguage } from '@/i18n/language'
import { push, type PushMessage } from '@/platform/push'
import { Logger } from '@/services/Logger'
import { safeOpenURL } from '@/services/linkGuard'
import { settings } from '@/services/settings'
import { loadString, saveString } from '@/services/storage'

import { getUrlFromNotification } from './pushAddress'

const MARKETING_KEY = '@MARKETING_NOTIF_SUBSCRIPTION'
/** Storage key of the topic that is subscribed to: after a change of language it differs from the present one. */
const MARKETING_TOPIC_KEY = '@MARKETING_NOTIF_TOPIC'

/** A message that arrived while the app is in front. */
export type ForegroundNotice = { title?: string; body: string; url?: string; raw: PushMessage }

let presenter: ((notice: ForegroundNotice) => void) | null = null
export const setForegroundNotificationPresenter = (next: typeof presenter): void => {
  presenter = next
}

/** Called before anything is drawn, as a message may arrive while the app isn't running. */
export function registerNotifBackgroundMessageHandler(): void {
  push.connect(settings.pushURL)
  push.onBackgroundMessage(async message => Logger.devLog('Message handled in the background!', message))
}

export const getFCMToken = (): Promise<string> => push.token()
export const getAPNSToken = (): Promise<string | null> => push.systemToken()

/** Asks for the permission to show notifications; the system asks the user once. */
export async function getNotificationPermissions(): Promise<boolean> {
  try {
    return await push.requestPermission()
  } catch (error) {
    Logger.captureException('getNotificationPermissions: ', error)
    return false
  }
}

/** A device that allows notifications and has no choice stored yet starts with the marketing messages. */
export async function requestNotificationPermissionIfNeeded(): Promise<boolean> {
  const granted = await getNotificationPermissions()
  if (!granted) return false
  try {
    if ((await loadString(MARKETING_KEY)) === null) await subscribeToMarketingNotifications(true)
    // Asking for the token makes this device known to the messaging service.
    await getFCMToken()
    await getAPNSToken()
  } catch (error) {
    Logger.captureException('requestNotificationPermissionIfNeeded: ', error)
  }
  return true
}

/** The stored choice. If it can't be read, it counts as none, so that callers don't fail. */
export async function getMarketingSubscriptionState(): Promise<boolean> {
  try {
    return (await loadString(MARKETING_KEY)) === 'TRUE'
  } catch (error) {
    Logger.captureException('getMarketingSubscriptionState: ', error)
    return false
  }
}

/** Answers true when the choice was stored. */
export async function subscribeToMarketingNotifications(subscribe: boolean): Promise<boolean> {
  const topic = `marketing_${currentRVLLanguage()}`
  try {
    const held = await loadString(MARKETING_TOPIC_KEY)
    if (held && held !== topic) await push.unsubscribe(held)
    if (subscribe) await push.subscribe(topic)
    else await push.unsubscribe(topic)
    await saveString(MARKETING_TOPIC_KEY, subscribe ? topic : '')
    await saveString(MARKETING_KEY, subscribe ? 'TRUE' : 'FALSE')
    return true
  } catch (error) {
    Logger.captureException('subscribeToMarketingNotifications: ', error)
    return false
  }
}

export function handleForegroundNotification(message: PushMessage): void {
  const { title, body = '' } = message.notification ?? {}
  if (presenter) presenter({ title, body, url: getUrlFromNotification(message), raw: message })
  else Logger.devLog('Foreground notification dropped (no presenter mounted)')
}

export function handleNotificationOpenedFromBackground(message: PushMessage): void {
  const url = getUrlFromNotification(message)
  if (url) void safeOpenURL(url)
}
