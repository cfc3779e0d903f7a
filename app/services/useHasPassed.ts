import { useEffect, useState } from 'react'

/** Whether this time (ms) has passed since the component was mounted. */
export function useHasPassed(ms: number): boolean {
  const [hasPassed, setPassed] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setPassed, ms, true)
    return () => clearTimeout(timer)
  }, [ms])
  return hasPassed
}
