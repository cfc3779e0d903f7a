import { observable, reaction, runInAction } from 'mobx'

import type { Api } from '@/services/api/Api'

import type { FeatureStores, RootStore } from './RootStore'
import type { Status } from './mixins'
import type { UserStore } from './user/UserStore'

/**
 * The store of a feature. To add one: a class like this, `offerStore` below it, a getter in RootStore.ts and a line in
 * laterStores.ts. It is made when `useStores().thingStore` or `rootStore.thingStore` is first read; the app's start
 * loads none. It knows the user and the API, asks `root` for other stores, and forgets in `reset` what belongs to a
 * user who signs out. Records that it holds are classes of their own, made with the API (see catalog/Product.ts): a
 * screen that still shows one can go on reading it.
 */
export abstract class FeatureStore {
  private readonly work = observable.box<Status>('idle')

  constructor(protected readonly root: RootStore) {
    // Runs at once: the next user must not see anything of the one before.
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
  /** Changes with each sign-in and sign-out. An answer that was asked for in an earlier session is dropped. */
  get session(): number {
    return this.user.session
  }

  /** Called when somebody has signed in. */
  onLogin(): void {}
  /** Called when the user has signed out, or another one takes over. */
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
