/*
 * Creates a feed that leaves out the picture of the page and takes that picture's tags and brand
 * as its filters. Nothing is fetched on creation: `useNeeded` receives the condition for loading
 * and the function that loads, while `useNextPages` supplies the handler for the end of the list.
 */
import type { FeedModel } from '@/models/feed/FeedModel'
import type { MediaModel } from '@/models/feed/MediaModel'
import { useFeedModel } from '@/models/feed/useFeedModel'
import { useNeeded } from '@/models/useNeeded'
import { loadMore, useNextPages } from '@/screens/inspiration/useDiscoverFeed'

/** An endless feed of pictures like the one of the page. It is loaded once the content of the picture is known. */
export function useSimilarFeed(media: MediaModel, isWanted: boolean) {
  const { mediaID, targetBrandID } = media
  const feed = useFeedModel({ doNotFetchDirectly: true, mediaIdToExclude: mediaID })
  const fetchFirst = (): Promise<void> =>
    feed.fetchHQR({
      roomTagFilter: media.tags?.roomTag ?? null,
      styleTagFilter: media.tags?.styleTag ?? null,
      colorTagFilter: media.tags?.colorTag ?? null,
      brandTagFilter: targetBrandID,
      staffPicksOnly: false,
    })
  // The filters come from the picture's tags, so the first fetch waits for the status 'done'. A
  // failed page from 20 is loaded again by `loadMore`; one from 0 goes through `fetchFirst`,
  // filters included.
  const { hasFailed, retry } = useNeeded(
    () => isWanted && !media.error && media.status === 'done' && isLacking(feed),
    () => (feed.failedPage?.from ? loadMore(feed) : fetchFirst()),
  )
  return { feed, onEndReached: useNextPages(feed), hasFailed, retry }
}

const isLacking = ({ isFirstFetchNeeded, failedPage }: FeedModel): boolean => isFirstFetchNeeded || failedPage !== null
