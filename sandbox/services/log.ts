import type { MiddlewareHandler } from 'hono'

import type { World } from './World'
import type { ServiceName } from './addresses'
import { longestJSON } from './answers'
import type { Environment } from './service'

/** A request as it arrived, for the tests. Kept in memory only, as it holds tokens. */
export interface LogEntry {
  time: number
  service: ServiceName
  method: string
  path: string
  query: Record<string, string[]>
  headers: Record<string, string>
  body: unknown
  /** 0 until answered, and for a connection that was dropped. */
  status: number
  /** Roughly how many characters the entry takes in memory. */
  length: number
}

/**
 * The most characters that the log holds. Plans contain pictures, so a limit by number of entries could fill the
 * memory.
 */
const most = 50_000_000
/** What an entry without a body counts. */
const leastLength = 5000

export const record =
  (service: ServiceName, world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const { body, length } = await readBody(c.req)
    const entry: LogEntry = {
      time: Date.now(),
      service,
      method: c.req.method,
      path: c.req.path,
      query: c.req.queries(),
      headers: c.req.header(),
      body,
      status: 0,
      length: leastLength + length,
    }
    world.log.push(entry)
    let left = most
    world.log.splice(0, world.log.findLastIndex(other => (left -= other.length) < 0) + 1)
    await next()
    if (c.get('body')) entry.body = c.get('body')
    entry.status = c.res.status
  }

/** Reads the body for the log. Forms and files are left out: forms hold passwords, and pictures are long. */
async function readBody(request: { header(name: string): string | undefined; arrayBuffer(): Promise<ArrayBuffer> }) {
  if (!request.header('content-type')?.includes('json') || request.header('content-encoding'))
    return { body: null, length: 0 }
  // Read as a text, a compressed batch would reach its service damaged.
  const bytes = await request.arrayBuffer()
  if (bytes.byteLength > longestJSON) return { body: null, length: 0 }
  const text = new TextDecoder().decode(bytes)
  const { length } = text
  try {
    return { body: JSON.parse(text) as unknown, length }
  } catch {
    return { body: text, length }
  }
}
