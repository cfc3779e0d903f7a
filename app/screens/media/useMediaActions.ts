/*
 * Gathers what the actions of a picture need from several hooks and passes it to `mediaActions`,
 * which builds them. The result is memoized, so it stays the same until the picture, the planner
 * mode or one of these helpers changes.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useMemo } from 'react'

import type { MediaModel } from '@/models/feed/MediaModel'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { useRootReseter } from '@/navigation/useRootReseter'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import { useOnProductDetails } from '@/screens/product/useOnProductDetails'
import { useLiveRef } from '@/services/useLiveRef'

import { mediaActions } from './mediaActions'

/** Actions on the page of a picture, which open other screens. */
export function useMediaActions(media: MediaModel, plannerMode: boolean, isReplace?: boolean) {
  const navigation = useNavigation<NavigationProp<RootRoutes & CatalogRoutes>>()
  const favorites = useLiveRef(useAddToFavorites('feed'))
  // `isReplace` reaches the actions only through this helper, so it needs no place of its own
  // among the dependencies below.
  const addProduct = useOnProductDetails(isReplace)
  const resetRoot = useRootReseter()
  return useMemo(
    () => mediaActions(media, { navigation, favorites, addProduct, resetRoot, plannerMode }),
    [media, plannerMode, navigation, favorites, addProduct, resetRoot],
  )
}
