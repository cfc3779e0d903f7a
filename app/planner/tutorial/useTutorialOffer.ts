import { useIsFocused } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'

import { useOnboarding } from './useOnboarding'

/** The user first sees the plan. */
const OFFER_AFTER_MS = 2000

/** Starts the tutorial for who asked for it, and offers it to who has never seen it. */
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
    // It doesn't come between the user and a catalog or the studio that they have opened meanwhile.
    if (!isDue || !canBegin || !isFocused) return
    const timer = setTimeout(() => {
      setDue(false)
      onboarding.askForOnboarding()
    }, OFFER_AFTER_MS)
    return () => clearTimeout(timer)
  }, [isDue, canBegin, isFocused, onboarding])
}
