import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { useUserStore } from '@/models/stores'
import { lockToPortrait } from '@/navigation/orientation'
import { useRootReseter } from '@/navigation/useRootReseter'
import { Logger } from '@/services/Logger'
import { trackAction } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'

import { useKeyfoldService } from './useKeyfoldService'

/** Why somebody signs out; only the first is their own wish, which may fail and be repeated. */
export type SignOutLabel = 'log_out' | 'user_delete' | 'token_expired'

/** Ends the session at every service, then here. The user ends on the profile's first page. */
export function useLogout() {
  const userStore = useUserStore()
  const keyfold = useKeyfoldService()
  const notif = useNotif()
  const resetRoot = useRootReseter()

  return async function logout(label: SignOutLabel = 'log_out'): Promise<void> {
    const isOwnWish = label === 'log_out'
    const isOnline = (await checkInternetConnection()) === true
    if (!isOnline && isOwnWish) return notif(MessageHelper.noNetworkError())
    userStore.setStatus('pending')
    const report = (failure: unknown) =>
      void Logger.captureException(`logout::Error${failure instanceof Error ? failure.message : ''}`, failure)
    // With the account or the session gone already, no server that fails may keep the rest from being cleared.
    const ended = (step: Promise<unknown>) => (isOwnWish ? step : step.catch(report))
    try {
      resetRoot({ removeModals: true, tabsToReset: ['Products', 'Collections', 'Profile'], selectedTab: 'Profile' })
      lockToPortrait()
      await ended(keyfold.keyfoldLogout())
      await ended(keyfold.cleanAllCookies())
      await ended(userStore.openIdLogout())
      trackAction('application_registration', label)
    } catch (failure) {
      report(failure)
    }
    // The session or the account no longer exists: even if a step above failed, the app must not stay signed in.
    if (!isOwnWish && userStore.isAuthenticated) userStore.logout()
    // Whoever lays the device down must know that the next person would find them signed in.
    if (userStore.isAuthenticated) notif(MessageHelper.unknownError())
    if (label === 'token_expired') notif(MessageHelper.sessionExpired())
    userStore.setStatus('done')
  }
}
