import { useFocusEffect, useNavigation } from '@react-navigation/core'
import { reaction } from 'mobx'
import { useCallback, useEffect, useMemo, useRef } from 'react'

import { onMemoryWarning } from '@/platform/memory'

import type { FilterState } from './FeedFiltersModel'
import type { FeedModel } from './FeedModel'
import { useFeedStore } from './FeedStore'

interface Options {
  slice?: number
  defaultFilterState?: FilterState
  enableFewResultMode?: boolean
  /** The screen starts the first request itself. */
  doNotFetchDirectly?: boolean
  /** The picture that the page around the feed shows. */
  mediaIdToExclude?: number
}

/** The feed of a screen. Its pictures go when memory runs short, and come back when they are next looked at. */
export function useFeedModel({
  slice,
  defaultFilterState: filters,
  enableFewResultMode,
  doNotFetchDirectly = false,
  mediaIdToExclude,
}: Options = {}): FeedModel {
  const store = useFeedStore()
  const navigation = useNavigation()
  const feed = useMemo(
    () => store.getNewInstance({ slice, filters, enableFewResultMode }),
    [store, slice, filters, enableFewResultMode],
  )
  const isFetchDue = useRef(false)

  useEffect(() => {
    if (!doNotFetchDirectly && feed.isFirstFetchNeeded) void feed.fetchHQR({ mediaIdToExclude })
    const endSimilar = reaction(
      () => feed.fewResultActive,
      isActive => {
        if (isActive) void feed.fetchHQR({ fewResultActive: true, mediaIdToExclude })
      },
    )
    const endMemory = onMemoryWarning(() => {
      feed.purge()
      if (navigation.isFocused()) void feed.fetchHQR({ mediaIdToExclude })
      else isFetchDue.current = true
    })
    return () => {
      endSimilar()
      endMemory()
      feed.purge()
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps -- who fetches first is settled when the feed is made
  }, [feed, navigation, mediaIdToExclude])

  useFocusEffect(
    useCallback(() => {
      if (!isFetchDue.current) return
      isFetchDue.current = false
      void feed.fetchHQR({ mediaIdToExclude })
    }, [feed, mediaIdToExclude]),
  )
  return feed
}
