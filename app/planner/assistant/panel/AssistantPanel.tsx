/*
 * Creates one PlannerAssistant when the component mounts and hands it to the sheet, which decides
 * for itself whether to draw anything. The visit of the planner says whether the panel shows: a
 * change to visible is passed on as an opening, and unmounting ends the assistant.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'

import { useSearchStore } from '@/models/search/SearchStore'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { languageModel } from '@/platform/languageModel'
import { useLiveRef } from '@/services/useLiveRef'

import { assistantVisitOf } from '../AssistantVisit'
import { useIsScripted } from '../availability'
import { ToolRegistryProvider } from '../cards/toolRegistry'
import { scriptedModel } from '../model/scriptedModel'
import { readToolOk } from '../tools/ToolOutput'
import { buildToolLabels, TOOL_VIEWS } from '../tools/tools'
import { useSendAssistantEvent } from '../useSendAssistantEvent'
import { AssistantSheet } from './AssistantSheet'
import { PlannerAssistant } from './PlannerAssistant'

/** Keeps the conversation for as long as the planner is open, and draws it while the panel shows. */
export const AssistantPanel = observer(function AssistantPanel() {
  const planner = usePlannerServices()
  const searchStore = useSearchStore()
  const isScripted = useIsScripted()
  const sendEvent = useLiveRef(useSendAssistantEvent())
  // The initialiser runs on the first render only, so a later change of isScripted doesn't swap
  // the model in the middle of a conversation.
  const [assistant] = useState(
    () =>
      new PlannerAssistant(planner, {
        model: isScripted ? scriptedModel() : languageModel,
        searchStore,
        // The assistant outlives single renders, so it looks up the current sender at each event
        // instead of keeping the first one.
        sendEvent: (...event) => sendEvent.current(...event),
      }),
  )
  const [registry] = useState(() => ({ views: TOOL_VIEWS, labels: buildToolLabels(), readOk: readToolOk }))
  const { isVisible } = assistantVisitOf(planner)

  useEffect(() => {
    if (isVisible) assistant.opened()
  }, [assistant, isVisible])
  // Hands over end itself as the cleanup; that works without binding because end is an arrow
  // property.
  useEffect(() => assistant.end, [assistant])

  return (
    <ToolRegistryProvider value={registry}>
      <AssistantSheet assistant={assistant} />
    </ToolRegistryProvider>
  )
})
