import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Logger } from '@/services/Logger'

const CAMERA_THUMBNAIL_RES = { width: 600, height: 600 }

/**
 * Takes the picture of a proposal and opens the screen for its description. If there is no picture, the user can try
 * again.
 */
export function useProposalPicture(): () => Promise<void> {
  const { runAndWait } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  return async () => {
    try {
      const picture = await runAndWait('getScreenshotFromCurrentViewpoint', CAMERA_THUMBNAIL_RES)
      if (picture?.thumbnail) navigation.navigate('commentChangesSC', picture)
      else Logger.captureException('SCsave.planner.onTakePicture : incorrect return data', picture)
    } catch (failure) {
      Logger.captureException('SCsave.planner.onTakePicture', failure)
    }
  }
}
