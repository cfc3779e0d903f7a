/*
 * Gives the feed its ways to other screens: a picture's details, the filters, the community tab
 * and the favorites. The filters are read from the feed when an action runs, so the next screen
 * gets those of that moment.
 */
import { useMemo } from 'react'

import type { FeedModel } from '@/models/feed/FeedModel'
import type { MediaForFeedModel } from '@/models/feed/MediaForFeedModel'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { container } from '@/navigation/routes'
import { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import { trackAction } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'

/** Actions of the feed, which open other screens. */
export function useDiscoverActions(feed: FeedModel) {
  // Read through current only when a picture is kept, so the memo below needn't depend on what
  // useAddToFavorites returns.
  const favorites = useLiveRef(useAddToFavorites('feed'))
  // The functions stay the same, so that a new page of pictures doesn't redraw the others.
  return useMemo(
    () => ({
      openPicture: ({ snapshot }: MediaForFeedModel) =>
        container.navigate('mediaDetails', {
          mediaInfo: snapshot,
          brandTagFilter: feed.filters.brandTagFilter,
        }),
      // The feed's filters are the start of the choice. With nothing in hideFilters all five
      // categories show, and this origin keeps the kitchen among the rooms.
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
