import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { reaction } from 'mobx'
import { useCallback, useEffect, useRef } from 'react'

import { DefaultFilterState } from '@/models/feed/FeedFiltersModel'
import type { FeedModel } from '@/models/feed/FeedModel'
import { useFeedModel } from '@/models/feed/useFeedModel'
import { useNeeded } from '@/models/useNeeded'
import { useObserved } from '@/models/useObserved'
import type { TabRoutes } from '@/navigation/routes'
import { useIsConnected } from '@/services/reachability'

import { askedFilters } from './askedFilters'

/** The feed of the first tab, with its requests for pictures. */
export function useDiscoverFeed(
  navigation: NavigationProp<TabRoutes, 'Inspiration'>,
  route: RouteProp<TabRoutes, 'Inspiration'>,
) {
  const feed = useFeedModel()
  useAskedFilters(feed, navigation, route)

  const { hasFailed, retry } = useNeeded(
    () => feed.isFirstFetchNeeded || feed.failedPage !== null,
    () => (feed.failedPage?.from ? loadMore(feed) : feed.fetchHQR()),
  )
  const onEndReached = useNextPages(feed)
  const refresh = useCallback(() => feed.fetchHQR(), [feed])
  const clearFilters = useCallback(() => void feed.fetchHQR({ ...DefaultFilterState, staffPicksOnly: false }), [feed])
  return { feed, isConnected: useIsConnected(), onEndReached, hasFailed, retry, refresh, clearFilters }
}

export const loadMore = (feed: FeedModel): Promise<void> =>
  feed.fetchHQR({ replace: false, fewResultActive: feed.fewResultActive })

/**
 * Loads the next pages. The list reports its end only once for each length, also while a page is loading or before the
 * first one was asked for: then the next one is loaded right after it.
 */
export function useNextPages(feed: FeedModel): () => void {
  const isEndNear = useRef(false)
  useEffect(
    () =>
      reaction(
        () => feed.isFetching,
        isFetching => {
          if (isFetching || !isEndNear.current) return
          isEndNear.current = false
          if (!feed.failedPage) void loadMore(feed)
        },
      ),
    [feed],
  )
  return useCallback(() => {
    if (feed.isFetching || feed.isFirstFetchNeeded) isEndNear.current = true
    else if (!feed.failedPage) void loadMore(feed)
  }, [feed])
}

/** Applies filters that another screen has passed on, once, as soon as the feed can be asked. */
function useAskedFilters(
  feed: FeedModel,
  navigation: NavigationProp<TabRoutes, 'Inspiration'>,
  { params }: RouteProp<TabRoutes, 'Inspiration'>,
): void {
  const isFetching = useObserved(() => feed.isFetching)
  useEffect(() => {
    const asked = params && askedFilters(params)
    if (!asked || isFetching) return
    navigation.setParams({ appliedFilters: undefined, initialFilter: undefined })
    void feed.fetchHQR(asked)
  }, [feed, isFetching, params, navigation])
}
