/*
 * Turns what another screen passed along into fetch options. Complete filters go through
 * unchanged, while a single tag is combined with the default filters.
 */
import { DefaultFilterState } from '@/models/feed/FeedFiltersModel'
import type { FetchOptions } from '@/models/feed/FeedModel'
import type { FeedEntry } from '@/navigation/mediaRoutes'

/** The filters that another screen has passed on to the feed, if any. */
export function askedFilters({ appliedFilters, initialFilter }: FeedEntry): FetchOptions | undefined {
  if (appliedFilters) return appliedFilters
  if (!initialFilter) return undefined
  const { roomTag, styleTag, colorTag, brandTag } = initialFilter
  // Takes staffPicksOnly out, so that the result lacks this key instead of carrying its default.
  const { staffPicksOnly: _kept, ...none } = DefaultFilterState
  // The first tag found wins: with a room and a colour, only the room is used. An initialFilter
  // without any of the four tags gives an empty object, not undefined.
  if (roomTag) return { ...none, roomTagFilter: roomTag }
  if (styleTag) return { ...none, styleTagFilter: styleTag }
  if (colorTag) return { ...none, colorTagFilter: colorTag }
  return brandTag ? { ...none, brandTagFilter: brandTag } : {}
}
