import { useEffect, useState } from 'react'

import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useObserved } from '@/models/useObserved'
import type { Reachable } from '@/platform/network'
import { Logger } from '@/services/Logger'

const FIRST_PAUSE_MS = 5000
const LONGEST_PAUSE_MS = 60_000

/** Asks how many projects the user has, after each sign-in. A server that fails is left alone for longer each time. */
export function useProjectCounts(isConnected: Reachable): boolean {
  const store = useProjectsStoreV2()
  const isAuthenticated = useObserved(() => store.user.isAuthenticated)
  const session = useObserved(() => store.session)
  const isCounted = useObserved(() => store.userProjectsCount !== null && store.userSharedProjectsCount !== null)
  const [failures, setFailures] = useState(0)
  const shouldCount = isConnected === true && isAuthenticated && !isCounted

  useEffect(() => {
    if (!shouldCount) return
    let isOver = false
    let pause: ReturnType<typeof setTimeout> | undefined
    Promise.all([store.countUserProjects(), store.countUserSharedProjects()]).then(
      () => setFailures(0),
      error => {
        Logger.captureException('ProjectsListScreen::countAvailableProject', error)
        if (!isOver)
          pause = setTimeout(
            () => setFailures(failures + 1),
            Math.min(FIRST_PAUSE_MS * 2 ** failures, LONGEST_PAUSE_MS),
          )
      },
    )
    return () => {
      isOver = true
      clearTimeout(pause)
    }
  }, [shouldCount, session, failures, store])
  return isCounted
}
