import { loadString, saveString } from '@/services/storage'

/** Whether the user lets the app collect anonymous data. Whatever isn't a yes is a no. */
export type TrackingChoice = 'accepted' | 'rejected'
const KEY = 'tracking'

export const loadTrackingChoice = async (): Promise<TrackingChoice> =>
  (await loadString(KEY).catch(() => null)) === 'accepted' ? 'accepted' : 'rejected'

export const saveTrackingChoice = (choice: TrackingChoice): Promise<void> => saveString(KEY, choice)
