import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useNeeded } from '@/models/useNeeded'
import { useObserved } from '@/models/useObserved'
import { Logger } from '@/services/Logger'

/** Loads the numbers of the user's projects after each sign-in. */
export function useProjectCounts() {
  const store = useProjectsStoreV2()
  const isCounted = useObserved(() => store.userProjectsCount !== null && store.userSharedProjectsCount !== null)
  const { hasFailed, retry } = useNeeded(
    () =>
      // A project from before the account replaces the whole tab, so nothing is loaded meanwhile.
      !store.legacyOfflineProject &&
      store.user.isAuthenticated &&
      (store.userProjectsCount === null || store.userSharedProjectsCount === null),
    () =>
      Promise.all([store.countUserProjects(), store.countUserSharedProjects()]).catch(error =>
        Logger.captureException('ProjectsListScreen::countAvailableProject', error),
      ),
  )
  return { isCounted, hasFailed, retry }
}
