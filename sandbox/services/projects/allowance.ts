import type { World } from '../World'
import { refuse } from '../answers'

/**
 * The most characters that one user's projects, pictures, drawn rooms, products and words may take among the records.
 * All records are written at every change, so that everybody would wait for whoever keeps more. A large home takes 150,000, a picture 4,000.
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
  const isOwn = (other: { userId: number }) => other.userId === userId
  const products = data.userProducts.filter(isOwn)
  const posts = data.posts.filter(isOwn).map(post => ({ ...post, comments: [] }))
  const messages = [...data.posts.flatMap(post => post.comments), ...data.conversations.flatMap(talk => talk.messages)]
  const all = [projects, medias, intents, products, posts, messages.filter(isOwn)]
  if (lengthOf(all) + growth > most) refuse(429, { message: 'You keep too much here already' })
}

const lengthOf = (value: unknown) => (value === undefined ? 0 : JSON.stringify(value).length)
