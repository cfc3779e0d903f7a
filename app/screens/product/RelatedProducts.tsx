/*
 * Draws a row of product cards that fetches more when its end is reached. The model holds the
 * products and knows whether more can be loaded, and taps leave through the callbacks, so the row
 * keeps no choice of its own.
 */
import { observer } from 'mobx-react-lite'
import { FlatList } from 'react-native'

import { isMediaItem, NimoItemPicker, type NimoItemPickerProps, useHorizontalLayout } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import type { RelatedProductsModel } from '@/models/catalog/RelatedProductsModel'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import { useUserStore } from '@/models/stores'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { useThemedColors } from '@/theme'

export interface RelatedProductsProps {
  /**
   * Each entry has an index and a list, of which the first product is drawn. The index makes the
   * key, so 3 gives 'prd3', and must be unique in the row.
   */
  related: RelatedProductsModel
  onProductDetails: (product: Product) => void
  onFavoritePress: (productID: string) => void
  onOpenWebsiteURL: (productID: string, address: string) => void
}

/** A row of similar products. One that is tapped replaces the product of the sheet. */
export const RelatedProducts = observer(function RelatedProducts({
  related,
  onProductDetails,
  onFavoritePress,
  onOpenWebsiteURL,
}: RelatedProductsProps) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const { isMetric } = useUserStore()
  // A new key from the layout makes React build the list anew.
  const { key, cardStyle, flatlistProps } = useHorizontalLayout(row)
  const { catalogTrackingProps } = useCatalogTracking(AnalyticsEventNames.ProductSheetRelatedProductDisplayed1)
  // The card's handler may also get a media item, which is ignored. Tapping the card and its info
  // button do the same.
  const open: NimoItemPickerProps['onItemPress'] = item => !isMediaItem(item) && onProductDetails(item)
  return (
    <FlatList
      {...flatlistProps}
      {...catalogTrackingProps}
      key={key}
      data={related.products}
      keyExtractor={({ index }) => `prd${index}`}
      renderItem={({ item: { index, product } }) => (
        <NimoItemPicker
          testID={`relativePrd${index}`}
          item={product[0]}
          index={index}
          analyticsSource="application_related_product"
          isMetric={isMetric}
          isSponsored={catalog.isPartnerBrand(product[0]?.definition.brandID ?? '')}
          showForAllSponsors
          colors={colors}
          onItemPress={open}
          onInfoPress={open}
          onFavoritePress={id => onFavoritePress(String(id))}
          onBuyPress={onOpenWebsiteURL}
          style={cardStyle}
        />
      )}
      showsHorizontalScrollIndicator={false}
      decelerationRate="fast"
      onEndReached={() => related.canLoadMore && void related.loadMore()}
    />
  )
})

/**
 * Defined outside the component, so the layout hook gets the same object on each render.
 */
const row = { key: 'relatedProductsGrid', marginVertical: 8 }
