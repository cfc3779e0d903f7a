import type { ApiClient } from '@/services/api/ApiClient'
import type { Tag } from '@/services/api/types'
import type { ProductKind } from '@/services/catalog/searchBodies'

/** What families, categories and brands need of the catalog around them. */
export interface CatalogEnvironment {
  api: ApiClient
  /** How searches name the selected region. */
  getCatalogDistributionID: () => string
  /** Keeps the catalog on the device. */
  save: () => void
}

export interface CategoryRecord {
  id?: string
  name: string
  /** Tags of the products on this shelf; absent when it only groups others. */
  tags?: readonly string[]
  categories?: readonly CategoryRecord[]
  nbHits?: number
}
export interface FamilyRecord {
  id?: string
  name: string
  picto?: string
  /** Building families have none. */
  type?: ProductKind
  nbHits?: number
  categories?: readonly CategoryRecord[]
  brandsInResults?: readonly string[]
}

/** What brands pay for: a place among the partners, or each visitor. */
export const OfferId = { BrandOffer: '7', CostPerClickOffer: '15' } as const

export interface SponsorData {
  /** Paid offers of the brand, by their ids. */
  offers: Readonly<Record<string, boolean>>
  /** Codes of the countries where the brand sells; null or empty for everywhere. */
  geos: readonly string[] | null
  /** The picture with which a partner brand is shown. */
  thumbnailCatalogPushResource: string | null
}
export interface BrandCategoryRecord {
  key: string
  count?: number
  notIn?: readonly string[]
}
export interface BrandRecord {
  id: string
  name: string
  nbHits?: number
  termCategories?: string
  categories?: readonly BrandCategoryRecord[]
  sponsorData?: SponsorData
}

/** The regions whose products can be browsed, in the order in which they are offered. */
export const CATALOG_KEYS = ['ALL', 'EU', 'US'] as const
export type CatalogKey = (typeof CATALOG_KEYS)[number]

/** A type that a user's product can be of, in the user's language. */
export interface ClosedTagModel {
  id: number
  name: string
}

/** What the device keeps of the catalog. Partners, tracking parameters and users' products are fetched in each run. */
export interface CatalogRecord {
  brands: Readonly<Record<string, BrandRecord>>
  partnerBrands: Readonly<Record<string, never>>
  productFamilies: readonly FamilyRecord[]
  communityContentFamily: { closedTags: readonly ClosedTagModel[] }
  buildFamilies: readonly FamilyRecord[]
  decorationFamilies: readonly FamilyRecord[]
  materialFamilies: readonly FamilyRecord[]
  selectedCatalog: CatalogKey
  brandsUtmParams: Readonly<Record<string, never>>
  brandsUtmMedium: ''
  closedTags: Readonly<Record<string, Tag>>
  closedTagsLanguageID: number
}
