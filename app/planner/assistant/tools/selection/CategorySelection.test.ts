/*
 * Checks that the selection on the card and the one on the plan stay equal, against a small
 * planner kept in memory. That planner answers the two selection commands and sends a message on
 * each change, including changes that a command causes. Selections made with open have no
 * listener; the last test goes through withCategorySelected, which adds one.
 */
import { expect, test } from 'vitest'

import { type CategorySelection } from './CategorySelection'
import { resolveAndSelectCategory, type Scope, withCategorySelected } from './resolveAndSelectCategory'
import type { ToolContext } from '../defineTool'

/** A plan with three chairs and a sofa, on which the user can tap. */
function plan() {
  // The order matters: "near" comes first and so is the likeliest chair.
  const [chairs, sofa] = [['near', 'far', 'farther'], 'sofa']
  let selected: string[] = []
  let refuses = false
  let hear: (message: never) => void = () => {}
  const items = (uuids: readonly string[]) => uuids.map(uuid => ({ uuid, name: uuid, thumbnailURLMedium: '' }))
  const select = (uuids: string[]) => {
    selected = uuids
    hear({ type: 'onSelectedFurniture' } as never)
    return items(uuids)
  }
  const commands: Record<string, (uuid: string) => object> = {
    // Replaces whatever was selected, so a sofa that was tapped before drops out.
    selectProducts: () => ({ ok: true, roster: select(chairs) }),
    toggleSelectionItem: uuid =>
      refuses
        ? { ok: false, reason: 'planner_error' }
        : {
            ok: true,
            selection: select(selected.includes(uuid) ? selected.filter(other => other !== uuid) : [...selected, uuid]),
          },
  }
  const context = {
    isEditable: () => true,
    getSearchStore: () => ({ resolveCategory: async (name: string) => ({ ids: ['7'], name }) }),
    runAndWait: async (command: string, argument: string) => commands[command](argument),
    addMessageListener: (_: string, listener: typeof hear) => {
      hear = listener
      return () => (hear = () => {})
    },
  } as unknown as ToolContext
  return {
    context,
    // Sorted because toggling appends to the end; the tests compare which pieces are selected, not
    // their order.
    selected: () => [...selected].sort().join(' '),
    tapSofa: () => select([sofa]),
    refuse: (isOn: boolean) => (refuses = isOn),
  }
}
const open = async (context: ToolContext, scope: Scope) =>
  (await resolveAndSelectCategory(context, 'chairs', scope)) as CategorySelection

test('"the chair" means the likeliest one, "the chairs" all of them', async () => {
  for (const [scope, meant] of [
    ['one', 'near'],
    ['all', 'far farther near'],
  ] as const) {
    const { context, selected } = plan()
    const { selectedUuids } = await open(context, scope)
    expect([selected(), [...selectedUuids].sort().join(' ')], scope).toEqual([meant, meant])
  }
})

test('a piece goes out and in again, on the card as on the plan; one that the plan refuses stays as it was', async () => {
  const { context, selected, refuse } = plan()
  const selection = await open(context, 'all')
  await selection.toggle('near')
  expect([selected(), selection.selectedUuids]).toEqual(['far farther', ['far', 'farther']])
  await selection.toggle('near')
  // The plan now has "near" last, but the card lists it first again, since the ids are filtered
  // from the roster.
  expect([selected(), selection.selectedUuids]).toEqual(['far farther near', ['near', 'far', 'farther']])
  refuse(true)
  // The card takes "far" out at once and puts it back when the refusal arrives.
  await selection.toggle('far')
  expect(selection.selectedUuids).toEqual(['near', 'far', 'farther'])
})

test('what the user taps on the plan meanwhile is not changed with the chairs', async () => {
  const { context, selected, tapSofa } = plan()
  await withCategorySelected(context, 'chairs', 'all', async selection => {
    // The tap leaves just the sofa selected, and its message makes the selection forget what it
    // knew of the plan. So apply selects all three chairs again, then toggles "near" and "farther"
    // out, which leaves "far".
    tapSofa()
    expect(await selection.apply(['far'])).toBeUndefined()
    expect(selected()).toBe('far')
    return { ok: true }
  })
})
