import { useEffect, useRef } from 'react'

/** The longest between the two presses of a double tap. */
const DOUBLE_TAP_MS = 300

/** Closes a panel when somebody presses beside it, except with the second press of the double tap that opened it. */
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
