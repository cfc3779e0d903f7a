/*
 * Maps route names to the screens of this folder, as bare components for app and wrapped in
 * objects for catalog; satisfies checks the shape but keeps the exact types.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { AddToFavoriteScreen } from './AddToFavoriteScreen'
import { CollectionDetails } from './CollectionDetails'
import { FavoriteStack } from './FavoriteStack'

export const collectionsScreens = {
  app: { addToFavorite: AddToFavoriteScreen, Collections: FavoriteStack },
  catalog: { addToFavorite: { component: AddToFavoriteScreen }, collectionDetails: { component: CollectionDetails } },
} satisfies FeatureScreens
