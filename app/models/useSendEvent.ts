import { useCallback } from 'react'

import { AnalyticsV2 } from '@/services/analytics/AnalyticsV2'
import type { AnalyticsEventName } from '@/services/analytics/analyticsEvents'

import { useUserStore } from './stores'
import { useObserved } from './useObserved'

/**
 * Sends events of the data lake, with who uses the app and where. Until the tracking choice is known nothing is sent.
 */
export function useSendEvent(inPlanner = false): (name: AnalyticsEventName, data?: object) => void {
  const userStore = useUserStore()
  const profileType = useObserved(() => userStore.profileType)
  const country = useObserved(() => userStore.country)
  return useCallback(
    (name, data) =>
      void AnalyticsV2()?.track(name, {
        ...data,
        context_type: inPlanner ? 'planner' : 'app',
        user_profile_type: profileType ?? null,
        user_country_code: country || null,
      }),
    [inPlanner, profileType, country],
  )
}
