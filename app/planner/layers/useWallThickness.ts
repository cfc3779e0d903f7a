import { useCallback, useEffect, useRef, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { DrawingState } from '@/services/planner/records'

const TYPING_MS = 400

/**
 * The field for the thickness of the selected walls, or of the next ones, in the user's unit. `told` is the page's
 * value. A number is sent when the user stops typing, feet and inches when the field is left.
 */
export function useWallThickness({ wallThickness: told, isMetric }: DrawingState) {
  const { run } = usePlannerServices()
  const [text, setText] = useState(told || undefined)
  const lastExchanged = useRef(told)
  useEffect(() => {
    // Only a new value of the page changes the field: the answer to a sent value may come after the next digit was
    // typed.
    if (!told || told === lastExchanged.current) return
    lastExchanged.current = told
    setText(told)
  }, [told])

  const send = useCallback(
    (thickness: string | undefined) => {
      if (!thickness || thickness === lastExchanged.current) return
      lastExchanged.current = thickness
      run('changeWallThinkness', thickness)
    },
    [run],
  )
  useEffect(() => {
    if (!isMetric) return
    const timer = setTimeout(() => send(text), TYPING_MS)
    return () => clearTimeout(timer)
  }, [isMetric, send, text])
  return { text, setText, send }
}
