import { StackActions, useNavigation } from '@react-navigation/core'
import { useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { handleError } from '@/services/api/handleError'

/** Has the server copy a project. The page of the copy takes the place of the whole page that the screen lies in. */
export function useDuplication(project: ProjectV2 | null) {
  const navigation = useNavigation()
  const { duplicateProject } = useProjectsStoreV2()
  const [typed, setName] = useState<string>()
  const [isBusy, setBusy] = useState(false)
  const isRunning = useRef(false)
  const name = typed ?? (project ? `${translate('duplicateProject.copyOf')} ${project.name}` : '')

  async function duplicate(): Promise<void> {
    if (!project || isRunning.current) return
    isRunning.current = true
    setBusy(true)
    try {
      const { id } = await duplicateProject(project.id, name)
      // Whoever has closed the screen meanwhile finds the copy among their projects.
      if (navigation.isFocused())
        navigation.getParent()?.dispatch(StackActions.replace('projectDetails', { projectIDorUUID: String(id) }))
    } catch (message) {
      handleError({ message, onPress: navigation.goBack })
    }
    isRunning.current = false
    setBusy(false)
  }
  return { name, setName, isBusy, duplicate }
}
