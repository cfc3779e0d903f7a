import { useEffect, useRef } from 'react'

/** The longest between the two presses of a double tap. */
const DOUBLE_TAP_MS = 300

/**
 * For what closes a panel when somebody presses beside it. Whoever opens one with a double tap has their second press
 * land there: it must not close the panel again.
 */
export function usePressBeside(close: (() => void) | undefined): () => void {
  const shownAt = useRef(Infinity)
  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      shownAt.current = performance.now()
    })
    return () => cancelAnimationFrame(frame)
  }, [])
  return () => {
    if (performance.now() - shownAt.current > DOUBLE_TAP_MS) close?.()
  }
}
