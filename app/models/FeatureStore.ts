import { observable, reaction, runInAction } from 'mobx'

import type { Api } from '@/services/api/Api'

import type { FeatureStores, RootStore } from './RootStore'
import type { Status } from './mixins'
import type { UserStore } from './user/UserStore'

/**
 * A feature's store: a class like this, `offerStore` below it, a getter in RootStore.ts and a line in laterStores.ts.
 * Whoever first reads `useStores().thingStore` or `rootStore.thingStore` makes it; the app's start loads none of them.
 * It knows the user and the API, asks `root` for another store, and forgets in `reset` what belongs to who signs out.
 * What it holds with a stored or a sent form is a class of its own, made with the API (see catalog/Product.ts): a screen
 * that still shows one can read it for as long as it likes.
 */
export abstract class FeatureStore {
  private readonly work = observable.box<Status>('idle')

  constructor(protected readonly root: RootStore) {
    // At once: the next user must not see anything of the one before.
    reaction(
      () => this.session,
      () => runInAction(() => (this.user.isAuthenticated ? this.onLogin() : this.reset())),
    )
  }

  get user(): UserStore {
    return this.root.userStore
  }
  get api(): Api {
    return this.user.environment.api
  }
  /** Changes with each sign-in and sign-out: what was asked for before is of no use any more. */
  get session(): number {
    return this.user.session
  }

  /** Somebody has signed in. */
  onLogin(): void {}
  /** The user has signed out, or another one takes over. */
  reset(): void {}

  /** How far the store's work is. A store that keeps something on the device is "idle" until it was read. */
  get status(): Status {
    return this.work.get()
  }
  get isFetching(): boolean {
    return this.status === 'pending'
  }
  get needReload(): boolean {
    return this.status === 'idle'
  }
  setStatus(status: Status): void {
    runInAction(() => this.work.set(status))
  }
}

type Makers = { [Name in keyof FeatureStores]?: new (root: RootStore) => FeatureStores[Name] }
const makers: Makers = {}

export function offerStore<Name extends keyof FeatureStores>(name: Name, Store: Makers[Name]): void {
  makers[name] = Store
}

export function makeStore<Name extends keyof FeatureStores>(name: Name, root: RootStore): FeatureStores[Name] {
  const Store = makers[name]
  if (!Store) throw new Error(`The code of ${name} isn't loaded: import "@/models/laterStores" first`)
  return new Store(root)
}
