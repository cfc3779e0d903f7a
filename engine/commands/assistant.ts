import { insert, productOf } from './products'
import type { EditOutcome, PlanItem } from '../../app/services/planner/records'
import { distance } from '../plan/geometry'
import { isInFace, roomFaces } from '../plan/outline'
import type { Item } from '../plan/types'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { withProduct } from '../planner/insert'

const nothingSelected = { ok: false, reason: 'no_selection' } as const

/**
 * What the assistant does in the plan: furniture is selected by its kind, one piece or another taken out again, and then
 * all that is selected changes in one step. A refusal is an answer, which the assistant explains.
 */
export const assistantCommands = (planner: Planner): Handlers => ({
  async insertProducts(id, quantity) {
    await productOf(planner, id)
    return unlessBusy(planner, async () => {
      await insert(planner, Array<string>(quantity).fill(id))
      return { ok: true, count: quantity }
    })
  },

  async selectProducts(typeTagIDs) {
    await planner.catalog.load(itemsInReach(planner).map(({ product }) => product.dbId))
    return unlessBusy(planner, () => {
      const types = new Set(typeTagIDs.map(Number))
      const items = itemsInReach(planner).filter(({ product }) => types.has(planner.catalog.find(product)?.typeID ?? 0))
      const roster = items.toSorted(likeliestFirst(planner))
      return { ok: true, roster: select(planner, roster) }
    })
  },

  toggleSelectionItem: uuid =>
    unlessBusy(planner, () => {
      const selected = selectedItems(planner)
      const rest = selected.filter(({ id }) => id !== uuid)
      const added = itemsInReach(planner).filter(({ id }) => id === uuid)
      if (!added.length) return nothingSelected
      return { ok: true, selection: select(planner, rest.length < selected.length ? rest : [...rest, ...added]) }
    }),

  async replaceItems(id) {
    // The user may tap something else while the product is on its way.
    const meant = new Set(selectedItems(planner).map(item => item.id))
    const info = await productOf(planner, id)
    return unlessBusy(planner, () => {
      const { level } = planner
      const items = level.items.filter(item => meant.has(item.id))
      if (!items.length) return nothingSelected
      planner.changeLevel(items.reduce((next, { id }) => withProduct(planner, next, id, info), level))
      return { ok: true, count: items.length }
    })
  },

  removeProducts: () =>
    unlessBusy(planner, () => {
      const { level } = planner
      const removed = selectedItems(planner)
      if (!removed.length) return nothingSelected
      planner.changeLevel({ ...level, items: level.items.filter(item => !removed.includes(item)) }, { selection: [] })
      return { ok: true, count: removed.length }
    }),
})

/** Steps made while a tool is in hand are the tool's: they would go when it is cancelled. */
function unlessBusy<Outcome>(planner: Planner, edit: () => Outcome): Outcome | EditOutcome<never> {
  const { session, look } = planner
  return session.tool || !look.editing ? { ok: false, reason: 'not_editable' } : edit()
}

/** While one room is edited by itself, the rest of the plan can't be touched. */
function itemsInReach({ level, session }: Planner): Item[] {
  const face = session.singleRoom ? roomFaces(level).get(session.singleRoom) : undefined
  return face ? level.items.filter(({ pos }) => isInFace([pos.x, pos.y], face)) : level.items
}

function selectedItems({ level, session }: Planner): Item[] {
  const ids = new Set(session.selection.flatMap(thing => (thing.type === 'item' ? thing.id : [])))
  return level.items.filter(({ id }) => ids.has(id))
}

/** "This chair" is the one that is selected, or else the one that the user looks at. */
function likeliestFirst(planner: Planner): (a: Item, b: Item) => number {
  const selected = selectedItems(planner)
  const { x, y } = planner.view.centre()
  const rank = (item: Item) => (selected.includes(item) ? -1 : distance([item.pos.x, item.pos.y], [x, y]))
  return (a, b) => rank(a) - rank(b)
}

function select(planner: Planner, items: Item[]): PlanItem[] {
  planner.select(items.map(({ id }) => ({ type: 'item', id })))
  return items.map(({ id, product }) => {
    const info = planner.catalog.find(product)
    return { uuid: id, name: info?.name ?? '', thumbnailURLMedium: info?.image ?? '' }
  })
}
