/**
 * How long the app waits for a service or page that shows no sign of life, in ms. Then it tells the user, and offers a
 * way on.
 */
export const PATIENCE_MS = 30_000
/** A slow connection is silent while it sends what the device has already handed over. */
export const UPLOAD_PATIENCE_MS = 120_000

const LOOKS = 10

/**
 * Gives up work that has been silent for too long. Each sign of life starts the time anew. Time in which the app itself
 * was asleep or busy doesn't count, as it may have missed a sign.
 */
export class Silence {
  private looks = 0
  private readonly timer: ReturnType<typeof setInterval>

  constructor(
    private readonly giveUp: () => void,
    ms = PATIENCE_MS,
  ) {
    this.timer = setInterval(() => this.look(), ms / LOOKS)
  }
  heard = (): void => {
    this.looks = 0
  }
  end = (): void => clearInterval(this.timer)

  private look() {
    if (++this.looks < LOOKS) return
    this.end()
    this.giveUp()
  }
}

/** A time limit for work that can't be cancelled and doesn't report its progress. */
export function inTime<Result>(work: Promise<Result>, ms?: number): Promise<Result> {
  return new Promise((resolve, reject) => {
    const silence = new Silence(() => reject(new Error('Nobody has answered')), ms)
    work.finally(silence.end).then(resolve, reject)
  })
}

/** `fetch` for short answers: it fails if the whole answer isn't there in time. Files come by `transfer`. */
export function ask(address: string | URL, options?: RequestInit): Promise<Response> {
  const own = new AbortController()
  // Cancelling has no effect on an answer that is complete.
  setTimeout(() => own.abort(), PATIENCE_MS)
  return fetch(address, { ...options, signal: own.signal })
}
