import { useCallback, useEffect, useRef, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { DrawingState } from '@/services/planner/records'

const TYPING_MS = 400

/**
 * The thickness of the selected walls, or of the next ones, in the user's unit. `told`: as the page has it. A number
 * goes out when the user has stopped typing, feet and inches when the field is left.
 */
export function useWallThickness({ wallThickness: told, isMetric }: DrawingState) {
  const { run } = usePlannerServices()
  const [text, setText] = useState(told || undefined)
  const lastExchanged = useRef(told)
  useEffect(() => {
    // The field keeps what it has until the page names a thickness. Its answer to one that was sent may come when the
    // next digit is there already.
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
