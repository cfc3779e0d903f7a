import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

/** What the user is to a project. Only approved collaborators count as such. */
export type ProjectRole = 'owner' | 'collaborator' | 'other'

/** A level of a project in the planner: its owner works there, everybody else looks around. */
export function planEntry(project: ProjectV2, levelIndex: number, role: ProjectRole): PlannerEntry {
  const { id, owner } = project
  const isMine = role === 'owner'
  return {
    projectID: id,
    projectConvId: role === 'other' ? undefined : project.conversationID,
    levelIndex,
    isMine,
    mode: isMine ? 'edit' : 'viewer-readonly',
    viewMode: ViewingModes.View2D,
    ownerInfo: { avatarURL: owner.avatarFullURL, displayName: owner.name ?? undefined },
  }
}
