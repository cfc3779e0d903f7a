/*
 * Holds the state of a rating form and its two ways out. Sharing waits for the rating to be passed
 * on and for startOver before it closes and tracks, while postponing closes at once and does not
 * wait.
 */
import { useState } from 'react'

import { useStores } from '@/models/stores'
import { trackAction } from '@/services/analytics/Analytics'

import type { Improvement } from './ImprovementChips'
import { askLater, rateLastSearch, startOver } from './feedbackState'

const EVENT = 'application_furniture_detection_rate'
const EXPERIENCES = ['very_bad', 'bad', 'neutral', 'well', 'very_well']
const track = (label: string) => trackAction(EVENT, label)

export function useRating(rating: number, close: () => void) {
  const { searchStore } = useStores()
  const [isSharing, setSharing] = useState(false)
  const [improvements, setImprovements] = useState<readonly Improvement[]>([])
  return {
    isSharing,
    improvements,
    setImprovements,
    share: async () => {
      setSharing(true)
      await rateLastSearch(told => searchStore.rateFurnitureDetection(told), rating, improvements)
      await startOver()
      close()
      // Ratings count from 1, so 1 is tracked as experience_very_bad and 5 as
      // experience_very_well.
      track(`experience_${EXPERIENCES[rating - 1]}`)
      improvements.forEach(track)
    },
    later: () => {
      close()
      void askLater()
    },
  }
}
