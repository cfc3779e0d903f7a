import { useEffect } from 'react'

import { GENERIC_BRAND_ID } from '@/services/api/mediaRecords'

import { useStores } from '../stores'
import { useObserved } from '../useObserved'
import type { Product } from './Product'
import { OfferId, type SponsorData } from './catalogRecords'
import { countryOfTimeZone } from './countryOfTimeZone'

const COST_PER_CLICK_ID = OfferId.CostPerClickOffer

interface Shop {
  brandID: number | undefined
  productSheetURL: string | null
  sponsorData: Pick<SponsorData, 'offers' | 'geos'> | undefined
  /** Shows the button for all brands that sell here, not only for those that pay for visitors. */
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
/** The country of the device's time zone; it stays the same for the run. */
export function getUserCountryCode(): string | null {
  if (country === undefined) country = countryOfTimeZone(Intl.DateTimeFormat().resolvedOptions().timeZone)
  return country
}

/** The product's page at its brand, with which the brand knows that the app led there. */
export function useProductSheetURL(product: Product | null): string | null {
  const { catalogStore } = useStores()
  const address = product?.productSheetURL
  const brandID = product?.definition.brandID
  useEffect(() => {
    if (address && brandID) void catalogStore.fetchBrandsUtmParams()
  }, [catalogStore, address, brandID])
  return useObserved(() => catalogStore.getProductSheetURLWithUtm(address, brandID), address, brandID)
}

/** Whether the button that leads to the brand's shop may show. */
export function useVisitStoreBTVisibility({
  productSheetURL,
  brandID,
  brandSlug,
  showForAllSponsors,
}: Pick<Shop, 'productSheetURL' | 'brandID' | 'showForAllSponsors'> & { brandSlug?: string | null }): boolean {
  const { catalogStore } = useStores()
  const sponsorData = useObserved(() => catalogStore.getBrandByID(brandID ?? 0)?.sponsorData, brandID)
  useEffect(() => {
    if (brandID && brandID !== GENERIC_BRAND_ID && !sponsorData)
      void catalogStore.getBrandSponsorData(brandID, brandSlug, [COST_PER_CLICK_ID])
  }, [catalogStore, brandID, brandSlug, sponsorData])
  return computeShowVisitStoreBT({
    brandID,
    productSheetURL,
    sponsorData,
    showForAllSponsors,
    countryCode: getUserCountryCode(),
  })
}
