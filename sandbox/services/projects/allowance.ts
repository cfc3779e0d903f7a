import type { World } from '../World'
import { refuse } from '../answers'
import type { Data, StoredIntent } from '../records'

/**
 * The part of the room left among the records that one user's projects, pictures, drawn rooms, products and words may
 * take. However many users take all they can, there is some left for everybody else. At first it is 5,000,000
 * characters: a home takes 7000, a picture 4000.
 */
const share = 1 / 50
/** Whoever has no room left for new homes can still go on with those that they have. */
export const shareWithHomes = share * 2

/** Refuses a record with which its user would keep too much. `former` is the one whose place it takes. */
export function checkAllowance(
  { data, roomLeft }: World,
  userId: number,
  record: unknown,
  former?: unknown,
  most = share,
) {
  const growth = lengthOf(record) - lengthOf(former)
  if (growth <= 0) return
  const { projects, medias } = madeBy(data, userId)
  const rooms = data.intents.filter(({ userID }) => userID === userId).map(room => withoutHistory(room.metaContent))
  // What others answer to a proposal counts for them.
  const steps = data.intents
    .flatMap(({ metaContent }) => metaContent.SCdata?.reviewHistory ?? [])
    .filter(({ userID }) => userID === userId)
  const isOwn = (other: { userId: number }) => other.userId === userId
  const products = data.userProducts.filter(isOwn)
  const posts = data.posts.filter(isOwn).map(post => ({ ...post, comments: [] }))
  const homes = new Set(projects.map(({ projectID }) => projectID))
  const talks = data.conversations
    .filter(({ projectID }) => homes.has(projectID))
    .map(talk => ({ ...talk, messages: [] }))
  const packages = data.communityMedias.filter(isOwn)
  const messages = [...data.posts.flatMap(post => post.comments), ...data.conversations.flatMap(talk => talk.messages)]
  const all = [projects, medias, rooms, steps, products, posts, talks, packages, messages.filter(isOwn)]
  if (lengthOf(all) + growth > roomLeft * most) refuse(429, { error: { id: 'account_full' } })
}

/** The projects of a user, and the pictures that they made there or in those of others. */
export function madeBy(data: Data, userId: number) {
  const projects = data.projects.filter(({ ownerId }) => ownerId === userId)
  const ids = new Set(projects.map(({ projectID }) => projectID))
  const medias = data.medias.filter(({ projectID, guestId }) => (guestId ?? (ids.has(projectID) && userId)) === userId)
  return { projects, medias }
}

/** A drawn room without what was said about it. */
export const withoutHistory = ({ SCdata, ...room }: StoredIntent['metaContent']) => ({
  ...room,
  SCdata: SCdata && { ...SCdata, reviewHistory: [] },
})

const lengthOf = (value: unknown) => (value === undefined ? 0 : JSON.stringify(value).length)
