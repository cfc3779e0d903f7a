import { Logger } from '@/services/Logger'
import { load, save } from '@/services/storage'

const KEY = '@AUTOFURNISH_RATING'
/** Raise it to ask all users again. */
const RATING_VERSION = 1
const RUNS_BEFORE_RATING = 1
const RUNS_OF_PEACE = 4

interface RatingState {
  /** The version of the question that the user has answered; 0 for none. */
  lastRateVersion: number
  /** The number of successful runs. Negative after the user chose to be asked later. */
  useSuccessCount: number
}
let state: RatingState = { lastRateVersion: 0, useSuccessCount: 0 }
let reading: Promise<void> | undefined

/** Reads the state once per run of the app. */
export const loadState = (): Promise<void> =>
  (reading ??= load<RatingState>(KEY)
    .then(stored => void (state = stored ?? state))
    .catch(error => Logger.devLog('autofurnish rating', error)))

/** If the state can't be written, the user is asked again after the next start. */
export async function saveState(next: RatingState): Promise<void> {
  state = next
  await save(KEY, next).catch(error => Logger.devLog('autofurnish rating', error))
}

export const askOnNextVersion = (): Promise<void> => saveState({ lastRateVersion: RATING_VERSION, useSuccessCount: 0 })
export const askLater = (): Promise<void> =>
  saveState({ lastRateVersion: 0, useSuccessCount: state.useSuccessCount - RUNS_OF_PEACE })
export const increment = (): Promise<void> => saveState({ ...state, useSuccessCount: state.useSuccessCount + 1 })

/** Counts a run that has ended, and answers whether to ask for a rating now. */
export async function shouldRunAutoFurnish(): Promise<boolean> {
  await loadState()
  if (state.lastRateVersion >= RATING_VERSION) return false
  if (state.useSuccessCount >= RUNS_BEFORE_RATING) return true
  await increment()
  return false
}
