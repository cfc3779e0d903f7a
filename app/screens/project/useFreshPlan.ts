import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useNeeded } from '@/models/useNeeded'
import { useOnReturn } from '@/navigation/useOnReturn'

/**
 * Loads the plan again when the user returns to a screen that shows some of it, as they may have changed it in the
 * planner, and its new products.
 */
export function useFreshPlan(project: ProjectV2): void {
  // If that fails, the screen stays as it was: the project's page says what is wrong.
  useOnReturn(() => void project.silentRefresh().catch(() => {}))
  useNeeded(() => project.needFurnituresFetch, project.fetchFurnitures)
}
