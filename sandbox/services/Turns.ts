import { refuse } from './answers'

/**
 * Heavy work for many people: only some of it is done at a time, and everybody's next piece comes before anybody's one
 * after that.
 */
export class Turns {
  private readonly waiting = new Map<unknown, (() => void)[]>()

  /** Of one person only `mostWaiting` pieces wait; more are refused. */
  constructor(
    private free: number,
    private readonly mostWaiting = Infinity,
  ) {}

  async take<Result>(who: unknown, work: () => Promise<Result>): Promise<Result> {
    if (this.free) this.free--
    else {
      const own = this.waiting.get(who) ?? []
      if (own.length >= this.mostWaiting) refuse(429)
      await new Promise<void>(begin => this.waiting.set(who, [...own, begin]))
    }
    try {
      return await work()
    } finally {
      this.next()
    }
  }

  private next() {
    const [first] = this.waiting
    if (!first) {
      this.free++
      return
    }
    const [who, [begin, ...others]] = first
    // Whoever has had a turn goes to the end.
    this.waiting.delete(who)
    if (others.length) this.waiting.set(who, others)
    begin()
  }
}
