import { useEffect } from 'react'

import { useStores } from '@/models/stores'
import { container } from '@/navigation/routes'
import { Logger } from '@/services/Logger'

import { shouldAskFeedback } from './feedbackState'

const PAUSE_MS = 1000

/** Rates a search as soon as its results are left; now and then the user is asked to do it. */
export function useFurnitureDetectionFeedbacks(): void {
  const { searchStore } = useStores()
  useEffect(
    () => () => {
      shouldAskFeedback(rating => searchStore.rateFurnitureDetection(rating))
        // The results are gone by then, with their own navigation.
        .then(isDue => isDue && setTimeout(() => container.navigate('furnituredetectionRating'), PAUSE_MS))
        .catch((error: unknown) => Logger.captureException('useFurnitureDetectionFeedbacks', error))
    },
    [searchStore],
  )
}
