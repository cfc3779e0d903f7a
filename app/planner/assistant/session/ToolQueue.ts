import { makeAutoObservable, observable } from 'mobx'

export const QUEUE_DECLINED = Symbol('tool-queue-declined')

interface Ticket {
  callId: string
  admit: (mayRun: boolean) => void
}

/**
 * Runs the model's calls one at a time, so that two never change the plan at once, and in the order of its answer, as
 * the device hands them over in any order.
 */
export class ToolQueue {
  private waiting: readonly Ticket[] = []
  private running: Ticket | undefined = undefined
  /** Ids of calls that never ran, until the conversation ends. */
  declined: readonly string[] = []
  private isChoosing = false

  /** `order` gives the ids of all calls as the transcript has them at present. */
  constructor(private readonly order: () => readonly string[]) {
    makeAutoObservable<this, 'order' | 'isChoosing' | 'waiting' | 'running'>(
      this,
      {
        order: false,
        isChoosing: false,
        waiting: observable.ref,
        running: observable.ref,
        declined: observable.ref,
        run: false,
      },
      { autoBind: true },
    )
  }

  get queued(): readonly string[] {
    return this.waiting.map(({ callId }) => callId)
  }
  get runningCallId(): string | null {
    return this.running?.callId ?? null
  }
  get hasWaiting(): boolean {
    return this.waiting.length > 0
  }

  async run<Output>(callId: string, work: () => Promise<Output>): Promise<Output | typeof QUEUE_DECLINED> {
    let ticket: Ticket | undefined
    const mayRun = await new Promise<boolean>(admit => this.enter((ticket = { callId, admit })))
    if (!mayRun) return QUEUE_DECLINED
    try {
      return await work()
    } finally {
      this.leave(ticket)
    }
  }

  /** Cancels the calls that wait; the one that runs goes on. */
  cancelWaiting(): void {
    if (!this.hasWaiting) return
    this.declined = [...this.declined, ...this.queued]
    this.turnAway()
  }

  /** For a new conversation. A call that still runs goes on to its end, beside the new ones. */
  reset(): void {
    this.running = undefined
    this.declined = []
    this.turnAway()
  }

  private enter(ticket: Ticket): void {
    this.waiting = [...this.waiting, ticket]
    this.chooseSoon()
  }
  private leave(ticket: Ticket | undefined): void {
    if (this.running === ticket) this.running = undefined
    this.chooseSoon()
  }
  private turnAway(): void {
    const tickets = this.waiting
    this.waiting = []
    for (const { admit } of tickets) admit(false)
  }

  /** Calls of one answer arrive one after the other. A short wait lets all of them be put in order. */
  private chooseSoon(): void {
    if (this.isChoosing || this.running || !this.hasWaiting) return
    this.isChoosing = true
    setTimeout(this.choose, 0)
  }
  private choose(): void {
    this.isChoosing = false
    if (this.running || !this.hasWaiting) return
    const order = this.order()
    const rankOf = ({ callId }: Ticket) => (order.includes(callId) ? order.indexOf(callId) : order.length)
    const next = this.waiting.reduce((first, ticket) => (rankOf(ticket) < rankOf(first) ? ticket : first))
    this.waiting = this.waiting.filter(ticket => ticket !== next)
    this.running = next
    next.admit(true)
  }
}
