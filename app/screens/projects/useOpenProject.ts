import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { canOpen, container } from '@/navigation/routes'

/** Shows a project: on its page or, as long as there is none, in the planner. */
export function useOpenProject() {
  const { user } = useProjectsStoreV2()
  return ({ id, groundIndex, owner, isOwner }: ProjectV2): void => {
    if (canOpen('projectDetails')) return container.navigate('projectDetails', { projectIDorUUID: id })
    const isMine = isOwner(user.id)
    container.navigate('plannerContext', {
      projectID: id,
      levelIndex: groundIndex,
      isMine,
      mode: isMine ? 'edit' : 'viewer-readonly',
      viewMode: 0,
      ownerInfo: { avatarURL: owner.avatarFullURL, displayName: owner.name ?? undefined },
    })
  }
}
