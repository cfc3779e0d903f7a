import { useEffect } from 'react'

import { GENERIC_BRAND_ID } from '@/services/api/mediaRecords'

import { useStores } from '../stores'
import { useObserved } from '../useObserved'
import type { SponsorData } from './BrandOffers'
import type { Product } from './Product'
import { countryOfTimeZone } from './countryOfTimeZone'

/** The offer of brands that pay for each visitor. */
export const COST_PER_CLICK_ID = '15'

interface Shop {
  brandID: number | undefined
  productSheetURL: string | null
  sponsorData: SponsorData | undefined
  /** Lifts the condition that the brand pays for each visitor. */
  showForAllSponsors?: boolean
  countryCode: string | null
}
export function computeShowVisitStoreBT({
  brandID,
  productSheetURL,
  sponsorData,
  showForAllSponsors = false,
  countryCode,
}: Shop): boolean {
  if (brandID === GENERIC_BRAND_ID || !productSheetURL || !sponsorData) return false
  const { geos, offers } = sponsorData
  const isSoldHere = !geos?.length || (countryCode !== null && geos.includes(countryCode))
  return isSoldHere && (showForAllSponsors || COST_PER_CLICK_ID in offers)
}

let country: string | null | undefined
/** Where the device's clock says that it is; fixed for the run. */
export function getUserCountryCode(): string | null {
  if (country === undefined) country = countryOfTimeZone(Intl.DateTimeFormat().resolvedOptions().timeZone)
  return country
}

/** The product's page at its brand, with which the brand knows that the app led there. */
export function useProductSheetURL(product: Product | null): string | null {
  const { brandOffers } = useStores().catalogStore
  const address = product?.productSheetURL
  const brandID = product?.definition.brandID
  useEffect(() => {
    if (address && brandID) void brandOffers.fetchTracking()
  }, [brandOffers, address, brandID])
  return useObserved(() => brandOffers.trackedAddress(address, brandID), address, brandID)
}

/** Whether the button that leads to the brand's shop may show. */
export function useVisitStoreBTVisibility({
  productSheetURL,
  brandID,
  brandSlug,
  showForAllSponsors,
}: Pick<Shop, 'productSheetURL' | 'brandID' | 'showForAllSponsors'> & { brandSlug?: string | null }): boolean {
  const { brandOffers } = useStores().catalogStore
  useEffect(() => {
    if (brandID && brandID !== GENERIC_BRAND_ID && brandSlug)
      void brandOffers.fetchSponsor(brandID, brandSlug, [COST_PER_CLICK_ID])
  }, [brandOffers, brandID, brandSlug])
  const sponsorData = useObserved(() => brandOffers.sponsorOf(brandID), brandID)
  return computeShowVisitStoreBT({
    brandID,
    productSheetURL,
    sponsorData,
    showForAllSponsors,
    countryCode: getUserCountryCode(),
  })
}
