import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { AUTH_USER_CANCELLED_FLOW, EMAIL_NOT_VERIF_ERROR, MISSING_CONFIG_KEYFOLD } from '@/models/user/UserAuth'
import { alert } from '@/platform/alert'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { trackAction } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { checkInternetConnection } from '@/services/reachability'

/**
 * The session that the community's pages and the conversations about projects need. It opens when one of them first
 * does.
 */
export function useKeyfoldLogin(onClose?: () => void) {
  const userStore = useUserStore()
  const [failure, setFailure] = useState<{ message: string; isOffline?: true } | null>(null)
  const keyfoldLogin = useObserved(() => userStore.keyfoldLogin)
  const isConnectingToKeyfold = useObserved(() => userStore.isConnectingToKeyfold)
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)

  async function doKeyfoldConnexionIfNeeded(): Promise<void> {
    if ((await checkInternetConnection()) !== true) {
      const message = translate('errors.offline.desc')
      setFailure({ message, isOffline: true })
      return handleError({ message })
    }
    try {
      await userStore.doKeyfoldConnexion()
      setFailure(null)
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error)
      setFailure({ message })
      if (message === EMAIL_NOT_VERIF_ERROR) await offerVerification()
      else if (message === NETWORK_REQUEST_FAILED) closingAlert('errors.noNetwork.title', 'errors.noNetwork.desc')
      else if (message === MISSING_CONFIG_KEYFOLD) closingAlert('missingConfig.title', 'missingConfig.description')
      else if (message !== AUTH_USER_CANCELLED_FLOW) handleError({ message })
    }
  }

  async function offerVerification(): Promise<void> {
    trackAction('application_community', 'validation_email_needed')
    try {
      const { ok, originalError } = await userStore.askToValidateEmail()
      if (ok) closingAlert('emailVerif.title', 'emailVerif.description')
      else handleError({ message: originalError?.message })
    } catch (error) {
      handleError({ message: error })
    }
  }

  const closingAlert = (
    title: 'errors.noNetwork.title' | 'emailVerif.title' | 'missingConfig.title',
    message: 'errors.noNetwork.desc' | 'emailVerif.description' | 'missingConfig.description',
  ) =>
    alert(translate(title), translate(message), [
      {
        text: translate('common.ok'),
        onPress: () => {
          setFailure(null)
          onClose?.()
        },
      },
    ])

  return {
    isAuthenticated,
    keyfoldLogin,
    isConnectingToKeyfold,
    /** Why the session isn't open; null as soon as it is. */
    keyfoldLoginError: keyfoldLogin ? null : (failure?.message ?? null),
    /** The session could not be opened because there was no connection. */
    isOutOfReach: !keyfoldLogin && failure?.isOffline === true,
    doKeyfoldConnexionIfNeeded,
    /** To be called when the identity service asks for a new sign-in. */
    async onKeyfoldRefreshNeeded(): Promise<void> {
      userStore.resetKeyfoldConnexion()
      await doKeyfoldConnexionIfNeeded()
    },
  }
}
