import type { Product } from '@/models/catalog/Product'
import type { ActionEvent } from '@/services/analytics/Analytics'
import type { FeedFilters, FeedItem } from '@/services/api/feed'

type PictureFilters = Required<FeedFilters>
type Tag = 'roomTag' | 'styleTag' | 'colorTag' | 'brandTag'

/** Filters for the feed, which applies them once and then clears these parameters. */
export type FeedEntry = {
  /** Filters chosen in the panel. */
  appliedFilters?: PictureFilters
  /** A tag that was pressed on a picture's page. */
  initialFilter?: Partial<Record<Tag, string>>
}
export type FiltersToChoose = {
  filterState: PictureFilters
  /** Filters that the panel neither shows nor clears. */
  hideFilters: (keyof PictureFilters)[]
  initialCategory?: 'staffPicks' | 'room' | 'style' | 'color' | 'brand'
  /** Name of the event that tells what was chosen. */
  originForAnalytics: ActionEvent
}

/** The page of a picture. The feed passes on all it knows, a collection less, and a link only the ids. */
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
  /** Ids of the project and the picture, as a link holds them. */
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
