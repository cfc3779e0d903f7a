import { getSnapshot, type SnapshotOut } from 'mobx-state-tree'

import { secrets } from '@/platform/secrets'
import { Logger } from '@/services/Logger'
import { load, save } from '@/services/storage'

import { USERSTORE_STORAGE_KEY, type UserStore, type UserStoreModel } from './UserStore'

/** The three OpenID tokens, as one entry: readable by this app only. */
const TOKENS = 'openIdTokens'
type Tokens = { accessToken: string | null; refreshToken: string | null; idToken: string | null }

/** Saves the user: the record in a file, the tokens in secure storage. */
export async function saveUserStore({
  auth: { accessToken, refreshToken, idToken, ...auth },
  ...user
}: SnapshotOut<typeof UserStoreModel>): Promise<void> {
  await Promise.all([
    save(USERSTORE_STORAGE_KEY, { ...user, auth }),
    saveTokens({ accessToken, refreshToken, idToken }),
  ])
}

let lastSave: Promise<void> = Promise.resolve()
/** One after the other: the tokens of a user who left must not come back over their deletion. */
function saveTokens(tokens: Tokens): Promise<void> {
  const isEmpty = Object.values(tokens).every(token => token === null)
  const result = lastSave.then(() => (isEmpty ? secrets.remove(TOKENS) : secrets.set(TOKENS, JSON.stringify(tokens))))
  lastSave = result.catch(() => {})
  return result
}

/** Fills the store with what was saved. Throws only when the record can't be read at all. */
export async function restoreUserStore(store: UserStore): Promise<void> {
  const record = await load<object>(USERSTORE_STORAGE_KEY)
  if (!record || !store.applyUserStoreData(record)) return
  try {
    // Earlier versions kept the tokens in the record.
    if (store.accessToken || store.refreshToken || store.idToken) {
      await saveUserStore(getSnapshot<SnapshotOut<typeof UserStoreModel>>(store))
    } else if (store.isAuthenticated) {
      const { accessToken, refreshToken, idToken } = JSON.parse((await secrets.get(TOKENS)) ?? '{}') as Partial<Tokens>
      store.auth.setTokens(accessToken, refreshToken, idToken)
    }
  } catch (error) {
    // The user stays signed in: the sign-in page opens when a token is needed.
    Logger.captureException('user-store.restoreTokens : ', error)
  }
}
