/*
 * Builds requests in the configured format and delivers them in one of two ways: with retries, or
 * as a beacon when the app is leaving. Requests with retries are registered in `running` by batch
 * number until they end, so that `forceAllRunningRequestsSync` can find the unfinished ones and
 * send them again as beacons.
 */
import { AnalyticsRequest, type Batch, GzippedJsonSerializer, JsonSerializer } from './AnalyticsRequest'
import { Config } from './Config'
import { RetryingRequest } from './RetryingRequest'
import { SubscriptionManager } from './SubscriptionManager'

/** Sends batches to the collector. Results are reported on the bus, not to the caller. */
export class SendController {
  private readonly running = new Map<number, RetryingRequest>()
  readonly serializer = Config.SERIALIZER

  constructor(readonly endpoint: string) {}

  getSerializer = () => (this.serializer === 'json' ? JsonSerializer : GzippedJsonSerializer)

  async createRequest(batch: Batch): Promise<AnalyticsRequest> {
    if (this.serializer === 'json') return AnalyticsRequest.CreateJSON(batch, this.endpoint)
    if (this.serializer === 'json+gzip') return AnalyticsRequest.CreateJSONGzip(batch, this.endpoint)
    throw new Error(`SendController::createRequest : Unhandled serializer ${this.serializer}`)
  }
  /**
   * Plain JSON whatever the serializer is, since the compressed form comes as a promise and the
   * leaving code can't wait for one.
   */
  createRequestSync = (batch: Batch) => AnalyticsRequest.CreateJSON(batch, this.endpoint)

  async sendRequest(request: AnalyticsRequest): Promise<void> {
    const { batchIndex: batchIdx } = request
    const retrying = new RetryingRequest(request)
    this.running.set(batchIdx, retrying)
    // Turns both outcomes into a value, so the entry is removed either way and a failed delivery
    // doesn't reject. The wrapper object keeps a failure apart from `null`.
    const error = await retrying.send().then(
      () => null,
      (failure: unknown) => ({ failure }),
    )
    this.running.delete(batchIdx)
    if (error) SubscriptionManager.Notify('batch.send.error', { batchIdx, sync: false, error: error.failure })
    else SubscriptionManager.Notify('batch.sent', { batchIdx, sync: false })
  }

  /** For when the app may end at any moment: the device sends the batch without an answer. */
  sendRequestSync(request: AnalyticsRequest): void {
    const { batchIndex: batchIdx } = request
    if (request.sendAsBeacon()) SubscriptionManager.Notify('batch.sent', { batchIdx, sync: true })
    else
      SubscriptionManager.Notify('batch.send.error', {
        batchIdx,
        sync: true,
        error: new Error(`Failed to send ${batchIdx} via sendBeacon()`),
      })
  }

  forceAllRunningRequestsSync(): void {
    // Loops over a copy, as entries are deleted on the way.
    for (const retrying of [...this.running.values()]) {
      // Aborts first, so that the normal request and the beacon don't go on side by side.
      retrying.stop()
      this.sendRequestSync(retrying.request)
      this.running.delete(retrying.request.batchIndex)
    }
  }

  stop(): void {
    this.running.forEach(retrying => retrying.stop())
  }
  cleanup = (): void => this.stop()
}
