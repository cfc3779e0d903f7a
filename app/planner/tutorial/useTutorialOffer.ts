import { useIsFocused } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'

import { useOnboarding } from './useOnboarding'

/** Users first see the plan for this long (ms). */
const OFFER_AFTER_MS = 2000

/** Starts the tutorial for users who asked for it, and offers it to those who have never seen it. */
export function useTutorialOffer(): void {
  const { plannerInputs: inputs, disarmRoomCreationFlow } = usePlannerServices()
  const { isReady, mode } = usePlannerState()
  const onboarding = useOnboarding()
  const isFocused = useIsFocused()
  const [isDue, setDue] = useState(false)

  const canBegin = isReady && mode === 'edit' && !inputs.SCMode
  useEffect(() => {
    if (!canBegin) return
    void onboarding.begin().then(isNew => {
      if (!isNew) return
      disarmRoomCreationFlow()
      setDue(true)
    })
  }, [canBegin, onboarding, disarmRoomCreationFlow])

  useEffect(() => {
    // If the user has opened a catalog or the studio meanwhile, the offer waits.
    if (!isDue || !canBegin || !isFocused) return
    const timer = setTimeout(() => {
      setDue(false)
      onboarding.askForOnboarding()
    }, OFFER_AFTER_MS)
    return () => clearTimeout(timer)
  }, [isDue, canBegin, isFocused, onboarding])
}
