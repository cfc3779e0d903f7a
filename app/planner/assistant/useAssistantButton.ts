import { useObserved } from '@/models/useObserved'
import { usePlannerServices } from '@/plannerHost/plannerContext'

import { type AssistantVisit, assistantVisitOf } from './AssistantVisit'
import { useIsAssistantAvailable } from './availability'

/** State and action of the assistant's button in the planner's header; undefined when there is no assistant. */
export function useAssistantButton(): { hasUnseenReply: boolean; onPress: AssistantVisit['open'] } | undefined {
  const visit = assistantVisitOf(usePlannerServices())
  const hasUnseenReply = useObserved(() => visit.hasUnseenReply)
  return useIsAssistantAvailable() ? { hasUnseenReply, onPress: visit.open } : undefined
}
