import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

/** The user's role in a project. Only approved collaborators count as such. */
export type ProjectRole = 'owner' | 'collaborator' | 'other'

/** Opens a level in the planner: the owner can edit it, all others only look around. */
export function planEntry(project: ProjectV2, levelIndex: number, role: ProjectRole): PlannerEntry {
  const { id, owner } = project
  const isMine = role === 'owner'
  return {
    projectID: id,
    projectConvId: role === 'other' ? undefined : project.conversationID,
    levelIndex,
    levelUUID: project.getLevelFromIndex(levelIndex)?.id,
    isMine,
    mode: isMine ? 'edit' : 'viewer-readonly',
    viewMode: ViewingModes.View2D,
    ownerInfo: { avatarURL: owner.avatarFullURL, displayName: owner.name ?? undefined },
  }
}
