import type { Arguments, CommandName } from '../../../app/services/planner/protocol'
import { add, directionAt, normal, pointAt, rotate, type P } from '../../plan/geometry'
import { outlineOf } from '../../plan/outline'
import type { Thing } from '../../plan/types'
import { page } from '../testing'
import { ground, thingOf } from './home'
import { changes, compact, otherwise, readable, stateHere, untouched, type State } from './record'

/**
 * How the records of tools are written: a tool is used on each thing that it can be used on, in each way, and what came
 * out is said in one line. What must be the same for all of them is said only where it isn't.
 */

export type Call = { [Name in CommandName]: [Name, ...Arguments<Name>] }[CommandName]

/** A finger taps, or drags if it has a way to go. */
export interface Touch {
  /** The thing under it: one of the home, "turn", "0" and "1" for handles, "knob" for that of the solid views. Nothing: ''. */
  on: string
  at: P
  to?: P[]
  /** How far (mm) it goes up the wall meanwhile, in a view from aside. */
  up?: number
  /** It stays a while, and so adds to the selection. */
  adds?: true
}

/** A tool, and what is done with it. One without a command to take it is the one that rests in the hand. */
export interface Use {
  /** What is selected before. */
  on?: string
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

/** How the user works meanwhile. */
export interface Where {
  room?: string
  mode?: 2
  isReader?: true
  isUnselected?: true
  pointer?: 'mouse'
}
export const rooms: Record<string, Where> = {
  'only the living room is open': { room: 'living' },
  'only the study is open': { room: 'study' },
}

type Act =
  | { call: Call }
  | { begin: Thing[] }
  | { select: Thing[] }
  | {
      touch: Omit<Touch, 'on'> & { thing?: Thing | { type: 'handle'; id: string } | 'knob' }
      isBrokenOff?: boolean
    }
  /** Takes all steps back that were made since the first look, or does them again. */
  | { steps: Call }
  | { look: string }

/** Uses a tool in all ways, and says what came out, and what isn't as it should be. */
async function outcomeOf(
  { on = '', take, work, keep, isReady, cancel, undo, redo, isShown }: Use,
  where: Where,
): Promise<string> {
  const things = on.split(' ').filter(Boolean).map(thingOf)
  const selected = where.isUnselected ? [] : things
  const touch = ({ on, ...rest }: Touch, isBrokenOff = false): Act => ({
    touch: {
      ...rest,
      thing: on === 'knob' ? on : /^(turn|\d)$/.test(on) ? { type: 'handle', id: on } : on ? thingOf(on) : undefined,
    },
    isBrokenOff,
  })
  const calls = (...all: (Call | undefined)[]): Act[] => all.flatMap(call => (call ? [{ call }] : []))
  const done = work.map((part): Act => (Array.isArray(part) ? { call: part } : touch(part)))
  const drags = work.flatMap(part => (!Array.isArray(part) && part.to ? [part] : []))

  // A press on the knob is a quarter turn; on all else, a finger that doesn't move does nothing.
  const still = (drag: Touch): Act[] => (drag.on === 'knob' ? [] : [touch({ ...drag, to: [] })])
  const brokenOff = (when: string) =>
    drags.flatMap((drag): Act[] => [touch(drag, true), ...still(drag), { look: when }])

  const { looks, told, panel } = await play(where, [
    ...(cancel ? [{ begin: selected }, ...calls(take), ...done, ...calls(cancel), { look: 'cancelled' }] : []),
    ...(keep && take && !isReady ? [{ begin: selected }, ...calls(take, keep), { look: 'kept at once' }] : []),
    { begin: selected },
    { look: 'before' },
    ...calls(take),
    { look: 'taken' },
    ...brokenOff('broken off by a second finger'),
    ...done,
    { look: 'done' },
    ...drags.flatMap((drag): Act[] => [...still(drag), { look: 'touched again without a move' }]),
    ...(undo && redo
      ? [
          { steps: undo },
          { look: 'undone in the tool' },
          ...brokenOff('broken off after a step back in the tool'),
          { steps: redo },
          { look: 'redone in the tool' },
        ]
      : []),
    ...calls(keep),
    { look: 'after' },
    { steps: ['undo'] },
    { look: 'undone' },
    // A drag that came to nothing leaves the steps that can be done again.
    ...(take ? [] : brokenOff('broken off after a step back')),
    { steps: ['redo'] },
    { look: 'redone' },
    ...(take && cancel ? [{ select: selected }, ...calls(take, cancel), { look: 'taken again and cancelled' }] : []),
  ])
  const { before, taken, done: worked, after } = Object.fromEntries(looks)
  const same: [string, State][] = [
    ['cancelled', before],
    ['kept at once', before],
    ['broken off by a second finger', taken],
    ['touched again without a move', worked],
    ['undone in the tool', taken],
    ['broken off after a step back in the tool', taken],
    ['redone in the tool', worked],
    ['undone', before],
    ['broken off after a step back', before],
    ['redone', after],
    ['taken again and cancelled', after],
  ]
  const faults = same.flatMap(([when, was]) =>
    looks.flatMap(([look, is]) => (look === when ? otherwise(when, was, is) : [])),
  )
  const refused = looks.flatMap(([look]) => (look.startsWith('refused') ? [look] : []))
  const choice = (state: State) => state.selected.join()
  const chosen =
    take || choice(after) === things.map(({ id }) => id).join() ? [] : [`selects ${choice(after) || 'nothing'}`]
  const left = after.hand.length ? [`LEFT BEHIND: ${after.hand.join(', ')}`] : []
  const heard = [
    ...told.map(type => `tells ${type}`),
    ...(isShown ? [`shows ${[compact(panel), ...worked.hand].filter(Boolean).join(', ')}`] : []),
  ]
  return readable(
    [...new Set([...refused, ...changes(before, after), ...chosen, ...heard, ...left, ...faults])].join('; '),
  )
}

interface Played {
  looks: [string, State][]
  /** What the app has heard up to the look "after", and what its panel for the tool showed at the look "done". */
  told: string[]
  panel: unknown
}

/** Does all this in the page without a pause, so that it takes no longer than the page needs. */
async function play(where: Where, acts: Act[]): Promise<Played> {
  const { looks, states, ...heard } = await page.evaluate(
    async ({ session, where, acts, stateHere }) => {
      const host = window.openedPlanner
      interface Message {
        event?: string
        eventName?: string
        type?: string
        data?: { type?: string }
        requestID?: number
        success?: boolean
      }
      const { messages } = window as unknown as { messages: Message[] }
      const look = new Function(`return (${stateHere})()`) as () => State
      // What is drawn isn't looked at here, and would take most of the time.
      host.draw = () => {}
      const states = new Map<string, number>()
      const looks: [string, number][] = []
      let told: string[] = []
      let panel: unknown
      const see = (name: string) => {
        if (name === 'done')
          panel = messages.findLast(({ event }) => /^(AddWalls|Apply\w+)Event$/.test(event ?? ''))?.data
        if (name === 'after')
          told = messages.flatMap(({ eventName, type, data }) =>
            eventName === 'createNotification' && type ? [type] : data?.type === 'onTappedAgain' ? [data.type] : [],
          )
        const state = JSON.stringify(look())
        states.set(state, states.get(state) ?? states.size)
        looks.push([name, states.get(state) ?? 0])
      }
      let requestID = 1e6
      const ask = async ([name, ...args]: Call) => {
        window.runAndWait(++requestID, name, ...args)
        for (;;) {
          const answer = messages.find(m => m.requestID === requestID && m.success !== undefined)
          if (answer?.success === false) see(`refused: ${String(answer.data)}`)
          if (answer) return
          await new Promise(resolve => setTimeout(resolve))
        }
      }
      const stepsNow = () => (host.session.tool ?? host.session).undo.length
      let back = 0
      for (const act of acts) {
        if ('call' in act) await ask(act.call)
        if ('begin' in act) {
          messages.length = 0
          host.openLevel('ground')
          const camera = { ...session.camera, mode: where.mode ?? (0 as const) }
          host.set({ ...session, camera, singleRoom: where.room, selection: act.begin })
          host.look = { ...host.look, editing: !where.isReader }
        }
        if ('select' in act) host.select(act.select)
        if ('look' in act) see(act.look)
        if ('steps' in act) {
          const isBack = act.steps[0].startsWith('undo')
          if (isBack) back = stepsNow() - (host.session.tool ? 0 : session.undo.length)
          for (let i = 0; i < back; i++) await ask(act.steps)
        }
        if ('touch' in act) {
          const { thing, at, to, up = 0, adds } = act.touch
          const spot = ([x, y]: readonly [number, number], up = 0) =>
            ({
              x: 0,
              y: -up / 10,
              height: 1500 + up,
              adds,
              floor: { x, y },
              pointer: where.pointer ?? 'touch',
              reach: 170,
              ...(where.mode && { isAmongWalls: true as const }),
            }) as const
          if (thing === 'knob') {
            const element = host['knob']['element']
            element.setPointerCapture = () => {}
            const press = (type: string, x = 0) =>
              element.dispatchEvent(new PointerEvent(`pointer${type}`, { clientX: x }))
            press('down')
            for (const [x] of to ?? []) press('move', x)
            press(act.isBrokenOff ? 'cancel' : 'up')
            continue
          }
          // What lies under a finger is for the views to find.
          host.flat.surfaceAt = () => (thing?.type === 'handle' ? undefined : thing)
          const hit = thing && { thing, at: { x: at[0], y: at[1], z: 0 } }
          if (!to) host.tapped(hit, spot(at))
          else if (host.grabbed(hit, spot(at))) {
            for (const [i, next] of to.entries()) host.dragged(spot(next, (up * (i + 1)) / to.length))
            host.dropped(Boolean(act.isBrokenOff))
          }
        }
      }
      return { looks, states: [...states.keys()], told, panel }
    },
    { session: await untouched(), where, acts, stateHere: String(stateHere) },
  )
  const known = states.map(text => JSON.parse(text) as State)
  return { ...heard, looks: looks.map(([name, i]) => [name, known[i]]) }
}

// ---- The record ----

/**
 * A paragraph on what one use of a tool does to each thing. In other circumstances only what comes out otherwise is told.
 */
export async function paragraph(title: string, uses: Record<string, Use>, others = rooms): Promise<string> {
  const usual = new Map<string, string>()
  for (const [name, use] of Object.entries(uses)) usual.set(name, about(name, await outcomeOf(use, {})))
  const lines = [title, ...alike(usual, Object.keys(uses)).map(line => `  ${line}`)]
  for (const [circumstance, where] of Object.entries(others)) {
    const other = new Map<string, string>()
    for (const [name, use] of Object.entries(uses)) {
      const outcome = about(name, await outcomeOf(use, where))
      if (outcome !== usual.get(name)) other.set(name, outcome)
    }
    if (other.size) lines.push(`  ${circumstance}:`, ...alike(other, Object.keys(uses)).map(line => `    ${line}`))
  }
  return `${lines.join('\n')}\n`
}

/** The thing itself needs no name in its own line. */
function about(name: string, outcome: string): string {
  const [id] = name.split('/')
  const rest = outcome.startsWith(`${id}: `) ? outcome.slice(id.length + 2) : outcome
  return rest.replaceAll(new RegExp(`(?<![\\w–-])${id}(?![\\w–-])`, 'g'), 'it') || 'nothing happens'
}

/** Things with which the same happens are named together, or the few others where they are most of all. */
function alike(outcomes: Map<string, string>, all: string[]): string[] {
  const names = new Map<string, string[]>()
  for (const [name, outcome] of outcomes) names.set(outcome, [...(names.get(outcome) ?? []), name])
  return [...names].map(([outcome, own]) => {
    const rest = all.filter(name => !own.includes(name))
    const isMost = own.length > 3 && rest.length < own.length / 2
    const some = isMost ? ['all', ...(rest.length ? [`but ${rest.join(', ')}`] : [])].join(' ') : own.join(', ')
    return `${some}: ${outcome}`
  })
}

// ---- Where a finger finds things ----

/** Where a finger grasps a thing of the ground floor: by a fifth of its size beside its middle, as few meet that. */
export function placeOf(name: string, beside = 0.2): P {
  const thing = thingOf(name)
  const item = ground.items.find(({ id }) => id === thing.id)
  const corner = ground.corners.find(({ id }) => id === thing.id)
  const opening = ground.openings.find(({ id }) => id === thing.id)
  if (item) return add([item.pos.x, item.pos.y], rotate([item.size.x, item.size.y], item.angle), beside)
  if (corner) return [corner.x, corner.y]
  if (opening) return onWall(opening.wall, opening.at + opening.width * beside)
  return ground.rooms.find(({ id }) => id === thing.id)?.inside ?? onWall(thing.id)
}
/** A place on a wall, so far (mm) from its start, or in its middle; and so far beside its axis. */
export function onWall(id: string, at?: number, beside = 0): P {
  const axis = outlineOf(ground).walls.get(id)?.axis
  if (!axis) throw new Error(`There is no wall ${id}`)
  const t = at === undefined ? 0.5 : at / axis.length
  const [x, y] = pointAt(axis, t)
  const [aside, down] = normal(directionAt(axis, t))
  return [x + aside * beside, y + down * beside]
}
export const by = ([x, y]: P, right: number, down: number): P => [x + right, y + down]
export const names = (things: { id: string }[]) => things.map(({ id }) => id)
/** A use of a tool for each of these things. */
export const onEach = (things: string[], use: (name: string) => Use): Record<string, Use> =>
  Object.fromEntries(things.map(name => [name, use(name)]))
