/*
 * Holds the user's store and makes each feature's store when it is first read. The getters hand
 * their name to `feature`, which returns the store kept in `made` or has `makeStore` build one
 * from the class registered under that name. Feature stores are imported as types only, so this
 * module doesn't load their code; a read before registration throws.
 */
import type { CatalogStore } from '@/models/catalog/CatalogStore'
import type { ParameterStore } from '@/models/catalog/ParameterStore'
import type { FavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import type { DetectionSessionStore } from '@/models/detection/DetectionSessionStore'
import type { FeedStore } from '@/models/feed/FeedStore'
import type { ProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import type { SearchStore } from '@/models/search/SearchStore'
import { type UserStore, UserStoreModel } from '@/models/user/UserStore'
import type { Environment } from '@/services/Environment'

import { makeStore } from './FeatureStore'

/**
 * A key here is also the name under which `offerStore` registers the class.
 */
export interface FeatureStores {
  projectsStoreV2: ProjectsStoreV2
  favoritesListsStore: FavoritesListsStore
  feedStore: FeedStore
  catalogStore: CatalogStore
  searchStore: SearchStore
  parameterStore: ParameterStore
  detectionSessionStore: DetectionSessionStore
}

/** Everything that screens share: the user, and each feature's store from its first reader on. */
export class RootStore implements FeatureStores {
  readonly userStore: UserStore
  private readonly made: Partial<FeatureStores> = {}

  constructor(environment: Environment) {
    // Made at once, since a `FeatureStore` reaches the session and the API through the root's
    // user.
    this.userStore = UserStoreModel.create({}, environment)
  }

  get projectsStoreV2() {
    return this.feature('projectsStoreV2')
  }
  get favoritesListsStore() {
    return this.feature('favoritesListsStore')
  }
  get feedStore() {
    return this.feature('feedStore')
  }
  get catalogStore() {
    return this.feature('catalogStore')
  }
  get searchStore() {
    return this.feature('searchStore')
  }
  get parameterStore() {
    return this.feature('parameterStore')
  }
  get detectionSessionStore() {
    return this.feature('detectionSessionStore')
  }

  private feature<Name extends keyof FeatureStores>(name: Name): FeatureStores[Name] {
    // The store is kept only once its constructor has returned: a constructor that read its own
    // getter would start over endlessly. If making it throws, nothing is kept and the next read
    // tries again.
    return (this.made[name] ??= makeStore(name, this))
  }
}
