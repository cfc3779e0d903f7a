/*
 * Shows the results of a search as a horizontal list whose items are columns of up to two
 * products. The search model owns the pages, and the grid observes it, so it redraws as results
 * come in and asks for more towards the end. A place without a product yet gets a skeleton of the
 * same size, which keeps the columns steady while pages load.
 */
import { observer } from 'mobx-react-lite'
import { FlatList, ScrollView, StyleSheet, View } from 'react-native'

import type { ProductListModel } from '@/models/catalog/ProductPages'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { useNeeded } from '@/models/useNeeded'
import { Style } from '@/theme'

import { ProductSquareCard, ProductSquareCardSkeleton } from './ProductSquareCard'
import { summaryOf } from './productSummary'

const READY_CARD_SIZE = 125

/** The results of a search, in two rows that scroll sideways. */
export const ProductPickerGrid = observer(function ProductPickerGrid({
  search,
  onSelect,
}: {
  search: SearchItemModel
  onSelect: (productId: string) => void
}) {
  // A page that failed to load is asked for again.
  useNeeded(
    () => search.isPageMissing,
    () => search.loadMore(),
  )
  return (
    <FlatList
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      data={inPairs(search.searchResults)}
      keyExtractor={(_, index) => `pickerCol${index}`}
      renderItem={({ item: column }) => (
        <View style={styles.column}>
          {column.map(({ index, product: [product] }) =>
            product ? (
              <ProductSquareCard key={index} product={summaryOf(product)} size={READY_CARD_SIZE} onPress={onSelect} />
            ) : (
              <ProductSquareCardSkeleton key={index} size={READY_CARD_SIZE} />
            ),
          )}
        </View>
      )}
      onEndReachedThreshold={0.5}
      onEndReached={() => {
        // The end can be reached when there is nothing more to load, hence the check.
        if (search.canLoadMore) void search.loadMore()
      }}
      contentContainerStyle={styles.columns}
    />
  )
})

/**
 * Uses the same column styles and card size as the grid, so the cards keep their places when the
 * results replace it.
 */
export function ProductPickerGridSkeleton() {
  return (
    <ScrollView
      horizontal
      scrollEnabled={false}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.columns}
    >
      {[0, 1, 2, 3].map(column => (
        <View key={`pickerSkeletonCol${column}`} style={styles.column}>
          <ProductSquareCardSkeleton size={READY_CARD_SIZE} />
          <ProductSquareCardSkeleton size={READY_CARD_SIZE} />
        </View>
      ))}
    </ScrollView>
  )
}

/**
 * FlatList can't combine `horizontal` with `numColumns`, so the columns are built by hand. Five
 * places become [0, 1], [2, 3] and [4]: odd indexes add nothing, and the last column may hold one
 * card. The ranking therefore runs down each column before it moves right.
 */
const inPairs = (places: readonly ProductListModel[]): ProductListModel[][] =>
  places.flatMap((place, i) => (i % 2 ? [] : [places.slice(i, i + 2)]))

const gap = Style.spacing.small.x4
const styles = StyleSheet.create({
  columns: { padding: Style.spacing.small.x2, gap },
  column: { gap },
})
