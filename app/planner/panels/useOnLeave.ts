import { useEffect } from 'react'

import { useLiveRef } from '@/services/useLiveRef'

/** What a panel does when it is gone, whichever way it went. */
export function useOnLeave(leave: () => void): void {
  const newest = useLiveRef(leave)
  useEffect(() => () => newest.current(), [newest])
}
