import { useEffect, useState } from 'react'

import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { handleError } from '@/services/api/handleError'
import { getShareProjectURL } from '@/services/share'
import { useLiveRef } from '@/services/useLiveRef'

/**
 * A new invitation to the user's project, each time the screen opens. It is there once the server knows it: whoever got it
 * earlier would be turned away.
 */
export function useInvitationLink(project: ProjectV2 | null, onFailure: () => void): string | undefined {
  const fail = useLiveRef(onFailure)
  const [link, setLink] = useState<string>()
  useEffect(() => {
    if (!project || link) return
    const made = getShareProjectURL(project.owner.slug, project.nameCanonical ?? '')
    let isOver = false
    project.openToInvited(made).then(
      () => {
        if (!isOver) setLink(made)
      },
      message => {
        if (!isOver) handleError({ message, onPress: fail.current })
      },
    )
    return () => {
      isOver = true
    }
  }, [project, link, fail])
  return link
}
