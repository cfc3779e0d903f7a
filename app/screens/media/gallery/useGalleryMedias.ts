import { useEffect, useState } from 'react'

import { translate } from '@/i18n/translate'
import { isComing, type ProjectMedia } from '@/models/projects/ProjectMedia'
import { useComingMedias } from '@/models/projects/useComingMedias'
import { useProjectPage } from '@/models/projects/useProjectPage'
import type { ProjectMedias } from '@/navigation/projectRoutes'
import { useLiveRef } from '@/services/useLiveRef'

import { mediasOf } from './mediasOf'

/**
 * The medias that a project has when the gallery opens, each as it is now; undefined until they are loaded. If there are
 * none, `giveUp` is called with the reason. For observers.
 */
export function useGalleryMedias(
  { projectID, mediaID, mode }: ProjectMedias,
  giveUp: (message: unknown) => void,
): readonly ProjectMedia[] | undefined {
  const [opened, setOpened] = useState<readonly ProjectMedia[]>()
  const onFailure = useLiveRef(giveUp)
  const isKnown = isProjectKey(projectID)
  const [project] = useProjectPage(isKnown ? projectID : undefined, undefined, undefined, error =>
    giveUp(isKnown ? error : translate('projectScreen.error.msg')),
  )

  useEffect(() => {
    if (!project) return
    let isOver = false
    mediasOf(project, mediaID, mode).then(
      found => {
        if (isOver) return
        if (found.length) setOpened(found)
        else onFailure.current(translate('projectScreen.error.msg'))
      },
      error => !isOver && onFailure.current(error),
    )
    return () => {
      isOver = true
    }
  }, [project, mediaID, mode, onFailure])
  useComingMedias(project)
  return opened?.map(media => {
    const present = project?.medias.find(({ id }) => id === media.id)
    // Projects don't list what has failed.
    return present ?? (project?.areMediasLoaded && isComing(media) ? media.failed : media)
  })
}

/** Checked because a link may hold anything, and the key becomes part of a request's path. */
const isProjectKey = (key: string | number): boolean => /^[\da-f-]+$/i.test(String(key))
