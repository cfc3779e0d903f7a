import type { JSHandle } from '@playwright/test'
import { expect } from 'vitest'

import { finishes, ground, idOf, loft, thingOf } from './home'
import type { Doc, Level, Session, Viewpoint } from '../../plan/types'
import { ask, open, page, serve } from '../testing'

/**
 * How the records beside this file are written: a home is opened, something is done to it, and what has changed then is
 * said in words.
 */

// ---- The home ----

let untouched: JSHandle<Session> | undefined
let middle: Viewpoint | undefined

export async function openHome(start = '') {
  await serve({ levels: [ground, loft] })
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await open(start)
  untouched = middle = undefined
}

const look = () =>
  page.evaluate(() => {
    window.openedPlanner.reframe()
    return window.openedPlanner.view.viewpoint()
  })

/** Everything is as it was at the first time, and these things are selected. With a room, only that one is open. */
export async function begin(things = '', singleRoom?: string) {
  await page.evaluate('messages.length = 0')
  untouched ??= await page.evaluateHandle(() => window.openedPlanner.session)
  await page.evaluate(
    ({ session, singleRoom }) => {
      window.openedPlanner.openLevel('ground')
      window.openedPlanner.set({ ...session, singleRoom })
    },
    { session: untouched, singleRoom },
  )
  // What is new goes where the user looks.
  if (!singleRoom) {
    middle ??= await look()
    await expect.poll(look).toEqual(middle)
  }
  await select(things)
}

export const select = (names: string) =>
  page.evaluate(things => window.openedPlanner.select(things), names.split(' ').filter(Boolean).map(thingOf))

export interface State {
  levels: Doc['levels']
  steps: number
  shown: string
}
export const state = (): Promise<State> =>
  page.evaluate(() => {
    const { doc, shownLevel, session } = window.openedPlanner
    return {
      levels: doc.levels.map(l => (l.id === shownLevel.id ? shownLevel : l)),
      steps: session.undo.length,
      shown: shownLevel.id,
    }
  })

/** Takes the steps between two states back and does them again. Says what is then otherwise than it was. */
export async function steppedBack(before: State, after: State): Promise<string[]> {
  const steps = Array.from({ length: after.steps - before.steps })
  for (const _ of steps) await ask('undo')
  const undone = steps.length ? otherwise('undone', before, await state()) : []
  for (const _ of steps) await ask('redo')
  return [...undone, ...otherwise('redone', after, await state())]
}

/** A line for each thing that should be as it was, but isn't. */
export function otherwise(when: string, was: State, is: State): string[] {
  const lines = differences(was.levels, is.levels)
  if (was.steps !== is.steps) lines.push(`${is.steps} steps instead of ${was.steps}`)
  return lines.map(line => `${when.toUpperCase()}: ${line}`)
}

// ---- What has changed, in words ----

type Leaves = Map<string, string>
const rounded = (n: number) => String(Number(n.toFixed(Math.abs(n) < 10 ? 2 : 0)))
function leavesOf(value: unknown, path: string[] = [], leaves: Leaves = new Map()): Leaves {
  if (typeof value !== 'object' || !value)
    return leaves.set(path.join(' '), typeof value === 'number' ? rounded(value) : String(value).slice(0, 40))
  const own = Object.entries(value).filter(([key, part]) => key !== 'id' && part !== undefined)
  if ('dbId' in value) return leaves.set(path.join(' '), String(value.dbId))
  // A place, a size.
  if (own.length && own.every(([, part]) => typeof part === 'number') && path.length > 3)
    return leaves.set(path.join(' '), own.map(([, part]) => rounded(part as number)).join(' '))
  for (const [key, part] of own)
    leavesOf(part, [...path, Array.isArray(value) ? ((part as { id?: string } | null)?.id ?? key) : key], leaves)
  return leaves
}

/** A line for each thing that differs, and the number of steps unless it is the one that is expected. */
export function changes(before: State, after: State): string[] {
  const found = differences(before.levels, after.levels)
  const steps = after.steps - before.steps
  return steps === Number(found.length > 0) ? found : [...found, `${steps} steps`]
}

function differences(before: Level[], after: Level[]): string[] {
  const [was, is] = [leavesOf(before), leavesOf(after)]
  const things = new Map<string, string[]>()
  for (const path of new Set([...was.keys(), ...is.keys()])) {
    const [old, own] = [was.get(path), is.get(path)]
    if (old === own) continue
    const [level, list, id, ...field] = path.split(' ')
    const thing = field.length ? `${level} ${list} ${id}` : level
    const name = path.slice(thing.length + 1).replaceAll(' ', '.')
    const stands = (leaves: Leaves) => [...leaves.keys()].some(key => key.startsWith(`${thing} `))
    const said = things.get(thing) ?? []
    things.set(thing, said)
    if (!stands(was)) said.push(/^(0 ?)+$|^false$/.test(own ?? '0') ? '' : `${name} ${own}`)
    else if (stands(is)) said.push(`${name} ${old ?? '–'} → ${own ?? '–'}`)
  }
  const gone = [...things].flatMap(([thing, said]) => (said.length ? [] : [thing]))
  return [
    ...(gone.length ? [`gone: ${gone.join(', ')}`] : []),
    ...[...things].flatMap(([thing, said]) => (said.length ? [`${thing}: ${said.filter(Boolean).join(', ')}`] : [])),
  ]
}

/** New ids are numbered, and products of this home have names. */
export function readable(text: string): string {
  const ids = new Map<string, string>()
  for (const [name, surface] of Object.entries(finishes)) text = text.replaceAll(`${idOf(surface)}`, name)
  return text.replace(/, \w+:http:[^,}]*/g, '').replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, id => {
    ids.set(id, ids.get(id) ?? `new${ids.size + 1}`)
    return ids.get(id) ?? ''
  })
}
export const compact = (value: unknown, of?: (key: string, value: unknown) => unknown) =>
  (JSON.stringify(value, of) ?? '')
    .replaceAll('\\"', '″')
    .replaceAll('"', '')
    .replace(/,(?=\S)/g, ', ')
