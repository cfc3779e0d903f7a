import { types, type Instance } from 'mobx-state-tree'

import { createCatalogStoreModel } from './CatalogStore'
import { createDetectionSessionStoreModel } from './DetectionSessionStore'
import { createFavoritesListsStoreModel } from './FavoritesListsStore'
import { createFeedStoreModel } from './FeedStore'
import { createParameterStoreModel } from './ParameterStore'
import { createProjectsSessionModel } from './ProjectsSession'
import { createSearchStoreModel } from './SearchStore'
import { createUserStoreModel } from './UserStore'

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
