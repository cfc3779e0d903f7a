import type { StoredMedia, StoredProject } from '../records'

type Reader = number | undefined

/** How long an invitation lets people in. */
const invitationTime = 30 * 24 * 3600 * 1000

const isCollaborator = ({ collaborators }: StoredProject, userId: Reader) =>
  collaborators.some(other => other.userId === userId && other.status === 'Approved')

/** Who may change what a project holds. */
export const mayChange = (project: StoredProject, userId: Reader) =>
  project.ownerId === userId || isCollaborator(project, userId)

/** Who may look inside: at the plan, its rooms, proposals and pictures. */
export const mayOpen = (project: StoredProject, userId: Reader) => !project.private || mayChange(project, userId)

/** Who may look at a picture of it: one of the feed is everybody's. */
export const maySee = (project: StoredProject, { isPublished }: StoredMedia, userId: Reader) =>
  isPublished || mayOpen(project, userId)

/** Who may read what a project is: also those whom its owner has sent a link. */
export const mayRead = (project: StoredProject, userId: Reader) => mayOpen(project, userId) || isInvited(project)

/** Who was removed needs an invitation that was made after it. */
export const mayJoin = (project: StoredProject, userId: number) =>
  isInvited(project, project.collaborators.find(other => other.userId === userId)?.removedAt)

const isInvited = ({ invitedAt }: StoredProject, after = '') =>
  Boolean(invitedAt && invitedAt > after && Date.parse(invitedAt) > Date.now() - invitationTime)
