import type { Planner } from './Planner'
import type {
  Arguments,
  CommandName,
  EventAnswer,
  EventData,
  EventName,
  Events,
  Notifications,
  PageLifecycle,
  QuestionName,
  Result,
} from '../../app/services/planner/protocol'

/** The functions that answer commands, with the arguments and results of the protocol. */
export type Handlers = {
  [Name in CommandName]?: (...args: Arguments<Name>) => Returned<Result<Name>>
}
type Returned<Value> = [Value] extends [void] ? unknown : Value | Promise<Value>
type Handler = (...args: unknown[]) => unknown

/** How a command shall behave in a test instead of doing its work. */
export type Fault = { refuse: unknown } | 'silent'
export type Way = 'command' | 'answer' | 'event' | 'notification' | 'request' | 'reply'

/** What tests put into the page before it starts. Users don't have it. */
interface Watch {
  opened(planner: Planner): void
  passed(way: Way, name: string, data: unknown): void
  faultOf(command: string): Fault | undefined
}

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage(text: string): void }
    /** Set by the app before the page loads. */
    INDEX_JS_URL?: string
    plannerWatch?: Watch
    runAndWait(requestID: number, name: string, ...args: unknown[]): void
    onRequestAnswer(requestID: number, success: boolean, value?: unknown): void
    clearCache(): void
  }
}

const answerWithin = 60_000

/**
 * The page's side of the conversation with the app. Each command is a global function, and can also be awaited:
 * both go through one table.
 */
export class Bridge {
  private readonly handlers = new Map<string, Handler>()
  private readonly requests = new Map<number, (success: boolean, value: unknown) => void>()
  private lastRequest = 0

  constructor() {
    window.runAndWait = (requestID, name, ...args) => void this.answer(requestID, name, args)
    window.onRequestAnswer = (requestID, success, value) => {
      this.log('reply', String(requestID), value)
      this.requests.get(requestID)?.(success, value)
      this.requests.delete(requestID)
    }
  }

  /** Later handlers of a name replace earlier ones. */
  serve(handlers: Handlers) {
    for (const [name, handler] of Object.entries(handlers)) {
      this.handlers.set(name, handler as Handler)
      Object.assign(window, {
        [name]: (...args: unknown[]) =>
          void this.run(name, args).catch(error => {
            this.log('answer', name, messageOf(error))
            // The app doesn't wait for an answer here, and the user would look for the product in vain.
            if (error instanceof ProductMissing) this.notify('createNotification', { type: 'productMissing' })
          }),
      })
    }
  }

  event<Name extends Exclude<EventName, QuestionName | 'default'>>(event: Name, ...[data]: Parameters<Events[Name]>) {
    this.tell(event, data)
  }

  notify<Name extends keyof Notifications>(eventName: Name, fields: Notifications[Name]) {
    this.log('notification', eventName, fields)
    this.post({ eventName, ...fields })
  }

  lifecycle(data: PageLifecycle) {
    this.tell('lifecycle', data)
  }

  /** Asks the app. `within` 0 waits as long as the user takes. */
  request<Name extends QuestionName>(
    event: Name,
    data: EventData<Name>,
    within = answerWithin,
  ): Promise<EventAnswer<Name>> {
    const requestID = ++this.lastRequest
    this.log('request', event, data)
    return new Promise((resolve, reject) => {
      const late = within ? setTimeout(() => reject(new Error(`No answer to ${event}`)), within) : undefined
      this.requests.set(requestID, (success, value) => {
        clearTimeout(late)
        if (success) resolve(value as EventAnswer<Name>)
        // The app knows its own reason again when a command fails with it.
        else reject(new Error(typeof value === 'string' && value ? value : `${event} was refused`))
      })
      this.post({ event, data, requestID })
    })
  }

  private async answer(requestID: number, name: string, args: unknown[]) {
    const fault = window.plannerWatch?.faultOf(name)
    if (fault === 'silent') return this.log('command', name, args)
    try {
      const data = (await this.run(name, args)) ?? null
      this.log('answer', name, data)
      this.post({ requestID, success: true, data })
    } catch (error) {
      this.log('answer', name, messageOf(error))
      this.post({ requestID, success: false, data: messageOf(error) })
    }
  }

  private async run(name: string, args: unknown[]): Promise<unknown> {
    this.log('command', name, args)
    const fault = window.plannerWatch?.faultOf(name)
    if (fault && fault !== 'silent') throw new Refusal(fault.refuse)
    const handler = this.handlers.get(name)
    if (!handler) throw new Error(`Unknown command ${name}`)
    return handler(...args)
  }

  private tell(event: string, data: unknown) {
    this.log('event', event, data)
    this.post({ event, data })
  }

  private post(message: object) {
    window.ReactNativeWebView?.postMessage(JSON.stringify(message))
  }

  private log(way: Way, name: string, data?: unknown) {
    window.plannerWatch?.passed(way, name, data)
  }
}

/** Fails a command with a value that the app knows: "unclosed_room", "NO_LIGHT" … */
export class Refusal extends Error {
  constructor(readonly value: unknown) {
    super(String(value))
  }
}

export class ProductMissing extends Error {
  constructor(ids: string[]) {
    super(`No product ${ids.join()}`)
  }
}

const messageOf = (error: unknown) =>
  error instanceof Refusal ? error.value : error instanceof Error ? error.message : String(error)
