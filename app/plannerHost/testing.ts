/*
 * Opens the planner's real services over a real bridge, with an imitation page that records what
 * it is told. Commands run as scripts against a `window` made here, and answers return through
 * `bridge.onMessage` as JSON, so both directions of the bridge are exercised. Calls to the app,
 * such as banners and navigation, land in lists that the test reads afterwards. `done` keeps page
 * and app calls together in their order. The end of the module answers the app's questions in the
 * user's place.
 */
import { type BannerMessage } from '@/components/banners/MessageHelper'
import { MessageBridge } from '@/plannerHost/page/MessageBridge'
import { answer, onQuestion, type Question } from '@/platform/alert'

import { createPlannerServices } from './PlannerServices'
import type { PlannerInputs } from './plannerInputs'

/** A page that takes every command and answers as the test says. */
export function openPlanner(inputs: PlannerInputs, answers: Record<string, (...args: unknown[]) => unknown> = {}) {
  // Commands that wait for an answer are listed by name alone, the others with their arguments as
  // JSON: `undo []`.
  const commands: string[] = []
  /** All that the planner does to the page and to the app around it, with what it says. */
  const done: unknown[][] = []
  const banners: BannerMessage[] = []
  const events: object[] = []
  const exits: unknown[] = []
  const scans: string[] = []
  const routes: string[] = []
  const say = (message: object) => bridge.onMessage(JSON.stringify(message))
  const page = {
    runAndWait: async (requestID: number, name: string, ...args: unknown[]) => {
      commands.push(name)
      // Read with each command, since the limit can be changed for a single one. Only a longer
      // wait than usual is noted in `done`.
      const patience = bridge.runAndWaitTimeoutInMs
      done.push([name, ...args, ...(patience > usualPatience ? [`for up to ${patience / 1000} s`] : [])])
      try {
        // A command without a prepared answer, or whose answer is null or undefined, succeeds with
        // `true`.
        say({ requestID, success: true, data: (await answers[name]?.(...args)) ?? true })
      } catch (failure) {
        // A test makes a command fail by throwing in its answer. The value passes through JSON,
        // where an `Error` becomes an empty object, so plain values arrive better.
        say({ requestID, success: false, data: failure })
      }
    },
  }
  // Any name except `runAndWait` yields a function that records its call, so new commands need no
  // entry here.
  const window = new Proxy(page, {
    get: (known, name: string) =>
      known[name as 'runAndWait'] ??
      ((...args: unknown[]) => {
        commands.push(`${name} ${JSON.stringify(args)}`)
        done.push([name, ...args])
      }),
  })
  const idle = () => {}
  const bridge = new MessageBridge(
    () => ({
      // The parameter `window` hides the global one, so the script reaches the recording object.
      run: script => void Function('window', script)(window),
      reload: () => {
        commands.push('reload')
        done.push(['reload'])
      },
      focus: idle,
      goBack: idle,
      stop: idle,
      clearMemory: idle,
    }),
    () => 'late',
  )
  // Taken before the services exist, so that it holds the bridge's initial limit.
  const usualPatience = bridge.runAndWaitTimeoutInMs
  const value = { get: () => 0 } as never
  // The test's inputs come last and win over these defaults. An explicit `projectID: undefined`
  // therefore gives a plan without a project.
  const services = createPlannerServices(
    { mode: 'edit', readonly: false, projectID: 12, ...inputs },
    {
      bridge,
      translateY: value,
      loader: { current: null },
      getServerURL: path => path,
      banner: message => {
        banners.push(message)
        done.push(['banner', message.title, message.message])
      },
      sendEvent: (name, data) => events.push({ name, ...data }),
      platformToken: async () => 'token',
      scanDone: path => scans.push(path),
      start: () => ({ userId: '1', isAuthenticated: true, isImperial: false, isDark: false, useAutoInsert: false }),
      navigation: {
        backToPlanner: () => void done.push(['backToPlanner']),
        backToPlannerOffline: () => void done.push(['backToPlannerOffline']),
        goTo: route => {
          routes.push(route)
          done.push(['goTo', route])
        },
        exit: id => {
          exits.push(id)
          done.push(['exit', id])
        },
        restartPlannerWithParams: idle,
        pushOverPlanner: idle,
      },
    },
  )
  const close = services.open()
  const lifecycle = (...events: string[]) => events.forEach(data => say({ event: 'lifecycle', data }))
  const steps = (filterUndoLength: number) =>
    say({ eventName: 'undoRedoStateChanged', undoStackLength: filterUndoLength, redoStackLength: 0, filterUndoLength })
  return {
    services,
    close,
    state: services.plannerState,
    commands,
    done,
    banners,
    events,
    exits,
    scans,
    routes,
    say,
    lifecycle,
    steps,
  }
}

/** What the user is being asked. */
export let questions: Question[] = []
// The list is replaced with each change. Importers see the new one, as an exported `let` is a live
// binding.
onQuestion(asked => {
  questions = asked
})
/**
 * A timer fires after the promise callbacks that are already queued, so chains that wait on
 * nothing slower have finished by then.
 */
export const settled = () => new Promise(resolve => setTimeout(resolve))
/** Answers the last question. */
export const choose = (text: string) => {
  const question = questions.at(-1)
  const choice = question?.choices.find(other => other.text === text)
  // Fails the test at once when the expected question or button isn't there.
  if (!question || !choice) throw new Error(`Nobody asks: ${text}`)
  answer(question, choice)
}
