/*
 * Follows a tool that the page runs: its messages switch the planner's edit mode on and off, and
 * their other values are merged into one state. Callers get that state only while their own tool
 * is the current mode.
 */
import { useEffect, useState } from 'react'

import type { CtxEditMode } from '@/plannerHost/PlannerState'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { EventData } from '@/services/planner/protocol'

type ToolEvent = 'AddWallsEvent' | 'ApplyMaterialEvent' | 'ApplyBayEvent'

/**
 * The last state that a tool of the page has reported; undefined while it isn't in use. The page starts and ends its
 * tools, and the planner follows.
 */
export function useToolState<Name extends ToolEvent>(event: Name, tool: CtxEditMode): EventData<Name> | undefined {
  const { addMessageListener, setCtxEditMode } = usePlannerServices()
  const { ctxEditMode } = usePlannerState()
  const [told, setTold] = useState<Partial<EventData<Name>>>({})

  useEffect(
    () =>
      addMessageListener(event, (message: EventData<Name>) => {
        const { enable, error } = message
        // A message without enable reports values only and leaves the mode alone.
        if (enable !== undefined) setCtxEditMode(enable ? tool : null)
        if (error) Logger.captureException(`${event} Error: ${error}`)
        else if (enable !== false) setTold(before => ({ ...before, ...given(message) }))
      }),
    [addMessageListener, setCtxEditMode, event, tool],
  )
  // Clears the state once no tool is in use, so that the next start doesn't begin with old values.
  useEffect(() => {
    if (!ctxEditMode) setTold({})
  }, [ctxEditMode])
  return ctxEditMode === tool ? (told as EventData<Name>) : undefined
}

/**
 * Without this filter a null would overwrite a value reported earlier. False and 0 pass, as they
 * are real values.
 */
const given = <Message extends object>(message: Message): Partial<Message> =>
  Object.fromEntries(Object.entries(message).filter(([, value]) => value != null)) as Partial<Message>
