import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { Thumbnail } from '@/navigation/projectRoutes'
import { handleError } from '@/services/api/handleError'

/** Opens the screen that draws a cover, once there is a token for its page. If there is none, the user is told. */
export async function openCoverGeneration(
  { id: projectId, groundIndex, api }: ProjectV2,
  open: (thumbnail: Thumbnail) => void,
  levelIndex = groundIndex,
): Promise<void> {
  try {
    const userToken = await api.getValidPlatformToken()
    if (userToken) open({ projectId, levelIndex, userToken })
    else handleError()
  } catch (message) {
    handleError({ message })
  }
}
