/*
 * Works out the notification mode from the marketing subscription and the system's permission, and
 * changes it on request. The mode is read on mount and each time the app becomes active. A choice
 * goes through choose, which locks the rows and checks the connection, and then through change,
 * which updates the subscription and the device before it reads the mode again or offers the
 * system's settings.
 */
import { useCallback, useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { alert } from '@/platform/alert'
import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import {
  getMarketingSubscriptionState,
  getNotificationPermissions,
  subscribeToMarketingNotifications,
} from '@/services/push/push'
import { checkInternetConnection } from '@/services/reachability'

export type NotificationMode = 'all' | 'user' | 'none'
const contexts = { all: 'NotifsSettings::setAll', user: 'NotifsSettings::setUser', none: 'NotifsSettings::setNone' }

/**
 * Which messages reach this device. Not stored, as it follows from the marketing choice and the system's permission.
 */
export function useNotificationMode() {
  const notif = useNotif()
  const userStore = useUserStore()
  const [mode, setMode] = useState<NotificationMode>()
  const [isDisabled, setDisabled] = useState(true)

  const read = useCallback(async () => {
    const [isAllowed, wantsMarketing] = await Promise.all([
      getNotificationPermissions(),
      getMarketingSubscriptionState().catch(() => false),
    ])
    // The marketing choice decides first; without it, the permission chooses between 'user' and
    // 'none'. A failed marketing lookup counts as no.
    setMode(wantsMarketing ? 'all' : isAllowed ? 'user' : 'none')
    setDisabled(false)
  }, [])
  useEffect(() => {
    void read()
    // The user may have changed the permission in the system's settings.
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'active') void read()
    })
    return () => subscription.remove()
  }, [read])

  // A ref, as it changes at once: two presses before the next render would both still see the old
  // isDisabled.
  const isChanging = useRef(false)
  async function choose(next: NotificationMode): Promise<void> {
    if (isChanging.current) return
    isChanging.current = true
    setDisabled(true)
    try {
      // Anything but true counts as offline. When change answers false, the early return leaves
      // the rows locked while the alert is open; cancelling or dismissing it unlocks them, and so
      // does the read on coming back from the settings.
      if ((await checkInternetConnection()) !== true) notif(MessageHelper.noNetworkError())
      else if (!(await change(next))) return
      setDisabled(false)
    } catch (error) {
      Logger.devLog(contexts[next], error)
      setDisabled(false)
    } finally {
      isChanging.current = false
    }
  }

  /** Changes the mode. Answers false if the user first has to change the system's settings. */
  async function change(next: NotificationMode): Promise<boolean> {
    // True for 'all' only, so both 'user' and 'none' end the marketing subscription.
    await subscribeToMarketingNotifications(next === 'all')
    if (next === 'none') {
      await userStore.removeUserDevice()
      // Only the system's settings can switch off all messages.
      offerSettings()
      return true
    }
    // 'all' and 'user' both need the device to be registered.
    await userStore.addUserDevice()
    const isAllowed = await getNotificationPermissions()
    if (isAllowed) await read()
    else offerSettings()
    return isAllowed
  }

  // Can stand below change, which uses it, as change runs only after the hook's body has finished.
  const offerSettings = () =>
    alert(
      translate('myAccount.appSettings.notif_settings'),
      translate('myAccount.appSettings.notif_settings_desc'),
      [
        { text: translate('common.cancel'), style: 'cancel', onPress: () => setDisabled(false) },
        { text: translate('myAccount.appSettings.notif_settings_button'), onPress: () => void links.openSettings() },
      ],
      { cancelable: true, onDismiss: () => setDisabled(false) },
    )

  return { mode, isDisabled, choose }
}
