import { everything, ground, kindOf, loft, named, type Named } from './home'
import { type Act, type Call, play, type Played, type Setting, type Touch } from './play'
import { changes, compact, otherwise, readable, type State } from './record'
import { mayTouch } from '../../plan/rooms'

/** Tries things on the home as it was at first, each by itself, and says in one line what comes out alike. */

/** A command, a finger or a tool, and what is done with it. */
export interface Use {
  /** What is selected before, as "sofa + door". */
  on?: string
  /** What has already been done then: nothing is told of it. */
  first?: Call[]
  take?: Call
  work: (Call | Touch)[]
  keep?: Call
  /** It is worth keeping before anything was done with it. */
  isReady?: true
  cancel?: Call
  undo?: Call
  redo?: Call
  /** Told too: what the app's panel for the tool shows, and where the handles are. */
  isShown?: true
}

/** What a use is called in the record. With a `where` it is told apart from the same one that has none. */
export interface Trial extends Use {
  about: string
  title: string
  /** What it is tried on. */
  name: string
  where: string
  setting?: Setting
}

// ---- What is tried ----

/** In which circumstances a use is tried again. */
export type Circumstances = Record<string, Setting & { isUnselected?: true }>
export const rooms: Circumstances = { 'in living alone': { room: 'living' }, 'in study alone': { room: 'study' } }

/** The same use of a tool on several things. */
export function each(
  title: string,
  names: string[],
  use: (name: string) => Use,
  circumstances: Circumstances = rooms,
): Trial[] {
  const all: Circumstances = { '': {}, ...circumstances }
  return Object.entries(all).flatMap(([where, { isUnselected, ...setting }]) =>
    names.map(name => {
      const own = use(name)
      return { ...own, on: isUnselected ? '' : own.on, about: title, title: '', name, where, setting }
    }),
  )
}

export const inRoom = (room: string) => ({ where: `in ${room} alone`, setting: { room } })
export const inFeet = { where: 'in feet and inches', setting: { imperial: true } } as const
export const inHaste = { where: 'while another floor is tapped', setting: { isHasty: true } } as const

/** The rooms that a thing can be reached from while one is open by itself. */
export function roomsAround(things: Named[]): string[] {
  const level = [ground, loft].find(({ id }) => id === (things.at(0)?.level ?? 'ground'))
  return level
    ? level.rooms.flatMap(({ id }) => (things.every(({ thing }) => mayTouch(level, id, thing)) ? id : []))
    : []
}

/** Of each kind the first two and the last two, for what is done to several at once. */
export const together = (kinds = [...new Set(everything.map(({ kind }) => kind))]): Named[][] =>
  kinds.flatMap(kind =>
    [ground, loft].flatMap(({ id }) => {
      const own = everything.filter(thing => thing.kind === kind && thing.level === id)
      return own.length > 3 ? [own.slice(0, 2), own.slice(-2)] : own.length > 1 ? [own.slice(0, 2)] : []
    }),
  )

/** A length as a user types it, in centimetres or inches. */
export const typed = (mm: number, isImperial = false) =>
  isImperial ? `${Number((mm / 25.4).toFixed(4))}"` : String(Number((mm / 10).toFixed(2)))

// ---- What is done ----

/** What must be as it was at another look. */
const same = {
  cancelled: 'before',
  'kept at once': 'before',
  'broken off by a second finger': 'taken',
  'touched again without a move': 'done',
  'undone in the tool': 'taken',
  'broken off after a step back in the tool': 'taken',
  'redone in the tool': 'done',
  undone: 'before',
  'broken off after a step back': 'before',
  redone: 'after',
  'taken again and cancelled': 'after',
}
const look = (name: keyof typeof same | 'before' | 'taken' | 'done' | 'after'): Act => ({ look: name })

export const tryOut = (trials: Trial[]): Promise<Played[]> =>
  play(
    trials.map(trial => {
      const level = named(trial.on ?? '').at(0)?.level
      return { setting: { level, ...trial.setting }, acts: actsOf(trial) }
    }),
  )

/** Uses it in all ways, also in those that should come to nothing. */
function actsOf({ on = '', first = [], take, work, keep, isReady, cancel, undo, redo }: Use): Act[] {
  const selected = named(on).map(({ thing }) => thing)
  const calls = (...all: (Call | undefined)[]): Act[] => all.flatMap(call => (call ? [{ call }] : []))
  const done = work.map((part): Act => (Array.isArray(part) ? { call: part } : { touch: part }))
  const drags = work.flatMap(part => (!Array.isArray(part) && part.to ? [part] : []))
  // A press on the knob is a quarter turn; on all else, a finger that doesn't move does nothing.
  const still = drags.flatMap((drag): Act[] => (drag.on === 'knob' ? [] : [{ touch: { ...drag, to: [] } }]))
  const brokenOff = (when: keyof typeof same) =>
    drags.length ? [...drags.map((drag): Act => ({ touch: { ...drag, isBrokenOff: true } })), ...still, look(when)] : []
  return [
    ...(cancel ? [{ begin: selected }, ...calls(take), ...done, ...calls(cancel), look('cancelled')] : []),
    ...(keep && take && !isReady ? [{ begin: selected }, ...calls(take, keep), look('kept at once')] : []),
    { begin: selected },
    ...calls(...first),
    look('before'),
    ...calls(take),
    look('taken'),
    ...brokenOff('broken off by a second finger'),
    ...done,
    look('done'),
    ...(still.length ? [...still, look('touched again without a move')] : []),
    ...(undo && redo
      ? [
          { steps: undo },
          look('undone in the tool'),
          ...brokenOff('broken off after a step back in the tool'),
          { steps: redo },
          look('redone in the tool'),
        ]
      : []),
    ...calls(keep),
    look('after'),
    { steps: ['undo'] },
    look('undone'),
    // A drag that came to nothing leaves the steps that can be done again.
    ...(take ? [] : brokenOff('broken off after a step back')),
    { steps: ['redo'] },
    look('redone'),
    ...(take && cancel ? [{ select: selected }, ...calls(take, cancel), look('taken again and cancelled')] : []),
  ]
}

// ---- What comes out ----

/** What came of a trial, and what isn't as it should be. */
export function resultOf({ name, isShown }: Trial, { looks, refused, answer, panel, told }: Played): string[] {
  const { before, done, after } = looks
  const hasSteps = after.steps > before.steps
  const faults = Object.entries(same).flatMap(([when, as]) =>
    when in looks && (hasSteps || when !== 'undone') ? otherwise(when, looks[as], looks[when]) : [],
  )
  const said = [
    ...new Set(refused.map(reason => `refused: ${reason}`)),
    ...changes(before, after).filter(line => !isSmall(line)),
    ...(answer === null ? [] : [`answers ${compact(answer)}`]),
    ...after.hand.map(held => `${held} is in hand`),
    ...(String(after.selected) === String(before.selected) ? [] : [`selects ${namesIn(after) || 'nothing'}`]),
    ...(after.shown === before.shown ? [] : [`shows ${after.shown}`]),
    ...new Set(told.map(type => `tells ${type}`)),
    ...(isShown ? [`shows ${[compact(panel), ...done.hand].filter(Boolean).join(', ')}`] : []),
    ...faults,
  ]
  // Whatever it is called, the same happens to it.
  const [id] = name.split('/')
  const own = kindOf(name) && new RegExp(`(?<!new |product |[\\w–-])${id}(?![\\w–-])`, 'g')
  return own ? said.map((line, i) => line.replace(own, 'it').replace(i ? '' : /^it: /, '')) : said
}

const namesIn = ({ selected }: State) => selected.map(id => (/^[\da-f]{8}-/.test(id) ? 'what is new' : id)).join(', ')

/** As long as a room stays about as large as it was, its area only follows from what is said of its walls. */
function isSmall(line: string): boolean {
  const [was, is] = (/: area (\S+) → (\S+) m²$/.exec(line) ?? []).slice(1).map(Number)
  return Math.abs(is - was) < was / 10
}

/**
 * Lines for what was done: things on which the same comes out are named together, and so is what does the same to them.
 * In other circumstances, as with one room alone, only what is otherwise then is said.
 */
export function alike(trials: Trial[], played: Played[], resultsOf = resultOf): string {
  const usual = new Map<string, string[]>()
  const tried = new Map<string, string[]>()
  const found = new Map<string, string[]>()
  for (const [i, trial] of trials.entries()) {
    const { about, title, where, name } = trial
    const result = readable(resultsOf(trial, played[i]).join('\n')).split('\n').filter(Boolean)
    const what = [about, title].join('|')
    const expected = where ? usual.get(what + name) : undefined
    add(tried, [what, where].join('|'), name)
    if (expected && isNear(result.join(), expected.join())) continue
    if (!where) usual.set(what + name, result)
    const said = expected ? differing(expected, result) : result
    add(found, [what, where, said.join('; ') || 'nothing'].join('|'), name)
  }
  const lines = new Map<string, string[]>()
  const order = [...new Set([...tried.keys()].map(key => key.split('|').slice(0, 2).join('|')))]
  const orderOf = (key: string) => order.indexOf(key.split('|').slice(0, 2).join('|'))
  for (const [key, names] of [...found].sort(([a], [b]) => orderOf(a) - orderOf(b))) {
    const [about, title, where, result] = key.split('|')
    const all = where ? (tried.get([about, title, where].join('|')) ?? []) : undefined
    add(lines, [about, where, inShort(names, all), result].join('|'), title)
  }
  const texts = [...lines].map(([key, titles]) => {
    const [about, where, names, result] = key.split('|')
    return `${[[about, titles.join(', ')].join(' ').trim() + (where && `, ${where}`), names, result].filter(Boolean).join(': ')}\n`
  })
  return texts.map(readable).join('')
}

/** What came out here and not there, and the other way round unless nothing is as it was there. */
function differing(expected: string[], result: string[]): string[] {
  const aboutOf = (part: string) => (part.startsWith('tells ') ? part : part.split(/[: ]/)[0])
  const others = result.filter(part => !expected.some(other => isNear(part, other)))
  if (others.length === result.length) return result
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

/** Kinds of which no thing is missing, in the home or among what was tried in these circumstances, are named as a whole. */
export function inShort(names: string[], all = everything.map(({ name }) => name)): string {
  const countOf = (some: string[], kind: string) => some.filter(name => kindOf(name) === kind).length
  const short = names.map(name => {
    const kind = kindOf(name)
    const whole = kind ? countOf(all, kind) : 0
    return kind && whole > 1 && countOf(names, kind) === whole ? `every ${kind}` : name
  })
  return [...new Set(short)].filter(Boolean).join(', ')
}

/** Tries all this and says what came out. */
export const record = async (trials: Trial[]) => alike(trials, await tryOut(trials))
