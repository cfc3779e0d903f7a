import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect, useRef } from 'react'

import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useProjectPage } from '@/models/projects/useProjectPage'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { handleError } from '@/services/api/handleError'
import { isOutOfReach } from '@/services/api/problem'

import type { ProjectRole } from './planEntry'

/**
 * The project of a screen, and the user's role in it. If it can't be loaded, the user is told and the screen closes.
 * `giveUp` does the same for anything else that is missing.
 */
export function useOpenedProject(key?: number | string, userAlias?: string, projectAlias?: string) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const { forgetProject } = useProjectsStoreV2()
  const lost = useRef<number>(undefined)
  const isClosed = useRef(false)
  const giveUp = (error: unknown) => {
    // Whoever deletes the project or has left its page needn't hear what was still on its way to it.
    if (isClosed.current || project?.isDeleting) return
    if (isOutOfReach(error)) lost.current = project?.projectID
    handleError({ message: error, onPress: navigation.goBack })
  }
  const [project, isMine, isCollaborator] = useProjectPage(key, userAlias, projectAlias, giveUp)
  // Lists drop the project once the screen has closed: without a project it would ask for it again.
  useEffect(() => {
    isClosed.current = false
    return () => {
      isClosed.current = true
      if (lost.current) forgetProject(lost.current)
    }
  }, [forgetProject])
  const role: ProjectRole = isMine ? 'owner' : isCollaborator ? 'collaborator' : 'other'
  return { project, role, giveUp }
}
