import { useState } from 'react'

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

/** Sends what ends the placing of a room. `end` runs once the page has done so. */
export function usePlacing(layer: 'MergeRoomLayer' | 'MoveCellsLayer') {
  const { runAndWait, setCtxEditMode } = usePlannerServices()
  const [isBusy, setBusy] = useState(false)
  const end = () => {
    setBusy(false)
    setCtxEditMode(null)
  }
  /** Answers whether the page did it. */
  const send = async (command: Step, name: string): Promise<boolean> => {
    setBusy(true)
    try {
      await runAndWait(command)
      return true
    } catch (error) {
      Logger.captureException(`${layer}::${name}`, error)
      return false
    } finally {
      setBusy(false)
    }
  }
  return { isBusy, send, end }
}
