/*
 * Shows the newest products in a grid, headed by the partner brands and a title. Until the first
 * product is there, `StillToCome` stands in with a placeholder or the way to retry. After that
 * `BrowseSearchProducts` takes over, and paging and failures go through it.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CatalogRoutes, SearchInput } from '@/navigation/catalogRoutes'
import { device } from '@/platform/device'
import { buildSponsoredItems, SponsoredTileComponent } from '@/screens/catalog/SponsoredTileComponent'
import { StillToCome } from '@/screens/catalog/StillToCome'
import { useIsConnected } from '@/services/reachability'
import { useThemedColors } from '@/theme'

import { BrowseSearchProducts } from './BrowseSearchProducts'
import { SearchResultsPlaceholder } from './SearchResultsPlaceholder'
import { useLatestProductsModel } from './useLatestProductsModel'

/** The newest products of the catalog, below the partner brands. */
export const LatestProducts = observer(function LatestProducts({
  plannerMode,
  isReplace,
}: Pick<SearchInput, 'plannerMode' | 'isReplace'>) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const isConnected = useIsConnected()
  // `hasFailed` and `retry` are used in both branches: for the whole page while it is empty, and
  // later for a page of the list that did not load.
  const { latest, hasFailed, retry } = useLatestProductsModel()
  const sponsored = buildSponsoredItems(catalog.partnerBrandsList)

  // Tests for products and not for a failure, so a later failure does not clear products that are
  // already on view.
  if (!latest.hasProducts)
    return (
      <StillToCome hasFailed={hasFailed} retry={retry}>
        <SearchResultsPlaceholder grid={grid} />
      </StillToCome>
    )
  // The threshold of 0.8 replaces the list's default of 0.5, so more is loaded earlier. Cards are
  // disabled unless the connection is known to be there. With taps 'handled', a press on a card
  // works while the keyboard is open instead of only closing it. The header gives way to a spinner
  // whenever the first row does not start at index 0.
  return (
    <BrowseSearchProducts
      list={latest}
      grid={grid}
      testKey="searchInputPrd"
      screenName="catalog_recent_products"
      plannerMode={plannerMode}
      isReplace={isReplace}
      isDisabled={isConnected !== true}
      onEndReachedThreshold={0.8}
      retry={hasFailed && retry}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      header={
        <>
          <SponsoredTileComponent
            items={sponsored}
            areAwaited={catalog.arePartnersAwaited}
            onPress={({ brandID }) => navigation.navigate('brandContainer', { brandId: brandID })}
            style={{ margin: 4 }}
          />
          <TText
            {...testProp('latestProductsTitle', translate('catalog.latestProducts'))}
            category="h2"
            color={colors.text}
            style={{ marginHorizontal: 4, marginVertical: 8 }}
          >
            {translate('catalog.latestProducts')}
          </TText>
        </>
      }
    />
  )
})

/**
 * Shared by the placeholder and the list, so both are given the same columns. Being a constant, it
 * also stays the same object on every render.
 */
const grid = { key: 'recentProductsGrid', spaceBetween: 8, numColumns: device.isTablet ? 5 : 2 }
