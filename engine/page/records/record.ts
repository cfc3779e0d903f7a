import type { JSHandle } from '@playwright/test'
import { expect } from 'vitest'

import { finishes, ground, idOf, loft, thingOf } from './home'
import { catalog } from '../../fixtures/products'
import { roomFaces } from '../../plan/outline'
import type { Doc, Level, Session, Viewpoint } from '../../plan/types'
import { ask, open, page, serve } from '../testing'

/**
 * How the records beside this file are written: a home is opened, something is done to it, and what has changed then is
 * said in words.
 */

// ---- The home ----

let first: Promise<JSHandle<Session>> | undefined
/** What the user had before them when the home had opened. */
export const untouched = () => (first ??= page.evaluateHandle(() => window.openedPlanner.session))
let middle: Viewpoint | undefined

export async function openHome(start = '') {
  await serve({ levels: [ground, loft] })
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await open(start)
  first = middle = undefined
}

const look = () =>
  page.evaluate(() => {
    window.openedPlanner.reframe()
    return window.openedPlanner.view.viewpoint()
  })

/** Everything is as it was at the first time, and these things are selected. With a room, only that one is open. */
export async function begin(things = '', singleRoom?: string) {
  await page.evaluate('messages.length = 0')
  await page.evaluate(
    ({ session, singleRoom }) => {
      window.openedPlanner.openLevel('ground')
      window.openedPlanner.set({ ...session, singleRoom })
    },
    { session: await untouched(), singleRoom },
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
  /** A level, or the room that is open by itself. */
  shown: string
  selected: string[]
  /** What is under way: steps of a tool, handles and lines, a room that is put into its place. */
  hand: string[]
  /** The distances (mm) that are shown around what is selected. */
  distances: number[]
}
export const state = (): Promise<State> => page.evaluate(stateHere)
/** The same, for what runs in the page itself. */
export const stateHere = (): State => {
  const { doc, shownLevel, session } = window.openedPlanner
  const { guides, placing, selection, tool } = session
  const measures = window.openedPlanner['measures']
  return {
    levels: doc.levels.map(l => (l.id === shownLevel.id ? shownLevel : l)),
    steps: session.undo.length,
    shown: session.singleRoom ?? shownLevel.id,
    selected: selection.map(thing =>
      [thing.id, ...('side' in thing ? [thing.side] : thing.type === 'ceiling' ? ['ceiling'] : [])].join('/'),
    ),
    hand: [
      ...(tool ? [`a tool with ${tool.undo.length} steps`] : []),
      ...guides.map(guide =>
        guide.type === 'handle' ? `a handle at ${guide.at.map(Math.round).join(' ')}` : 'a line',
      ),
      ...(placing ? [`a room by ${[placing.x, placing.y, placing.angle * 57.3].map(Math.round).join(' ')}`] : []),
    ],
    distances: measures.map(({ from, to }) => Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]))),
  }
}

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
  if (was === is) return []
  const lines = differences(was.levels, is.levels)
  if (was.shown !== is.shown) lines.push(`${is.shown} is shown instead of ${was.shown}`)
  if (was.steps !== is.steps) lines.push(`${is.steps} steps instead of ${was.steps}`)
  const [held, holds] = [was.hand.join(', '), is.hand.join(', ')]
  if (held !== holds) lines.push(`there is ${holds || 'nothing'} in hand instead of ${held || 'nothing'}`)
  return lines.map(line => `${when.toUpperCase()}: ${line}`)
}

// ---- What has changed, in words ----

/** What can be said of a thing: numbers are told by how much they change. */
type Fact = string | number[]
type Facts = Map<string, Fact>
interface Entry {
  kind: string
  name: string
  facts: Facts
}

const rounded = (n: number) => Number(n.toFixed(Math.abs(n) < 10 ? 2 : 0)) || 0
const said = (value: unknown) => (typeof value === 'number' ? String(rounded(value)) : String(value).slice(0, 40))
function factsOf(value: object, path = '', facts: Facts = new Map()): Facts {
  for (const [key, part] of Object.entries(value) as [string, unknown][]) {
    const name = path + key
    if (part === undefined || key === 'id') continue
    if (typeof part === 'number') facts.set(name, [part])
    else if (typeof part !== 'object' || !part) facts.set(name, said(part))
    else if ('dbId' in part) facts.set(name, String(part.dbId))
    else if (key === 'size' || key === 'offset') facts.set(name, Object.values(part) as number[])
    else factsOf(part, `${name}.`, facts)
  }
  return facts
}

/** All things of a level by their ids. */
function inventory(level: Level): Map<string, Entry> {
  const known = inventories.get(level)
  if (known) return known
  const entries = new Map<string, Entry>()
  inventories.set(level, entries)
  const enter = (kind: string, id: string, name: string, own: object, ...more: [string, string | number[]][]) =>
    entries.set(id, { kind, name, facts: new Map([...more, ...factsOf(own)]) })
  const { id, corners, walls, rooms, openings, items, ...own } = level
  enter('level', id, own.name, own)
  const faces = roomFaces(level)
  const isUsed = (corner: string) => walls.some(({ from, to }) => from === corner || to === corner)
  for (const { id, x, y } of corners)
    enter('corner', id, `(${said(x)} ${said(y)})`, isUsed(id) ? {} : { loose: true }, ['', [x, y]])
  const nameOf = (corner: string) => (isNew(corner) ? entries.get(corner)?.name : corner)
  for (const wall of walls) enter('wall', wall.id, `${nameOf(wall.from)}–${nameOf(wall.to)}`, wall)
  for (const { inside: _, ...room } of rooms) {
    const area = faces.get(room.id)?.area
    enter('room', room.id, room.name, room, ['area', area ? `${(area / 1e6).toFixed(2)} m²` : 'open'])
  }
  for (const opening of openings) enter('', opening.id, opening.product.dbId, opening)
  for (const { pos, angle, ...item } of items)
    enter('', item.id, item.product.dbId, item, ['', [pos.x, pos.y, pos.z]], ['turned', [(angle * 180) / Math.PI]])
  return entries
}
/** The home as it was at first is compared with all that comes of it. */
const inventories = new WeakMap<Level, Map<string, Entry>>()
const isNew = (id: string) => /^[\da-f]{8}-/.test(id)

/** A line for each thing that differs, and the number of steps unless it is the one that is expected. */
export function changes(before: State, after: State): string[] {
  const found = differences(before.levels, after.levels)
  const steps = after.steps - before.steps
  return [
    ...found,
    ...(steps === Number(found.length > 0) ? [] : [`${steps} steps`]),
    ...(after.distances.length ? [`distances ${after.distances.join(' ')}`] : []),
  ]
}

/** Things that changed alike are named together. */
export function differences(before: Level[], after: Level[]): string[] {
  if (before.length === after.length && before.every((level, i) => level === after[i])) return []
  const [was, is] = [before, after].map(levels => new Map(levels.flatMap(level => [...inventory(level)])))
  const nameOf = (id: string) => (isNew(id) ? (is.get(id) ?? was.get(id))?.name : undefined) ?? id
  const alike = new Map<string, string[]>()
  const gone: string[] = []
  const made: string[] = []
  for (const id of new Set([...was.keys(), ...is.keys()])) {
    const [old, own] = [was.get(id), is.get(id)]
    if (!own) {
      if (old?.kind !== 'corner') gone.push(nameOf(id))
      continue
    }
    if (!old) {
      // The corners of a new wall are told with it.
      if (own.kind !== 'corner' || own.facts.has('loose')) made.push(newcomer(own, was, nameOf))
      continue
    }
    const facts = [...own.facts].flatMap(([name, value]) => changeOf(name, old.facts.get(name), value, nameOf))
    for (const name of old.facts.keys()) if (!own.facts.has(name)) facts.push(`no ${name}`)
    if (facts.length) alike.set(facts.join(', '), [...(alike.get(facts.join(', ')) ?? []), nameOf(id)])
  }
  return [
    ...(gone.length ? [`gone: ${gone.join(', ')}`] : []),
    ...[...alike].map(([facts, names]) => `${names.join(', ')}: ${facts}`),
    ...made,
  ]
}

const inWords = (fact: Fact = '–', nameOf = (id: string) => id) =>
  typeof fact === 'string' ? nameOf(fact) : fact.map(said).join(' ')
function changeOf(name: string, was: Fact | undefined, is: Fact, nameOf: (id: string) => string): string[] {
  const [old, own] = [inWords(was, nameOf), inWords(is, nameOf)]
  const arrow = old === own ? [] : [`${name} ${old.replace(/ m²$/, '')} → ${own}`]
  // Sides, counts and shares aren't lengths.
  if (typeof is === 'string' || typeof was !== 'object' || [...was, ...is].every(n => Math.abs(n) < 10)) return arrow
  const by = is.map((n, i) => n - was[i])
  // A whole turn is none.
  if (name === 'turned') by[0] -= Math.round(by[0] / 360) * 360
  if (by.every(n => Math.abs(n) < 0.5)) return []
  const signed = by.slice(0, by[2] ? 3 : 2).map(n => (rounded(n) > 0 ? `+${rounded(n)}` : String(rounded(n))))
  return [`${name} ${signed.join(' ')}`.trim()]
}

/** What differs between things that are otherwise alike. */
const places = new Set(['', 'turned', 'name', 'from', 'to', 'wall', 'at', 'area'])
const usual = new Set(['0', '0 0', 'false', 'ceiling', 'wall', '1'])

/** A new thing. Where there would be much to say, it is compared with one that it is like. */
function newcomer({ kind, name, facts }: Entry, was: Map<string, Entry>, nameOf: (id: string) => string): string {
  const toSay = [...facts].flatMap(([fact, value]) => {
    const text = inWords(value, nameOf)
    const isSaid = !['name', 'from', 'to', 'product'].includes(fact) && !usual.has(text)
    return isSaid ? [{ fact, text: `${fact || 'at'} ${text}` }] : []
  })
  const where = toSay.filter(({ fact }) => places.has(fact))
  const isLike = (other: Entry) =>
    kind === other.kind &&
    facts.size === other.facts.size &&
    [...facts].every(([fact, value]) => places.has(fact) || inWords(other.facts.get(fact)) === inWords(value))
  const [like] = (toSay.length > where.length + 1 && [...was].find(([, other]) => isLike(other))) || []
  const words = (like ? where : toSay).map(({ text }) => text).join(', ')
  return ['new', kind, name, like && `like ${like}`].filter(Boolean).join(' ') + (words && `: ${words}`)
}

const coverings = new Map(Object.entries(finishes).map(([name, surface]) => [idOf(surface), name]))
/** The homes' products are numbered in the order in which they are first used: their names last longer. */
function productName(dbId: string): string {
  const product = catalog.find({ dbId, type: 'productFurniture' })
  return coverings.get(dbId) ?? String(product?.shape?.values.finish ?? product?.name ?? dbId)
}

/** New ids are numbered, and products have names. */
export function readable(text: string): string {
  const ids = new Map<string, string>()
  const named = text.replace(/\bflat-\d+\b/g, productName)
  return named.replace(/, \w+:http:[^,}]*/g, '').replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, id => {
    ids.set(id, ids.get(id) ?? `new${ids.size + 1}`)
    return ids.get(id) ?? ''
  })
}
export const compact = (value: unknown, of?: (key: string, value: unknown) => unknown) =>
  (JSON.stringify(value, of) ?? '')
    .replaceAll('\\"', '″')
    .replaceAll('"', '')
    .replace(/,(?=\S)/g, ', ')
