import { Refusal } from './Bridge'
import { StatusError } from './Platform'

/** Where versions of one thing go to. A state names what the server has. */
export interface Destination<State, Answer> {
  /** Replaces what the server has, if that is still in this state. */
  put: (state: State | undefined) => Promise<Answer>
  /** What the server has now. */
  latest: () => Promise<{ version: string; state: State }>
}

/**
 * Sends versions of something that others may replace, too. Only what this page itself has stored may be replaced
 * without asking the user: anything else is somebody's work.
 */
export class Delivery<State> {
  /** Versions that were sent without an answer: the server may have stored them all the same. */
  readonly unanswered = new Set<string>()
  /** The state that the user was asked about: keeping their version replaces no later one. */
  asked?: State
  private sent = 0

  /** `state` is the one that the version was made from, or that the user wants to replace. */
  async send<Answer>(
    version: string,
    state: State | undefined,
    { put, latest }: Destination<State, Answer>,
  ): Promise<Answer> {
    const turn = ++this.sent
    this.unanswered.add(version)
    const answer = await put(state).catch(async (error: unknown) => {
      if (!(error instanceof StatusError && error.status === 409 && turn === this.sent)) throw error
      const stored = await latest()
      if (!this.unanswered.has(stored.version)) {
        this.unanswered.delete(version)
        this.asked = stored.state
        throw new Refusal('changed_elsewhere')
      }
      return put(stored.state)
    })
    // A later version that is on its way may meet this one there.
    if (turn === this.sent) this.unanswered.clear()
    return answer
  }
}
