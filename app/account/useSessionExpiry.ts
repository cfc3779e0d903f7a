import { useEffect } from 'react'

import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'

import { useLogout } from './useLogout'

/** Signs out, and says so, when the web service no longer knows the session. Mounted once, above all screens. */
export function useSessionExpiry(): void {
  const userStore = useUserStore()
  const sessionExpired = useObserved(() => userStore.sessionExpired)
  const logout = useLogout()
  useEffect(() => {
    if (sessionExpired) void logout('token_expired')
    // Once for each end of a session, however often this is drawn.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [sessionExpired])
}
