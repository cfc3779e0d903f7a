/*
 * Gives a section of medias its two ways out, to a single media and to the sorted list, and tracks
 * each before navigating. The mode chooses the type of the event and travels on as a route
 * parameter.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Analytics } from '@/services/analytics/Analytics'

const screen_name = 'project_page'
/**
 * In mode `plan2D`, for example, `open` tracks "2d_plan" and `showAll` tracks "2d_plans".
 */
const events = {
  media: { open: 'media', showMore: 'photos_videos' },
  plan2D: { open: '2d_plan', showMore: '2d_plans' },
}

/** Opens a media of a project, or the list of all. */
export function useOpenMedia({ id: projectID }: ProjectV2, levelIndex: number, mode: keyof typeof events) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  return {
    open({ id: mediaID }: ProjectMedia) {
      Analytics()?.track('open', { screen_name, type: events[mode].open })
      navigation.navigate('projectMedias', { projectID, levelIndex, mediaID, mode })
    },
    showAll() {
      Analytics()?.track('show_more', { screen_name, type: events[mode].showMore })
      navigation.navigate('projectSortedMedias', { projectID, mode })
    },
  }
}
