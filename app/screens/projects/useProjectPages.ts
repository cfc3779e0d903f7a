import { useCallback, useEffect, useRef, useState } from 'react'
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

import { PROJECTS_LIMIT_PER_FETCH } from '@/models/projects/ProjectsStoreV2'
import { Logger } from '@/services/Logger'

/** The next page is loaded when less than this share of the view's height is left below. */
const THRESHOLD = 0.8

interface Pages {
  /** Number of projects that are loaded, and on the server. */
  loaded: number
  count: number | null
  /** May answer how many projects up to the end of the page can't be listed. */
  fetchProjectsList: (page?: number) => Promise<number | void>
}

/** Asks for a list page by page, one at a time, as the user comes near its end. */
export function useProjectPages({ loaded, count, fetchProjectsList }: Pages) {
  const [error, setError] = useState<unknown>(null)
  const [isFetching, setFetching] = useState(false)
  const [unlisted, setUnlisted] = useState(0)
  const running = useRef(false)

  const fetchPage = useCallback(
    async (page?: number) => {
      if (running.current) return
      running.current = true
      setFetching(true)
      try {
        setUnlisted((await fetchProjectsList(page)) ?? 0)
        setError(null)
      } catch (failure) {
        Logger.captureException('ProjectList::fetchProjects', failure)
        setError(failure ?? new Error('Unknown error'))
      } finally {
        running.current = false
        setFetching(false)
      }
    },
    [fetchProjectsList],
  )

  useEffect(() => {
    if (!error && count === null) void fetchPage()
  }, [error, count, fetchPage])

  // Heights in points. Cards replace their placeholders without changing the list's length, so the end is also checked
  // after each page.
  const view = useRef({ height: 0, content: 0, offset: 0 })
  const passed = loaded + unlisted
  const canLoadMore = !error && !isFetching && count !== null && count > passed
  const loadIfNearEnd = useCallback(() => {
    const { height, content, offset } = view.current
    const isNearEnd = height > 0 && content - height - offset < THRESHOLD * height
    if (canLoadMore && (passed === 0 || isNearEnd)) void fetchPage(Math.trunc(passed / PROJECTS_LIMIT_PER_FETCH) + 1)
  }, [canLoadMore, passed, fetchPage])
  useEffect(loadIfNearEnd, [loadIfNearEnd])

  const saw = (change: Partial<typeof view.current>) => {
    Object.assign(view.current, change)
    loadIfNearEnd()
  }
  return {
    error,
    /**
     * True before the first page is requested, too: otherwise what stands below the list would show, and then be pushed
     * away.
     */
    isComing: isFetching || passed === 0,
    fetchPage,
    retry: () => {
      setError(null)
      void fetchPage()
    },
    scrollProps: {
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => saw({ height: nativeEvent.layout.height }),
      onContentSizeChange: (_: number, content: number) => saw({ content }),
      // In browsers, the height that was reported last may be one that placeholders had for a moment.
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        saw({ offset: nativeEvent.contentOffset.y, content: nativeEvent.contentSize.height }),
      scrollEventThrottle: 100,
    },
  }
}
