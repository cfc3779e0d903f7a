import type { Adapter, AdapterPayload } from 'oidc-provider'

import type { World } from '../World'
import type { Data } from '../records'

/** How many records one account may have: the oldest sessions end for the latest. */
const mostOfOne = 1000
const mostBegun = 5000

/**
 * Keeps the account server's sessions and tokens with everything else, so that a restart forgets nobody. Sign-ins that
 * somebody has only begun stay in memory: anybody can begin thousands of them.
 */
export const sessionStore = (world: World) => {
  const begun: Data['openid'] = {}

  return class SessionStore implements Adapter {
    constructor(private readonly kind: string) {}

    async upsert(id: string, payload: AdapterPayload, expiresIn?: number) {
      removeExpired(this.records)
      this.records[this.key(id)] = { payload, expires: expiresIn ? Date.now() + expiresIn * 1000 : undefined }
      if (this.records === begun) removeOldest(begun, Object.keys(begun), mostBegun)
      else if (payload.accountId) removeOldest(this.records, this.keysOf(payload.accountId), mostOfOne)
      await this.keep()
    }

    async find(id: string) {
      const entry = this.records[this.key(id)]
      return entry && !isOver(entry) ? entry.payload : undefined
    }

    findByUid = async (uid: string) => this.findBy('uid', uid)
    findByUserCode = async (userCode: string) => this.findBy('userCode', userCode)

    async consume(id: string) {
      const entry = this.records[this.key(id)]
      if (entry) entry.payload.consumed = Math.floor(Date.now() / 1000)
      await this.keep()
    }

    async destroy(id: string) {
      delete this.records[this.key(id)]
      await this.keep()
    }

    async revokeByGrantId(grantId: string) {
      for (const [key, { payload }] of Object.entries(this.records)) {
        if (payload.grantId === grantId) delete this.records[key]
      }
      await this.keep()
    }

    private get records() {
      return this.kind === 'Interaction' ? begun : world.data.openid
    }

    private async keep() {
      if (this.records !== begun) await world.keep()
    }

    private key(id: string) {
      return `${this.kind}:${id}`
    }

    private keysOf(accountId: string) {
      return Object.keys(this.records).filter(key => this.records[key].payload.accountId === accountId)
    }

    private findBy(field: 'uid' | 'userCode', value: string) {
      return Object.entries(this.records).find(
        ([key, entry]) => key.startsWith(`${this.kind}:`) && entry.payload[field] === value && !isOver(entry),
      )?.[1].payload
    }
  }
}

const isOver = ({ expires }: { expires?: number }) => expires !== undefined && expires < Date.now()

function removeExpired(records: Data['openid']) {
  for (const [key, entry] of Object.entries(records)) if (isOver(entry)) delete records[key]
}

/** `keys` are in the order in which their records came. */
function removeOldest(records: Data['openid'], keys: string[], most: number) {
  for (const key of keys.slice(0, -most)) delete records[key]
}
