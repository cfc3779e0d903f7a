import type { World } from '../World'
import { refuse } from '../answers'

/**
 * The most characters that the projects, pictures and drawn rooms of one user may take among the records. All records
 * are written at every change, so that everybody would wait for whoever keeps more. A large home takes 150,000, a picture 4,000.
 */
const most = 10_000_000

/** Refuses a record with which its user would keep too much. `former` is the one whose place it takes. */
export function checkAllowance({ data }: World, userId: number, record: unknown, former?: unknown) {
  const growth = lengthOf(record) - lengthOf(former)
  if (growth <= 0) return
  const projects = data.projects.filter(({ ownerId }) => ownerId === userId)
  const ids = new Set(projects.map(({ projectID }) => projectID))
  const medias = data.medias.filter(({ projectID, guestId }) => (guestId ?? (ids.has(projectID) && userId)) === userId)
  const intents = data.intents.filter(({ userID }) => userID === userId)
  if (lengthOf([projects, medias, intents]) + growth > most) refuse(429, { message: 'You keep too much here already' })
}

const lengthOf = (value: unknown) => (value === undefined ? 0 : JSON.stringify(value).length)
