import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { PostToWrite } from '@/navigation/projectRoutes'

/** What a post about a project begins with. It leads to this level. */
export const projectPost = (project: ProjectV2, levelIndex: number): PostToWrite => ({
  linkURL: project.getShareable3DLink(levelIndex),
  mediaURL: project.image,
  title: project.name,
  description: translate('tavio.projectDesc'),
  type: 'media',
})
