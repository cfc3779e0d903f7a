/*
 * Tracks the user's projects by a count and a list of ids, and shared projects by two lists: their
 * ids, and entries that also hold the mode. Adding or removing a shared project keeps both of its
 * lists in step. The setters replace one list each, so a caller that loads shared projects has to
 * set both.
 */
import { cast, types } from 'mobx-state-tree'

export const PersistedProjectModel = types.model('PersistedProject', {
  UUID: types.string,
  mode: types.enumeration('Mode', ['view', 'edit']),
})
type ShareMode = 'view' | 'edit'

/** Projects that earlier versions kept on the device, and shared projects that the user has seen. */
export const UserProjectsModel = types
  .model('UserProjects', {
    /** null until it was counted. */
    projectsOnlineCount: types.maybeNull(types.number),
    projectsOfflineUUIDs: types.array(types.string),
    sharedProjectsUUIDs: types.array(types.string),
    sharedProjectsList: types.array(PersistedProjectModel),
  })
  .actions(self => ({
    setProjectsOnlineCount(count: number | null) {
      self.projectsOnlineCount = count
    },
    setProjectsOfflineUUIDs(uuids: string[]) {
      self.projectsOfflineUUIDs = cast(uuids)
    },
    addProject(uuid: string) {
      self.projectsOnlineCount = (self.projectsOnlineCount ?? 0) + 1
      self.projectsOfflineUUIDs.unshift(uuid)
    },
    removeProject(uuid: string) {
      self.projectsOnlineCount = (self.projectsOnlineCount ?? 0) - 1
      self.projectsOfflineUUIDs = cast(self.projectsOfflineUUIDs.filter(other => other !== uuid))
    },
    clearProjects() {
      // Back to null rather than 0, which would claim that a count had found no projects.
      self.projectsOnlineCount = null
      self.projectsOfflineUUIDs.clear()
    },
    setSharedProjectsOfflineList(list: { UUID: string; mode: ShareMode }[]) {
      self.sharedProjectsList = cast(list)
    },
    setSharedProjectsUUIDs(uuids: string[]) {
      self.sharedProjectsUUIDs = cast(uuids)
    },
    addOrUpdateSharedProject(UUID: string, mode: ShareMode) {
      // The entries decide whether a project is known, not the list of ids. With A and B listed, a
      // call for B changes only its mode and keeps its place; a call for C puts C first in both
      // lists.
      const known = self.sharedProjectsList.find(project => project.UUID === UUID)
      if (known) {
        known.mode = mode
      } else {
        self.sharedProjectsList.unshift({ UUID, mode })
        self.sharedProjectsUUIDs.unshift(UUID)
      }
    },
    removeSharedProject(uuid: string) {
      // Both lists are filtered by the same id, since an entry left behind would make the project
      // still count as known when it is added again.
      self.sharedProjectsList = cast(self.sharedProjectsList.filter(({ UUID }) => UUID !== uuid))
      self.sharedProjectsUUIDs = cast(self.sharedProjectsUUIDs.filter(other => other !== uuid))
    },
    clearSharedProjects() {
      self.sharedProjectsList.clear()
    },
  }))
