import { gunzipSync } from 'node:zlib'

import type { World } from './World'
import { createService } from './service'

/** Takes the events of the app. They are read in the log of requests. */
export const collector = (world: World) =>
  createService('collector', world)
    .get('/api/healthcheck/readiness', c => c.json({ status: 'ready' }))
    .post('/api/1/events/sources/:source', async c => {
      const sent = Buffer.from(await c.req.arrayBuffer())
      // Two bytes tell a compressed batch, whatever its headers say.
      const text = (sent[0] === 0x1f && sent[1] === 0x8b ? gunzipSync(sent) : sent).toString()
      const batch = JSON.parse(text) as { version?: number; events?: unknown[] }
      c.set('body', batch)
      return c.body(null, batch.version === 2 && Array.isArray(batch.events) ? 202 : 400)
    })
