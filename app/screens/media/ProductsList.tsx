/*
 * Shows a picture's products as a row of cards that scrolls sideways, with tabs if it has both
 * furniture and materials. The tabs are derived from the media on each render, and only the index
 * of the chosen one is kept as state. While the page loads, placeholders take the place of the
 * cards and the tabs, so the content below moves less when the products arrive. With no products
 * and nothing left to load, it draws nothing.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { isMediaItem, NimoItemPicker, NimoTabs, ProgressiveStaticFlatList, RVLHorizontalListHeader } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import type { MediaModel } from '@/models/feed/MediaModel'
import { useUserStore } from '@/models/stores'
import type { ProductsTab } from '@/navigation/mediaRoutes'
import { useVisitStore } from '@/screens/product/useVisitStore'
import { TransparentColor, useThemedColors } from '@/theme'

/** If there are more products than this, a screen of its own shows all of them. */
const AT_A_GLANCE = 5

interface Props {
  roomWithImage: MediaModel
  isLoading: boolean
  /** Absent if the product's sheet can't be opened from here. */
  onProductDetails?: (product: Product) => void
  onProductFavorite: (productID: string) => void
  /** Absent over the planner. */
  onShowAll?: (tabs: ProductsTab[]) => void
  /** Only over the planner: adds the product to the plan. */
  onAddProduct?: (product: Product) => void
}

/** The products and materials in a picture. */
export const ProductsList = observer(function ProductsList({
  roomWithImage,
  isLoading,
  onProductDetails,
  onProductFavorite,
  onShowAll,
  onAddProduct,
}: Props) {
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  const catalog = useCatalogStore()
  const visitStore = useVisitStore('catalog')
  // An index and not a key, so it may point past the end when the tabs change.
  const [selected, select] = useState(0)

  const tabs = tabsOf(roomWithImage)
  // If index 2 was chosen and one tab is left, this takes tab 0. Without tabs the index is -1,
  // which gives undefined. The list below has the tab's key as its own, so another tab mounts a
  // new list that starts at its first card.
  const tab = tabs[Math.min(selected, tabs.length - 1)]
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!tab && !isLoading) return null
  // Null entries become empty cards, with their index as key because they have no product ID.
  const data: readonly (Product | null)[] = tab?.furnitures ?? roomWithImage.productsPlaceholder
  // Counts the products of the whole picture and not of the chosen tab: with 6 the header offers
  // to show all, with 5 it doesn't.
  const hasMore = roomWithImage.allProductsOrdered.length > AT_A_GLANCE
  // Over the planner the info button adds the product to the plan; elsewhere it opens the
  // product's sheet. A press on the card itself goes to `onProductDetails` in both cases.
  const open = onAddProduct ?? onProductDetails
  return (
    <View style={styles.list}>
      <RVLHorizontalListHeader
        testID="showAllProductsBT"
        title={translate('mediaDetail.productsInImage')}
        showMoreText={hasMore ? translate('project.showAll') : null}
        onShowMore={onShowAll && (() => onShowAll(tabs))}
        colors={colors}
        style={styles.header}
      />
      {!tab && <View style={styles.awaitedTabs} />}
      {tabs.length > 1 && (
        <NimoTabs
          items={tabs}
          selectedIndex={selected}
          onPress={select}
          horizontalMargin={16}
          activeBGColor={TransparentColor}
          colors={colors}
        />
      )}
      <ProgressiveStaticFlatList
        key={tab?.key}
        horizontal
        data={data}
        keyExtractor={(product, index) => product?.productID ?? String(index)}
        renderItem={({ item, index }) => {
          // A product without a thumbnail is drawn like a placeholder and can't be pressed, but it
          // keeps its place in the row.
          const isShown = Boolean(item?.mediumThumbnail)
          return (
            <NimoItemPicker
              testID={`productItem${index}`}
              item={isShown ? item : null}
              index={index}
              colors={colors}
              isMetric={isMetric}
              isSponsored={item ? catalog.isPartnerBrand(item.definition.brandID ?? 0) : false}
              analyticsSource="application_media_product"
              isDisabled={!isShown || !onProductDetails}
              disabledOpacity={1}
              onItemPress={product => !isMediaItem(product) && onProductDetails?.(product)}
              onInfoPress={open && (product => !isMediaItem(product) && open(product))}
              onFavoritePress={id => onProductFavorite(String(id))}
              onBuyPress={visitStore}
              style={styles.card}
            />
          )
        }}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        fadingEdgeLength={10}
        contentContainerStyle={styles.cards}
        style={[styles.row, tabs.length === 1 && styles.alone]}
      />
    </View>
  )
})

/** Tabs for all products, for furniture and for materials. A tab without products is left out. */
function tabsOf({ allProductsOrdered, furnituresOrdered, materialsOrdered }: MediaModel): ProductsTab[] {
  // `furnitures` is the field for a tab's products of whatever kind, so here it holds materials as
  // well.
  const all: ProductsTab = {
    key: 'all',
    title: translate('productsGallery.allProd'),
    furnitures: allProductsOrdered,
    roomId: '0',
    testID: 'allTab',
  }
  const kinds: ProductsTab[] = [
    {
      key: 'furnitures',
      title: translate('catalog.products'),
      furnitures: furnituresOrdered,
      roomId: '1',
      testID: 'furnituresTab',
    },
    {
      key: 'materials',
      title: translate('catalog.materials'),
      furnitures: materialsOrdered,
      roomId: '2',
      testID: 'materialsTab',
    },
  ]
  const filled = kinds.filter(({ furnitures }) => furnitures.length)
  // With 3 pieces of furniture and 2 materials there are three tabs, the first with all 5. With
  // furniture alone there is one tab, as a tab for all would repeat it, and the component then
  // draws no tab bar. With neither, the result is empty.
  return filled.length > 1 ? [all, ...filled] : filled
}

/**
 * `alone` adds space above the cards when there is a single tab, since no tab bar separates them
 * from the header then.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  // The height with the button, which comes together with the products.
  header: { minHeight: 40, justifyContent: 'center', paddingHorizontal: 16 },
  // Keeps the place of the tabs free until they come, as most pictures have them.
  awaitedTabs: { height: 43 },
  row: { minHeight: 225 },
  alone: { marginTop: 16 },
  cards: { gap: 10, paddingHorizontal: 16 },
  card: { width: 154 },
})
