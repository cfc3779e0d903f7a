import { useCallback, useEffect, useRef, useState } from 'react'

import { Silence } from '@/platform/patience'

/**
 * Follows something on the screen that is still to come. It is overdue once it has been silent for too long, and may
 * come all the same. `retry` gives it another chance: whatever has `attempt` for its key then loads anew.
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
