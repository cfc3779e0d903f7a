import { gzipSync, strToU8 } from 'fflate'

import { analyticsHost } from '@/platform/analyticsHost'

/** Events with a common header, in the collector's format. */
export interface Batch {
  version: 2
  header: Record<string, unknown>
  events: object[]
  idx: number
}

interface Serializer {
  estimateSerializedByteLength(record: object): number
}
export const JsonSerializer: Serializer = {
  estimateSerializedByteLength: record => strToU8(JSON.stringify(record)).length,
}
/** Only whole batches are compressed, so the size of a single record is estimated without compression. */
export const GzippedJsonSerializer: Serializer = JsonSerializer

/** A batch as a request to the collector. */
export class AnalyticsRequest {
  private constructor(
    readonly batchIndex: number,
    private readonly address: string,
    private readonly body: string | Uint8Array<ArrayBuffer>,
  ) {}

  static CreateJSON = (batch: Batch, address: string) => new AnalyticsRequest(batch.idx, address, JSON.stringify(batch))
  static CreateJSONGzip = async (batch: Batch, address: string) =>
    new AnalyticsRequest(batch.idx, address, gzipSync(strToU8(JSON.stringify(batch))) as Uint8Array<ArrayBuffer>)

  send(signal: AbortSignal): Promise<Response> {
    // The collector recognises a compressed body by its first bytes.
    return fetch(this.address, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: this.body,
      signal,
    })
  }

  sendAsBeacon = (): boolean => analyticsHost.sendAndForget(this.address, this.body)
}
