import { makeAutoObservable, observable } from 'mobx'

import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'

export interface Rectangle {
  x: number
  y: number
  width: number
  height: number
}

/** How the assistant's panel stands over the planner. */
export class AssistantVisit {
  isVisible = false
  wasOpened = false
  /** What the panel grows out of, in the window. */
  origin: Rectangle | null = null
  /** An answer came to its end while the panel was hidden. */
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
  /** An answer is complete. */
  replied(): void {
    if (!this.isVisible) this.hasUnseenReply = true
  }
}
export const assistantVisitOf = keptWithPlanner(() => new AssistantVisit())
