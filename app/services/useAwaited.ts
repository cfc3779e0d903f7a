import { useCallback, useEffect, useRef, useState } from 'react'

import { Silence } from '@/platform/patience'

/**
 * Watches something that is still loading. It is overdue after a long silence, but may still come. `retry` gives it
 * another chance: a component with `attempt` as its key is then made anew.
 */
export function useAwaited(isAwaited: boolean) {
  const [attempt, setAttempt] = useState(0)
  const [isOverdue, setOverdue] = useState(false)
  const silence = useRef<Silence>(undefined)
  useEffect(() => {
    setOverdue(false)
    if (!isAwaited) return
    const own = (silence.current = new Silence(() => setOverdue(true)))
    return own.end
  }, [isAwaited, attempt])
  return {
    isOverdue: isAwaited && isOverdue,
    attempt,
    heard: useCallback(() => silence.current?.heard(), []),
    retry: useCallback(() => setAttempt(last => last + 1), []),
  }
}
