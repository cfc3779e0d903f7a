import { useState } from 'react'

import type { ProjectV2 } from '@/models/projects/ProjectModelV2'

/**
 * Where the level is by now that a screen was opened for: a basement added in the planner moves all levels up by one. -1
 * if it was deleted. For observers.
 */
export function useLevelIndex(project: ProjectV2, openedFor: number): number {
  const [id] = useState(() => project.getLevelFromIndex(openedFor)?.id ?? '')
  return project.getLevelIndexFromUUID(id)
}
