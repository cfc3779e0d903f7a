import { useEffect, useRef } from 'react'

import { useLiveRef } from '@/services/useLiveRef'

import { type ProgramWork, type ProgressEvent, UnseenProgram } from './UnseenProgram'
import { usePlannerManager } from './page/usePlannerManager'

/**
 * Runs a program of the planner's build while a screen shows. `plannerProps` go to its `PlannerPage`. `fail` ends the
 * program: with a reason, or without one when the user gives up.
 */
export function useUnseenProgram<Event extends ProgressEvent>(work: ProgramWork<Event>) {
  const latest = useLiveRef(work)
  const program = useRef<UnseenProgram<Event>>(null)
  const { bridge, plannerProps } = usePlannerManager(
    () => program.current?.fail(),
    () => program.current?.fail('NetworkError'),
  )
  useEffect(() => {
    program.current = new UnseenProgram(bridge, () => latest.current)
    return program.current.follow()
  }, [bridge, latest])
  return { plannerProps, fail: (reason?: string) => program.current?.fail(reason) }
}
