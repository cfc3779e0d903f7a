import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { HousingType, LONGEST_PROJECT_NAME, type ProjectV2, ProjectType } from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import { onAttention } from '@/platform/attention'
import { handleError } from '@/services/api/handleError'
import { useLiveRef } from '@/services/useLiveRef'

export const LONGEST_DESCRIPTION = 300

interface Settings {
  title: string
  description: string
  type: ProjectType
  buildingType: HousingType
  isProtected: boolean
}

/** Edits without those that are saved: sent once more, they would undo what another device has changed since. */
const newer = (edits: Partial<Settings>, saved: Partial<Settings>): Partial<Settings> =>
  Object.fromEntries(Object.entries(edits).filter(([field, value]) => value !== saved[field as keyof Settings]))

/** What the owner sets about a project. What was edited is saved at once, when the screen or the app is left. */
export function useProjectSettings(project: ProjectV2) {
  const navigation = useNavigation()
  const { id: userID } = useUserStore()
  // Only edited fields: the others follow the project, as an earlier change may still be on its way.
  const [edits, setEdits] = useState<Partial<Settings>>({})
  const edit = (change: Partial<Settings>) => setEdits(before => ({ ...before, ...change }))
  const saved: Settings = {
    title: project.projectName,
    description: project.description ?? '',
    type: project.projectTypeID ?? ProjectType.None,
    buildingType: project.projectBuildingTypeID ?? HousingType.None,
    isProtected: project.private,
  }
  const { title, description, type, buildingType, isProtected } = { ...saved, ...edits }
  const cover = project.thumbnailActiveCoverURL ?? project.thumbnailURL

  const save = useLiveRef(() => {
    // While a change is on its way, the project still has its former state.
    const changes = project.isFetching ? edits : newer(edits, saved)
    if (!userID || (!Object.keys(changes).length && cover === project.thumbnailURL)) return
    const { activeCoverURL } = project
    project
      .updateParameters({
        userID,
        projectName: changes.title,
        description: changes.description,
        image: activeCoverURL,
        projectTypeID: changes.type,
        projectBuildingTypeID: changes.buildingType,
        private: changes.isProtected,
      })
      .then(() => {
        setEdits(now => newer(now, edits))
        if (project.activeCoverURL === activeCoverURL) project.setActiveCoverURL(null)
      })
      .catch(message => handleError({ message }))
  })
  useEffect(() => {
    const end = navigation.addListener('beforeRemove', () => {
      end()
      save.current()
    })
    return end
  }, [navigation, save])
  // The app may be ended there, and who protects a project relies on it.
  useEffect(() => onAttention(attention => attention === 'background' && save.current()), [save])
  useEffect(() => () => project.setActiveCoverURL(null), [project])

  return {
    title,
    // A text that is already too long can only be shortened.
    setTitle(text: string) {
      if (text.length <= LONGEST_PROJECT_NAME || text.length < title.length) edit({ title: text })
    },
    description,
    setDescription(text: string) {
      if (text.length <= LONGEST_DESCRIPTION || text.length < description.length) edit({ description: text })
    },
    type,
    setType: (type: ProjectType) => edit({ type }),
    buildingType,
    setBuildingType: (buildingType: HousingType) => edit({ buildingType }),
    cover,
    isProtected,
    setProtected: (isProtected: boolean) => edit({ isProtected }),
  }
}
