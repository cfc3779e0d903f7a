import { useUserStore } from '@/models/stores'
import { Logger } from '@/services/Logger'
import { InitAnalytics } from '@/services/analytics/InitAnalytics'
import { saveTrackingChoice, type TrackingChoice } from '@/services/analytics/trackingChoice'

/** Stores the user's choice before the analytics are told, as they read the stored one. */
export function useTrackingChoice(): (choice: TrackingChoice) => Promise<void> {
  const userStore = useUserStore()
  return async choice => {
    await saveTrackingChoice(choice).catch(error => Logger.captureException('tracking.save', error))
    userStore.dispatchConsent(true)
    void InitAnalytics(choice === 'accepted', userStore.id)
  }
}
