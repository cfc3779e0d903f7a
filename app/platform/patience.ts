/** How long the app waits for somebody who shows no sign of life, in ms. Then it says so, and offers a way on. */
export const PATIENCE_MS = 30_000
/** A slow line is silent while it sends what the device has already handed over. */
export const UPLOAD_PATIENCE_MS = 120_000

const LOOKS = 10

/**
 * Gives up what has been silent for too long. Work may last: each sign of it counts from the start again. So does no
 * time in which the app itself was asleep or busy, and may not have heard.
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

/** For work that can't be called off and shows no sign of how far it is. */
export function inTime<Result>(work: Promise<Result>, ms?: number): Promise<Result> {
  return new Promise((resolve, reject) => {
    const silence = new Silence(() => reject(new Error('Nobody has answered')), ms)
    work.finally(silence.end).then(resolve, reject)
  })
}

/** `fetch` for short answers: it fails when the whole of one isn't there in time. Files come by `transfer`. */
export function ask(address: string | URL, options?: RequestInit): Promise<Response> {
  const own = new AbortController()
  // An answer that is whole by then has nothing left to lose.
  setTimeout(() => own.abort(), PATIENCE_MS)
  return fetch(address, { ...options, signal: own.signal })
}
