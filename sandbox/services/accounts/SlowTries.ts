const pause = 5000
const mostWaiting = 1000

/**
 * Passwords that are tried after too many wrong ones: one is looked at every few seconds, the latest first. So nobody
 * waits for the thousands that a stranger has sent before.
 */
export class SlowTries {
  private readonly waiting: ((isTurn: boolean) => void)[] = []

  /** Waits until it is this one's turn; answers false if that won't come, since too many others came later. */
  turn = () =>
    new Promise<boolean>(answer => {
      if (this.waiting.push(answer) === 1) this.start()
      if (this.waiting.length > mostWaiting) this.waiting.shift()?.(false)
    })

  private start() {
    setTimeout(() => {
      this.waiting.pop()?.(true)
      if (this.waiting.length) this.start()
    }, pause).unref()
  }
}
