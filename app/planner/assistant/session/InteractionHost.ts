import { makeAutoObservable, observable } from 'mobx'

import type { Cancellation, Interaction, InteractionHandle, InteractionResult } from './Interaction'

const cancelled = (reason: string): Cancellation => ({ cancelled: true, reason })
const byUser = cancelled('user_cancelled')

/** The cards on which tools wait for the user. */
export class InteractionHost {
  /** In the order in which they began. Answered ones stay, as their cards still show them. */
  interactions: readonly Interaction[] = []
  private readonly pending = new Map<string, (result: InteractionResult<unknown>) => void>()
  private begun = 0

  /**
   * `isStopped` tells whether the user has stopped a call: its tool may only notice when it asks something on its card.
   */
  constructor(private readonly isStopped: (toolCallId: string) => boolean) {
    makeAutoObservable<this, 'isStopped' | 'pending' | 'begun'>(
      this,
      { isStopped: false, pending: false, begun: false, interactions: observable.ref },
      { autoBind: true },
    )
  }

  /** Whether a card waits for the user. */
  get isWaiting(): boolean {
    return this.interactions.some(({ lifecycle }) => lifecycle === 'active')
  }

  beginInteraction(toolCallId: string, data: unknown): InteractionHandle {
    const id = `interaction-${++this.begun}`
    const settled = new Promise<InteractionResult<unknown>>(settle => this.pending.set(id, settle))
    if (this.isStopped(toolCallId)) this.settle(id, byUser)
    else this.interactions = [...this.interactions, { id, toolCallId, lifecycle: 'active', data }]
    return {
      id,
      settled,
      update: changed => this.update(id, changed),
      cancel: reason => this.cancel(id, reason),
      resolve: result => this.resolveInteraction(id, result),
    }
  }

  /** Only the first answer counts. */
  resolveInteraction(id: string, result: InteractionResult<unknown>): void {
    this.interactions = this.interactions.map(interaction =>
      interaction.id === id ? { ...interaction, lifecycle: 'resolved', result } : interaction,
    )
    this.settle(id, result)
  }

  /** Refuses all cards that wait, which then say so. Answers whether there were any. */
  declinePending(): boolean {
    const ids = [...this.pending.keys()]
    for (const id of ids) this.resolveInteraction(id, byUser)
    return ids.length > 0
  }

  /** As `declinePending`, but the cards disappear. */
  cancelPending(): void {
    for (const id of [...this.pending.keys()]) this.cancel(id)
  }

  reset(): void {
    this.cancelPending()
    this.interactions = []
  }

  private update(id: string, data: unknown): void {
    this.interactions = this.interactions.map(interaction =>
      interaction.id === id && interaction.lifecycle === 'active' ? { ...interaction, data } : interaction,
    )
  }
  private cancel(id: string, reason = byUser.reason): void {
    // A card that the user has refused keeps saying so, whatever its tool finds out afterwards.
    if (!this.pending.has(id)) return
    this.interactions = this.interactions.filter(interaction => interaction.id !== id)
    this.settle(id, cancelled(reason))
  }
  private settle(id: string, result: InteractionResult<unknown>): void {
    const settle = this.pending.get(id)
    this.pending.delete(id)
    settle?.(result)
  }
}
