import type { ApiResponse, ApisauceInstance } from 'apisauce'

import { secrets } from '@/platform/secrets'

import { Logger } from '../Logger'
import { load, remove } from '../storage'
import type { Identity, Issued, TokenIssuer, TokenStore } from './PlatformUserTokenManager'
import { WEB_SERVICE_URL } from './config'

const SECRET = 'platformUserToken'
/** Key under which earlier versions stored the token, without encryption. */
const OLD_KEY = 'userToken'

/**
 * Stores the token and the id of its user in secure storage. If that fails, it is reported but the request goes on: the
 * token is then only in memory, or asked for again.
 */
export const userTokenStore = (readIdentity: () => Promise<Identity | null>): TokenStore => {
  const reported = (operation: string) => (error: unknown) => {
    Logger.captureException(`api.userTokenStore.${operation}`, error)
    return null
  }
  // Operations run one after the other, so that a deletion can't overtake the saving before it.
  let last: Promise<unknown> = Promise.resolve()
  const inTurn = <T>(operation: string, task: () => Promise<T>): Promise<T | null> => {
    const result = last.then(task).catch(reported(operation))
    last = result
    return result
  }

  return {
    loadToken: () =>
      inTurn('loadToken', async () => {
        const token = (await secrets.get(SECRET)) ?? (await takeOldToken())
        // Some devices keep secrets when the app is removed: a token without its user is ignored.
        if (!token || (await readIdentity())) return token
        await secrets.remove(SECRET)
        return null
      }),
    saveToken: async token => void (await inTurn('saveToken', () => secrets.set(SECRET, token))),
    removeToken: async () =>
      void (await inTurn('removeToken', async () => {
        await secrets.remove(SECRET)
        await remove(OLD_KEY)
      })),
    loadIdentity: readIdentity,
  }
}

async function takeOldToken(): Promise<string | null> {
  const old = await load<{ key?: string }>(OLD_KEY)
  if (!old) return null
  if (old.key) await secrets.set(SECRET, old.key)
  await remove(OLD_KEY)
  return old.key ?? null
}

type SavedIdentity = { id?: string | number | null; subjectId?: unknown }

/** Who is signed in according to the saved user record, in its present or its older form. */
export async function savedIdentity(): Promise<Identity | null> {
  const record = await load<SavedIdentity & { profile?: SavedIdentity | null }>('UserStoreData')
  return identityOf({
    id: record?.profile?.id ?? record?.id,
    subjectId: record?.profile?.subjectId ?? record?.subjectId,
  })
}

export function identityOf({ id, subjectId }: SavedIdentity): Identity | null {
  const userId = parseInt(String(id ?? ''), 10)
  return Number.isFinite(userId) && typeof subjectId === 'string' && subjectId ? { userId, subjectId } : null
}

/**
 * Gives the account's access token: the present one, or a new one if that was refused. null if the account server gives
 * none any more.
 */
export type ReadAccessToken = (wasRefused: boolean) => Promise<string | null>

/** Asks the web service for a token. It only gives one to a caller with an access token of the account. */
export const userTokenIssuer = (client: ApisauceInstance, readAccessToken: ReadAccessToken): TokenIssuer => {
  const ask = (identity: Identity, accessToken: string) =>
    client.post<{ token?: unknown }>('/ajax/user/token', identity, {
      baseURL: WEB_SERVICE_URL,
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${accessToken}` },
    })
  return {
    async issue(identity) {
      const held = await readAccessToken(false)
      const first = held ? await ask(identity, held) : null
      if (first && first.status !== 401) return issued(first)
      try {
        const renewed = await readAccessToken(true)
        return renewed ? issued(await ask(identity, renewed)) : { kind: 'error', status: 401 }
      } catch (error) {
        // The failure doesn't mean that the session has ended.
        return { kind: 'error', problem: error instanceof Error ? error.message : null }
      }
    },
  }
}

function issued({ ok, data, problem, status }: ApiResponse<{ token?: unknown }>): Issued {
  if (ok) return { kind: 'ok', token: data?.token }
  Logger.devLog(`[auth] /ajax/user/token failed: status=${status}| problem=${problem ?? 'none'}`)
  return { kind: 'error', problem, status }
}
