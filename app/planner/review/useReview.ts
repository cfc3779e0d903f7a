/*
 * Records the owner's choice for analytics and then acts on it: accepting runs acceptProposal,
 * while rejecting only opens the screen commentReviewChangesSC.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { useBusy } from '@/services/useBusy'

import { acceptProposal } from './acceptProposal'

/** The owner's actions for the open proposal. */
export function useReview() {
  const services = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const [isAccepting, accept] = useBusy(() => acceptProposal(services))
  return {
    isAccepting,
    // The call inside reaches the function from useBusy, because a shorthand method's own name
    // isn't in scope in its body. It doesn't call itself.
    accept() {
      track('accept_suggestion')
      accept()
    },
    reject() {
      track('decline_suggestion')
      navigation.navigate('commentReviewChangesSC')
    },
  }
}

const event = 'application_share_and_collab'
const track = (label: string) => trackAction(event, label)
