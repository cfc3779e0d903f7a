import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useRef, useState } from 'react'

import { useKeyfoldLogin } from '@/account/useKeyfoldLogin'
import { followConnection, useIsConnected } from '@/services/reachability'
import { useLiveRef } from '@/services/useLiveRef'

/** Opens the community's session whenever the screen is looked at without one, and opens it anew when it has expired. */
export function useCommunitySession(goBack: () => void, onKeyfoldLogin?: (login: string) => void) {
  const { isAuthenticated, keyfoldLogin, isConnectingToKeyfold, keyfoldLoginError, isOutOfReach, ...session } =
    useKeyfoldLogin(goBack)
  const isOffline = useIsConnected() === false
  const latest = useLiveRef({ ...session, onKeyfoldLogin })
  const login = isAuthenticated && !isConnectingToKeyfold ? keyfoldLogin : null
  /** The page has asked for a new log-in and hasn't shown since. */
  const hasRenewed = useRef(false)
  /** A new session is refused like the one before: asking again and again would never end. */
  const [isRefused, setRefused] = useState(false)

  useFocusEffect(
    useCallback(() => {
      if (isAuthenticated && !isOffline) void latest.current.doKeyfoldConnexionIfNeeded()
    }, [isAuthenticated, isOffline, latest]),
  )
  // Nobody has to ask again when the connection is back.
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
    /** The page was shown: its next question for a log-in is a new one. */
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
