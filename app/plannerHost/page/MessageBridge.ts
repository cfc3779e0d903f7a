import type { WebPageHandle } from '@/platform/WebPage'
import { Silence } from '@/platform/patience'
import { Logger } from '@/services/Logger'
import type {
  Arguments,
  CommandName,
  EventAnswer,
  EventData,
  EventName,
  PageLifecycle,
  Result,
} from '@/services/planner/protocol'

export type LifecycleEvent = Extract<PageLifecycle, string> | 'killed' | 'error'
export type LifecycleListener = (event: LifecycleEvent, detail?: { description?: string }) => void
/** With this, the app answers a question of the page. */
export interface Answer<Value> {
  (success: true, value: Value): void
  (success: false, reason?: unknown): void
}
/** `answer` is there only when the page waits for one. */
export type MessageListener<Name extends EventName> = (
  data: EventData<Name>,
  answer?: Answer<EventAnswer<Name>>,
) => unknown
type AnyListener = (data: unknown, answer?: (success: boolean, value?: unknown) => void) => unknown

/** Every field is optional: the page sends events, requests, answers and notifications over one channel. */
interface PageMessage {
  event?: string
  data?: unknown
  requestID?: number
  success?: boolean
  eventName?: string
}

const USUAL_TIMEOUT_MS = 15_000
/** A page that is loading, or works unseen, counts as ended after this silence (ms). */
const SILENCE_MS = 60_000

/**
 * The conversation with one page of the planner's build: commands go out as script, answers and events come in as
 * messages. It lives as long as the screen that shows the page.
 */
export class MessageBridge {
  private isPageInit = false
  private requests = 0
  private lifecycle: LifecycleListener[] = []
  private readonly listeners = new Map<string, AnyListener[]>()
  private readonly pending = new Map<number, (success: boolean, data: unknown) => void>()
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()
  private raised: number[] = []
  private silence: Silence | undefined
  /** The number of the page's questions that the app or its user hasn't answered yet. */
  private openQuestions = 0

  /** `timeoutText`: the error of an awaited command that the page doesn't answer. */
  constructor(
    private readonly page: () => WebPageHandle | null,
    private readonly timeoutText: () => string,
  ) {}

  /** Whether the page's script has ever run. It stays true after a reload. */
  isInit = (): boolean => this.isPageInit

  /** Sends a command that needs no result. */
  run = <Name extends CommandName>(name: Name, ...args: Arguments<Name>): void =>
    this.inject(`window.${name}(${textOf(args)})`)

  /** Sends a command and waits for the page's answer. Throws the page's own value, or a text after the time-out. */
  runAndWait = <Name extends CommandName>(name: Name, ...args: Arguments<Name>): Promise<Result<Name>> => {
    const id = ++this.requests
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => this.settle(id, false, this.timeoutText()), this.runAndWaitTimeoutInMs)
      this.timers.add(timer)
      this.pending.set(id, (success, data) => {
        clearTimeout(timer)
        this.timers.delete(timer)
        if (success) resolve(data as Result<Name>)
        else reject(data)
      })
      this.inject(`window.runAndWait(${textOf([id, name, ...args])})`)
    })
  }

  /** The present time-out of awaited commands. */
  get runAndWaitTimeoutInMs(): number {
    return Math.max(USUAL_TIMEOUT_MS, ...this.raised)
  }

  /** Gives all awaited commands more time, until the returned function is called. */
  raiseTimeout = (ms: number): (() => void) => {
    this.raised.push(ms)
    let isOver = false
    return () => {
      if (!isOver) this.raised.splice(this.raised.indexOf(ms), 1)
      isOver = true
    }
  }

  reload = (): void => {
    this.page()?.reload()
    this.expectPage()
  }

  /** Watches the page until its "loadingCompleted": if it is silent for too long, it counts as ended. */
  expectPage = (): void => {
    this.silence?.end()
    this.silence = new Silence(() => {
      if (this.openQuestions) this.expectPage()
      else this.tellLifecycle('killed')
    }, SILENCE_MS)
  }

  addLifecycleListener = (listener: LifecycleListener): (() => void) => {
    this.lifecycle.push(listener)
    return () => {
      this.lifecycle = this.lifecycle.filter(other => other !== listener)
    }
  }

  /** The event "default" is for the page's notifications. */
  addMessageListener = <Name extends EventName>(event: Name, listener: MessageListener<Name>): (() => void) => {
    const own = listener as AnyListener
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), own])
    return () => {
      const left = [...(this.listeners.get(event) ?? [])]
      const place = left.indexOf(own)
      if (place >= 0) left.splice(place, 1)
      if (left.length) this.listeners.set(event, left)
      else this.listeners.delete(event)
    }
  }

  /** Reports what happens to the page from outside: its process has ended, or its files could not be loaded. */
  tellLifecycle = (event: LifecycleEvent, detail?: { description?: string }): void => {
    if (event === 'loadingCompleted' || event === 'killed' || event === 'error') this.silence?.end()
    this.lifecycle.forEach(listener => listener(event, detail))
    // A new page doesn't know the commands that the former one was sent.
    if (event === 'killed' || event === 'init')
      for (const id of [...this.pending.keys()]) this.settle(id, false, this.timeoutText())
  }

  onMessage = (text: string): void => {
    this.silence?.heard()
    try {
      const message = JSON.parse(text) as PageMessage
      Logger.devLog('onMessage', message)
      this.receive(message)
    } catch (error) {
      Logger.captureException('WebViewMessageManager', error)
    }
  }

  /** The screen has closed: commands that wait for an answer are dropped. */
  close(): void {
    this.silence?.end()
    this.timers.forEach(clearTimeout)
    this.timers.clear()
    this.pending.clear()
  }

  private receive(message: PageMessage) {
    const { event, data, requestID, success, eventName } = message
    if (event !== undefined && this.listeners.has(event)) return void this.dispatch(event, data, requestID)
    if (requestID !== undefined && success !== undefined && this.pending.has(requestID))
      return this.settle(requestID, success, data)
    if (event === 'lifecycle' && this.lifecycle.length) return this.hearLifecycle(data)
    if (eventName !== undefined) this.listeners.get('default')?.forEach(listener => listener(message))
    else Logger.devLog('WebViewMessageManager :: wrong implementation', message)
  }

  private hearLifecycle(data: unknown) {
    if (typeof data === 'string') {
      if (data === 'init') this.isPageInit = true
      this.tellLifecycle(data as LifecycleEvent)
    } else if (typeof data === 'object' && data !== null) {
      this.tellLifecycle('error', { description: 'errorMessage' in data ? String(data.errorMessage) : undefined })
    }
  }

  private settle(requestID: number, success: boolean, data: unknown) {
    this.pending.get(requestID)?.(success, data)
    this.pending.delete(requestID)
  }

  private async dispatch(event: string, data: unknown, requestID: number | undefined) {
    const listeners = this.listeners.get(event) ?? []
    let isAnswered = requestID === undefined
    const answer = (success: boolean, value?: unknown) => {
      isAnswered = true
      this.inject(`window.onRequestAnswer(${textOf([requestID, success, value])})`)
    }
    const [only, ...others] = listeners
    if (!only) return
    if (others.length) {
      // With several listeners, it would be unclear whose answer counts.
      if (!isAnswered) return answer(false, {})
      return listeners.forEach(listener => void attempt(() => listener(data)))
    }
    this.openQuestions++
    const failure = await attempt(() => only(data, requestID === undefined ? undefined : answer))
    this.openQuestions--
    this.silence?.heard()
    if (isAnswered) return
    answer(
      false,
      failure
        ? failure.error
        : { error: `The app's handler of ${event} gave no answer: it must call the answer function`, data },
    )
  }

  private inject(script: string) {
    const page = this.page()
    page?.focus()
    page?.run(script)
  }
}

async function attempt(work: () => unknown): Promise<{ error: unknown } | undefined> {
  try {
    await work()
    return undefined
  } catch (error) {
    return { error }
  }
}

/** Arguments are sent as JSON, so that no text can become part of the script. */
const textOf = (args: unknown[]) =>
  args.map(value => (typeof value === 'number' ? String(value) : (JSON.stringify(value) ?? 'undefined'))).join(', ')
