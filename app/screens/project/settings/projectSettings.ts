import { HousingType, type ProjectV2, ProjectType } from '@/models/projects/ProjectModelV2'

export interface Settings {
  title: string
  description: string
  type: ProjectType
  buildingType: HousingType
  isProtected: boolean
}

export const settingsOf = (project: ProjectV2): Settings => ({
  title: project.projectName,
  description: project.description ?? '',
  type: project.projectTypeID ?? ProjectType.None,
  buildingType: project.projectBuildingTypeID ?? HousingType.None,
  isProtected: project.private,
})

/** Edits without those that are saved: sent once more, they would undo what another device has changed since. */
export const newer = (edits: Partial<Settings>, saved: Partial<Settings>): Partial<Settings> =>
  Object.fromEntries(Object.entries(edits).filter(([field, value]) => value !== saved[field as keyof Settings]))

/** What is to be saved of the edits, and the cover that was chosen; undefined if there is nothing new. */
export function changesOf(project: ProjectV2, edits: Partial<Settings>) {
  // While a change is on its way, the project still has its former state.
  const changes = project.isFetching ? edits : newer(edits, settingsOf(project))
  const { activeCoverURL } = project
  if (!Object.keys(changes).length && activeCoverURL === null) return undefined
  return {
    projectName: changes.title,
    description: changes.description,
    image: activeCoverURL,
    projectTypeID: changes.type,
    projectBuildingTypeID: changes.buildingType,
    private: changes.isProtected,
  }
}
