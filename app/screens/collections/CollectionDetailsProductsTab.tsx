/*
 * Shows the products of one collection as a grid of cards that can be pulled to refresh. A tap on
 * a card opens the product, its info button opens the productInfo sheet, and the heart removes the
 * product when the collection belongs to the user. plannerMode and isReplace aren't interpreted
 * here but passed on to the hooks and to the sheet. As an observer, the component renders again
 * when the observable products it reads change.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { FlatList } from 'react-native'

import { isMediaItem, NimoItemPicker, type NimoItemPickerProps, useColumnsLayout, useRefresher } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import { useUserStore } from '@/models/stores'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { useOnProductDetails } from '@/screens/product/useOnProductDetails'
import { useVisitStore } from '@/screens/product/useVisitStore'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { useThemedColors } from '@/theme'

import type { CollectionTabProps } from './CollectionDetails'
import { useRemoval } from './useRemoval'

/** The products of a collection, latest first. */
export const CollectionDetailsProductsTab = observer(function CollectionDetailsProductsTab({
  favorite,
  plannerMode,
  isReplace,
}: CollectionTabProps) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  // Tells for each card whether its brand is a partner. A product without a brand ID is looked up
  // as brand 0.
  const catalog = useCatalogStore()
  // Gets the product that the card hands back on a tap, not the one from the list, so the details
  // match what the card was showing.
  const openProduct = useOnProductDetails(isReplace)
  const visitStore = useVisitStore('favorites')
  const { removeProduct } = useRemoval(favorite)
  const { refreshControl } = useRefresher(() => favorite.refresh())
  // The key becomes the React key of the list, so a new one remounts it. FlatList can't change its
  // number of columns in place.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  // In the list these props are spread after flatlistProps, so they win where both set the same
  // one. The props written out after them win over both.
  const { catalogTrackingProps } = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1, plannerMode)

  const showSheet: NimoItemPickerProps['onInfoPress'] = shown => {
    // The picker's callbacks are typed for pictures as well as products. Leaving early for a
    // picture narrows the type, so productID and isUserProduct can be read below.
    if (isMediaItem(shown)) return
    const { productID, isUserProduct } = shown
    navigation.navigate('productInfo', { productID, isUserProduct, plannerMode, isReplace })
  }
  return (
    <FlatList
      {...flatlistProps}
      {...catalogTrackingProps}
      key={key}
      data={favorite.products}
      keyExtractor={({ productID }) => productID}
      renderItem={({ item, index }: { item: Product; index: number }) => (
        <NimoItemPicker
          testID={`collection${index}`}
          item={item}
          index={index}
          colors={colors}
          isMetric={isMetric}
          isFavorite={favorite.isMine}
          isSponsored={catalog.isPartnerBrand(item.definition.brandID ?? 0)}
          showForAllSponsors
          analyticsSource="application_collection_product"
          onItemPress={shown => !isMediaItem(shown) && openProduct(shown)}
          onInfoPress={showSheet}
          // Removes the product as it was kept: the card may show it in another colour.
          onFavoritePress={favorite.isMine ? () => void removeProduct(item.productID) : undefined}
          onBuyPress={visitStore}
          style={cardStyle}
        />
      )}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      refreshControl={refreshControl}
    />
  )
})

/**
 * Read only when the component renders, by which time the module has been evaluated, so it may
 * stand below its use.
 */
const grid = { key: 'collectionsGrid', spaceBetween: 8 }
