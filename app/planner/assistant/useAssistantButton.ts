import { useObserved } from '@/models/useObserved'
import { usePlannerServices } from '@/plannerHost/plannerContext'

import { type AssistantVisit, assistantVisitOf } from './AssistantVisit'
import { useIsAssistantAvailable } from './availability'

/** What the planner's header needs to call the assistant; nothing where there is none. */
export function useAssistantButton(): { hasUnseenReply: boolean; onPress: AssistantVisit['open'] } | undefined {
  const visit = assistantVisitOf(usePlannerServices())
  const hasUnseenReply = useObserved(() => visit.hasUnseenReply)
  return useIsAssistantAvailable() ? { hasUnseenReply, onPress: visit.open } : undefined
}
