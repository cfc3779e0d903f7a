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
/** The user is asked for a rating after this many searches. */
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

/** Called after the user has given a rating: counting begins anew. */
export const startOver = (): Promise<void> => saveState({ useCount: 1 })
export async function askLater(): Promise<void> {
  const { useCount, ...others } = await loadState()
  await saveState({ ...others, useCount: useCount - ASK_FROM })
}

/** Whether to ask for a rating of the search that the user leaves. If not, only its facts are sent. */
export async function shouldAskFeedback(rate: Rate): Promise<boolean> {
  const { useCount, ...others } = await loadState()
  if (useCount >= ASK_FROM) return true
  await rateLastSearch(rate, 0, [])
  await saveState({ ...others, useCount: useCount + 1 })
  return false
}

/** If the picture never reached the service, nothing is sent. */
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
