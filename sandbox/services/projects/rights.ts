import type { Review } from '../../../app/services/api/types'
import { Guesses } from '../Guesses'
import type { StoredIntent, StoredMedia, StoredProject } from '../records'

type Reader = number | undefined

const entryOf = ({ collaborators }: StoredProject, userId: Reader) =>
  collaborators.find(other => other.userId === userId)

/** Whether the user may change what a project holds: its owner and its collaborators. */
export const mayChange = (project: StoredProject, userId: Reader) =>
  project.ownerId === userId || entryOf(project, userId)?.status === 'Approved'

/** Whether the user may open the plan, its rooms and pictures. */
export const mayOpen = (project: StoredProject, userId: Reader) => !project.private || mayChange(project, userId)

/** Whether the user may read a drawn room. What is proposed, and what is said of it, stays among those who work together. */
export const mayReadRoom = (project: StoredProject, { userID, metaContent }: StoredIntent, userId: Reader) =>
  metaContent.SCdata && userID !== userId ? mayChange(project, userId) : mayOpen(project, userId)

/**
 * Whether the user may see a picture of the project. Everybody may see those of the feed. What somebody added who has
 * left the project since, or was removed from it, is no longer shown to visitors.
 */
export const maySee = (project: StoredProject, { isPublished, guestId }: StoredMedia, userId: Reader) =>
  isPublished ||
  mayChange(project, userId) ||
  (!project.private && (guestId === undefined || mayChange(project, guestId)))

/** Whether the user takes part, or is invited by name or by a link. `key` is the key in their link. */
export const isInvited = (project: StoredProject, userId: Reader, key: string | undefined) =>
  mayChange(project, userId) ||
  entryOf(project, userId)?.status === 'Pending' ||
  invitationFor(project, userId, key) !== undefined

/** Whether the user may read the project's name and description. */
export const mayRead = (project: StoredProject, userId: Reader, key: string | undefined) =>
  mayOpen(project, userId) || isInvited(project, userId, key)

// ---- Invitations: a link lets in whoever has it ----

const validFor = 30 * 24 * 3600 * 1000

export const isValid = ({ date }: { date: string }) => Date.parse(date) > Date.now() - validFor

/**
 * Finds the invitation with this key, if this reader may use it. Older ones ended when somebody was removed from the
 * project. A newer one lets them in again only if nobody else has answered it, because it was meant for them then.
 */
export function invitationFor(project: StoredProject, userId: Reader, key: string | undefined) {
  const guesser = guesserOf(project, userId)
  if (!key || !guesses.mayTry(guesser)) return undefined
  const invitation = project.invitations?.find(other => other.key === key && isValid(other))
  if (!invitation) {
    guesses.countFailure(guesser)
    return undefined
  }
  const entry = entryOf(project, userId)
  const isOpen = entry?.status !== 'Removed' || invitation.userIds.every(id => id === userId)
  return isOpen ? invitation : undefined
}

const guesses = new Guesses(100)

/**
 * Signed-out guests are counted together, since one can call from any number of addresses: when one of them has guessed
 * too often, the others are asked to sign in.
 */
const guesserOf = ({ projectUUID }: StoredProject, userId: Reader) => `${projectUUID} ${userId ?? 'guest'}`

/** Whether guests have to sign in before they can use an invitation. */
export const isClosedToGuests = (project: StoredProject) => !guesses.mayTry(guesserOf(project, undefined))

/** Whether the owner of the project has taken over a proposal. */
export const isAccepted = (status?: Review) => status === 'accepted' || status === 'acceptedToMergeLater'
