import { StatusError, type Platform } from './Platform'

interface NewProject {
  /** One for each project, not for each try: when an answer gets lost, the next try makes no second one. */
  projectUUID: string
  projectName: string
  description?: string | null
  projectBuildingTypeID: number
  projectTypeID: number
  plan: unknown
}

/** Makes a project. `wasMade`: an earlier try has made it, with the plan that was sent then. */
export async function createProject(
  platform: Platform,
  order: NewProject,
): Promise<{ projectID: number; wasMade: boolean }> {
  let wasMade = false
  const project = await platform
    .send<{ projectID?: unknown } | undefined>('POST', 'api/3/projects', order)
    .catch((error: unknown) => {
      if (!(error instanceof StatusError && error.status === 409)) throw error
      wasMade = true
      return JSON.parse(error.body) as { projectID?: unknown }
    })
  // The app gives up its own copy of what was stored, so only an id from the server counts.
  if (typeof project?.projectID !== 'number') throw new Error('The server did not confirm the project')
  return { projectID: project.projectID, wasMade }
}
