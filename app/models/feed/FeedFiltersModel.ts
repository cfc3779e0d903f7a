import type { FeedFilters } from '@/services/api/feed'

/** What a feed is narrowed to. Tags and brands are ids, written as text. */
export interface FilterState extends Required<FeedFilters> {
  /** Square metres that the pictured room has at most. */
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

/** What to ask for when hardly a picture meets the filters: the next one counts when the one before finds nothing. */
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
