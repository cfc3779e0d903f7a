import { useIsFocused } from '@react-navigation/core'
import { useEffect } from 'react'

import { useIsConnected } from '@/services/reachability'

import { useObserved } from './useObserved'

const FIRST_PAUSE_MS = 5_000
const LONGEST_PAUSE_MS = 60_000

/**
 * Loads what the screen in front needs and the stores lack. While that fails it asks again, after longer and longer
 * pauses, and at once when the user comes back to the screen or the connection returns.
 */
export function useNeeded(isMissing: () => boolean, load: () => Promise<unknown>): void {
  const isFocused = useIsFocused()
  const isConnected = useIsConnected()
  const isNeeded = useObserved(isMissing) && isFocused
  useEffect(() => {
    if (!isNeeded) return
    let timer: ReturnType<typeof setTimeout>
    let isOver = false
    const attempt = async (pause: number) => {
      await load().catch(() => {})
      if (!isOver) timer = setTimeout(() => void attempt(Math.min(2 * pause, LONGEST_PAUSE_MS)), pause)
    }
    void attempt(FIRST_PAUSE_MS)
    return () => {
      isOver = true
      clearTimeout(timer)
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a new function is no reason to ask again
  }, [isNeeded, isConnected])
}
