import { useEffect, useState } from 'react'

import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useObserved } from '@/models/useObserved'
import type { Reachable } from '@/platform/network'
import { Logger } from '@/services/Logger'

const FIRST_PAUSE_MS = 1000
const LONGEST_PAUSE_MS = 15_000
/** One failure passes in silence. */
const WORTH_SAYING = 2

/**
 * Asks how many projects the user has, after each sign-in. It goes on asking a server that fails, so the page recovers
 * by itself; `retry` doesn't wait.
 */
export function useProjectCounts(isConnected: Reachable) {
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
            Math.min(FIRST_PAUSE_MS * 3 ** failures, LONGEST_PAUSE_MS),
          )
      },
    )
    return () => {
      isOver = true
      clearTimeout(pause)
    }
  }, [shouldCount, session, failures, store])
  return { isCounted, hasFailed: failures >= WORTH_SAYING, retry: () => setFailures(0) }
}
