import { gunzipSync } from 'node:zlib'

import type { World } from './World'
import { parsed, refuse } from './answers'
import { createService } from './service'

/** The most bytes of an unpacked batch, which holds the events of a few seconds. */
const MOST = 2 ** 22

/** Takes the events of the app. They can be read in the log of requests. */
export const collector = (world: World) =>
  createService('collector', world)
    .get('/api/healthcheck/readiness', c => c.json({ status: 'ready' }))
    .post('/api/1/events/sources/:source', async c => {
      const text = unpacked(Buffer.from(await c.req.arrayBuffer()))
      c.set('body', text)
      const batch = parsed<{ version?: number; events?: unknown[] } | null>(text)
      return c.body(null, batch?.version === 2 && Array.isArray(batch.events) ? 202 : 400)
    })

function unpacked(sent: Buffer): string {
  // The first two bytes tell whether a batch is compressed; its headers may be wrong.
  const isPacked = sent[0] === 0x1f && sent[1] === 0x8b
  try {
    return (isPacked ? gunzipSync(sent, { maxOutputLength: MOST }) : sent).toString()
  } catch {
    return refuse(400)
  }
}
