import { everything, ground, loft, type Named } from './home'
import { changes, compact, otherwise, readable, stateHere, type State } from './record'
import { mayTouch } from '../../plan/rooms'
import { page } from '../testing'

const levels = [ground, loft]

/** Does one thing after the other to the home as it was at first, and says together what comes out alike. */

export interface Trial {
  things: Named[]
  /** Only this room is open. */
  room?: string
  /** The user writes feet and inches. */
  imperial?: boolean
  /** What the last one does is told. Without any, the panel is only read. */
  calls?: Call[]
}
export type Call = [name: string, ...args: unknown[]]
export interface Outcome {
  panel: { type: string; selection: Record<string, unknown> }
  before: State
  after: State
  answer: unknown
  told: string[]
  /** Where the plan isn't again what it was. */
  undone?: State
  redone?: State
}

interface Message {
  event?: string
  eventName?: string
  type?: string
  data?: unknown
  requestID?: number
  success?: boolean
}

/** A length as a user types it, in centimetres or inches. */
export const typed = (mm: number, isImperial = false) =>
  isImperial ? `${Number((mm / 25.4).toFixed(4))}"` : String(Number((mm / 10).toFixed(2)))

/** All in one call of the page: each question to it would take longer than what it does. */
export const tryOut = (trials: Trial[]): Promise<Outcome[]> =>
  page.evaluate(
    async ({ trials, stateHere }) => {
      const planner = window.openedPlanner
      const untouched = planner.session
      const { messages } = window as unknown as { messages: Message[] }
      // The bundler of tests can't look into what runs in the page.
      const look = new Function(`return (${stateHere})()`) as () => State
      const ask = async ([name, ...args]: Call) => {
        const id = Math.random()
        window.runAndWait(id, name, ...args)
        for (;;) {
          const answer = messages.find(m => m.requestID === id && m.success !== undefined)
          if (answer) return answer.success ? answer.data : `Error: ${String(answer.data)}`
          await scheduler.postTask(() => {}, { priority: 'background' })
        }
      }
      const products = untouched.doc.levels.flatMap(({ items, openings }) => [...items, ...openings])
      await planner.catalog.load(products.map(({ product }) => product.dbId))
      const outcomes: Outcome[] = []
      for (const { things, room, imperial = false, calls = [] } of trials) {
        planner.tool.leave?.()
        planner.putDown()
        if (planner.look.imperial !== imperial) planner.changeLook({ imperial })
        messages.length = 0
        planner.set({
          ...untouched,
          currentLevel: things.at(0)?.level ?? untouched.currentLevel,
          singleRoom: room,
          selection: things.map(({ thing }) => thing),
        })
        // What is new goes where the user looks.
        planner.reframe()
        const panel = messages.find(m => m.event === 'selection')?.data as Outcome['panel']
        for (const call of calls.slice(0, -1)) await ask(call)
        messages.length = 0
        const before = look()
        const answer = calls.length ? await ask(calls[calls.length - 1]) : null
        const after = look()
        const told = messages.flatMap(m => (m.eventName === 'createNotification' ? String(m.type) : []))
        const goBack = (way: 'undo' | 'redo', to: State) => {
          for (let steps = before.steps; steps < after.steps; steps++) planner.step(way)
          const now = look()
          return JSON.stringify(now) === JSON.stringify({ ...to, selected: now.selected }) ? undefined : now
        }
        const hasSteps = after.steps > before.steps && !planner.session.tool
        const undone = hasSteps ? goBack('undo', before) : undefined
        const redone = hasSteps ? goBack('redo', after) : undefined
        outcomes.push({ panel, before, after, answer, told, undone, redone })
      }
      planner.openLevel(untouched.currentLevel)
      planner.set(untouched)
      return outcomes
    },
    { trials, stateHere: String(stateHere) },
  )

// ---- What is tried ----

/** The rooms that a thing can be reached from while one is open by itself. */
export function roomsAround(things: Named[]): string[] {
  const level = levels.find(({ id }) => id === (things.at(0)?.level ?? 'ground'))
  return level
    ? level.rooms.flatMap(({ id }) => (things.every(({ thing }) => mayTouch(level, id, thing)) ? id : []))
    : []
}

/** Of each kind the first two and the last two, for what is done to several at once. */
export const together = (kinds = [...new Set(everything.map(({ kind }) => kind))]): Named[][] =>
  kinds.flatMap(kind =>
    levels.flatMap(({ id }) => {
      const own = everything.filter(thing => thing.kind === kind && thing.level === id)
      return own.length > 3 ? [own.slice(0, 2), own.slice(-2)] : own.length > 1 ? [own.slice(0, 2)] : []
    }),
  )

// ---- What comes out ----

/** What a trial is called in the record. With a `where` it is told apart from the same one that has none. */
export interface Titled extends Trial {
  about: string
  title: string
  where: string
}

/**
 * Lines for what was done: things on which the same comes out are named together, and so is what does the same to them.
 * With one room alone, and in feet and inches, only what is otherwise then is said.
 */
export function alike(trials: Titled[], outcomes: Outcome[], resultOf = changesIn): string {
  const usual = new Map<string, string[]>()
  const tried = new Map<string, Named[][]>()
  const found = new Map<string, Named[][]>()
  for (const [i, { about, title, where, things }] of trials.entries()) {
    const names = things.map(({ name }) => name).join(' + ')
    const result = readable(resultOf(things, outcomes[i]).join('\n')).split('\n').filter(Boolean)
    const what = [about, title].join('|')
    const expected = where ? usual.get(what + names) : undefined
    add(tried, [what, where].join('|'), things)
    if (expected && isNear(result.join(), expected.join())) continue
    if (!where) usual.set(what + names, result)
    const said = expected ? differing(expected, result) : result
    add(found, [what, where, said.join('; ') || 'nothing'].join('|'), things)
  }
  const lines = new Map<string, string[]>()
  const order = [...new Set([...tried.keys()].map(key => key.split('|').slice(0, 2).join('|')))]
  const orderOf = (key: string) => order.indexOf(key.split('|').slice(0, 2).join('|'))
  for (const [key, things] of [...found].sort(([a], [b]) => orderOf(a) - orderOf(b))) {
    const [about, title, where, result] = key.split('|')
    const names = namesOf(things, tried.get([about, title, where].join('|')) ?? [], where.endsWith('alone'))
    add(lines, [about, where, names, result].join('|'), title)
  }
  const texts = [...lines].map(([key, titles]) => {
    const [about, where, things, result] = key.split('|')
    return `${[[about, titles.join(', ')].join(' ').trim() + (where && `, ${where}`), things, result].filter(Boolean).join(': ')}\n`
  })
  return texts.map(readable).join('')
}

/** What came out here and not there, and the other way round. */
function differing(expected: string[], result: string[]): string[] {
  const aboutOf = (part: string) => part.split(/[: ]/)[0]
  const others = result.filter(part => !expected.some(other => isNear(part, other)))
  const isSaid = (part: string) => result.some(other => other.includes(part) || aboutOf(other) === aboutOf(part))
  const missing = expected.filter(part => !isSaid(part))
  return [...others, ...missing.map(part => `not "${part}"`)]
}

/** Typed lengths are rounded: a millimetre more or less is the same. */
function isNear(a: string, b: string): boolean {
  const number = /-?\d+(\.\d+)?/g
  const others = b.match(number) ?? []
  return (
    a.replace(number, '') === b.replace(number, '') &&
    (a.match(number) ?? []).every((n, i) => Math.abs(Number(n) - Number(others[i])) <= 2)
  )
}

function add<Value>(lists: Map<string, Value[]>, key: string, value: Value) {
  lists.set(key, [...(lists.get(key) ?? []), value])
}

/** Kinds of which no thing is missing, in the home or in the room that is open, are named as a whole. */
function namesOf(selections: Named[][], tried: Named[][], isInRoom: boolean): string {
  const kindOf = (things: Named[]) => (things.length === 1 ? things[0].kind : undefined)
  const countOf = (all: Named[][], kind?: string) => all.filter(things => kindOf(things) === kind).length
  const names = selections.map(things => {
    const kind = kindOf(things)
    const whole = isInRoom ? countOf(tried, kind) : everything.filter(thing => thing.kind === kind).length
    const isWhole = kind && whole > 1 && countOf(selections, kind) === whole
    return isWhole ? `every ${kind}` : things.map(({ name }) => name).join(' + ')
  })
  return [...new Set(names)].filter(Boolean).join(', ')
}

function changesIn(things: Named[], { before, after, answer, told, undone, redone }: Outcome): string[] {
  const said = [
    ...changes(before, after).filter(line => !isSmall(line)),
    ...(answer === null ? [] : [`answers ${compact(answer)}`]),
    ...after.hand.map(held => `${held} is in hand`),
    ...(String(after.selected) === String(before.selected) ? [] : [`selects ${namesIn(after) || 'nothing'}`]),
    ...(after.shown === before.shown ? [] : [`shows ${after.shown}`]),
    ...told.map(type => `tells ${type}`),
    ...(undone ? otherwise('undone', before, undone) : []),
    ...(redone ? otherwise('redone', after, redone) : []),
  ]
  // Whatever it is called, the same happens to it.
  const own =
    things.length === 1 ? new RegExp(`(?<!new |product |[\\w-])${things[0].thing.id}(?![\\w-])`, 'g') : undefined
  return own ? said.map(line => line.replace(own, 'it').replace(/^it: /, '')) : said
}

const namesIn = ({ selected }: State) => selected.map(id => (/^[\da-f]{8}-/.test(id) ? 'what is new' : id)).join(', ')

/** As long as a room stays about as large as it was, its area only follows from what is said of its walls. */
function isSmall(line: string): boolean {
  const [was, is] = (/: area (\S+) → (\S+) m²$/.exec(line) ?? []).slice(1).map(Number)
  return Math.abs(is - was) < was / 10
}
