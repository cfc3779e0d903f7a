import { types, type Instance } from 'mobx-state-tree'

import { createCatalogStoreModel } from '@/models/catalog/CatalogStore'
import { createParameterStoreModel } from '@/models/catalog/ParameterStore'
import { createFavoritesListsStoreModel } from '@/models/collections/FavoritesListsStore'
import { createDetectionSessionStoreModel } from '@/models/detection/DetectionSessionStore'
import { createFeedStoreModel } from '@/models/feed/FeedStore'
import { createProjectsSessionModel } from '@/models/projects/ProjectsSession'
import { createSearchStoreModel } from '@/models/search/SearchStore'
import { createUserStoreModel } from '@/models/user/UserStore'

/** Everything that screens share. One for the whole run, made by `setupRootStore`. */
export const RootStoreModel = types.model('RootStore', {
  userStore: createUserStoreModel(),
  projectsStoreV2: createProjectsSessionModel(),
  favoritesListsStore: createFavoritesListsStoreModel(),
  feedStore: createFeedStoreModel(),
  catalogStore: createCatalogStoreModel(),
  searchStore: createSearchStoreModel(),
  parameterStore: createParameterStoreModel(),
  detectionSessionStore: createDetectionSessionStoreModel(),
})

export interface RootStore extends Instance<typeof RootStoreModel> {}
