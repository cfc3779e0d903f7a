import { useMemo } from 'react'

import type { FeedModel } from '@/models/feed/FeedModel'
import type { MediaForFeedModel } from '@/models/feed/MediaForFeedModel'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { container } from '@/navigation/routes'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import { trackAction } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'

/** Where the feed leads to. */
export function useDiscoverActions(feed: FeedModel) {
  const favorites = useLiveRef(useAddToFavorites('feed'))
  // The same functions at every drawing: a page that arrives draws its own tiles, and none of the others again.
  return useMemo(
    () => ({
      openPicture: ({ snapshot }: MediaForFeedModel) =>
        container.navigate('mediaDetails', {
          mediaInfo: snapshot,
          brandTagFilter: feed.filters.brandTagFilter,
        }),
      openFilters: () =>
        container.navigate('discoverFilters', {
          filterState: feed.filters,
          hideFilters: [],
          originForAnalytics: 'application_feed_filter',
        }),
      openCommunity() {
        container.navigate('mainTabsStack', { screen: 'tavio_community' })
        trackAction('application_community', 'from_inspiration', { category: 'navigation' })
      },
      keep: (media: ProjectMedia) => favorites.current.navigateToAddMediaToFavorites(media),
    }),
    [feed, favorites],
  )
}
