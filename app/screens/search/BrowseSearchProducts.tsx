import { observer } from 'mobx-react-lite'
import type { ReactElement } from 'react'
import { type ScrollViewProps, StyleSheet, View } from 'react-native'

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
  /** Begins the test ids of the cards. */
  testKey?: string
  /** Names the list in the statistics. */
  screenName: string
  plannerMode?: boolean
  isReplace?: boolean
  /** Where the list is found again when the planner's catalog comes back. */
  scrollKey?: string
  /** Where all products are of one brand. */
  hideSponsoredIndicator?: boolean
  isDisabled?: boolean
  /** What stands in for the page that doesn't come. */
  retry?: (() => void) | false
  header?: ReactElement | null
  footer?: ReactElement | null
}
export const resultsGrid: NonNullable<Props['grid']> = { key: 'searchPrdGrig', spaceBetween: 8 }

/** A long list of products in columns, whose pages come when somebody is near its ends. */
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
  const catalog = useCatalogStore()
  const card = useProductCard({ plannerMode, isReplace })
  const showMore = useShowMore(list, screenName)
  const {
    catalogTrackingProps: { initialScrollIndex: first, ...tracking },
  } = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1, plannerMode, scrollKey)
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  const { numColumns, onLayout } = flatlistProps
  const places = wholeRows(list.products, numColumns)

  return (
    <BidirectionalInfiniteScroll
      {...scroll}
      {...tracking}
      key={key}
      data={places}
      keyExtractor={keyOf}
      numColumns={numColumns}
      onLayout={onLayout}
      contentContainerStyle={{ padding: grid.spaceBetween / 2 }}
      initialScrollIndex={first === undefined ? undefined : Math.max(first - places[0].index, 0)}
      canLoadPrevious={list.start > 0}
      loadPrevious={() => void list.loadPrevious()}
      canLoadMore={list.canLoadMore}
      loadMore={showMore}
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={header}
      ListFooterComponent={retry ? <ListError retry={retry} /> : footer}
      renderItem={({ item: { index, product } }) =>
        index < list.start ? (
          <View />
        ) : (
          <NimoItemPicker
            {...card}
            testID={`${testKey}${index}`}
            item={product[0]}
            index={index}
            colors={colors}
            isDisabled={isDisabled}
            isSponsored={!hideSponsoredIndicator && catalog.isPartnerBrand(product[0]?.definition.brandID ?? '')}
            showForAllSponsors
            analyticsSource="application_search_product"
            style={[cardStyle, styles.card]}
          />
        )
      }
    />
  )
})

/** A list that begins in its middle begins in the middle of a row: products must not change columns when it grows. */
function wholeRows(products: readonly ProductListModel[], numColumns: number): readonly ProductListModel[] {
  const start = products[0]?.index ?? 0
  const lacking = start % numColumns
  return lacking
    ? [
        ...Array.from({ length: lacking }, (_, i) => ({ index: start - lacking + i, product: [] as const })),
        ...products,
      ]
    : products
}
const keyOf = ({ index }: ProductListModel) => `${index}`

const styles = StyleSheet.create({
  // Cards of a row are equally high.
  card: { flexGrow: 1 },
})
