import type { MiddlewareHandler } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { z } from 'zod'

import type { World } from './World'
import type { ServiceName } from './addresses'
import { serviceNames } from './addresses'
import type { Environment } from './service'

export const FaultOrder = z.strictObject({
  service: z.enum(serviceNames as [ServiceName, ...ServiceName[]]),
  method: z.string().toUpperCase().optional(),
  /** The beginning of the paths that fail. */
  path: z.string().startsWith('/').default('/'),
  status: z.number().int().min(200).max(599).optional(),
  body: z.unknown().optional(),
  /** The request waits until the fault is deleted. Without a status or body the service itself answers then. */
  held: z.boolean().optional(),
  /** Cuts the connection: before the answer, or in the middle of it. */
  drop: z.union([z.boolean(), z.literal('midway')]).optional(),
  /** Lets this many matching requests through first. */
  skip: z.number().int().min(0).default(0),
  /** Ends after this many; without it the fault stays until it is deleted. */
  times: z.number().int().min(1).optional(),
})

export type Fault = z.infer<typeof FaultOrder> & { id: number }

export const fail =
  (service: ServiceName, world: World): MiddlewareHandler<Environment> =>
  async (c, next) => {
    const fault = take(world, service, c.req.method, c.req.path)
    if (!fault) return next()
    if (fault.drop) {
      const { outgoing } = c.env
      if (fault.drop === 'midway') outgoing.writeHead(200, { 'content-length': 2 }).write('{', () => outgoing.destroy())
      else outgoing.destroy()
      return new Promise<never>(() => {})
    }
    if (fault.held) await new Promise<void>(release => world.held.push({ id: fault.id, release }))
    if (fault.status === undefined && fault.body === undefined) return next()
    const status = (fault.status ?? 200) as ContentfulStatusCode
    if (fault.body === undefined) return c.body(null, status)
    return typeof fault.body === 'string' ? c.body(fault.body, status) : c.json(fault.body, status)
  }

function take(world: World, service: ServiceName, method: string, path: string) {
  for (const fault of world.faults) {
    if (fault.service !== service || (fault.method && fault.method !== method) || !path.startsWith(fault.path)) continue
    if (fault.skip > 0) {
      fault.skip--
      continue
    }
    if (fault.times !== undefined && --fault.times === 0) world.faults = world.faults.filter(other => other !== fault)
    return fault
  }
}
