import type { FeedFilters } from '@/services/api/feed'

/** What a feed is narrowed to. Tags and brands are ids, written as text. */
export interface FilterState extends Required<FeedFilters> {
  /** The largest area of the pictured room in square metres. */
  maxFloorArea: number | null
}

export const DefaultFilterState: FilterState = {
  staffPicksOnly: true,
  roomTagFilter: null,
  colorTagFilter: null,
  brandTagFilter: null,
  styleTagFilter: null,
  maxFloorArea: null,
}

export const countOfFilters = (filters: FilterState): number => Object.values(filters).filter(Boolean).length

/** Weaker and weaker filters, to be tried one after the other when hardly a picture meets the user's own. */
export function similarTo(filters: FilterState): [FilterState, ...FilterState[]] {
  const nearest = relaxed(filters)
  return [nearest, relaxed(nearest), DefaultFilterState]
}
function relaxed(filters: FilterState): FilterState {
  const { staffPicksOnly, roomTagFilter, brandTagFilter, colorTagFilter } = filters
  if (staffPicksOnly) return { ...filters, staffPicksOnly: false, maxFloorArea: null }
  if (roomTagFilter) return { ...DefaultFilterState, roomTagFilter }
  if (brandTagFilter) return { ...DefaultFilterState, brandTagFilter }
  return { ...DefaultFilterState, colorTagFilter }
}
