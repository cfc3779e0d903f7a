import type { Product } from '@/models/catalog/Product'
import type { ActionEvent } from '@/services/analytics/Analytics'
import type { FeedFilters, FeedItem } from '@/services/api/feed'

type PictureFilters = Required<FeedFilters>
type Tag = 'roomTag' | 'styleTag' | 'colorTag' | 'brandTag'

/** Filters for the feed. It takes them over once and clears them. */
export type FeedEntry = {
  /** From the panel of filters. */
  appliedFilters?: PictureFilters
  /** A tag that was pressed on a picture's page. */
  initialFilter?: Partial<Record<Tag, string>>
}
export type FiltersToChoose = {
  filterState: PictureFilters
  /** Neither shown nor cleared. */
  hideFilters: (keyof PictureFilters)[]
  initialCategory?: 'staffPicks' | 'room' | 'style' | 'color' | 'brand'
  /** Name of the event that tells what was chosen. */
  originForAnalytics: ActionEvent
}

/** A picture's page. The feed says all it knows, collections say less, a link only names the picture. */
export type MediaPage = {
  mediaInfo?: FeedItem
  /** The brand that the feed was filtered by. */
  brandTagFilter?: string | null
  projectID?: string | number
  mediaID?: string | number
  imageURL?: string
  plannerMode?: boolean
  /** A product of the picture takes the place of what is selected in the plan. */
  isReplace?: boolean
  /** Both ids, as a link holds them. */
  mediaWebParams?: string
  userAlias?: string
  projectAlias?: string
}

/** One tab of the list of products in a picture. */
export type ProductsTab = {
  key: 'all' | 'furnitures' | 'materials'
  title: string
  furnitures: readonly Product[]
  roomId: '0' | '1' | '2'
  testID: string
}
