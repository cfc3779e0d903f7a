import { useState } from 'react'

import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import { useUserStore } from '@/models/stores'
import { useNeeded } from '@/models/useNeeded'
import { useObserved } from '@/models/useObserved'

/**
 * Whether the user came with collections. After a sign-in nobody has counted them yet: that happens here, and the first
 * count holds for as long as the screen lives.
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
