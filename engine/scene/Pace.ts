/** Frames that take longer miss the beat of a screen (ms). */
const beat = 18
/** Of this many frames a few may be late by chance. */
const watched = 24
const byChance = 3

/** A device that draws a frame this quickly has enough time left for the rest of the page (ms). */
const quick = 8
/** If frames in baked light take longer by more than this, in this many pairs in a row, the light is the reason. */
const pairs = 6
const tolerance = 1.1

/** Finds out whether a moving view is slowed down by baked light. */
export class Pace {
  private readonly times: number[] = []
  private isKnown = false

  /** How long a frame in baked light took. */
  note(ms: number) {
    this.times.push(ms)
    if (this.times.length > watched) this.times.shift()
  }

  /** Whether frames come late, while it isn't known yet whether plain ones would, too. */
  get isInDoubt(): boolean {
    return !this.isKnown && this.times.filter(ms => ms > beat).length > byChance
  }

  /** `draw` answers how long it took. Whatever else keeps the device busy holds up frames of both kinds. */
  isSlowedDown(draw: (isLit: boolean) => number): boolean {
    this.isKnown = true
    // The first frame in each light still makes shaders and textures.
    draw(false)
    draw(true)
    for (let i = 0; i < pairs; i++) {
      const plain = draw(false)
      if (draw(true) <= Math.max(quick, plain * tolerance)) return false
    }
    return true
  }
}
