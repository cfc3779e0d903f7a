import { useEffect, useRef } from 'react'
import { cancelAnimation, type SharedValue, withTiming } from 'react-native-reanimated'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerMode } from '@/plannerHost/plannerInputs'

import { shouldRunAutoFurnish } from './ratingState'

const PANEL = 150
/** Users first see the result for this long (ms). */
const ASK_AFTER_MS = 1000

/** Lifts the plan over the panel while there are proposals, and asks for a rating when some of these runs have ended. */
export function useShouldRunAutoFurnishFeedbacks(
  mode: PlannerMode | undefined,
  plannerTranslateY: SharedValue<number>,
): void {
  const { goTo, plannerState } = usePlannerServices()
  const previous = useRef(mode)
  useEffect(() => {
    const wasFurnishing = previous.current === 'autofurnish'
    previous.current = mode
    if (mode === 'autofurnish') {
      cancelAnimation(plannerTranslateY)
      plannerTranslateY.set(-PANEL)
      return
    }
    if (!wasFurnishing) return
    cancelAnimation(plannerTranslateY)
    plannerTranslateY.set(withTiming(0))
    // A run that ended because the page did doesn't count.
    if (mode !== 'edit' || !plannerState.isReady) return

    let isOver = false
    let timer: ReturnType<typeof setTimeout> | undefined
    void shouldRunAutoFurnish().then(isDue => {
      if (isDue && !isOver) timer = setTimeout(() => goTo('autofurnishRating'), ASK_AFTER_MS)
    })
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [mode, plannerTranslateY, goTo, plannerState])
}
