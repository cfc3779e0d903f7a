/** So many frames tell how quickly they come. */
const enough = 24
/** Slower frames are felt (ms). */
const slow = 30
/** Frames of one kind never take exactly the same time. */
const tolerance = 1.1

/** Watches whether a moving view suffers from the light that is kept for it. */
export class Pace {
  /** Milliseconds for a frame of full size, the last ones of each kind. */
  private readonly plain: number[] = []
  private readonly kept: number[] = []

  /** `ratio`: the frame's pixels per CSS pixel. */
  note(isKept: boolean, ms: number, ratio: number) {
    const times = isKept ? this.kept : this.plain
    times.push(ms / ratio ** 2)
    if (times.length > enough) times.shift()
  }

  get isSlowedDown(): boolean {
    const { plain, kept } = this
    if (Math.min(plain.length, kept.length) < enough) return false
    return middle(kept) > Math.max(slow, middle(plain) * tolerance)
  }
}

const middle = (times: readonly number[]) => [...times].sort((a, b) => a - b)[times.length >> 1]
