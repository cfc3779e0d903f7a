import { useFocusEffect, useNavigation } from '@react-navigation/core'
import { reaction } from 'mobx'
import { useCallback, useEffect, useMemo, useRef } from 'react'

import { onMemoryWarning } from '@/platform/memory'

import type { FilterState } from './FeedFiltersModel'
import type { FeedModel, FeedOptions } from './FeedModel'
import { useFeedStore } from './FeedStore'

interface Options extends Omit<FeedOptions, 'filters'> {
  defaultFilterState?: FilterState
  /** The screen starts the first request itself. */
  doNotFetchDirectly?: boolean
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
    () => store.getNewInstance({ slice, filters, enableFewResultMode, mediaIdToExclude }),
    [store, slice, filters, enableFewResultMode, mediaIdToExclude],
  )
  const isFetchDue = useRef(false)

  useEffect(() => {
    if (!doNotFetchDirectly && feed.isFirstFetchNeeded) void feed.fetchHQR()
    const endSimilar = reaction(
      () => feed.fewResultActive,
      isActive => {
        if (isActive) void feed.fetchHQR({ fewResultActive: true })
      },
    )
    const endMemory = onMemoryWarning(() => {
      feed.purge()
      if (navigation.isFocused()) void feed.fetchHQR()
      else isFetchDue.current = true
    })
    return () => {
      endSimilar()
      endMemory()
      feed.purge()
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps -- who fetches first is settled when the feed is made
  }, [feed, navigation])

  useFocusEffect(
    useCallback(() => {
      if (!isFetchDue.current) return
      isFetchDue.current = false
      void feed.fetchHQR()
    }, [feed]),
  )
  return feed
}
