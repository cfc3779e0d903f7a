import { useUserStore } from '@/models/stores'
import { Logger } from '@/services/Logger'
import { InitAnalytics } from '@/services/analytics/InitAnalytics'
import { saveTrackingChoice, type TrackingChoice } from '@/services/analytics/trackingChoice'

/** Keeps the user's answer, then lets the analytics follow it: they read the kept one. */
export function useTrackingChoice(): (choice: TrackingChoice) => Promise<void> {
  const userStore = useUserStore()
  return async choice => {
    await saveTrackingChoice(choice).catch(error => Logger.captureException('tracking.save', error))
    userStore.dispatchConsent(true)
    void InitAnalytics(choice === 'accepted', userStore.id)
  }
}
