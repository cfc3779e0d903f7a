import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useRef } from 'react'

import { useLiveRef } from '@/services/useLiveRef'

/** Calls whenever the user comes back to the screen, not when it opens. */
export function useOnReturn(act: () => void): void {
  const latest = useLiveRef(act)
  const hasBeenLeft = useRef(false)
  useFocusEffect(
    useCallback(() => {
      if (hasBeenLeft.current) latest.current()
      return () => {
        hasBeenLeft.current = true
      }
    }, [latest]),
  )
}
