import { getSnapshot, onSnapshot } from 'mobx-state-tree'

import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { whenIdle } from '@/platform/idle'
import { otherWindows, restartWindow } from '@/platform/otherWindows'
import { Logger } from '@/services/Logger'
import { isStorageFull, load, remove, save } from '@/services/storage'
import { uuid } from '@/services/uuid'

import { USERSTORE_STORAGE_KEY, type UserStore } from './UserStore'
import { readTokens, type StoredTokens, writeTokens } from './openIdTokens'

type SavedUser = { auth?: Partial<StoredTokens> & { userStatus?: string }; accessToken?: string; session?: string }

/**
 * Saves the user: the record in a file, the tokens in secure storage. All windows of a browser share both, as they
 * share one session: a user who signs out in one is signed out in all.
 */
export class UserStoreRecord {
  /** Each sign-in and each sign-out begins a new session. A window that missed one must not write the former user. */
  private session: string | undefined
  private person: string | null = null
  private written = ''
  private hasToldStorageFull = false
  private readonly others = otherWindows(USERSTORE_STORAGE_KEY, () => void this.follow().catch(reported('follow')))

  constructor(private readonly store: UserStore) {}

  /** Fills the store with what was saved. Throws only when the record can't be read at all. */
  async restore(): Promise<void> {
    const { session } = this.store
    await this.apply(await load<SavedUser>(USERSTORE_STORAGE_KEY), session)
  }

  /** `session`: the store's when the record began to be read. */
  private async apply(saved: SavedUser | null, session: number): Promise<void> {
    const { store } = this
    // The user stays signed in without tokens: the sign-in page opens when one is needed.
    const tokens = saved?.auth?.userStatus === 'loggedin' ? await readTokens().catch(reported('restoreTokens')) : {}
    // A user who signed out while the record was read must not be signed in again by it.
    if (store.session !== session) return
    this.session = saved?.session
    if (!saved) return
    if (!store.applyUserStoreData(saved.auth ? { ...saved, auth: { ...tokens, ...saved.auth } } : saved)) return
    this.person = personOf(store)
    const { text } = this.contents()
    // Earlier versions kept the tokens in the record.
    if (saved.accessToken ?? saved.auth?.accessToken) await this.write().catch(reported('restoreTokens'))
    else this.written = text
  }

  /** From now on each change of the user is saved. */
  keep(): void {
    const { store } = this
    const write = () => void this.write().catch(reported('write'))
    onSnapshot(store, () => {
      // A sign-in or sign-out is written at once, so that it holds even if the app is closed right after.
      if (store.isAuthenticated && personOf(store) === this.person) whenIdle(write)
      else write()
    })
  }

  private async write(): Promise<void> {
    const isWritten = await this.others.inTurn(async () => {
      const { text, tokens, record } = this.contents()
      if (text === this.written) return false
      const person = personOf(this.store)
      const isSame = person === this.person
      if (isSame) {
        const saved = await load<SavedUser>(USERSTORE_STORAGE_KEY).catch(() => null)
        if (saved && saved.session !== this.session) return false
      }
      const session = isSame ? this.session : uuid()
      await Promise.all([this.writeRecord({ ...record, session }), writeTokens(tokens)])
      // Set only after writing: a session that found no space is then saved with the next change.
      this.session = session
      this.person = person
      this.written = text
      return true
    })
    if (isWritten) this.others.tell()
  }

  private async writeRecord(record: object): Promise<void> {
    try {
      await save(USERSTORE_STORAGE_KEY, record)
    } catch (error) {
      // A sign-out deletes the file, which works on a full device too: otherwise a restart would sign the user in
      // again.
      if (!this.store.isAuthenticated) return remove(USERSTORE_STORAGE_KEY)
      if (isStorageFull(error) && !this.hasToldStorageFull) {
        this.hasToldStorageFull = true
        alert(translate('errors.storageFull.title'), translate('errors.storageFull.desc'), [
          { text: translate('common.ok') },
        ])
      }
      throw error
    }
  }

  private contents() {
    const { auth, ...user } = getSnapshot(this.store)
    const { accessToken, refreshToken, idToken, ...session } = auth
    const tokens: StoredTokens = { accessToken, refreshToken, idToken }
    const record = { ...user, auth: session }
    return { tokens, record, text: JSON.stringify([record, tokens]) }
  }

  /** Called when another window has saved the user. */
  private async follow(): Promise<void> {
    const { session } = this.store
    const saved = await load<SavedUser>(USERSTORE_STORAGE_KEY)
    // Screens, requests and open plans belong to the user who was signed in here. Reloading keeps them from the next
    // one.
    if (this.store.isAuthenticated && saved?.session !== this.session) restartWindow()
    // What was compared is applied: read again, the record could be that of a sign-out.
    else await this.apply(saved, session)
  }
}

/** The id of the signed-in user, or null. */
const personOf = ({ isAuthenticated, subjectId }: UserStore) => (isAuthenticated ? subjectId : null)

const reported =
  (operation: string) =>
  (error: unknown): undefined => {
    Logger.captureException(`user-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
  }
