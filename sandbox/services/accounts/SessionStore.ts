import { errors, type Adapter, type AdapterPayload } from 'oidc-provider'

import type { World } from '../World'
import type { Data } from '../records'

/**
 * In characters, of what one account may have: some dozen devices. Used tokens go first, as they only tell whether one was
 * stolen; then the oldest sessions end for the latest.
 */
const mostOfOne = 100_000
/** In characters. What a browser sends with a sign-in is kept in several records. */
const longest = 4000
/**
 * In characters, of all that belongs to no account: some hundred thousand sign-ins, so that however many others begin,
 * everybody has minutes to type their password.
 */
const mostBegun = 10 ** 8

type Entry = Data['openid'][string]

/**
 * Keeps the account server's sessions and tokens with everything else, so that a restart forgets nobody. What belongs to
 * no account yet stays in memory: anybody can begin thousands of sign-ins.
 */
export const sessionStore = (world: World) => {
  /** The oldest first. */
  const begun = new Map<string, Entry & { length: number }>()
  let room = mostBegun

  const begin = (key: string, entry: Entry, length: number) => {
    end(key)
    begun.set(key, { ...entry, length })
    room -= length
    for (const [oldest, other] of begun) {
      if (room >= 0 && !isOver(other)) break
      end(oldest)
    }
  }
  const end = (key: string) => {
    room += begun.get(key)?.length ?? 0
    return begun.delete(key)
  }

  return class SessionStore implements Adapter {
    constructor(private readonly kind: string) {}

    async upsert(id: string, payload: AdapterPayload, expiresIn?: number) {
      const { length } = JSON.stringify(payload)
      if (length > longest) throw new errors.InvalidRequest('The request is too long')
      const key = this.key(id)
      const { accountId, grantId } = payload
      const entry = { payload, expires: expiresIn ? Date.now() + expiresIn * 1000 : undefined }
      // The session that was open before may end while somebody signs in.
      if (!accountId) return begin(key, { ...entry, payload: { ...payload, session: undefined } }, length)
      end(key)
      const { openid } = world.data
      removeExpired(openid)
      if (grantId) {
        const grantKey = `Grant:${grantId}`
        const grant = openid[grantKey]
        if (!grant) throw new errors.InvalidGrant('The user has signed out meanwhile')
        // A session lasts as long as its tokens are renewed, and counts as the latest then.
        if (this.kind === 'RefreshToken') {
          delete openid[grantKey]
          openid[grantKey] = { payload: { ...grant.payload, exp: payload.exp }, expires: entry.expires }
        }
      }
      openid[key] = entry
      removeOldest(openid, accountId)
      await world.keep()
    }

    async find(id: string) {
      const entry = this.entry(id)
      if (!entry || isOver(entry)) return undefined
      const { consumed, ...payload } = entry.payload
      return consumed && this.mayComeAgain(id, payload) ? payload : entry.payload
    }

    findByUid = async (uid: string) => this.findBy('uid', uid)
    findByUserCode = async (userCode: string) => this.findBy('userCode', userCode)

    async consume(id: string) {
      const entry = this.entry(id)
      const now = Math.floor(Date.now() / 1000)
      // A token that comes again takes the place of the next one, which was lost. If that turns up all the same, two have
      // copies of the session, and it ends.
      if (entry?.payload.consumed)
        for (const { payload } of this.after(id, entry.payload)) Object.assign(payload, { consumed: now, isLost: true })
      if (entry) entry.payload.consumed = now
      if (!begun.has(this.key(id))) await world.keep()
    }

    async destroy(id: string) {
      if (end(this.key(id))) return
      delete world.data.openid[this.key(id)]
      await world.keep()
    }

    async revokeByGrantId(grantId: string) {
      const { openid } = world.data
      for (const [key, { payload }] of Object.entries(openid)) if (payload.grantId === grantId) delete openid[key]
      await world.keep()
    }

    /**
     * A used refresh token ends its session, as somebody may have stolen it. But the answer with the next one may have been
     * lost on its way: until that is used, the app may ask again.
     */
    private mayComeAgain(id: string, payload: AdapterPayload) {
      const isRefresh = this.kind === 'RefreshToken' && !payload.isLost
      return isRefresh && this.after(id, payload).every(other => other.payload.isLost ?? !other.payload.consumed)
    }

    /** The tokens that came after this one in the same session. */
    private after(id: string, { grantId }: AdapterPayload): Entry[] {
      const tokens = Object.entries(world.data.openid).filter(
        ([key, { payload }]) => payload.grantId === grantId && key.startsWith(`${this.kind}:`),
      )
      return tokens.slice(tokens.findIndex(([key]) => key === this.key(id)) + 1).map(([, entry]) => entry)
    }

    private key(id: string) {
      return `${this.kind}:${id}`
    }

    private entry(id: string): Entry | undefined {
      return begun.get(this.key(id)) ?? world.data.openid[this.key(id)]
    }

    private findBy(field: 'uid' | 'userCode', value: string) {
      for (const records of [begun, Object.entries(world.data.openid)])
        for (const [key, entry] of records)
          if (entry.payload[field] === value && key.startsWith(`${this.kind}:`) && !isOver(entry)) return entry.payload
      return undefined
    }
  }
}

const isOver = ({ expires }: Entry) => expires !== undefined && expires < Date.now()

function removeExpired(records: Data['openid']) {
  for (const [key, entry] of Object.entries(records)) if (isOver(entry)) delete records[key]
}

/** The records are in the order in which they came. */
function removeOldest(records: Data['openid'], accountId: string) {
  const own = Object.entries(records)
    .filter(([, { payload }]) => payload.accountId === accountId)
    .map(([key, entry]) => ({ key, isUsed: Boolean(entry.payload.consumed), length: JSON.stringify(entry).length }))
  let room = own.reduce((left, { length }) => left - length, mostOfOne)
  for (const { key, length } of own.sort((a, b) => Number(b.isUsed) - Number(a.isUsed))) {
    if (room >= 0) break
    delete records[key]
    room += length
  }
}
