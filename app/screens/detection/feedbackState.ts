import {
  FURNITURE_DETECTION_LAST_PIN,
  FURNITURE_DETECTION_LAST_PRODUCT,
  FURNITURE_DETECTION_QUIT_REASON,
  FURNITURE_DETECTION_UUID,
} from '@/models/detection/searchFacts'
import { Logger } from '@/services/Logger'
import type { FurnitureRating } from '@/services/api/ai'
import { load, loadString, save } from '@/services/storage'

const KEY = '@FURNITURE_DETECTION_RATING'
/** How many searches pass before the user is asked to rate one. */
const ASK_FROM = 6

interface FeedbackState {
  useCount: number
}
export type Rate = (rating: FurnitureRating) => Promise<void>

let state: FeedbackState | undefined

/** Read once in a run. */
export async function loadState(): Promise<FeedbackState> {
  if (state) return state
  const stored = await load<FeedbackState>(KEY)
  return (state ??= stored ?? { useCount: 1 })
}
export async function saveState(next: FeedbackState): Promise<void> {
  state = next
  await save(KEY, next).catch(error => Logger.captureException('Furniture detection, saveState', error))
}

/** After the user has said what they think. */
export const startOver = (): Promise<void> => saveState({ useCount: 1 })
export async function askLater(): Promise<void> {
  const { useCount, ...others } = await loadState()
  await saveState({ ...others, useCount: useCount - ASK_FROM })
}

/** Whether it is time to ask what the user thinks of the search that they leave. Otherwise its facts go out alone. */
export async function shouldAskFeedback(rate: Rate): Promise<boolean> {
  const { useCount, ...others } = await loadState()
  if (useCount >= ASK_FROM) return true
  await rateLastSearch(rate, 0, [])
  await saveState({ ...others, useCount: useCount + 1 })
  return false
}

/** Nothing is sent of a picture that never got to the service. */
export async function rateLastSearch(rate: Rate, rating: number, improvements: readonly string[]): Promise<void> {
  const uuid = await loadString(FURNITURE_DETECTION_UUID)
  if (!uuid) return
  const [quitReason, lastPin, lastProduct] = await Promise.all(
    [FURNITURE_DETECTION_QUIT_REASON, FURNITURE_DETECTION_LAST_PIN, FURNITURE_DETECTION_LAST_PRODUCT].map(loadString),
  )
  await rate({
    uuid,
    rating,
    quitReason: quitReason === null ? 'Unknown' : quitReason === 'Fail' ? 'Fail' : 'Success',
    improvements,
    lastPin: lastPin ?? '',
    lastProduct: lastProduct ?? '',
  })
}
