import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Logger } from '@/services/Logger'
import { trackAction } from '@/services/analytics/Analytics'

import { isGone, tellUndecided } from './tellUndecided'

/** The owner's actions for the open proposal. */
export function useReview() {
  const { plannerInputs, runAndWait, setMode, proposalAccepted, exit } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const [isAccepting, setAccepting] = useState(false)
  const [entryMode] = useState(plannerInputs.mode)

  async function accept() {
    track('accept_suggestion')
    setAccepting(true)
    try {
      // Once a new room is accepted, the owner puts it in its place on the plan.
      const isAdded = entryMode === 'SCAddRoomReviewChanges'
      if (isAdded) setMode('mergeAsStart')
      const isAccepted = isAdded ? await runAndWait('acceptRoomIntent', true) : await runAndWait('acceptRoomIntent')
      // For a new room, only an explicit "false" of the page counts as a refusal.
      if (isAccepted === true || (isAdded && isAccepted !== false)) {
        proposalAccepted()
        if (!isAdded) setMode('edit')
      } else {
        if (isAdded) setMode(entryMode)
        tellUndecided('changed_elsewhere')
      }
    } catch (failure) {
      Logger.devLog('Failed to acceptRoomIntent', failure)
      if (isGone(failure)) exit()
      else tellUndecided(failure, exit)
    }
    setAccepting(false)
  }
  function reject() {
    track('decline_suggestion')
    navigation.navigate('commentReviewChangesSC')
  }
  return { isAccepting, accept, reject }
}

const event = 'application_share_and_collab'
const track = (label: string) => trackAction(event, label)
