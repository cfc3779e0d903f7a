import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { useProjectPage } from '@/models/projects/useProjectPage'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { handleError } from '@/services/api/handleError'

import type { ProjectRole } from './planEntry'

/**
 * The project of a screen, and the user's role in it. If it can't be loaded, the user is told and the screen closes.
 * `giveUp` does the same for anything else that is missing.
 */
export function useOpenedProject(key?: number | string, userAlias?: string, projectAlias?: string) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const giveUp = (message: unknown) => handleError({ message, onPress: navigation.goBack })
  const [project, isMine, isCollaborator] = useProjectPage(key, userAlias, projectAlias, giveUp)
  const role: ProjectRole = isMine ? 'owner' : isCollaborator ? 'collaborator' : 'other'
  return { project, role, giveUp }
}
