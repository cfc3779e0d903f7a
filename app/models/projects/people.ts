/*
 * Adds initials and a picture address to the people of a project. Plain records get them once,
 * from `personOf`; the models for owners and collaborators work them out in views, with the same
 * helpers, so they follow a changed name or avatar.
 */
import { types, type Instance } from 'mobx-state-tree'

import { initialsOf } from '@/models/user/UserProfile'
import type { Person } from '@/services/api/types'
import { settings } from '@/services/settings'

/** Somebody who works on a project, as pictures and lists show them. */
export interface ProjectUser extends Person {
  initials: string
  avatarFullURL?: string
}

export const personOf = ({ name, avatar }: Person): ProjectUser => ({
  name,
  avatar,
  initials: initialsOf(name),
  avatarFullURL: pictureOf(avatar),
})
/**
 * An avatar is a path below the storage address: `b.jpg` becomes that address, a slash and
 * `b.jpg`. Without one there is no address at all.
 */
const pictureOf = (avatar: string | null) => (avatar ? `${settings.storageURL}/${avatar}` : undefined)

const ProjectUserModel = types
  .model('ProjectUser', { name: types.maybeNull(types.string), avatar: types.maybeNull(types.string) })
  .views(self => ({
    get initials(): string {
      return initialsOf(self.name)
    },
    get avatarFullURL(): string | undefined {
      return pictureOf(self.avatar)
    },
  }))

/** `slug`: the owner's name in web addresses. */
export const ProjectOwnerModel = ProjectUserModel.named('ProjectOwner').props({ slug: types.string })

/**
 * A snapshot with any other status fails the type check.
 */
const status = types.enumeration('CollaboratorStatus', ['Pending', 'Approved', 'Refused', 'Removed'])
export const ProjectCollaboratorModel = ProjectUserModel.named('ProjectCollaborator')
  .props({ userId: types.string, status })
  .actions(self => ({
    updateStatus(next: typeof self.status) {
      self.status = next
    },
    // The collaborator stays in the list, so whoever shows or counts collaborators has to look at
    // the status.
    markAsRemoved() {
      self.status = 'Removed'
    },
  }))

export interface ProjectOwner extends Instance<typeof ProjectOwnerModel> {}
export interface ProjectCollaborator extends Instance<typeof ProjectCollaboratorModel> {}
