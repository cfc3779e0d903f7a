import { computed, makeObservable, observable, runInAction } from 'mobx'

import { Logger } from '@/services/Logger'
import type { FavoritesListRecord } from '@/services/api/collections'
import { laterCalls } from '@/services/api/laterCalls'
import type { ProductRecord } from '@/services/catalog/product'

import { FeatureStore, offerStore } from '../FeatureStore'
import type { RootStore } from '../RootStore'
import { useStores } from '../stores'
import { useReloaded } from '../useReloaded'
import { FavoritesListDefaultModel } from './FavoritesListDefaultModel'
import { DEFAULT_FAVORITE_ID, FavoritesListModel, isGone } from './FavoritesListModel'
import { offlineCopies } from './offlineCopies'

/**
 * The user's collections, and those of others that were opened by a link. A start shows the copies on the device; the
 * server is asked when the list is opened, or when a product is added and nothing is known yet.
 */
export class FavoritesListsStore extends FeatureStore {
  /** All known collections: new ones first, those of others last. */
  favoritesLists: readonly FavoritesListModel[] = []
  readonly favoritesListsDefault: FavoritesListDefaultModel
  /** The collections were loaded, from the device or the server. */
  firstFetchHasBeenDone = false

  /** Counts changes made here: a list that was asked for before one of them is out of date. */
  private changes = 0
  private hasServerAnswered = false
  /** Requests that are under way in the present session. */
  private readonly running = new Map<string, Promise<void>>()

  constructor(root: RootStore) {
    super(root)
    this.favoritesListsDefault = new FavoritesListDefaultModel(this.environment, name =>
      this.createFavoritesList(name, false),
    )
    makeObservable<this, 'hasServerAnswered'>(this, {
      favoritesLists: observable.ref,
      firstFetchHasBeenDone: observable,
      hasServerAnswered: observable,
      userFavoritesList: computed,
      firstFetchNeeded: computed,
    })
  }
  private get environment() {
    return { api: this.api, onChange: this.onChange }
  }
  private get calls() {
    return laterCalls(this.api)
  }

  private get own(): FavoritesListModel[] {
    return this.favoritesLists.filter(({ isMine }) => isMine)
  }
  /**
   * The user's collections, latest change first. Never empty: a user without one sees a stand-in, which becomes real
   * when something is added.
   */
  get userFavoritesList(): readonly FavoritesListModel[] {
    const own = latestFirst(this.own)
    return own.length ? own : [this.favoritesListsDefault]
  }
  get firstFetchNeeded(): boolean {
    const { isAuthenticated, favoritesListsOnlineCount } = this.user
    if (!isAuthenticated) return false
    // Making a first collection doesn't load the others: they are still needed then.
    return !this.firstFetchHasBeenDone || (!this.own.length && (favoritesListsOnlineCount ?? 0) > 0)
  }
  /** Only the copies on the device are known: the collections may have been changed on another one since. */
  get mayBeOutdated(): boolean {
    return this.user.isAuthenticated && !this.hasServerAnswered
  }
  favoritesList(id: string): FavoritesListModel | null {
    if (id === DEFAULT_FAVORITE_ID) return this.favoritesListsDefault
    return this.favoritesLists.find(collection => collection.id === id) ?? null
  }

  // ---- Loading ----

  /** Finds out which copies are still on the device. */
  reload(): Promise<void> {
    return this.once('reload', () => this.findCopies())
  }
  private async findCopies(): Promise<void> {
    this.setStatus('pending')
    try {
      const { session } = this
      const found = await offlineCopies.ids()
      if (session !== this.session || !this.user.isAuthenticated) return
      const known = this.user.favoritesListsOfflineIDs
      const kept = known.filter(id => found.includes(id))
      if (!found.length) this.user.clearFavoritesLists()
      else if (kept.length < known.length) this.user.setFavoritesListsOfflineIDs(kept)
    } catch (error) {
      report('reload', error)
    } finally {
      this.setStatus('done')
    }
  }

  /** Loads the user's collections. Whoever asks meanwhile waits for the same answer. */
  fetchFavoritesList(): Promise<void> {
    return this.once('fetch', () => this.fetchOwn())
  }
  private async fetchOwn(): Promise<void> {
    if (this.needReload || this.running.has('reload')) await this.reload()
    if (!this.user.isAuthenticated) return
    if (this.own.length < this.user.favoritesListsOfflineIDs.length) await this.fetchFavoritesListsFromDisk()
    else await this.fetchFromServer()
  }

  async fetchFavoritesListsFromDisk(): Promise<void> {
    this.setStatus('pending')
    const { session } = this
    const copies = await Promise.all(this.user.favoritesListsOfflineIDs.map(readCopy))
    if (session !== this.session) return
    runInAction(() => {
      const read = copies.flatMap(copy => copy ?? []).filter(({ id }) => !this.favoritesList(id))
      this.favoritesLists = [
        ...this.favoritesLists,
        ...read.map(copy => new FavoritesListModel(copy, true, this.environment)),
      ]
      this.user.setFavoritesListsOfflineIDs(this.own.map(({ id }) => id))
      // If no copy on the device can be read, the server is asked.
      this.firstFetchHasBeenDone = this.own.length > 0
    })
    this.setStatus('done')
  }

  private async fetchFromServer(): Promise<void> {
    this.setStatus('pending')
    const { session } = this
    try {
      let changes: number
      let answer: Awaited<ReturnType<typeof this.calls.fetchFavorites>>
      do {
        changes = this.changes
        answer = await this.calls.fetchFavorites(true, true)
        if (session !== this.session) return
      } while (changes !== this.changes)
      if (answer.kind !== 'ok') return this.setStatus('error')
      const { count, favoritesList } = answer
      runInAction(() => this.replaceOwn(favoritesList, count))
      this.setStatus('done')
    } catch (error) {
      report('fetchFavoritesList', error)
      if (session === this.session) this.setStatus('error')
    }
  }
  /** Updates collections that are known already in place, so that screens that show one follow. */
  private replaceOwn(records: readonly FavoritesListRecord[], count: number): void {
    const before = this.own
    const own = latestFirst(records).map(record => {
      const known = before.find(({ id }) => id === record.id)
      known?.take(record)
      return known ?? new FavoritesListModel(record, true, this.environment)
    })
    const ids = own.map(({ id }) => id)
    this.favoritesLists = [...own, ...this.favoritesLists.filter(({ id, isMine }) => !isMine && !ids.includes(id))]
    for (const { id } of before) if (!ids.includes(id)) void offlineCopies.remove(id)
    own.forEach(this.keepCopy)
    this.user.setFavoritesListsOnlineCount(count)
    this.user.setFavoritesListsOfflineIDs(ids)
    this.hasServerAnswered = this.firstFetchHasBeenDone = true
  }

  /**
   * Opens a collection by its link. The user's own is found among the loaded ones; one of somebody else can only be
   * read.
   */
  fetchCollection(id: string): Promise<void> {
    return this.once(`open ${id}`, () => this.open(id).catch(error => void report('fetchCollection', error)))
  }
  private async open(id: string): Promise<void> {
    // The first round loads the copies on the device, which may lack a collection made elsewhere: the second asks the
    // server.
    for (let times = 0; times < 2 && this.user.isAuthenticated && !this.hasServerAnswered; times++)
      if (!this.favoritesList(id)) await this.fetchFavoritesList()
    if (this.favoritesList(id)) return
    const { session } = this
    const answer = await this.calls.fetchCollectionById(id)
    if (answer.kind !== 'ok' || session !== this.session) return
    runInAction(() => {
      this.favoritesLists = [
        ...this.favoritesLists.filter(collection => collection.id !== id),
        new FavoritesListModel(answer.favorite, false, this.environment),
      ]
    })
  }

  /** Callers that come while the same work is under way wait for it together. */
  private once(name: string, work: () => Promise<void>): Promise<void> {
    const running = this.running.get(name)
    if (running) return running
    const started = work().finally(() => {
      if (this.running.get(name) === started) this.running.delete(name)
    })
    this.running.set(name, started)
    return started
  }

  // ---- Changes ----

  /** Answers with the new collection, or null when the server made none. */
  async createFavoritesList(name: string, withStatus = true): Promise<FavoritesListModel | null> {
    const { session } = this
    if (withStatus) this.setStatus('pending')
    try {
      const answer = await this.calls.createFavoriteList(name)
      if (withStatus) this.setStatus('done')
      if (answer.kind !== 'ok' || session !== this.session) return null
      const collection = new FavoritesListModel(answer.favorite, true, this.environment)
      runInAction(() => {
        this.favoritesLists = [collection, ...this.favoritesLists]
        this.user.addFavoritesList(collection.id)
      })
      this.onChange(collection)
      return collection
    } catch (error) {
      report('createFavoritesList', error)
      if (withStatus) this.setStatus('error')
      return null
    }
  }

  /** Deletes a collection and says whether the server did. If not, it stays here too. */
  async deleteFavoritesList({ id }: FavoritesListModel): Promise<boolean> {
    const { session } = this
    this.setStatus('pending')
    try {
      const answer = await this.calls.deleteFavoritesListById(id)
      this.setStatus('done')
      if (!isGone(answer)) return false
      if (session === this.session) this.forget(id)
      return true
    } catch (error) {
      report('deleteFavoritesList', error)
      this.setStatus('error')
      return false
    }
  }
  private forget(id: string): void {
    this.changes++
    runInAction(() => {
      this.favoritesLists = this.favoritesLists.filter(collection => collection.id !== id)
      this.user.removeFavoritesList(id)
    })
    void offlineCopies.remove(id)
  }

  private readonly onChange = (collection: FavoritesListModel): void => {
    this.changes++
    this.keepCopy(collection)
  }
  private readonly keepCopy = ({ id }: FavoritesListModel): void =>
    offlineCopies.keep(id, () => this.own.find(collection => collection.id === id)?.snapshot)

  // ---- Sessions ----

  override onLogin(): void {
    this.firstFetchHasBeenDone = this.hasServerAnswered = false
    this.running.clear()
  }
  /** The copies on the device are deleted by `setupRootStore`, as this store may not have been made. */
  override reset(): void {
    this.onLogin()
    this.favoritesLists = []
    this.setStatus('idle')
  }
}
offerStore('favoritesListsStore', FavoritesListsStore)

export const useFavoritesListsStore = (): FavoritesListsStore => useReloaded(useStores().favoritesListsStore)

async function readCopy(id: string): Promise<FavoritesListRecord | undefined> {
  try {
    const copy = await offlineCopies.read(id)
    return isCollection(copy) && copy.id === id ? copy : undefined
  } catch (error) {
    report('fetchFavoritesListsFromDisk', error)
    return undefined
  }
}
const latestFirst = <Dated extends { updateDate: string }>(collections: readonly Dated[]): Dated[] =>
  [...collections].sort((a, b) => Date.parse(b.updateDate) - Date.parse(a.updateDate))

/** Earlier versions left copies in another form, and their products too. */
function isCollection(copy: unknown): copy is FavoritesListRecord {
  const { id, name, creationDate, updateDate, products, images } = (copy ?? {}) as Partial<FavoritesListRecord>
  return (
    [id, name, creationDate, updateDate].every(isText) &&
    [products, images].every(Array.isArray) &&
    Boolean(products?.every(isProduct)) &&
    Boolean(images?.every(image => isText(image?.id) && isText(image.path)))
  )
}
const isText = (value: unknown): boolean => typeof value === 'string'
const isProduct = (product: Partial<ProductRecord> | null): boolean =>
  isText(product?.productID) &&
  Array.isArray(product?.parameters) &&
  Array.isArray(product.definition?.translations) &&
  Boolean(product.presentation)

const report = (operation: string, error: unknown) =>
  Logger.captureException(`favorites-lists-store.${operation} : ${error instanceof Error ? error.message : ''}`, error)
