import { useEffect } from 'react'

import { useProjectsStoreV2 } from './ProjectsStoreV2'

/**
 * The waiting scans, read from the device by the first screen that asks. For observers: the lists are read where they
 * are drawn.
 */
export function usePendingScans() {
  const { pendingScans } = useProjectsStoreV2()
  useEffect(() => void pendingScans.loadScansFromStorage(), [pendingScans])
  return pendingScans
}
