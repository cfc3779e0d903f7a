import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import {
  type HousingType,
  LONGEST_PROJECT_NAME,
  type ProjectType,
  type ProjectV2,
} from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import { onAttention } from '@/platform/attention'
import { handleError } from '@/services/api/handleError'
import { useLiveRef } from '@/services/useLiveRef'

import { changesOf, newer, type Settings, settingsOf } from './projectSettings'

export const LONGEST_DESCRIPTION = 300

/** What the owner sets about a project. What was edited is saved at once, when the screen or the app is left. */
export function useProjectSettings(project: ProjectV2) {
  const navigation = useNavigation()
  const { id: userID } = useUserStore()
  // Only edited fields: the others follow the project, as an earlier change may still be on its way.
  const [edits, setEdits] = useState<Partial<Settings>>({})
  const edit = (change: Partial<Settings>) => setEdits(before => ({ ...before, ...change }))
  const { title, description, type, buildingType, isProtected } = { ...settingsOf(project), ...edits }
  const cover = project.thumbnailActiveCoverURL ?? project.thumbnailURL

  const save = useLiveRef(() => {
    const changes = changesOf(project, edits)
    if (!userID || !changes) return
    project
      .updateParameters({ userID, ...changes })
      .then(() => {
        setEdits(now => newer(now, edits))
        if (project.activeCoverURL === changes.image) project.setActiveCoverURL(null)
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
