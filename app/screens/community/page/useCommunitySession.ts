import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useRef, useState } from 'react'

import { useKeyfoldLogin } from '@/account/useKeyfoldLogin'
import { followConnection, useIsConnected } from '@/services/reachability'
import { useLiveRef } from '@/services/useLiveRef'

/** Opens the community's session when the screen is in front without one, and a new one when it has expired. */
export function useCommunitySession(goBack: () => void, onKeyfoldLogin?: (login: string) => void) {
  const { isAuthenticated, keyfoldLogin, isConnectingToKeyfold, keyfoldLoginError, isOutOfReach, ...session } =
    useKeyfoldLogin(goBack)
  const isOffline = useIsConnected() === false
  const latest = useLiveRef({ ...session, onKeyfoldLogin })
  const login = isAuthenticated && !isConnectingToKeyfold ? keyfoldLogin : null
  /** The page has asked for a new session, and has not loaded since. */
  const hasRenewed = useRef(false)
  /** The new session was refused too: asking again would never end. */
  const [isRefused, setRefused] = useState(false)

  useFocusEffect(
    useCallback(() => {
      if (isAuthenticated && !isOffline) void latest.current.doKeyfoldConnexionIfNeeded()
    }, [isAuthenticated, isOffline, latest]),
  )
  // When the connection is back, the session is opened without another press.
  useEffect(() => {
    if (isOutOfReach)
      return followConnection(isBack => {
        if (isBack) void latest.current.doKeyfoldConnexionIfNeeded()
      })
  }, [isOutOfReach, latest])
  useEffect(() => {
    if (login) latest.current.onKeyfoldLogin?.(login)
  }, [login, latest])

  return {
    login,
    isSignedOut: !isAuthenticated,
    isOutOfReach,
    isClosed: isRefused || (keyfoldLoginError !== null && !isConnectingToKeyfold && !isOutOfReach),
    /** The page has loaded: when it next asks for a session, that is a new case. */
    accept() {
      hasRenewed.current = false
    },
    renew() {
      if (hasRenewed.current) return setRefused(true)
      hasRenewed.current = true
      void latest.current.onKeyfoldRefreshNeeded()
    },
    retry() {
      setRefused(false)
      void latest.current.onKeyfoldRefreshNeeded()
    },
  }
}
