import type { StoredMedia, StoredProject } from '../records'

type Reader = number | undefined

const entryOf = ({ collaborators }: StoredProject, userId: Reader) =>
  collaborators.find(other => other.userId === userId)

/** Who may change what a project holds. */
export const mayChange = (project: StoredProject, userId: Reader) =>
  project.ownerId === userId || entryOf(project, userId)?.status === 'Approved'

/** Who may look inside: at the plan, its rooms, proposals and pictures. */
export const mayOpen = (project: StoredProject, userId: Reader) => !project.private || mayChange(project, userId)

/** Who may look at a picture of it: one of the feed is everybody's. */
export const maySee = (project: StoredProject, { isPublished }: StoredMedia, userId: Reader) =>
  isPublished || mayOpen(project, userId)

/** Who may read what a project is: also those whom its owner has named, or sent a link. `key`: what their link holds. */
export const mayRead = (project: StoredProject, userId: Reader, key: string | undefined) =>
  mayOpen(project, userId) ||
  entryOf(project, userId)?.status === 'Pending' ||
  invitationFor(project, userId, key) !== undefined

// ---- Invitations: a link lets in whoever has it ----

const validFor = 30 * 24 * 3600 * 1000

export const isValid = ({ date }: { date: string }) => Date.parse(date) > Date.now() - validFor

/**
 * The invitation that this key belongs to, if it is good for this reader. Whoever was removed needs one that was made after
 * that, and that nobody else has answered: it was meant for them.
 */
export function invitationFor(project: StoredProject, userId: Reader, key: string | undefined) {
  if (!key || !mayTry(project, userId)) return undefined
  const invitation = project.invitations?.find(other => other.key === key && isValid(other))
  if (!invitation) return countFailure(project, userId)
  const entry = entryOf(project, userId)
  const isOpen =
    entry?.status !== 'Removed' ||
    (invitation.date > (entry.removedAt ?? '') && invitation.userIds.every(id => id === userId))
  return isOpen ? invitation : undefined
}

/** More wrong keys than this in an hour are no accident. Somebody else's don't count: they would keep out whom they like. */
const mostFailures = 100
const failures = { hour: 0, counts: new Map<string, number>() }

function mayTry({ projectUUID }: StoredProject, userId: Reader): boolean {
  const hour = Math.floor(Date.now() / 3_600_000)
  if (failures.hour !== hour) {
    failures.hour = hour
    failures.counts.clear()
  }
  return (failures.counts.get(`${projectUUID} ${userId}`) ?? 0) < mostFailures
}

function countFailure({ projectUUID }: StoredProject, userId: Reader): undefined {
  const name = `${projectUUID} ${userId}`
  failures.counts.set(name, (failures.counts.get(name) ?? 0) + 1)
}
