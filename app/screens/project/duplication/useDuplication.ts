import { StackActions, useNavigation } from '@react-navigation/core'
import { useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import { LONGEST_PROJECT_NAME, type ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { handleError } from '@/services/api/handleError'

/** Copies a project on the server, and then replaces its page, with all screens above it, by that of the copy. */
export function useDuplication(project: ProjectV2 | null) {
  const navigation = useNavigation()
  const { duplicateProject } = useProjectsStoreV2()
  const [typed, setTyped] = useState<string>()
  const [isBusy, setBusy] = useState(false)
  const isRunning = useRef(false)
  const name = typed ?? (project ? `${translate('duplicateProject.copyOf')} ${project.name}` : '')
  // "Copy of" may make it too long already: then it can only be shortened.
  const setName = (text: string) => {
    if (text.length <= LONGEST_PROJECT_NAME || text.length < name.length) setTyped(text)
  }

  async function duplicate(): Promise<void> {
    if (!project || isRunning.current) return
    isRunning.current = true
    setBusy(true)
    try {
      const { id } = await duplicateProject(project.id, name)
      // If the user has closed the screen meanwhile, the copy is among their projects.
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
