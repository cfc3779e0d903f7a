/*
 * Draws one horizontal row of products under a title, a count and a button to the full list. The
 * row owns no products: it reads a paged list handed in by its parent, gives useNeeded the means
 * to load a missing page, and asks for further pages as the user scrolls near the end. Being an
 * observer, it draws again when the list changes, and so moves from loading cards to products, to
 * a failure message with a retry, or to a bare header when there are no hits.
 */
import { observer } from 'mobx-react-lite'
import { FlatList, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { NimoButton, NimoItemPicker, Row, testProp, TText, useHorizontalLayout } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { ProductListModel, ProductPages } from '@/models/catalog/ProductPages'
import { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import { useNeeded } from '@/models/useNeeded'
import { useProductCard } from '@/screens/product/useProductCard'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { GlobalStyles, useThemedColors } from '@/theme'

interface Props {
  /** Identifies the row on its screen. */
  gridKey: string
  title: string
  list: ProductPages
  showAll: () => void
  plannerMode?: boolean
  isReplace?: boolean
  /** Set where all products are of one brand. */
  hideSponsoredIndicator?: boolean
  showForAllSponsors?: boolean
  style?: StyleProp<ViewStyle>
}

/** A list with no more products than this needs no "see all". */
const ALL_SEEN = 2
/**
 * Three items with an empty product array, drawn as cards until there are products. Their indexes
 * 0, 1 and 2 serve as list keys, and product[0] is undefined in each, so the picker gets no item.
 */
const LOADING: readonly ProductListModel[] = [0, 1, 2].map(index => ({ index, product: [] }))

/** A titled row of products. It loads them when it is first drawn, and more of them near its end. */
export const BrowseProductsHorizontal = observer(function BrowseProductsHorizontal({
  gridKey,
  title,
  list,
  showAll,
  plannerMode = false,
  isReplace = false,
  hideSponsoredIndicator = false,
  showForAllSponsors = false,
  style,
}: Props) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const card = useProductCard({ plannerMode, isReplace })
  const { catalogTrackingProps } = useCatalogTracking(AnalyticsEventNames.CatalogProductDisplayed1, plannerMode)
  // The key that comes back, and not gridKey itself, goes into the test ids and is the React key
  // of the FlatList, so a change of it mounts the list anew.
  const { key, cardStyle, flatlistProps } = useHorizontalLayout({ key: gridKey, marginVertical: 8 })
  // The first function says whether a page is wanted, the second one fetches it. The outcome is
  // used twice below: hasFailed hides the "in progress" text, and together with retry it feeds the
  // failure message.
  const { hasFailed, retry } = useNeeded(
    () => list.isPageMissing,
    () => list.loadMore(),
  )
  const { products, nbHits } = list
  // nbHits is undefined while no count is known, so the test is for exactly 0. A plain falsy test
  // would treat a row that is still loading as empty.
  const isEmpty = nbHits === 0
  // With no products and nbHits undefined this gives the three loading cards. With nbHits 0 it
  // gives the empty array, and the FlatList is then left out altogether.
  const shown = products.length || isEmpty ? products : LOADING

  return (
    <View style={style}>
      <View style={styles.header}>
        <Row gap={8}>
          <TText {...testProp(`${key}Title`, title)} category="h2" color={colors.text} style={GlobalStyles.flex}>
            {title}
          </TText>
          {products.length > ALL_SEEN && (
            <NimoButton
              {...testProp(`${key}ShowAllBT`, translate('project.showAll'))}
              title={translate('project.showAll')}
              variant="text"
              colors={colors}
              onPress={showAll}
            />
          )}
        </Row>
        <TText {...testProp(`${key}NbOfHitsText`)} category="desc" color={colors.grey500} style={styles.count}>
          {nbHits !== undefined ? countOf(nbHits) : !hasFailed && translate('loginscreen.inProgress')}
        </TText>
      </View>
      {hasFailed && !list.hasProducts ? (
        <Failure retry={retry} />
      ) : (
        !isEmpty && (
          <FlatList
            {...flatlistProps}
            {...catalogTrackingProps}
            key={key}
            data={shown}
            keyExtractor={({ index }) => `${index}`}
            renderItem={({ item: { index, product } }) => (
              <NimoItemPicker
                {...card}
                testID={`browsePrd${index}`}
                item={product[0]}
                index={index}
                colors={colors}
                isSponsored={!hideSponsoredIndicator && catalog.isPartnerBrand(product[0]?.definition.brandID ?? '')}
                showForAllSponsors={showForAllSponsors}
                style={cardStyle}
              />
            )}
            showsHorizontalScrollIndicator={false}
            initialNumToRender={4}
            maxToRenderPerBatch={4}
            windowSize={3}
            onEndReachedThreshold={0.5}
            onEndReached={() => list.canLoadMore && void list.loadMore()}
          />
        )
      )}
    </View>
  )
})

/**
 * The plural starts at 2: counts of 0 and 1 take the singular key.
 */
const countOf = (count: number): string =>
  `${count} ${translate(count > 1 ? 'catalog.productsKey' : 'catalog.productKey')}`

/**
 * Takes the place of the list only while list.hasProducts is false, so when a later page fails the
 * products already there stay in view.
 */
function Failure({ retry }: { retry: () => void }) {
  const colors = useThemedColors()
  return (
    <Row gap={8} style={styles.failure}>
      <TText category="desc" color={colors.text} style={GlobalStyles.flex}>
        {translate('deeplinkFallback.title')}
      </TText>
      <NimoButton title={translate('discoverScreen.retry')} variant="outlined" colors={colors} onPress={retry} />
    </Row>
  )
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 16 },
  count: { fontWeight: '400' },
  failure: { paddingHorizontal: 16, paddingVertical: 24 },
})
