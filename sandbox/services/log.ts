import type { Context, MiddlewareHandler } from 'hono'

import type { World } from './World'
import type { ServiceName } from './addresses'
import type { Environment } from './service'

/**
 * A request as it arrived. Kept in memory only, as it holds tokens, and as plain texts: whatever a stranger sends takes
 * no more room than its length, and no time to read.
 */
export interface KeptRequest {
  time: number
  service: ServiceName
  method: string
  url: string
  headers: Record<string, string>
  body: string | null
  /** 0 until answered, and for a connection that was dropped. */
  status: number
  /** Roughly how many characters the entry takes in memory; known when it is answered. */
  length: number
}

/** A request as the tests read it. */
export interface LogEntry extends Omit<KeptRequest, 'url' | 'body' | 'length'> {
  path: string
  query: Record<string, string[]>
  body: unknown
}

/** The most characters that the log holds. */
const most = 50_000_000
/** What an entry counts beside its texts. */
const leastLength = 5000
/** The most bytes of a body that are kept: the beginning of a plan with pictures tells enough. */
const mostOfBody = 2 ** 20

export const record =
  (service: ServiceName, world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const entry: KeptRequest = {
      time: Date.now(),
      service,
      method: c.req.method,
      url: c.req.url,
      headers: c.req.header(),
      body: await bodyFor(c),
      status: 0,
      length: 0,
    }
    world.log.push(entry)
    await next()
    entry.body = c.get('body') ?? entry.body
    entry.status = c.res.status
    entry.length = lengthOf(entry)
    let left = most
    world.log.splice(0, world.log.findLastIndex(other => (left -= other.length) < 0) + 1)
  }

const lengthOf = ({ url, headers, body }: KeptRequest) =>
  leastLength + url.length + (body?.length ?? 0) + Object.values(headers).reduce((sum, { length }) => sum + length, 0)

/** Reads the body for the log. Forms and files are left out: forms hold passwords, and pictures are long. */
async function bodyFor({ req }: Context): Promise<string | null> {
  if (!req.header('content-type')?.includes('json') || req.header('content-encoding')) return null
  // Read as a text, a compressed batch would reach its service damaged.
  return new TextDecoder().decode((await req.arrayBuffer()).slice(0, mostOfBody))
}

export function readEntry({ url, body, length: _length, ...entry }: KeptRequest): LogEntry {
  const { pathname: path, searchParams } = new URL(url)
  const query = Object.fromEntries([...searchParams.keys()].map(name => [name, searchParams.getAll(name)]))
  return { ...entry, path, query, body: parsed(body) }
}

function parsed(body: string | null): unknown {
  try {
    return JSON.parse(body ?? 'null')
  } catch {
    return body
  }
}
