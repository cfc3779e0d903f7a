import type { Adapter, AdapterPayload } from 'oidc-provider'

import type { World } from '../World'

/** Keeps the account server's sessions and tokens with everything else, so that a restart forgets nobody. */
export const sessionStore = (world: World) =>
  class SessionStore implements Adapter {
    constructor(private readonly kind: string) {}

    async upsert(id: string, payload: AdapterPayload, expiresIn?: number) {
      removeExpired(world)
      world.data.openid[this.key(id)] = { payload, expires: expiresIn ? Date.now() + expiresIn * 1000 : undefined }
      await world.keep()
    }

    async find(id: string) {
      const entry = world.data.openid[this.key(id)]
      return entry && !isOver(entry) ? entry.payload : undefined
    }

    findByUid = async (uid: string) => this.findBy('uid', uid)
    findByUserCode = async (userCode: string) => this.findBy('userCode', userCode)

    async consume(id: string) {
      const entry = world.data.openid[this.key(id)]
      if (entry) entry.payload.consumed = Math.floor(Date.now() / 1000)
      await world.keep()
    }

    async destroy(id: string) {
      delete world.data.openid[this.key(id)]
      await world.keep()
    }

    async revokeByGrantId(grantId: string) {
      for (const [key, { payload }] of Object.entries(world.data.openid)) {
        if (payload.grantId === grantId) delete world.data.openid[key]
      }
      await world.keep()
    }

    private key(id: string) {
      return `${this.kind}:${id}`
    }

    private findBy(field: 'uid' | 'userCode', value: string) {
      return Object.entries(world.data.openid).find(
        ([key, entry]) => key.startsWith(`${this.kind}:`) && entry.payload[field] === value && !isOver(entry),
      )?.[1].payload
    }
  }

const isOver = ({ expires }: { expires?: number }) => expires !== undefined && expires < Date.now()

function removeExpired(world: World) {
  for (const [key, entry] of Object.entries(world.data.openid)) if (isOver(entry)) delete world.data.openid[key]
}
