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
}

const longest = 10_000

export const record =
  (service: ServiceName, world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const entry: LogEntry = {
      time: Date.now(),
      service,
      method: c.req.method,
      path: c.req.path,
      query: c.req.queries(),
      headers: c.req.header(),
      body: await readBody(c.req),
      status: 0,
    }
    world.log.push(entry)
    if (world.log.length > longest) world.log.splice(0, longest / 2)
    await next()
    if (c.get('body')) entry.body = c.get('body')
    entry.status = c.res.status
  }

/** Forms and files are left alone: passwords travel in them, and pictures are long. */
async function readBody(request: { header(name: string): string | undefined; arrayBuffer(): Promise<ArrayBuffer> }) {
  if (!request.header('content-type')?.includes('json') || request.header('content-encoding')) return null
  // Read as a text, a compressed batch would be spoilt for its service.
  const text = new TextDecoder().decode(await request.arrayBuffer())
  try {
    return JSON.parse(text) as unknown
  } catch {
    return text
  }
}
