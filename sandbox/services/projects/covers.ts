import type { World } from '../World'
import { isValid, mayRead } from './rights'
import type { StoredProject } from '../records'

/**
 * Where a project keeps its own cover. Everybody can work this address out from that of any other picture of the
 * project, and a request for a picture carries no token: so the address says for whom it is.
 */
export const coverPath = 'images/thumbnails/default.jpg'

const coverAddress = /\/rovelleProjects\/([\w-]+)\/images\/thumbnails\/default\.jpg$/

/**
 * The address of a picture as this reader gets it. `invitation` holds the key with which they have opened a private
 * project. It counts for the cover of that one only: it was never checked for others, and who could try keys on their
 * covers would find the right one.
 */
export function addressFor(
  world: World,
  address: string,
  reader: number | undefined,
  invitation?: { to: StoredProject; key: string },
): string {
  const url = new URL(address)
  const project = projectIn(world, url)
  if (!project) return address
  const isOwnRight = reader !== undefined && mayRead(project, reader, undefined)
  const isInvited = project.private && invitation?.to === project
  const holder = isOwnRight ? String(reader) : isInvited && guest(world, invitation.key)
  if (!holder) return address
  url.searchParams.set('for', world.seal(holder, 'cover', project.projectUUID))
  return url.href
}

/** The address without its reader, as it is kept in the records. */
export function addressForAll(address: string): string {
  const url = new URL(address)
  if (!url.searchParams.has('for')) return address
  url.searchParams.delete('for')
  return url.href
}

/** Whether the reader to whom an address was given may still see the cover. */
export function maySeeCover(world: World, project: StoredProject, addressee?: string): boolean {
  if (!project.private) return true
  const holder = world.holderOf(addressee, 'cover', project.projectUUID)
  if (holder === undefined) return false
  return (
    mayRead(project, Number(holder), undefined) ||
    Boolean(project.invitations?.some(invitation => isValid(invitation) && guest(world, invitation.key) === holder))
  )
}

const projectIn = (world: World, { pathname }: URL) => {
  const uuid = coverAddress.exec(pathname)?.[1]
  return uuid && world.data.projects.find(({ projectUUID }) => projectUUID === uuid)
}
/** The address may be passed on: nobody can find out the key by comparing it with others. */
const guest = (world: World, key: string) => `guest-${world.signature('guest', key)}`
