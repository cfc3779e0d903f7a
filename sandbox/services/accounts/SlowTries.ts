const pause = 5000
const mostWaiting = 1000

/**
 * Passwords that are tried after too many wrong ones: one is looked at every few seconds, that of the latest sign-in page
 * first. So nobody waits for a stranger who has begun before, however many they send.
 */
export class SlowTries {
  private readonly waiting: { opened: number; answer: (isTurn: boolean) => void }[] = []

  /**
   * Waits until it is the turn of a page that was opened at this time; answers false if that won't come, since too many
   * others were opened later.
   */
  turn = (opened: number) =>
    new Promise<boolean>(answer => {
      if (this.waiting.push({ opened, answer }) === 1) this.start()
      this.waiting.sort((a, b) => a.opened - b.opened)
      if (this.waiting.length > mostWaiting) this.waiting.shift()?.answer(false)
    })

  private start() {
    setTimeout(() => {
      this.waiting.pop()?.answer(true)
      if (this.waiting.length) this.start()
    }, pause).unref()
  }
}
