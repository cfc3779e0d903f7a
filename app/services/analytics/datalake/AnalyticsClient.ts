/*
 * Turns calls into numbered events, collects them, and hands them over as batches. An event passes
 * the consent and sampling checks, gets its number, and is measured and queued; the queue is
 * emptied when it is nearly full, when the timer ends, or when the app is about to leave. The
 * first two ways send asynchronously with retries, the last one uses a request that needs no
 * answer. All of them go through `pack`, which resets queue, byte count and timer together, so
 * these three stay in step.
 */
import { analyticsHost } from '@/platform/analyticsHost'
import { Logger } from '@/services/Logger'
import { uuid } from '@/services/uuid'

import type { Batch } from './AnalyticsRequest'
import { Config } from './Config'
import { SendController } from './SendController'
import { SubscriptionManager } from './SubscriptionManager'
import { UserConsentServices } from './UserConsentServices'

interface Identity {
  endpoint: string
  header: Record<string, unknown>
  userId: string
  sessionId: string
}

/** Numbers the events, and packs them into batches by size or time. */
export class AnalyticsClient {
  readonly endpoint: string
  readonly header: Record<string, unknown>
  readonly userId: string
  readonly sessionId: string
  private batchId = 0
  private eventId = 0
  private events: object[] = []
  /**
   * Sum of the sizes of the queued events, without the header and the commas between them.
   */
  private eventsByteLength = 0
  /**
   * Runs from the first event of a batch; later events don't restart it, so a steady stream can't
   * hold a batch back.
   */
  private sendTimer: ReturnType<typeof setTimeout> | undefined
  private readonly sendController: SendController

  constructor({ endpoint, header, userId, sessionId }: Identity) {
    this.endpoint = endpoint
    this.header = header
    this.userId = userId
    this.sessionId = sessionId
    this.sendController = new SendController(endpoint)
    // The listener stays, as a client lives as long as the process.
    analyticsHost.onLeaving(() => this.flushSync())
  }

  /** Adds an event and answers with its id; undefined if it isn't sent. */
  addEvent(name: string, data?: object, { sampling = 1 }: { sampling?: number } = {}, scope?: string): string {
    const consent = UserConsentServices.Get(name)
    // Checks that the event is declared, not that the user has granted its consent: the event
    // carries both facts. Being dropped here or by sampling costs no number.
    if (UserConsentServices.IsActive() && !consent) {
      Logger.devLog(`addEvent: Ignored ${name} - userConsent not declared`)
      return ''
    }
    // With a sampling of 0.1, a draw of 0.05 keeps the event and one of 0.4 drops it. At 1 there
    // is no draw.
    if (sampling < 1 && Math.random() >= sampling) return ''
    // The consent list is copied because `AddConsent` changes that array in place. `data` is kept
    // by reference and serialised later, so a caller that changes it meanwhile changes the event.
    const event = {
      version: 2,
      idx: ++this.eventId,
      ts: Date.now(),
      uuid: uuid().toLowerCase(),
      name,
      data,
      ...(scope !== undefined && { scope }),
      ...(consent && { consent, user_consents: [...UserConsentServices.GetAllowed()] }),
    }
    // Throws for an oversized event, before a timer is started or a listener told. Its number
    // stays used.
    this.queue(event)
    // Sends as soon as another event of the largest size might not fit: 61440 − 16384 = 45056
    // bytes, counting the events and an empty batch with the current header.
    if (
      this.eventsByteLength + this.sizeOf(this.batch(1, [])) >
      Config.BATCH_MAX_BYTE_COUNT - Config.EVENT_MAX_BYTE_COUNT
    )
      this.packAndSend()
    else this.sendTimer ??= setTimeout(() => this.packAndSend(), Config.SEND_TIMER)
    SubscriptionManager.Notify('event.added', { eventIdx: event.idx, eventUUID: event.uuid })
    return event.uuid
  }

  private queue(event: object): void {
    const size = this.sizeOf(event)
    if (size > Config.EVENT_MAX_BYTE_COUNT)
      throw new Error(`Analytics::_addEvent : Event too big ( ${size} > ${Config.EVENT_MAX_BYTE_COUNT} )`)
    this.events.push(event)
    this.eventsByteLength += size
  }

  private packAndSend(): void {
    const batch = this.pack()
    if (!batch) return Logger.devLog('Analytics::_createAndSendBatch : Internal error - Unexpected empty batch')
    // Sent after the code that added the event has returned.
    setTimeout(
      () =>
        void this.send(batch).catch(cause =>
          Logger.devLog('Analytics::_createAndSendBatch : Unexpected _sendBatch error', cause),
        ),
    )
  }

  private async send(batch: Batch): Promise<void> {
    SubscriptionManager.Notify('batch.added', { batchIdx: batch.idx, eventCount: batch.events.length, sync: false })
    await this.sendController.sendRequest(await this.sendController.createRequest(batch))
  }

  /**
   * Works without waiting, as the app may not get another turn. The queued events go first, then
   * the batches whose requests are still running.
   */
  private flushSync(): void {
    const batch = this.pack()
    if (batch) {
      SubscriptionManager.Notify('batch.added', { batchIdx: batch.idx, eventCount: batch.events.length, sync: true })
      this.sendController.sendRequestSync(this.sendController.createRequestSync(batch))
    }
    this.sendController.forceAllRunningRequestsSync()
  }

  private pack(): Batch | undefined {
    clearTimeout(this.sendTimer)
    this.sendTimer = undefined
    const { events } = this
    if (!events.length) return undefined
    // A new array, not a cleared one, since the batch keeps the old array.
    this.events = []
    this.eventsByteLength = 0
    return this.batch(++this.batchId, events)
  }

  private batch = (idx: number, events: object[]): Batch => ({ version: 2, header: this.header, events, idx })
  private sizeOf = (record: object) => this.sendController.getSerializer().estimateSerializedByteLength(record)
}
