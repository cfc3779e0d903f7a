import { useEffect, useState } from 'react'

import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { handleError } from '@/services/api/handleError'
import { getShareProjectURL } from '@/services/share'

/** A new invitation to the user's project, each time the screen opens. It is valid from now on. */
export function useInvitationLink(project: ProjectV2 | null): string | undefined {
  const [link, setLink] = useState<string>()
  useEffect(() => {
    if (!project || link) return
    const made = getShareProjectURL(project.owner.slug, project.nameCanonical ?? '')
    setLink(made)
    project.openToInvited(made).catch(message => handleError({ message }))
  }, [project, link])
  return link
}
