import { types, type Instance } from 'mobx-state-tree'

import { withEnvironment } from './mixins'
import { withUserStore } from './withUserStore'

/** A scanned room that still waits to be put into a plan. */
export const PendingScanModel = types.model('PendingScan', {
  id: types.identifier,
  scanFilePath: types.string,
  roomType: types.number,
  insertFurniture: types.boolean,
  /** How the planner was entered when the room was scanned. */
  projectContext: types.frozen(),
})

export const ProjectsStoreModelV2 = types
  .model('ProjectsStoreV2', { scans: types.map(PendingScanModel) })
  .extend(withEnvironment)
  .extend(withUserStore)
  .actions(() => ({
    /** The lists are fetched again for the user who signed in. */
    onLogin() {},
    reset() {},
    async reloadLegacyOfflineProject() {},
  }))

export const createProjectsStoreModelV2 = () => types.optional(ProjectsStoreModelV2, {})
export interface ProjectsStoreV2 extends Instance<typeof ProjectsStoreModelV2> {}
