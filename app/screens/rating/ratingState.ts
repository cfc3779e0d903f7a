import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'
import { load, save } from '@/services/storage'

const KEY = '@APP_RATING_STATE'
const FIFTEEN_MINUTES = 15 * 60_000

export interface RatingState {
  /** The version from which the question counts as answered. */
  lastRatingVersion: string | null
  /** How long the app has to be used before it asks. */
  needTimeUsageInMS: number
  /** The time that is left of that. At 0 it is time to ask. */
  timeRemainingInMS: number
}
const defaults: RatingState = {
  lastRatingVersion: null,
  needTimeUsageInMS: FIFTEEN_MINUTES,
  timeRemainingInMS: FIFTEEN_MINUTES,
}

let state: RatingState | undefined
/** The state, once it has been loaded in this run. */
export const heldRatingState = (): RatingState | undefined => state

export async function loadRatingState(): Promise<RatingState> {
  if (state) return state
  const stored = await load<RatingState>(KEY)
  return (state ??= stored ?? { ...defaults })
}

export async function saveRatingState(next: RatingState): Promise<void> {
  state = next
  await save(KEY, next).catch(error => Logger.devLog('saveRatingState', error))
}

export const dontAskUntilVersion10 = (): Promise<void> => saveRatingState({ ...defaults, lastRatingVersion: '10.0' })

/** Postpones the question, for twice as long as the last time. */
export function doubleUsage(): Promise<void> {
  const { lastRatingVersion, needTimeUsageInMS } = state ?? defaults
  return saveRatingState({
    lastRatingVersion,
    needTimeUsageInMS: 2 * needTimeUsageInMS,
    timeRemainingInMS: 2 * needTimeUsageInMS,
  })
}

export function shouldStartUsageTimer(): boolean {
  const { lastRatingVersion, timeRemainingInMS } = state ?? defaults
  return timeRemainingInMS > 0 && (lastRatingVersion === null || major(device.appVersion) > major(lastRatingVersion))
}
const major = (version: string) => parseInt(version, 10)
