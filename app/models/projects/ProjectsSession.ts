import { types } from 'mobx-state-tree'

/**
 * What the account says to the projects. The lists themselves come with the screens that show them:
 * `useProjectsStoreV2`.
 */
const ProjectsSessionModel = types
  .model('ProjectsStoreV2')
  .volatile(() => ({
    /** Counts sign-ins and sign-outs: what was asked for before the last one is of no use any more. */
    session: 0,
  }))
  .actions(self => ({
    onLogin() {
      self.session++
    },
    reset() {
      self.session++
    },
  }))

export const createProjectsSessionModel = () => types.optional(ProjectsSessionModel, {})
