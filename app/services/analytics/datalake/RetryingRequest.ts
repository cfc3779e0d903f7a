/*
 * Runs one batch's attempts until one succeeds, the failure is final, the time is up or `stop` is
 * called. `send` resolves on success and otherwise rejects with the collected errors as its cause.
 */
import type { AnalyticsRequest } from './AnalyticsRequest'
import { Config } from './Config'
import { SubscriptionManager } from './SubscriptionManager'

const RETRYABLE = [500, 502, 503, 504]
const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** Sends a batch, and repeats that with growing pauses while the collector fails or can't be reached. */
export class RetryingRequest {
  private readonly errors: unknown[] = []
  private readonly began = Date.now()
  private readonly controller = new AbortController()
  private stopped = false

  constructor(readonly request: AnalyticsRequest) {}

  async send(): Promise<void> {
    // If attempts fail at once, they start after 0, 1, 3, 7, 15, 31, 63 and 127 seconds. The limit
    // of 120 is checked after a failure, so the last pause may run past it.
    for (let delay = 1000; ; delay *= 2) {
      const failure = await this.try()
      if (!failure) return
      this.errors.push(failure.error)
      const isOver = !failure.isRetryable || this.stopped || Date.now() - this.began >= Config.RETRY_MAX_TIME
      if (isOver) throw new Error('_RunningRequest::send', { cause: this.errors })
      SubscriptionManager.Notify('batch.retry', { batchIdx: this.request.batchIndex, delay, error: failure.error })
      await wait(delay)
    }
  }

  /**
   * The flag is needed beside the abort, because an aborted request looks like a network error,
   * which would be tried again.
   */
  stop(): void {
    this.stopped = true
    this.controller.abort()
  }

  private async try(): Promise<{ error: unknown; isRetryable: boolean } | undefined> {
    try {
      const response = await this.request.send(this.controller.signal)
      if (response.ok) return undefined
      const error = { status: response.status, statusText: response.statusText, body: await response.text() }
      SubscriptionManager.Notify('http.error', error)
      return { error, isRetryable: RETRYABLE.includes(response.status) }
    } catch (error) {
      SubscriptionManager.Notify('network.error', { error })
      return { error, isRetryable: true }
    }
  }
}
