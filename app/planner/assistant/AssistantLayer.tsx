import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'

import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { later } from '@/services/later'

import { assistantVisitOf } from './AssistantVisit'
import { useIsAssistantAvailable } from './availability'
import { useSendAssistantEvent } from './useSendAssistantEvent'

const panel = later(() => import('./panel/AssistantPanel'))
const AssistantPanel = panel.component(content => content.AssistantPanel)

/** The assistant is loaded when it is first called, and stays until the planner closes. */
export const AssistantLayer = observer(function AssistantLayer() {
  const visit = assistantVisitOf(usePlannerServices())
  useTrackedAvailability()
  return visit.wasOpened && <AssistantPanel />
})

/** Sends one event when there is a plan that the assistant could change. */
function useTrackedAvailability() {
  const { isSafeEditing } = usePlannerState()
  const isAvailable = useIsAssistantAvailable() && isSafeEditing
  const isTold = useRef(false)
  const send = useSendAssistantEvent()
  useEffect(() => {
    if (!isAvailable || isTold.current) return
    isTold.current = true
    send(AnalyticsEventNames.PlannerAssistantAvailable1)
  }, [isAvailable, send])
}
