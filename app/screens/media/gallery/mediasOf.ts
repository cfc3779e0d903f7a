import { isComing } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectMedias } from '@/navigation/projectRoutes'

/** What the gallery of a project shows when it opens with this media. */
export async function mediasOf(project: ProjectV2, mediaID: string | number, mode: ProjectMedias['mode']) {
  const wanted = project.medias.find(({ id }) => id === Number(mediaID))
  // After a push message about a new picture, the loaded list is out of date.
  if (!project.areMediasLoaded || project.needSilentRefreshMedias || !wanted || isComing(wanted))
    await project.fetchMedias()
  return mode === 'plan2D' ? project.filteredPlan2D : project.filteredMedias
}
