import { errors, type Adapter, type AdapterPayload } from 'oidc-provider'

import type { World } from '../World'
import type { Data } from '../records'

/** How many records one account may have: the oldest sessions end for the latest. */
const mostOfOne = 1000
const mostBegun = 5000
/** In characters. What a browser sends with a sign-in is kept in several records. */
const longest = 4000

/**
 * Keeps the account server's sessions and tokens with everything else, so that a restart forgets nobody. What belongs to
 * no account yet stays in memory: anybody can begin thousands of sign-ins.
 */
export const sessionStore = (world: World) => {
  const begun: Data['openid'] = {}
  const recordsWith = (key: string) => (key in begun ? begun : world.data.openid)

  return class SessionStore implements Adapter {
    constructor(private readonly kind: string) {}

    async upsert(id: string, payload: AdapterPayload, expiresIn?: number) {
      if (JSON.stringify(payload).length > longest) throw new errors.InvalidRequest('The request is too long')
      const key = this.key(id)
      const { accountId } = payload
      const records = accountId ? world.data.openid : begun
      removeExpired(records)
      records[key] = { payload, expires: expiresIn ? Date.now() + expiresIn * 1000 : undefined }
      if (!accountId) return removeOldest(begun, Object.keys(begun), mostBegun)
      delete begun[key]
      removeOldest(records, keysOf(records, accountId), mostOfOne)
      await world.keep()
    }

    async find(id: string) {
      const entry = recordsWith(this.key(id))[this.key(id)]
      return entry && !isOver(entry) ? entry.payload : undefined
    }

    findByUid = async (uid: string) => this.findBy('uid', uid)
    findByUserCode = async (userCode: string) => this.findBy('userCode', userCode)

    consume = (id: string) =>
      this.change(id, (records, key) => {
        if (records[key]) records[key].payload.consumed = Math.floor(Date.now() / 1000)
      })

    destroy = (id: string) =>
      this.change(id, (records, key) => {
        delete records[key]
      })

    async revokeByGrantId(grantId: string) {
      const { openid } = world.data
      for (const [key, { payload }] of Object.entries(openid)) if (payload.grantId === grantId) delete openid[key]
      await world.keep()
    }

    private async change(id: string, work: (records: Data['openid'], key: string) => void) {
      const records = recordsWith(this.key(id))
      work(records, this.key(id))
      if (records !== begun) await world.keep()
    }

    private key(id: string) {
      return `${this.kind}:${id}`
    }

    private findBy(field: 'uid' | 'userCode', value: string) {
      return [...Object.entries(begun), ...Object.entries(world.data.openid)].find(
        ([key, entry]) => key.startsWith(`${this.kind}:`) && entry.payload[field] === value && !isOver(entry),
      )?.[1].payload
    }
  }
}

const keysOf = (records: Data['openid'], accountId: string) =>
  Object.keys(records).filter(key => records[key].payload.accountId === accountId)

const isOver = ({ expires }: { expires?: number }) => expires !== undefined && expires < Date.now()

function removeExpired(records: Data['openid']) {
  for (const [key, entry] of Object.entries(records)) if (isOver(entry)) delete records[key]
}

/** `keys` are in the order in which their records came. */
function removeOldest(records: Data['openid'], keys: string[], most: number) {
  for (const key of keys.slice(0, -most)) delete records[key]
}
