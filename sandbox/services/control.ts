import { Hono } from 'hono'
import { z } from 'zod'

import type { World } from './World'
import { FaultOrder } from './faults'
import { readEntry } from './log'
import { ownOnly } from './ownOnly'
import { setNumberOfProjects } from './projects/projectRecords'
import type { Environment } from './service'

/** Conditions under which all services work, beside the records. */
export interface Conditions {
  maintenance: boolean
  blocked: boolean
  /** Lifetime of user platform tokens issued from now on. */
  tokenSeconds: number
  /** The id of the planner's build in planner.json, in place of the build on this machine. */
  build: string | null
  minVersion: string
  latestVersion: string
  flags: Record<string, boolean>
}

export const firstConditions = (): Conditions => ({
  maintenance: false,
  blocked: false,
  tokenSeconds: 3600,
  build: null,
  minVersion: '1.0.0',
  latestVersion: '1.0.0',
  flags: { enable_tavio_fr: true, enable_tavio_int: true, enable_auto_insert: true },
})

const Changes = z
  .strictObject({
    maintenance: z.boolean(),
    blocked: z.boolean(),
    tokenSeconds: z.number(),
    build: z.string().nullable(),
    minVersion: z.string(),
    latestVersion: z.string(),
    flags: z.record(z.string(), z.boolean()),
    /** E-mail address or id of the user to whom the other values apply. */
    user: z.union([z.string(), z.number()]),
    cgs: z.boolean(),
    lookup: z.union([z.literal(200), z.literal(204), z.literal(404)]),
    /** How many projects the user owns. */
    projects: z.number(),
  })
  .partial()

let faultIds = 0

/** Lets tests change the conditions, make requests fail and read what was asked. Every service offers the same. */
export const control = (world: World) =>
  new Hono<Environment>()
    .use(ownOnly(world))
    .post('/faults', async c => {
      const order = FaultOrder.safeParse(await c.req.json())
      if (!order.success) return c.text(z.prettifyError(order.error), 400)
      const id = ++faultIds
      world.faults.push({ ...order.data, id })
      return c.json({ id })
    })
    .delete('/faults/:id?', c => {
      const wanted = c.req.param('id')
      const stays = ({ id }: { id: number }) => wanted !== undefined && id !== Number(wanted)
      const released = world.held.filter(request => !stays(request))
      world.faults = world.faults.filter(stays)
      world.held = world.held.filter(stays)
      released.forEach(({ release }) => release())
      return c.body(null, 204)
    })
    .post('/reset', async c => {
      await world.reset()
      return c.body(null, 204)
    })
    .post('/state', async c => {
      const changes = Changes.safeParse(await c.req.json())
      if (!changes.success) return c.text(z.prettifyError(changes.error), 400)
      const { user: wanted, cgs, lookup, projects, ...conditions } = changes.data
      Object.assign(world.conditions, conditions)
      if (wanted === undefined) return c.body(null, 204)
      const account = world.data.accounts.find(({ email }) => email === wanted)
      const user = world.data.users.find(
        ({ id, subjectId }) => String(id) === String(wanted) || subjectId === account?.subjectId,
      )
      if (!user) return c.text(`No user ${wanted}`, 404)
      if (cgs !== undefined) user.cgs = cgs
      if (lookup !== undefined) user.lookup = lookup
      if (projects !== undefined) setNumberOfProjects(world, user, projects)
      await world.keep()
      return c.body(null, 204)
    })
    .get('/log', c => c.json(world.log.filter(({ time }) => time >= Number(c.req.query('since') ?? 0)).map(readEntry)))
