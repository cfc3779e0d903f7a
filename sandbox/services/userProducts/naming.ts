import type { World } from '../World'
import { isFor, type StoredUserProduct } from './userProductRecords'
import { idsIn } from '../projects/planSummary'
import { idsInRoom, productsIn, shownTo } from '../projects/projectRecords'
import type { StoredIntent, StoredProject } from '../records'

/** In milliseconds: somebody may be furnishing with a product while its maker hides it. */
const timeToSave = 24 * 3600 * 1000

/**
 * Empties the places of products in a plan or room that its sender may not see. In a home of their maker, they would be
 * shown to everybody who may open it. `before` is the stored room that is sent again: what it names may stay.
 */
export function withoutHidden<Sent>(
  world: World,
  sent: Sent,
  sender: number,
  project?: StoredProject,
  before?: StoredIntent,
): Sent {
  const text = JSON.stringify(sent)
  const named = idsIn(text)
  const isShown = shownTo(world, sender)
  const known = new Set([...(project ? productsIn(world, project) : []), ...idsIn(JSON.stringify(before?.metaContent))])
  const mayName = (product: StoredUserProduct): boolean => {
    if (isFor(sender, product)) return true
    // What a room holds of its author's products counts as shown by the author. So nobody else may add one.
    if (product.userId === before?.userID) return idsInRoom(world, before).has(product.id)
    // What home and room show already, or did before somebody undid a change, is shown to nobody else by this.
    if (known.has(product.id) || project?.held?.includes(product.id)) return true
    if (project?.ownerId === sender && (product.hiddenAt ?? 0) > Date.now() - timeToSave) return true
    // Somebody may have seen the product in another home of the owner, which fewer people may open.
    return product.userId !== project?.ownerId && isShown(product)
  }
  const hidden = new Set(
    world.data.userProducts.filter(product => named.has(product.id) && !mayName(product)).map(({ id }) => id),
  )
  if (!hidden.size) return sent
  return JSON.parse(text, (key, value: unknown) => (key === 'dbId' && hidden.has(value as string) ? '' : value)) as Sent
}
