import { useNavigation } from '@react-navigation/core'
import { useState } from 'react'

import { KITCHEN } from '@/models/catalog/roomTypes'
import type { MediaModel } from '@/models/feed/MediaModel'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { container } from '@/navigation/routes'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { asksForRoom, entryToFurnishLike, sayNoKitchens } from '@/plannerHost/furnishLike'
import { entryToPicturedRoom } from '@/plannerHost/picturedRoom'
import { usePlannerIfOpen } from '@/plannerHost/plannerContext'
import { trackAction } from '@/services/analytics/Analytics'

import { convertRoomTagToRoomType } from './roomTags'

/** Pictures that show less of their room than this can't serve as a model. */
const LEAST_CAPABILITY = 0.1

/** Opens the room of a picture in the planner, or furnishes one of the user's rooms like it. */
export function useRoomActions(media: MediaModel, plannerMode: boolean) {
  const navigation = useNavigation()
  const planner = usePlannerIfOpen()
  const projects = useProjectsStoreV2()
  const [isOpening, setOpening] = useState(false)
  const { mediaID, tags } = media
  const roomType = tags?.roomTag ? convertRoomTagToRoomType(tags.roomTag) : undefined
  const thumbnail = media.coverLandscape ?? undefined

  async function view3D(): Promise<void> {
    trackAction('application_room_page', 'open_planner')
    setOpening(true)
    const isPrivate = await media.checkIfPrivate()
    setOpening(false)
    if (!navigation.isFocused()) return
    container.navigate('plannerContext', entryToPicturedRoom(media, roomType, isPrivate))
  }

  function startFromRoom(): void {
    const type = roomType ?? 0
    if (type === KITCHEN) return sayNoKitchens()
    if (plannerMode && planner) return void furnishOpenRoom(planner, type)
    const picture = { autoFurnishMediaID: mediaID, autoFurnishMediaThumbnail: thumbnail }
    container.navigate('plannerContext', entryToFurnishLike(picture, type))
  }
  async function furnishOpenRoom(planner: PlannerServices, type: number): Promise<void> {
    const { plannerInputs: inputs, runAndWait } = planner
    const { projectID, roomUUID, SCMode } = inputs
    // Where nobody has to choose, the planner's page furnishes the room in sight. Collaborators have only one open.
    let isAsked = false
    if (projectID !== undefined && !roomUUID && !SCMode) {
      setOpening(true)
      // The user may have saved new rooms since the planner was opened, and gone to another level.
      const [level] = await Promise.all([
        runAndWait('getLevelDefinition').catch(() => undefined),
        projects.fetchProjectPage(projectID).catch(() => undefined),
      ])
      setOpening(false)
      if (!navigation.isFocused()) return
      const project = projects.projectPage(projectID)
      if (level && project)
        Object.assign(inputs, {
          levelIndex: project.levels.findIndex(({ id }) => id === level.id),
          levelUUID: level.id,
        })
      const { length } = project?.getRealRoomsFromIndex(Number(inputs.levelIndex ?? 0)) ?? []
      isAsked = asksForRoom(length, level?.roomCount)
    }
    planner.plannerTemp.autoFurnish = {
      images: [{ id: mediaID, thumbnail }],
      launchAtStart: true,
      roomType: type,
      roomUUID,
    }
    planner.pushOverPlanner(isAsked ? 'autoFurnishRoomSelector' : 'autoFurnishFlow')
  }

  return {
    view3D: () => void view3D(),
    isOpening,
    startFromRoom: (media.autoFurnishCapability ?? 0) > LEAST_CAPABILITY ? startFromRoom : undefined,
  }
}
