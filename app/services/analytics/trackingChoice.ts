import { loadString, saveString } from '@/services/storage'

/** Whether the user allows the app to collect anonymous data. Anything but an explicit yes counts as a no. */
export type TrackingChoice = 'accepted' | 'rejected'
const KEY = 'tracking'

export const loadTrackingChoice = async (): Promise<TrackingChoice> =>
  (await loadString(KEY).catch(() => null)) === 'accepted' ? 'accepted' : 'rejected'

export const saveTrackingChoice = (choice: TrackingChoice): Promise<void> => saveString(KEY, choice)
