import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { EventData } from '@/services/planner/protocol'
import type { AppStart } from '@/services/planner/start'

import { authenticatePage, type PageSignIn, reasonOf, renewToken } from './launchApp'

/** The reason when the page has ended, or shown no sign of life. */
export const INTERRUPTED = 'GenerationInterrupted'

export type ProgressEvent = 'GenerateThumbnailProgression' | 'PushIntentProgression'
export interface ProgramWork<Event extends ProgressEvent> {
  event: Event
  platformToken: PageSignIn['platformToken']
  /** The parameters with which the page starts. */
  start: () => AppStart | Promise<AppStart>
  /** From 0 to 1. */
  onProgress: (fraction: number) => void
  onDone: (message: EventData<Event>) => void
  /** Without a reason, the user has been told already. */
  onFail: (reason?: string) => void
}

/** Runs a program of the planner's build without showing it. It ends once: done, failed or given up. */
export class UnseenProgram<Event extends ProgressEvent> {
  private isOver = false

  constructor(
    private readonly bridge: MessageBridge,
    /** A function, as its callbacks may change while it runs. */
    private readonly work: () => ProgramWork<Event>,
  ) {}

  /** Starts the program, and returns what gives it up. */
  follow(): () => void {
    const ends = [
      this.bridge.addMessageListener('AuthenticationAndAppParamsRequired', async (_, answer) => {
        const start = await this.signIn()
        if (start) answer?.(true, start)
      }),
      this.bridge.addMessageListener('TokenExpired', (_, answer) => renewToken(this.work().platformToken, answer)),
      this.bridge.addMessageListener(this.work().event, message => this.hear(message)),
      this.bridge.addLifecycleListener((event, detail) => {
        if (event === 'init') this.progress(0.11)
        else if (event === 'killed') this.fail(INTERRUPTED)
        else if (event === 'error') this.fail(detail?.description ?? INTERRUPTED)
      }),
    ]
    return () => {
      this.end()
      ends.forEach(end => end())
    }
  }

  fail = (reason?: string): void => {
    if (this.end()) this.work().onFail(reason)
  }

  private async signIn(): Promise<AppStart | undefined> {
    const { platformToken, start } = this.work()
    try {
      this.progress(0.22)
      if (!(await authenticatePage({ bridge: this.bridge, platformToken }))) throw new Error('')
      const parameters = await start()
      return this.isOver ? undefined : parameters
    } catch (failure) {
      this.fail(reasonOf(failure))
      return undefined
    }
  }

  private hear(message: EventData<Event>) {
    if ('progression' in message && message.progression) this.progress(message.progression)
    else if ('errorMessage' in message && message.errorMessage) this.fail(message.errorMessage)
    else if ('success' in message && message.success && this.end()) this.work().onDone(message)
  }
  private progress(fraction: number) {
    if (!this.isOver) this.work().onProgress(fraction)
  }

  /** Ends the program, and answers whether it was still running. */
  private end(): boolean {
    const wasOver = this.isOver
    this.isOver = true
    return !wasOver
  }
}
