import { useRef, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import type { CommandName } from '@/services/planner/protocol'

type Step = Extract<
  CommandName,
  | 'cancelCurrentMerge'
  | 'validateCurrentMerge'
  | 'cancelMoveRoom'
  | 'validateMoveRoom'
  | 'removeSelectedRoom'
  | 'startMoveSelectedCells'
>

/** Sends what ends the placing of a room. `end` leaves it, once the page has done so. */
export function usePlacing(layer: 'MergeRoomLayer' | 'MoveCellsLayer') {
  const { runAndWait, setCtxEditMode } = usePlannerServices()
  const [pending, setPending] = useState(0)
  // An answer may come after the user has given up, and another tool may be open by then.
  const isOver = useRef(false)
  const end = () => {
    if (isOver.current) return
    isOver.current = true
    setCtxEditMode(null)
  }
  /** Answers whether the page did it while the user was still placing. */
  const send = async (command: Step, name: string): Promise<boolean> => {
    setPending(before => before + 1)
    try {
      await runAndWait(command)
      return !isOver.current
    } catch (error) {
      Logger.captureException(`${layer}::${name}`, error)
      return false
    } finally {
      setPending(before => before - 1)
    }
  }
  return { isBusy: pending > 0, send, end }
}
