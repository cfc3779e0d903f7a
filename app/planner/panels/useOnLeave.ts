import { useEffect } from 'react'

import { useLiveRef } from '@/services/useLiveRef'

/** Runs `leave` when a panel has closed, in whatever way. */
export function useOnLeave(leave: () => void): void {
  const newest = useLiveRef(leave)
  useEffect(() => () => newest.current(), [newest])
}
