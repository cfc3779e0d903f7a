import { observer } from 'mobx-react-lite'
import { type ReactElement, useMemo } from 'react'
import { type ScrollViewProps, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { ListError, NimoItemPicker, useColumnsLayout } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { ProductListModel, ProductPages } from '@/models/catalog/ProductPages'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import { useProductCard } from '@/screens/product/useProductCard'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { useThemedColors } from '@/theme'

import { BidirectionalInfiniteScroll } from './BidirectionalInfiniteScroll'
import { useShowMore } from './useShowMore'

interface Props extends Pick<ScrollViewProps, 'keyboardDismissMode' | 'keyboardShouldPersistTaps'> {
  list: ProductPages
  grid?: { key: string; spaceBetween: number; numColumns?: number }
  /** The beginning of the cards' test ids. */
  testKey?: string
  /** Name of the list in the statistics. */
  screenName: string
  plannerMode?: boolean
  isReplace?: boolean
  /**
   * The key under which the planner's catalog remembers how far the list was scrolled. With a new key it begins at its
   * top.
   */
  scrollKey?: string
  /** Set where all products are of one brand. */
  hideSponsoredIndicator?: boolean
  isDisabled?: boolean
  /** How far before its end the list loads more, in heights of the view. */
  onEndReachedThreshold?: number
  /** Tries to load a page again that has failed; false while nothing has failed. */
  retry?: (() => void) | false
  header?: ReactElement | null
  footer?: ReactElement | null
}
export const resultsGrid: NonNullable<Props['grid']> = { key: 'searchPrdGrig', spaceBetween: 8 }

/** A long list of products in columns. Its pages are loaded when the user comes near its ends. */
export const BrowseSearchProducts = observer(function BrowseSearchProducts({
  list,
  grid = resultsGrid,
  testKey = 'searchPrd',
  screenName,
  plannerMode = false,
  isReplace = false,
  scrollKey,
  hideSponsoredIndicator = false,
  isDisabled = false,
  retry = false,
  header = null,
  footer = null,
  ...scroll
}: Props) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  const catalog = useCatalogStore()
  const card = useProductCard({ plannerMode, isReplace })
  const showMore = useShowMore(list, screenName)
  const {
    catalogTrackingProps: { initialScrollIndex: first, viewabilityConfig, onViewableItemsChanged },
  } = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1, plannerMode, scrollKey)
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  const { numColumns, onLayout } = flatlistProps
  const rows = useMemo(() => rowsOf(withoutLateStart(list.products), numColumns), [list.products, numColumns])
  const margin = grid.spaceBetween / 2
  const rowLeftAt = rows.findIndex(({ number }) => number === Math.floor((first ?? 0) / numColumns))

  return (
    <BidirectionalInfiniteScroll
      {...scroll}
      key={`${key}${scrollKey}`}
      data={rows}
      keyExtractor={({ number }) => `${number}`}
      onLayout={onLayout}
      // Space for the planner's edge. Elsewhere the app's tabs lie below the list.
      contentContainerStyle={{ padding: margin, paddingBottom: margin + (plannerMode ? bottom : 0) }}
      initialScrollIndex={rowLeftAt > 0 ? rowLeftAt : undefined}
      viewabilityConfig={viewabilityConfig}
      onViewableItemsChanged={({ viewableItems }) =>
        onViewableItemsChanged({
          viewableItems: viewableItems.flatMap(({ item, isViewable }) =>
            item.places.map(place => ({ item: place, isViewable })),
          ),
        })
      }
      canLoadPrevious={rows[0]?.places[0].index > 0}
      loadPrevious={() => void list.loadPrevious()}
      canLoadMore={list.canLoadMore}
      loadMore={showMore}
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={header}
      ListFooterComponent={retry ? <ListError retry={retry} /> : footer}
      renderItem={({ item: { places } }) => (
        <View style={styles.row}>
          {Array.from({ length: places[0].index % numColumns }, (_, i) => (
            <View key={`lacking${i}`} style={cardStyle} />
          ))}
          {places.map(({ index, product }) => (
            <NimoItemPicker
              {...card}
              key={index % numColumns}
              testID={`${testKey}${index}`}
              item={product[0]}
              index={index}
              colors={colors}
              isDisabled={isDisabled}
              isSponsored={!hideSponsoredIndicator && catalog.isPartnerBrand(product[0]?.definition.brandID ?? '')}
              showForAllSponsors
              analyticsSource="application_search_product"
              style={cardStyle}
            />
          ))}
        </View>
      )}
    />
  )
})

/**
 * Leaves out the beginning while it is loading: cards grow when their products come, and would push away what is in
 * view.
 */
function withoutLateStart(products: readonly ProductListModel[]) {
  const first = products.findIndex(({ product }) => product.length)
  return first > 0 ? products.slice(first) : products
}

interface ProductRow {
  /** The row's place in the whole list, so that no product changes its column when the list grows at its top. */
  number: number
  places: ProductListModel[]
}
function rowsOf(products: readonly ProductListModel[], numColumns: number): ProductRow[] {
  const rows: ProductRow[] = []
  for (const place of products) {
    const number = Math.floor(place.index / numColumns)
    const row = rows.at(-1)
    if (row?.number === number) row.places.push(place)
    else rows.push({ number, places: [place] })
  }
  return rows
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } })
