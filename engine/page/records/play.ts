import { thingOf } from './home'
import { stateHere, untouched, type State } from './record'
import type { P } from '../../plan/geometry'
import type { Level, Thing } from '../../plan/types'
import { page } from '../testing'

/** Does one thing after the other in the page, as the app and a finger would, and looks at the plan in between. */

export type Call = [name: string, ...args: unknown[]]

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
  /** A second finger comes and zooms. */
  isBrokenOff?: boolean
}

/** How the user works meanwhile. */
export interface Setting {
  level?: string
  /** Only this room is open. */
  room?: string
  mode?: 0 | 1 | 2
  isReader?: true
  pointer?: 'touch' | 'mouse'
  /** They write feet and inches. */
  imperial?: true
  /** Before a command is answered, they tap the floor of the level's second room. */
  isHasty?: true
}

export type Act =
  /** All is as it was at first, with these things selected. */
  | { begin: Thing[] }
  | { select: Thing[] }
  | { call: Call }
  | { touch: Touch }
  /** Takes all steps back that were made since the look "before", or does them again. */
  | { steps: Call }
  | { look: string }

export interface Played {
  looks: Record<string, State>
  refused: string[]
  /** At the look "done": the last answer since the look "taken", and what the app's panel shows. */
  answer: unknown
  panel: { type: string; selection: Record<string, unknown> }
  /** What the app has heard from the look "before" to the look "after". */
  told: string[]
}

/** As the page tells it: with the numbers of levels. */
type Heard = Omit<Played, 'looks'> & { looks: [string, Omit<State, 'levels'> & { levels: number[] }][] }

/** All in one call of the page: each question to it would take longer than what it does. */
export async function play(scenes: { setting: Setting; acts: Act[] }[]): Promise<Played[]> {
  const touched = scenes.flatMap(({ acts }) => acts.flatMap(act => ('touch' in act ? act.touch.on : [])))
  const things = Object.fromEntries(
    touched.flatMap(on =>
      !on || on === 'knob' ? [] : [[on, isHandle(on) ? { type: 'handle', id: on } : thingOf(on)]],
    ),
  ) as Record<string, Thing | { type: 'handle'; id: string }>
  const told = await page.evaluate(
    async ({ session, scenes, things, stateHere }) => {
      interface Message {
        event?: string
        eventName?: string
        type?: string
        undoStackLength?: number
        redoStackLength?: number
        data?: { type?: string; actualRoomCount?: number }
        requestID?: number
        success?: boolean
      }
      const planner = window.openedPlanner
      const { messages } = window as unknown as { messages: Message[] }
      // The bundler of tests can't look into what runs in the page.
      const look = new Function(`return (${stateHere})()`) as () => State
      // Only what the user has before them at first is drawn: all else would take most of the time, and nobody looks.
      const draw = planner.draw.bind(planner)
      planner.draw = () => {}
      let drawn = ''
      const products = session.doc.levels.flatMap(({ items, openings }) => [...items, ...openings])
      await planner.catalog.load(products.map(({ product }) => product.dbId))

      const touch = (
        { on, at, to, up = 0, adds, isBrokenOff = false }: Touch,
        { pointer = 'touch', mode }: Setting,
      ) => {
        if (on === 'knob') {
          const element = planner['knob']['element']
          element.setPointerCapture = () => {}
          const press = (type: string, x = 0) =>
            element.dispatchEvent(new PointerEvent(`pointer${type}`, { clientX: x }))
          press('down')
          for (const [x] of to ?? []) press('move', x)
          press(isBrokenOff ? 'cancel' : 'up')
          return
        }
        const spot = ([x, y]: P, up = 0) => ({
          x: 0,
          y: -up / 10,
          height: 1500 + up,
          adds,
          floor: { x, y },
          pointer,
          reach: 170,
          ...(mode === 2 && { isAmongWalls: true as const }),
        })
        const thing = on ? things[on] : undefined
        // What lies under a finger is for the views to find.
        planner.flat.surfaceAt = () => (thing?.type === 'handle' ? undefined : thing)
        const hit = thing && { thing, at: { x: at[0], y: at[1], z: 0 } }
        // From aside, the floor under a finger lies behind what it touches.
        const behind = mode === 1 ? { floor: { x: at[0], y: at[1] - 1500 } } : {}
        if (!to) planner.tapped(hit, { ...spot(at), ...behind })
        else if (planner.grabbed(hit, spot(at))) {
          for (const [i, next] of to.entries()) planner.dragged(spot(next, (up * (i + 1)) / to.length))
          planner.dropped(isBrokenOff)
        }
      }

      // Most looks see levels that were seen before: each is told once.
      const seen = new Map<Level, number>()
      const numberOf = (level: Level) => {
        const number = seen.get(level) ?? seen.size
        seen.set(level, number)
        return number
      }
      /** What the app knows of steps that can be taken back or done again, of levels and of rooms. */
      let stepsTold = [0, 0]
      let levelsTold = planner.levelEntries()
      let roomsTold: number | undefined
      const hear = () => {
        const told = messages.findLast(({ eventName }) => eventName === 'undoRedoStateChanged')
        if (told) stepsTold = [told.undoStackLength ?? 0, told.redoStackLength ?? 0]
        for (const { event, data } of messages) {
          // The answer to a command for levels tells them, too.
          if (Array.isArray(data) && data.some(entry => 'levelNumber' in entry)) levelsTold = data
          if (event === 'UpdateLevelEditor') roomsTold = data?.actualRoomCount ?? roomsTold
        }
      }
      let requestID = 1e6
      const playOne = async ({ setting, acts }: (typeof scenes)[number]): Promise<Heard> => {
        const looks: Heard['looks'] = []
        const refused: string[] = []
        let [reply, answer, panel]: unknown[] = []
        let told: string[] = []
        let [heardBefore, stepsBefore, back] = [0, 0, 0]
        const ask = async ([name, ...args]: Call) => {
          window.runAndWait(++requestID, name, ...args)
          const { selection } = planner.session
          const tapped = planner.level.rooms.slice(1, 2).map(({ id }): Thing => ({ type: 'floor', id }))
          if (setting.isHasty) planner.select(tapped)
          for (;;) {
            const message = messages.findLast(m => m.requestID === requestID && m.success !== undefined)
            if (message) {
              // Only what the command selects is told.
              if (planner.session.selection === tapped) planner.select(selection)
              reply = message.success ? message.data : null
              if (!message.success) refused.push(String(message.data))
              return
            }
            await scheduler.postTask(() => {}, { priority: 'background' })
          }
        }
        const see = (name: string) => {
          if (name === 'before') {
            heardBefore = messages.length
            stepsBefore = planner.session.undo.length
          }
          if (name === 'taken') reply = null
          if (name === 'done') {
            answer = reply
            const last = messages.findLast(
              ({ event, data }) =>
                /^(selection|AddWallsEvent|Apply\w+Event)$/.test(event ?? '') &&
                data?.type !== 'onSelectionToolbarUpdate',
            )?.data
            panel = last?.type === 'onSelectionCleared' ? undefined : last
          }
          if (name === 'after') {
            told = messages.slice(heardBefore).flatMap(({ event, eventName, type, data }) => {
              if (event === 'RoomCreated' || event === 'material_orientation') return event
              if (eventName === 'createNotification' && type) return type
              return data?.type === 'onTappedAgain' ? data.type : []
            })
            hear()
            const { undo, redo, singleRoom } = planner.session
            if (String(stepsTold) !== String([undo.length, redo.length])) told.push('AN OLD NUMBER OF STEPS')
            if (JSON.stringify(levelsTold) !== JSON.stringify(planner.levelEntries())) told.push('OLD LEVELS')
            const rooms = singleRoom ? 1 : planner.level.rooms.filter(({ type }) => type < 30).length
            if (roomsTold !== undefined && roomsTold !== rooms) told.push('AN OLD NUMBER OF ROOMS')
          }
          const { levels, ...state } = look()
          looks.push([name, { ...state, levels: levels.map(numberOf) }])
        }
        for (const act of acts) {
          if ('begin' in act) {
            const { level = 'ground', room, mode = 0, isReader, imperial = false } = setting
            planner.tool.leave?.()
            planner.putDown()
            planner.look = { ...planner.look, imperial, editing: !isReader }
            hear()
            messages.length = 0
            const camera = { ...session.camera, mode }
            planner.set({ ...session, camera, currentLevel: level, singleRoom: room, selection: act.begin })
            levelsTold = planner.levelEntries()
            // What is new goes where the user looks.
            if (drawn !== level + room) draw()
            drawn = level + room
            planner.reframe()
          }
          if ('select' in act) planner.select(act.select)
          if ('call' in act) await ask(act.call)
          if ('touch' in act) touch(act.touch, setting)
          if ('steps' in act) {
            const { tool, undo } = planner.session
            if (act.steps[0].startsWith('undo')) back = tool ? tool.undo.length : undo.length - stepsBefore
            for (let i = 0; i < back; i++) await ask(act.steps)
          }
          if ('look' in act) see(act.look)
        }
        return { looks, refused, answer: answer ?? null, panel: panel as Played['panel'], told }
      }
      const played: Heard[] = []
      for (const scene of scenes) played.push(await playOne(scene))
      planner.draw = draw
      return JSON.stringify([played, [...seen.keys()]])
    },
    { session: await untouched(), scenes, things, stateHere: String(stateHere) },
  )
  const [played, seen] = JSON.parse(told) as [Heard[], Level[]]
  return played.map(({ looks, ...heard }) => ({
    ...heard,
    looks: Object.fromEntries(
      looks.map(([name, { levels, ...state }]) => [name, { ...state, levels: levels.map(i => seen[i]) }]),
    ),
  }))
}

const isHandle = (on: string) => /^(turn|\d)$/.test(on)
