import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { AddToFavoriteScreen } from './AddToFavoriteScreen'

export const collectionsScreens = {
  app: { addToFavorite: AddToFavoriteScreen },
  catalog: {},
} satisfies FeatureScreens
