import { observer } from 'mobx-react-lite'
import { FlatList, type StyleProp, type ViewStyle } from 'react-native'

import { isMediaItem, NimoItemPicker, Spinner, useHorizontalLayout } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { useUserStore } from '@/models/stores'
import { useThemedColors } from '@/theme'

interface Props {
  /** Identifies the list: a new key shows a new one from its first card. */
  gridKey: string
  /** Undefined ones, which are no longer in the catalog, are left out. */
  products: readonly (Product | undefined)[]
  onProductPress: (product: Product) => void
  style?: StyleProp<ViewStyle>
}

/** A row of products that are known already, without a title. */
export const BasicBrowseProductsHorizontal = observer(function BasicBrowseProductsHorizontal({
  gridKey,
  products,
  onProductPress,
  style,
}: Props) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const { isMetric } = useUserStore()
  const { key, cardStyle, flatlistProps } = useHorizontalLayout({ key: gridKey, marginVertical: 8 })
  const shown = products.filter(product => product !== undefined)

  if (!shown.length) return <Spinner size="large" color={colors.text} />
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      data={shown}
      keyExtractor={({ productID }) => productID}
      renderItem={({ item, index }) => (
        <NimoItemPicker
          testID={`browsePrd${index}`}
          item={item}
          index={index}
          onItemPress={pressed => !isMediaItem(pressed) && onProductPress(pressed)}
          isMetric={isMetric}
          isSponsored={catalog.isPartnerBrand(item.definition.brandID ?? '')}
          colors={colors}
          style={cardStyle}
        />
      )}
      showsHorizontalScrollIndicator={false}
      style={[flatlistProps.style, style]}
    />
  )
})
