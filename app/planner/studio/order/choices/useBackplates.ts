/*
 * Asks the planner for its backplates and puts the plain ones last, or keeps just those for
 * 'aerian'. The result is undefined until the answer comes, and stays so if the first request
 * fails.
 */
import { useEffect, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import type { Backplate } from '@/services/planner/records'

import type { MediaOrder } from '../orderRoutes'

const PLAIN_BACKPLATE_IDS = ['black', 'white', 'transparent', 'gradient_white_grey', 'grey'] as const
type PlainBackplate = (typeof PLAIN_BACKPLATE_IDS)[number]
/**
 * Uses some() because includes() on this tuple would not accept an arbitrary string.
 */
export const isPlain = (id: string): id is PlainBackplate => PLAIN_BACKPLATE_IDS.some(plain => plain === id)

/** The surroundings that can be chosen for this picture. A picture from above shows no landscape. */
export function useBackplates(renderMode: MediaOrder['renderMode']): readonly Backplate[] | undefined {
  const { runAndWait, backToPlanner } = usePlannerServices()
  const [backplates, setBackplates] = useState<readonly Backplate[]>()
  useEffect(() => {
    runAndWait('getAvailableBackplates').then(
      all => {
        const plain = all.filter(({ id }) => isPlain(id))
        // Both filters keep the planner's order within their group: forest, white, city, black
        // becomes forest, city, white, black.
        setBackplates(renderMode === 'aerian' ? plain : [...all.filter(({ id }) => !isPlain(id)), ...plain])
      },
      error => {
        // The message's button leads back to the planner, as there is no list to choose from.
        handleError({ onPress: backToPlanner })
        Logger.captureException('Studio::getBackplates', error)
      },
    )
  }, [runAndWait, backToPlanner, renderMode])
  return backplates
}
