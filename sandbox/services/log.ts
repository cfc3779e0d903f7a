import type { MiddlewareHandler } from 'hono'

import type { World } from './World'
import type { ServiceName } from './addresses'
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
  /** What it takes of the memory, about. */
  length: number
}

/** Characters. Plans come with their pictures: by number alone, the log of a day's work would need more than there is. */
const most = 50_000_000
/** Of a request without a body. */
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

/** Forms and files are left alone: passwords travel in them, and pictures are long. */
async function readBody(request: { header(name: string): string | undefined; arrayBuffer(): Promise<ArrayBuffer> }) {
  if (!request.header('content-type')?.includes('json') || request.header('content-encoding'))
    return { body: null, length: 0 }
  // Read as a text, a compressed batch would be spoilt for its service.
  const text = new TextDecoder().decode(await request.arrayBuffer())
  const { length } = text
  try {
    return { body: JSON.parse(text) as unknown, length }
  } catch {
    return { body: text, length }
  }
}
