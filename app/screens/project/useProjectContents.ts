import { useIsFocused, useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useComingMedias } from '@/models/projects/useComingMedias'
import { useOnReturn } from '@/navigation/useOnReturn'
import { handleError } from '@/services/api/handleError'
import { isOutOfReach } from '@/services/api/problem'
import { checkInternetConnection } from '@/services/reachability'
import { useLiveRef } from '@/services/useLiveRef'

import type { ProjectRole } from './planEntry'

/**
 * Loads the pictures and products of a project for its page, and the project itself again whenever the user returns to
 * the page. For observers. Answers what is loading for the first time.
 */
export function useProjectContents(
  project: ProjectV2,
  role: ProjectRole,
  isUnderPlanner: boolean,
  giveUp: (error: unknown) => void,
) {
  // If the page was only opened to show the planner, nothing is loaded or drawn until the planner closes.
  const [isNeeded, setNeeded] = useState(!isUnderPlanner)
  // Pictures of a private project are only for those who work on it.
  const needsMedias = project.needMediasFetch && !(project.private && role === 'other')
  const needsProducts = project.needFurnituresFetch
  // What fails while the planner or another screen lies over the page is asked for again when the user returns to it.
  const isShown = useIsFocused() && isNeeded
  const navigation = useNavigation()
  const areMediasMissing = useFetch(isShown && needsMedias, project.fetchMedias, error =>
    isOutOfReach(error) ? giveUp(error) : handleError({ message: error }),
  )
  const areProductsMissing = useFetch(isShown && needsProducts, project.fetchFurnitures, giveUp)

  const refresh = async () => {
    if ((await checkInternetConnection()) !== true) return
    await project.silentRefresh().catch(error => navigation.isFocused() && giveUp(error))
  }
  useOnReturn(() => {
    setNeeded(true)
    void refresh()
  })
  useEffect(() => {
    // The content was loaded before, and may have changed since.
    if (project.areMediasLoaded || project.furnituresMap) void refresh()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- once, when the page opens
  }, [])
  useComingMedias(project)
  return {
    isNeeded,
    /** The planner may not have opened, as without a connection. */
    needIfInFront: () => setNeeded(was => was || navigation.isFocused()),
    areMediasComing: needsMedias && !project.needSilentRefreshMedias && !areMediasMissing,
    areProductsComing: needsProducts && !project.needSilentRefreshFurniture && !areProductsMissing,
  }
}

/** Loads once each time something is needed. Answers whether that failed, as nothing more will come then. */
function useFetch(isNeeded: boolean, fetch: () => Promise<void>, onError: (error: unknown) => void): boolean {
  const [hasFailed, setFailed] = useState(false)
  const latest = useLiveRef({ fetch, onError })
  useEffect(() => {
    if (!isNeeded) return
    setFailed(false)
    let isOver = false
    latest.current.fetch().catch(error => {
      if (isOver) return
      setFailed(true)
      latest.current.onError(error)
    })
    return () => {
      isOver = true
    }
  }, [isNeeded, latest])
  return hasFailed
}
