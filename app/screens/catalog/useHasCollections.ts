import { useState } from 'react'

import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import { useUserStore } from '@/models/stores'
import { useNeeded } from '@/models/useNeeded'
import { useObserved } from '@/models/useObserved'

/**
 * Whether the user had collections when the screen opened. After a sign-in they aren't counted yet, so this counts
 * them. Later changes don't matter.
 */
export function useHasCollections(): boolean {
  const user = useUserStore()
  const collections = useFavoritesListsStore()
  const [cameSignedIn] = useState(user.isAuthenticated)
  const count = useObserved(() => user.favoritesListsOnlineCount)
  const [firstCount, setFirstCount] = useState(count)
  if (firstCount === null && count !== null) setFirstCount(count)

  useNeeded(
    () => cameSignedIn && user.isAuthenticated && user.favoritesListsOnlineCount === null,
    () => collections.fetchFavoritesList(),
  )
  return cameSignedIn && (firstCount ?? 0) > 0
}
