/*
 * Plays the page's side of a `MessageBridge`: scripts that the bridge runs are collected in
 * `scripts`, and `say` hands it messages as JSON text. Fake timers let timeouts and minutes of
 * silence pass at once. Each test gets a new bridge, so request numbers and timeouts start afresh.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { MessageBridge } from './MessageBridge'

let scripts: string[]
let bridge: MessageBridge
const say = (message: object) => bridge.onMessage(JSON.stringify(message))
beforeEach(() => {
  vi.useFakeTimers()
  scripts = []
  const idle = () => {}
  bridge = new MessageBridge(
    () => ({
      run: script => scripts.push(script),
      focus: idle,
      reload: idle,
      goBack: idle,
      stop: idle,
      clearMemory: idle,
    }),
    () => 'too late',
  )
})
afterEach(() => vi.useRealTimers())

test('arguments arrive as they are, and no text can become script', () => {
  bridge.run('addProducts', ['12'], false, 'product_sheet')
  // Undefined arguments between others must keep their places, or the last `true` would arrive as
  // another parameter. They are written as `undefined`, while a real null, as in the next call,
  // stays `null`.
  bridge.run('enableBayManip', true, 'id', undefined, undefined, undefined, true)
  bridge.run('changeMaterialTransformation', 0.5, null, 0)
  void bridge.runAndWait('getFloors')
  // The quotes in the text are escaped, so it stays one string literal; `String.raw` below keeps
  // those backslashes readable.
  bridge.run('refuseRoomIntent', '"); steal("')
  expect(scripts).toEqual([
    'window.addProducts(["12"], false, "product_sheet")',
    'window.enableBayManip(true, "id", undefined, undefined, undefined, true)',
    'window.changeMaterialTransformation(0.5, null, 0)',
    'window.runAndWait(1, "getFloors")',
    String.raw`window.refuseRoomIntent("\"); steal(\"")`,
  ])
})

test('each awaited command gets its own answer, whatever the order; a silent page fails it after its time', async () => {
  // The commands get the request numbers 1, 2 and 3 in this order. Catching at once turns a
  // failure into a value that can be compared, and leaves no rejection unhandled.
  const [first, second, silent] = (['getFloors', 'save', 'backup'] as const).map(name =>
    bridge.runAndWait(name).catch(error => ({ failed: error })),
  )
  say({ requestID: 2, success: false, data: 'unclosed_room' })
  // Without `success` this is no answer: request 1 goes on waiting and takes its result from the
  // next message.
  say({ requestID: 1 })
  say({ requestID: 1, success: true, data: [1] })
  expect(await Promise.all([first, second])).toEqual([[1], { failed: 'unclosed_room' }])
  vi.advanceTimersByTime(15_000)
  expect(await silent).toEqual({ failed: 'too late' })

  // The longest raise counts. Ending the shorter one, even twice, must leave 1,200,000 in force;
  // only when both have ended does the usual 15,000 return.
  const endSave = bridge.raiseTimeout(30_000)
  const endUpload = bridge.raiseTimeout(1_200_000)
  endSave()
  endSave()
  expect(bridge.runAndWaitTimeoutInMs).toBe(1_200_000)
  endUpload()
  expect(bridge.runAndWaitTimeoutInMs).toBe(15_000)
})

test('every request of the page is answered: by its listener, or with a failure', async () => {
  bridge.addMessageListener('ShouldOpenBackup', (_, answer) => answer?.(true, { shouldOpenBackup: true }))
  // Returning without an answer fails the request with a text that names the event and gives its
  // data back, whereas a listener that throws yields an empty record.
  bridge.addMessageListener('ShouldRevertBackup', () => {})
  bridge.addMessageListener('TokenExpired', () => {
    throw new Error('no')
  })
  const end = bridge.addMessageListener('AppError', () => {})
  bridge.addMessageListener('AppError', () => {})
  // The index serves as request number, so the first request is number 0, which must be answered
  // like the others.
  for (const [requestID, event] of ['ShouldOpenBackup', 'ShouldRevertBackup', 'TokenExpired', 'AppError'].entries())
    say({ event, requestID, data: 7 })
  await vi.runAllTimersAsync()
  // Sorted by request number, as the order in which the answers arrive doesn't matter here.
  const answers = scripts.toSorted()
  expect(answers[0]).toBe('window.onRequestAnswer(0, true, {"shouldOpenBackup":true})')
  expect(answers[1]).toMatch(/^window\.onRequestAnswer\(1, false, \{"error":".*ShouldRevertBackup.*","data":7\}\)$/)
  expect(answers.slice(2)).toEqual(['window.onRequestAnswer(2, false, {})', 'window.onRequestAnswer(3, false, {})'])
  end()
  say({ event: 'AppError', requestID: 4 })
  await vi.runAllTimersAsync()
  expect(scripts.at(-1)).toContain('gave no answer')
})

test('the lifecycle reaches its listeners; a page that fails says why', () => {
  say({ event: 'lifecycle', data: 'init' })
  // An `init` that came before there was a lifecycle listener doesn't count.
  expect(bridge.isInit()).toBe(false)
  const heard: unknown[] = []
  bridge.addLifecycleListener((...event) => heard.push(event))
  say({ event: 'lifecycle', data: 'init' })
  say({ event: 'lifecycle', data: { errorMessage: 'Project does not exist' } })
  expect(heard).toEqual([
    ['init', undefined],
    ['error', { description: 'Project does not exist' }],
  ])
  expect(bridge.isInit()).toBe(true)
  bridge.addMessageListener('default', message => heard.push(message))
  // With `eventName` in place of `event`, the whole message goes to the `default` listener.
  say({ eventName: 'changeViewMode', viewMode: 1 })
  expect(heard.at(-1)).toEqual({ eventName: 'changeViewMode', viewMode: 1 })
})

test('a page that goes silent while it starts has ended; one that waits for the user, or is ready, has not', async () => {
  const MINUTE = 60_000
  const told: string[] = []
  bridge.addLifecycleListener(event => told.push(event))
  // Replaced once the listener below runs; until it is called, the page's request stays open, as
  // if the user were still deciding.
  let answerUser = () => {}
  bridge.addMessageListener('ShouldOpenBackup', async (_, answer) => {
    await new Promise<void>(resolve => (answerUser = resolve))
    answer?.(true, { shouldOpenBackup: true })
  })
  const silence = (ms: number) => vi.advanceTimersByTimeAsync(ms)

  bridge.expectPage()
  await silence(0.8 * MINUTE)
  say({ event: 'lifecycle', data: 'init' })
  await silence(0.8 * MINUTE)
  say({ event: 'ShouldOpenBackup', requestID: 1 })
  // Five minutes pass without harm while the request is open. Once it is answered, two silent
  // minutes are enough for `killed`.
  await silence(5 * MINUTE)
  expect(told).toEqual(['init'])
  answerUser()
  await silence(2 * MINUTE)
  expect(told).toEqual(['init', 'killed'])

  // After a reload, `loadingCompleted` ends the watch, so the same five minutes add no second
  // `killed`.
  bridge.reload()
  say({ event: 'lifecycle', data: 'loadingCompleted' })
  await silence(5 * MINUTE)
  expect(told).toEqual(['init', 'killed', 'loadingCompleted'])
})
