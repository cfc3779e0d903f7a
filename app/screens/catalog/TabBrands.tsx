/*
 * Shows the brands of the catalog store in a list that can be narrowed by a search text, with the
 * sponsored brands as its header. The text is local state, while the brands are observed in the
 * store and filtered again at each drawing. Until the store has its brands, a placeholder or an
 * error stands in. A brand pressed in the list is first reported to analytics and then opened; one
 * pressed in the header is just opened here, as the tile sends its own event.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'

import {
  NimoSearchBar,
  PagePlaceholder,
  ProgressiveStaticFlatList,
  ScreenContainer,
  TText,
  useRefresher,
} from '@/components'
import { translate } from '@/i18n/translate'
import type { BrandModel } from '@/models/catalog/BrandModel'
import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'
import { useSendEvent } from '@/models/useSendEvent'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { AnalyticsEventNames, SearchTypeValues } from '@/services/analytics/analyticsEvents'
import { useIsConnected } from '@/services/reachability'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { BrandCardHorizontal } from './BrandCardHorizontal'
import { buildSponsoredItems, SponsoredTileComponent } from './SponsoredTileComponent'
import { StillToCome } from './StillToCome'
import { brandsNamed } from './brandsNamed'
import { useNeededOfCatalog } from './useNeededOfCatalog'

/** All brands of the region: partners first, the others by their names. */
export const TabBrands = observer(function TabBrands() {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  // Only a definite false disables the cards. While the state of the connection is unknown, they
  // can be pressed.
  const isOffline = useIsConnected() === false
  const tellOpened = useBrandEvents(catalog)
  const [text, setText] = useState('')
  const needed = useNeededOfCatalog(({ needBrandCount }) => needBrandCount, fetchBrands)
  const { refreshControl } = useRefresher(() => void fetchBrands(catalog))

  // Checked apart from the empty list below, so that loading isn't mistaken for a search without a
  // match. It comes after the hooks, which have to run at every drawing.
  if (catalog.needBrandCount)
    return (
      <StillToCome {...needed}>
        <PagePlaceholder />
      </StillToCome>
    )

  const brands = brandsNamed(catalog.alphaOrderedBrandList, text)
  // Not narrowed by the search text: the header keeps showing the partners with a picture while
  // the user types. It goes only when no brand matches, as the list itself is then replaced by a
  // message.
  const sponsored = buildSponsoredItems(catalog.partnerBrandsList)
  const openBrand = (brandId: string) => navigation.navigate('brandContainer', { brandId })
  // The index counts in the filtered `brands`, not in the store's list. If a search leaves three
  // brands, index 2 is the last of those three.
  const open = (index: number) => {
    tellOpened(brands[index])
    openBrand(brands[index].id)
  }
  return (
    <ScreenContainer
      name="catalogBrandsTab"
      maxWidth={TABLET_MAX_WIDTH}
      style={{ backgroundColor: colors.backgroundPaperPanel, paddingHorizontal: 10 }}
    >
      <NimoSearchBar
        value={text}
        onChangeText={setText}
        clear={() => setText('')}
        placeholder={translate('search.searchBrand')}
        colors={colors}
        style={{ marginVertical: Style.spacing.small.x6 }}
      />
      {brands.length ? (
        <ProgressiveStaticFlatList
          data={brands}
          keyExtractor={({ id }) => id}
          ListHeaderComponent={
            <SponsoredTileComponent
              items={sponsored}
              areAwaited={catalog.arePartnersAwaited}
              onPress={({ brandID }) => openBrand(brandID)}
            />
          }
          renderItem={({ item, index }) => (
            <BrandCardHorizontal item={item} index={index} onDetails={open} isDisabled={isOffline} />
          )}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          initialNumToRender={8}
          maxToRenderPerBatch={8}
          onEndReachedThreshold={0.2}
          refreshControl={refreshControl}
          contentContainerStyle={{ gap: 8, paddingBottom: 16 }}
        />
      ) : (
        <TText category="normal" textAlign="center" color={colors.text} style={{ marginTop: 20 }}>
          {translate('search.nomatch')}
        </TText>
      )}
    </ScreenContainer>
  )
})

/**
 * One after the other: the partners are requested once the brands have arrived. If the first call
 * rejects, the second is not made, and the caller gets the rejection.
 */
async function fetchBrands(catalog: CatalogStore): Promise<void> {
  await catalog.fetchAllBrands()
  await catalog.fetchAllPartnerBrands()
}

/**
 * The hook runs while drawing and returns a plain function, because hooks can't be called from a
 * press handler.
 */
function useBrandEvents(catalog: CatalogStore) {
  const send = useSendEvent()
  return ({ name, nbHits }: BrandModel) => {
    // Choosing a brand is reported as a search by brand: there is no text and no tag, and the
    // brand's own product count stands as the number of results.
    send(AnalyticsEventNames.CatalogSearch1, {
      product_resource_type: 1,
      search_method: SearchTypeValues.Brand,
      text_query: null,
      brand_name: name,
      tag_ids: null,
      result_count: nbHits,
      is_auto_complete: false,
      page: 0,
      application_distribution_id: catalog.getCatalogDistributionID(),
    })
    const event = 'application_catalog_tab_brands'
    trackAction(event, name.toLowerCase(), { category: 'navigation' })
  }
}
