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

/** Commands that end the placing of a room. `end` closes the layer once the page has carried one out. */
export function usePlacing(layer: 'MergeRoomLayer' | 'MoveCellsLayer') {
  const { runAndWait, setCtxEditMode } = usePlannerServices()
  const [pending, setPending] = useState(0)
  // True once the layer is closed: an answer that comes later must not close another tool.
  const isOver = useRef(false)
  const end = () => {
    if (isOver.current) return
    isOver.current = true
    setCtxEditMode(null)
  }
  /** Answers whether the page has carried out the command while the layer was still open. */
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
