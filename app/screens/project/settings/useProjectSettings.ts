import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'

import { HousingType, type ProjectV2, ProjectType } from '@/models/projects/ProjectModelV2'
import { useUserStore } from '@/models/stores'
import { handleError } from '@/services/api/handleError'
import { useLiveRef } from '@/services/useLiveRef'

export const LONGEST_DESCRIPTION = 300

/** What the owner sets about a project. All of it is saved at once, when the screen is left. */
export function useProjectSettings(project: ProjectV2) {
  const navigation = useNavigation()
  const { id: userID } = useUserStore()
  const [title, setTitle] = useState(project.projectName)
  const [description, setDescription] = useState(project.description ?? '')
  const [type, setType] = useState<ProjectType>(project.projectTypeID ?? ProjectType.None)
  const [buildingType, setBuildingType] = useState<HousingType>(project.projectBuildingTypeID ?? HousingType.None)
  const [isProtected, setProtected] = useState(project.private)
  const cover = project.thumbnailActiveCoverURL ?? project.thumbnailURL

  const hasChanged =
    title !== project.projectName ||
    (description !== '' && description !== project.description) ||
    type !== (project.projectTypeID ?? ProjectType.None) ||
    buildingType !== (project.projectBuildingTypeID ?? HousingType.None) ||
    cover !== project.thumbnailURL ||
    isProtected !== project.private
  const save = useLiveRef(() => {
    if (!hasChanged || !userID) return
    project
      .updateParameters({
        userID,
        projectName: title,
        description,
        image: project.activeCoverURL,
        projectTypeID: type,
        projectBuildingTypeID: buildingType,
        private: isProtected,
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
  useEffect(() => () => project.setActiveCoverURL(null), [project])

  return {
    title,
    setTitle,
    description,
    /** Refuses what makes it too long. One that was longer before can only become shorter. */
    setDescription(text: string) {
      if (text.length <= LONGEST_DESCRIPTION || text.length < description.length) setDescription(text)
    },
    type,
    setType,
    buildingType,
    setBuildingType,
    cover,
    isProtected,
    setProtected,
  }
}
