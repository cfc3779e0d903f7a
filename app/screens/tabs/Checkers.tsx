import { useEffect } from 'react'

import { useUserStore } from '@/models/stores'
import { onceConnected } from '@/services/reachability'

import { PrivacyChecker } from '../privacy/PrivacyChecker'
import { AppRatingChecker } from '../rating/AppRatingChecker'
import { VersionChecker } from '../versions/VersionChecker'

/**
 * The questions and news that the app shows by itself: about tracking, a rating, a new version. They draw nothing until
 * then.
 */
export function Checkers() {
  const user = useUserStore()
  // Another device, or the web site, may have changed the profile since the last start.
  useEffect(() => {
    if (user.isAuthenticated) void onceConnected(user.refreshUserInfo)
  }, [user])
  return (
    <>
      <AppRatingChecker />
      <PrivacyChecker />
      <VersionChecker />
    </>
  )
}
