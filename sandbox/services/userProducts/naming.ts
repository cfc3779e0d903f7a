import type { World } from '../World'
import { idsIn } from '../projects/planSummary'
import { productsShown } from '../projects/projectRecords'
import type { StoredProject } from '../records'
import { isFor } from './userProductRecords'

/** In milliseconds: somebody may be furnishing with a product while its maker hides it. */
const timeToSave = 24 * 3600 * 1000

/**
 * Empties the places of hidden products in a plan or room, as all that it holds is shown to whoever may open it. Those stay
 * that its home has had already, also in a room drawn for it, and those that the sender could show to everybody anyway.
 */
export function withoutHidden<Sent>(world: World, sent: Sent, sender: number, project?: StoredProject): Sent {
  const text = JSON.stringify(sent)
  const named = idsIn(text)
  const doubtful = world.data.userProducts.filter(
    product => named.has(product.id) && !isFor(sender, product) && (product.hiddenAt ?? 0) < Date.now() - timeToSave,
  )
  if (!doubtful.length) return sent
  const homes = world.data.projects.filter(home => home === project || !home.private || home.ownerId === sender)
  const shown = productsShown(world, homes, project ? [project] : [])
  const hidden = new Set(doubtful.map(({ id }) => id).filter(id => !shown.has(id) && !project?.held?.includes(id)))
  if (!hidden.size) return sent
  return JSON.parse(text, (key, value: unknown) => (key === 'dbId' && hidden.has(value as string) ? '' : value)) as Sent
}
