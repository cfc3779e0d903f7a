/** Counts wrong keys or passwords, so that nobody can try thousands of them. Each guesser is counted alone. */
export class Guesses {
  private hour = 0
  private readonly counts = new Map<string, number>()

  /** After this many wrong ones in an hour, further ones are refused. */
  constructor(private readonly most: number) {}

  mayTry(guesser: string): boolean {
    const hour = Math.floor(Date.now() / 3_600_000)
    if (this.hour !== hour) {
      this.hour = hour
      this.counts.clear()
    }
    return (this.counts.get(guesser) ?? 0) < this.most
  }

  countFailure(guesser: string): void {
    this.counts.set(guesser, (this.counts.get(guesser) ?? 0) + 1)
  }
}
