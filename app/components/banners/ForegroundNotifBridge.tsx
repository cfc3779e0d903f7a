/*
 * Renders nothing; while mounted, its effects tie push messages, token changes and notices to the
 * banner queue. It takes `notif` from context, so it must stand inside the provider: elsewhere the
 * default function drops the banners.
 */
import { useEffect, useRef } from 'react'

import { translate } from '@/i18n/translate'
import { push } from '@/platform/push'
import { safeOpenURL } from '@/services/linkGuard'
import { onNotice } from '@/services/notices'
import {
  handleForegroundNotification,
  handleNotificationOpenedFromBackground,
  setForegroundNotificationPresenter,
} from '@/services/push/push'

import { useNotif } from './NotificationProvider'

/** Shows push messages and the services' notices as banners while the app is in front, and keeps the device's registration fresh. */
export function ForegroundNotifBridge({ refreshUserNotifToken }: { refreshUserNotifToken: () => void }) {
  const notif = useNotif()
  const refresh = useRef(refreshUserNotifToken)
  // Runs after each render and before the effect below, so the subscriptions reach the newest
  // callback through the ref without being made again.
  useEffect(() => {
    refresh.current = refreshUserNotifToken
  })
  useEffect(() => {
    setForegroundNotificationPresenter(({ title, body, url }) =>
      notif({
        title,
        message: body,
        status: 'Message',
        ...(url && { endLink: translate('common.open'), onPress: () => void safeOpenURL(url) }),
      }),
    )
    refresh.current()
    const ends = [
      onNotice(message => notif({ message, duration: 3000 })),
      push.onMessage(handleForegroundNotification),
      push.onOpened(handleNotificationOpenedFromBackground),
      push.onToken(() => refresh.current()),
    ]
    // Without this, a second run of the effect would show each notice twice.
    return () => {
      setForegroundNotificationPresenter(null)
      ends.forEach(end => end())
    }
  }, [notif])
  return null
}
