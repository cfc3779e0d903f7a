import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { PostToWrite } from '@/navigation/projectRoutes'
import type { ProjectRole } from '@/screens/project/planEntry'

/** Whether the owner is offered to have a cover drawn before they write a post: it would have no picture. */
export const lacksCover = ({ image }: ProjectV2, role: ProjectRole): boolean => role === 'owner' && image === null

/** What a post about a project begins with. It leads to this level. */
export const projectPost = (project: ProjectV2, levelIndex: number): PostToWrite => ({
  linkURL: project.getShareable3DLink(levelIndex),
  mediaURL: project.image,
  title: project.name,
  description: translate('tavio.projectDesc'),
  type: 'media',
})
