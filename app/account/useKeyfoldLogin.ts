import { useState } from 'react'

import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'

import { connectToKeyfold, type KeyfoldFailure } from './connectToKeyfold'

/**
 * The session that the community's pages and the conversations about projects need. It opens when one of them first
 * does.
 */
export function useKeyfoldLogin(onClose?: () => void) {
  const userStore = useUserStore()
  const [failure, setFailure] = useState<KeyfoldFailure | null>(null)
  const keyfoldLogin = useObserved(() => userStore.keyfoldLogin)
  const isConnectingToKeyfold = useObserved(() => userStore.isConnectingToKeyfold)
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)
  const doKeyfoldConnexionIfNeeded = () => connectToKeyfold(userStore, { setFailure, onClose })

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
