import { useEffect } from 'react'

import { useStores } from '@/models/stores'
import { container } from '@/navigation/routes'
import { Logger } from '@/services/Logger'

import { shouldAskFeedback } from './feedbackState'

const PAUSE_MS = 1000

/** Sends facts about a search when its results are left, and sometimes asks the user for a rating. */
export function useFurnitureDetectionFeedbacks(): void {
  const { searchStore } = useStores()
  useEffect(
    () => () => {
      shouldAskFeedback(rating => searchStore.rateFurnitureDetection(rating))
        // The results and their navigation have closed by then, so the app's own navigation opens the question.
        .then(isDue => isDue && setTimeout(() => container.navigate('furnituredetectionRating'), PAUSE_MS))
        .catch((error: unknown) => Logger.captureException('useFurnitureDetectionFeedbacks', error))
    },
    [searchStore],
  )
}
