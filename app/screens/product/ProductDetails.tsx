/*
 * Shows the head of a product sheet and, below it, either the facts or the related products. The
 * head and the facts describe the chosen product, while the owner and the related products come
 * from the card. Once the number of related products is known and isn't zero, tabs appear that
 * switch between the two lists. Picking a colour is only passed up: the parent supplies the
 * product to show.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NetworkImage, NimoTabs, testProp, TText } from '@/components'
import { translate, translateName } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import type { ProductCardModel } from '@/models/catalog/ProductCardModel'
import { useNeeded } from '@/models/useNeeded'
import type { VariationValue } from '@/services/catalog/product'
import { TransparentColor, useThemedColors } from '@/theme'

import { ProductFacts } from './ProductFacts'
import { ProductOwner } from './ProductOwner'
import { RelatedProducts, type RelatedProductsProps } from './RelatedProducts'

/**
 * The props of RelatedProducts are taken over, to be passed on untouched. The list itself is left
 * out because it is taken from the card.
 */
export interface ProductDetailsProps extends Omit<RelatedProductsProps, 'related'> {
  card: ProductCardModel
  /** The product of the card, perhaps in another colour. */
  product: Product
  /**
   * Handed to ProductFacts; nothing here changes the product itself.
   */
  onColorSelect: (variation: VariationValue) => void
}

/** The maker, the name and all facts of a product, or products like it. */
export const ProductDetails = observer(function ProductDetails({
  card: { related, userProductData },
  product,
  onColorSelect,
  ...others
}: ProductDetailsProps) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  // 0 shows the facts and 1 the related products, in the order of the tab items below.
  const [tab, setTab] = useState(0)
  // The void makes the effect return undefined, as React would take any other result for a cleanup
  // function.
  useEffect(() => void catalog.fetchClosedTags(), [catalog])
  // Gives a test for a missing page and the way to load it. A card without related products counts
  // as having nothing missing.
  useNeeded(
    () => Boolean(related?.isPageMissing),
    async () => related?.loadMore(),
  )
  const { brandName, brandImageURL, configuratorName, name } = product
  // Has three cases: undefined keeps the place of the tabs free, 0 shows neither place nor tabs,
  // and 12 shows the tabs with a badge of "12". The test for the tabs is wrapped in Boolean
  // because React Native would otherwise try to draw a bare 0 outside a text.
  const nbRelated = related?.nbHits
  // The related products need both the second tab and a list; in every other case the facts are
  // shown.
  return (
    <>
      <View style={styles.head}>
        {userProductData && <ProductOwner owner={userProductData} configuratorName={configuratorName} />}
        {brandName && (
          <View style={styles.brand}>
            <NetworkImage
              uri={brandImageURL}
              resizeMode="contain"
              backgroundColor={TransparentColor}
              style={styles.logo}
            />
            <TText category="detail" color={colors.grey500}>
              {brandName}
            </TText>
          </View>
        )}
        {configuratorName && (
          <TText category="detail" color={colors.grey500}>
            {translateName('catalog.configuratorsKey', configuratorName)}
          </TText>
        )}
        {name && (
          <TText {...testProp('productNameText', name)} category="h2" color={colors.text} style={styles.name}>
            {name}
          </TText>
        )}
        {/* Keeps the place of the tabs free until they come, so that the facts below don't move. */}
        {nbRelated === undefined && <View style={styles.tabs} />}
        {Boolean(nbRelated) && (
          <NimoTabs
            items={[
              { key: 'details', testID: 'details', title: translate('catalog.productSheet.details') },
              { key: 'related', testID: 'related', title: translate('product.related'), pastille: `${nbRelated}` },
            ]}
            selectedIndex={tab}
            onPress={setTab}
            activeBGColor={TransparentColor}
            backgroundColor={colors.paper}
            colors={colors}
            style={styles.tabs}
          />
        )}
      </View>
      {tab === 1 && related ? (
        <RelatedProducts {...others} related={related} />
      ) : (
        <ProductFacts product={product} onColorSelect={onColorSelect} />
      )}
    </>
  )
})

/**
 * The tabs and their empty place share one style, so both take 46 plus twice 8, 62 in all. Giving
 * them different heights would make the content below jump.
 */
const styles = StyleSheet.create({
  head: { marginTop: 20, marginHorizontal: 20 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  logo: { width: 18, height: 18 },
  name: { marginTop: 12, fontSize: 24, lineHeight: 30 },
  tabs: { height: 46, marginVertical: 8 },
})
