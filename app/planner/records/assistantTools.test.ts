/*
 * Runs the assistant's tools against a fake plan and checks what they do and answer. The plan
 * function builds a context that notes the commands it gets, keeps a selection and settles each
 * card with a prepared answer. The first tests follow the selection of a category; the last one
 * takes four tools through nine situations and compares all of it with a snapshot file.
 */
import { expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'

import type { ToolContext } from '../assistant/tools/defineTool'
import type { CategorySelection } from '../assistant/tools/selection/CategorySelection'
import {
  resolveAndSelectCategory,
  type Scope,
  withCategorySelected,
} from '../assistant/tools/selection/resolveAndSelectCategory'
import { buildTools } from '../assistant/tools/tools'

// Vitest hoists these mocks above the imports, so they apply although they are written below them.
// The real views and what they import are never loaded.
vi.mock('../assistant/tools/addRoom/AddRoomToolView', () => ({ AddRoomToolView: undefined }))
vi.mock('../assistant/tools/insertProducts/InsertProductsToolView', () => ({ InsertProductsToolView: undefined }))
vi.mock('../assistant/tools/removeProducts/RemoveProductsToolView', () => ({ RemoveProductsToolView: undefined }))
vi.mock('../assistant/tools/replaceProducts/ReplaceProductsToolView', () => ({ ReplaceProductsToolView: undefined }))

interface Situation {
  /** What the user answers on a card. */
  answer?: object
  /**
   * True when more tool calls are queued behind the running one.
   */
  nextCardWaits?: boolean
  isReadonly?: boolean
  /** How many products searches find; they fail without it. */
  found?: number
  /** What the page answers when it should change the plan. */
  edit?: () => unknown
}

/** A plan with three chairs and a sofa, on which the user can tap, and what the assistant does to it. */
function plan({ answer, nextCardWaits = false, isReadonly = false, found, edit }: Situation = { found: 3 }) {
  // The default situation applies only when plan() gets no argument at all; an object without
  // found makes searches fail.
  const [chairs, sofa] = [['near', 'far', 'farther'], 'sofa']
  const done: string[] = []
  const note = (what: string) => () => void done.push(what)
  let selected: string[] = []
  let refuses = false
  // Holds one listener at a time: adding another replaces it, and unsubscribing puts a silent one
  // back.
  let hear: (message: never) => void = () => {}
  const items = (uuids: readonly string[]) => uuids.map(uuid => ({ uuid, name: uuid, thumbnailURLMedium: '' }))
  // Commands and the user's taps both go through here, so the listener hears of a new selection
  // before the command's own answer arrives.
  const select = (uuids: string[]) => {
    selected = uuids
    hear({ type: 'onSelectedFurniture' } as never)
    return items(uuids)
  }
  // A command without an entry here gets the answer of edit instead.
  const commands: Record<string, (uuid: string) => object> = {
    selectProducts: () => ({ ok: true, roster: select(chairs) }),
    // Takes a selected piece out and adds any other at the end: near, far, farther becomes far,
    // farther, and a second toggle of near gives far, farther, near. A refusal leaves the
    // selection as it was.
    toggleSelectionItem: uuid =>
      refuses
        ? { ok: false, reason: 'planner_error' }
        : {
            ok: true,
            selection: select(selected.includes(uuid) ? selected.filter(other => other !== uuid) : [...selected, uuid]),
          },
  }
  // Keeps a failed search apart from an empty one: undefined throws, 0 resolves to undefined, and
  // 3 gives the result.
  async function search<Found>(result: Found) {
    if (found === undefined) throw new Error('offline')
    return found ? result : undefined
  }
  const context = {
    isEditable: () => !isReadonly,
    hasQueuedToolCalls: () => nextCardWaits,
    currentPrompt: () => undefined,
    hidePanel: note('the panel closes'),
    armRoomCreationFlow: note('steps for doors will follow'),
    disarmRoomCreationFlow: note('no steps will follow'),
    getSearchStore: () => ({
      resolveCategory: (name: string) => search({ ids: ['7'], name }),
      createCatalogSearch: () => ({ fetchSearchProducts: () => search(true), searchNbHits: found, clean() {} }),
    }),
    // Noted before it is answered, so a command that is refused or rejected still stands in the
    // record.
    async runAndWait(command: string, ...args: [string]) {
      done.push([command, ...args.map(argument => JSON.stringify(argument))].join(' '))
      return commands[command] ? commands[command](...args) : edit?.()
    },
    addMessageListener: (_: string, listener: typeof hear) => {
      hear = listener
      return () => (hear = () => {})
    },
    // The promise settles once, with whichever comes first, the prepared answer or a cancellation;
    // later calls change nothing.
    beginInteraction(_: string, data: object) {
      let settle = (_result: object | undefined) => {}
      const settled = new Promise(resolve => (settle = resolve))
      const reply = () => settle(answer)
      // Products can be picked once the card has them.
      if (!('query' in data)) reply()
      return { settled, update: reply, cancel: (reason: string) => settle({ cancelled: true, reason }) }
    },
  } as unknown as ToolContext
  return {
    context,
    done,
    // Sorted, so that tests compare which pieces are selected and not in which order they were
    // added.
    selected: () => [...selected].sort().join(' '),
    tapSofa: () => select([sofa]),
    refuse: (isOn: boolean) => (refuses = isOn),
  }
}
const open = async (context: ToolContext, scope: Scope) =>
  (await resolveAndSelectCategory(context, 'chairs', scope)) as CategorySelection

test('"the chair" means the likeliest one, "the chairs" all of them', async () => {
  // The plan and the selection object are both compared, so a difference between the two shows.
  // The scope is the message that tells which case failed.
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
  // The fake plan has added near at the end, yet selectedUuids must list it first again: the card
  // keeps the order in which the chairs were found.
  expect([selected(), selection.selectedUuids]).toEqual(['far farther near', ['near', 'far', 'farther']])
  refuse(true)
  await selection.toggle('far')
  expect(selection.selectedUuids).toEqual(['near', 'far', 'farther'])
})

test('what the user taps on the plan meanwhile is not changed with the chairs', async () => {
  const { context, selected, tapSofa } = plan()
  await withCategorySelected(context, 'chairs', 'all', async selection => {
    // The tap leaves only the sofa selected, so apply has to end with far alone, the sofa taken
    // out.
    tapSofa()
    expect(await selection.apply(['far'])).toBeUndefined()
    expect(selected()).toBe('far')
    return { ok: true }
  })
})

/** What the model asks for, and what the user answers. */
const calls: Record<string, [asked: object, answer: object]> = {
  insert_products: [
    { query: 'lamp', quantity: 2 },
    { productId: '9', productName: 'Lua lamp' },
  ],
  replace_products: [
    { categoryToReplace: 'chairs', scope: 'all' },
    { productId: '9', productName: 'Lua chair', selectedUuids: ['near', 'far', 'farther'] },
  ],
  remove_products: [{ categoryToRemove: 'chairs', scope: 'all' }, { selectedUuids: ['near', 'far'] }],
  add_room: [{ roomType: 'bedroom', footprint: { surface: 12 } }, { roomShape: 'square' }],
}
/**
 * Each entry overrides parts of the usual situation in the test below. An explicit undefined does
 * so too, since spreading copies the key: that is how the usual 3 found products give way to a
 * failing search.
 */
const situations: Record<string, Situation> = {
  'the user agrees': {},
  'the user says no': { answer: { cancelled: true, reason: 'user_cancelled' } },
  'the next card waits': { nextCardWaits: true },
  'nothing is found': { found: 0 },
  'the search fails': { found: undefined },
  'the plan refuses': { edit: () => ({ ok: false, reason: 'no_selection' }) },
  'the page has ended': { edit: () => Promise.reject(new Error('killed')) },
  'the page is too old': { edit: () => undefined },
  'the plan can only be looked at': { isReadonly: true },
}

test('what each tool does to the plan and answers to the model stands in assistantTools.txt', async () => {
  await setI18nConfig()
  // Nobody looks at the cards, so they needn't stay for a moment.
  vi.stubGlobal('setTimeout', queueMicrotask)
  const record: string[] = []
  for (const [name, [asked, answer]] of Object.entries(calls)) {
    record.push(name)
    // A situation that ends like an earlier one of the same tool is left out of the record, so a
    // name that doesn't appear there stands for an outcome already listed.
    const known = new Set<string>()
    for (const [what, situation] of Object.entries(situations)) {
      const usual = { answer: { cancelled: false, ...answer }, found: 3, edit: () => ({ ok: true }) }
      const { context, done } = plan({ ...usual, ...situation })
      const output = await buildTools(context)
        .find(tool => tool.name === name)
        ?.handler('1', asked)
      // The commands come first, in their order, and the tool's answer to the model last.
      const outcome = [...done, JSON.stringify(output)].map(line => `    ${line}`).join('\n')
      if (!known.has(outcome)) record.push(`  ${what}:\n${outcome}`)
      known.add(outcome)
    }
  }
  vi.unstubAllGlobals()
  // The record is compared as a whole. When a change of behaviour is wanted, running vitest with
  // -u writes the file anew.
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('assistantTools.txt')
})
