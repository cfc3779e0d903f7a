/** Frames that take longer miss the beat of a screen (ms). */
const beat = 18
/** Of the last frames, a few are late by chance. */
const watched = 24
const byChance = 3

/** Whoever draws a frame in so little time has enough left for the rest of the page (ms). */
const quick = 8
/** Frames that take longer by more than this, this many times in a row, do so because of their light. */
const pairs = 6
const tolerance = 1.1

/** Finds out whether a moving view suffers from the light that is kept for it. */
export class Pace {
  private readonly times: number[] = []
  private isKnown = false

  /** How long a frame in baked light took. */
  note(ms: number) {
    this.times.push(ms)
    if (this.times.length > watched) this.times.shift()
  }

  /** Frames come late, and nobody knows yet whether plain ones would, too. */
  get isInDoubt(): boolean {
    return !this.isKnown && this.times.filter(ms => ms > beat).length > byChance
  }

  /** `draw` answers how long it took. Whatever else keeps the device busy holds up frames of both kinds. */
  isSlowedDown(draw: (isLit: boolean) => number): boolean {
    this.isKnown = true
    // The first ones still make what is then kept.
    draw(false)
    draw(true)
    for (let i = 0; i < pairs; i++) {
      const plain = draw(false)
      if (draw(true) <= Math.max(quick, plain * tolerance)) return false
    }
    return true
  }
}
