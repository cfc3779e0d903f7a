import { makeAutoObservable, observable } from 'mobx'

import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'

export interface Rectangle {
  x: number
  y: number
  width: number
  height: number
}

/** The state of the assistant's panel over the planner. */
export class AssistantVisit {
  isVisible = false
  wasOpened = false
  /** The place in the window out of which the panel grows. */
  origin: Rectangle | null = null
  /** An answer was completed while the panel was hidden. */
  hasUnseenReply = false
  openedWithUnseenReply = false

  constructor() {
    makeAutoObservable(this, { origin: observable.ref }, { autoBind: true })
  }

  open(origin: Rectangle | null): void {
    this.openedWithUnseenReply = this.hasUnseenReply
    this.origin = origin
    this.hasUnseenReply = false
    this.isVisible = true
    this.wasOpened = true
  }
  hide(): void {
    this.isVisible = false
  }
  /** Called when an answer is complete. */
  replied(): void {
    if (!this.isVisible) this.hasUnseenReply = true
  }
}
export const assistantVisitOf = keptWithPlanner(() => new AssistantVisit())
