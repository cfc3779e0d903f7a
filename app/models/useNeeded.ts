import { useIsFocused } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { useIsConnected } from '@/services/reachability'

import { useObserved } from './useObserved'

const FIRST_PAUSE_MS = 1000
const LONGEST_PAUSE_MS = 15_000
/** The user is told after this many failures; a single one passes in silence. */
const WORTH_SAYING = 2

/**
 * Loads what the screen in front needs and the stores lack. While that fails it asks again, after longer and longer
 * pauses, and at once when the user comes back to the screen, the connection returns, or somebody calls `retry`.
 */
export function useNeeded(isMissing: () => boolean, load: () => Promise<unknown>) {
  const isFocused = useIsFocused()
  const isOffline = useIsConnected() === false
  const isNeeded = useObserved(isMissing) && isFocused
  const [failures, setFailures] = useState(0)

  useEffect(() => {
    if (!isNeeded) return setFailures(0)
    let isOver = false
    let pause: ReturnType<typeof setTimeout> | undefined
    const askAgain = () => {
      if (!isOver)
        pause = setTimeout(() => setFailures(failures + 1), Math.min(FIRST_PAUSE_MS * 3 ** failures, LONGEST_PAUSE_MS))
    }
    load().then(askAgain, askAgain)
    return () => {
      isOver = true
      clearTimeout(pause)
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a new function is no reason to ask again
  }, [isNeeded, isOffline, failures])

  return { hasFailed: failures >= WORTH_SAYING, retry: () => setFailures(0) }
}
