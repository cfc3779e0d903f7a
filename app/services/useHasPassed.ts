import { useEffect, useState } from 'react'

/** Whether so much time (ms) has passed since the component came. */
export function useHasPassed(ms: number): boolean {
  const [hasPassed, setPassed] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setPassed, ms, true)
    return () => clearTimeout(timer)
  }, [ms])
  return hasPassed
}
