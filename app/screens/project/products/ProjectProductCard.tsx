/*
 * Draws one product with the user's units, the theme and the partner mark, and opens its sheet on
 * a press. The caller supplies position, style and analytics source, and can hook into the press
 * with `onOpen`.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { isMediaItem, NimoItemPicker, type NimoItemPickerProps } from '@/components'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { useUserStore } from '@/models/stores'
import type { RootRoutes } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

export interface ProjectProductCardProps extends Pick<NimoItemPickerProps, 'index' | 'style'> {
  /** Undefined while it is loading. */
  product?: Product
  analyticsSource: 'application_project_product' | 'application_project_room_product'
  onOpen?: () => void
}

/** A product in a project. A press opens its sheet. */
export const ProjectProductCard = observer(function ProjectProductCard({
  product,
  onOpen,
  ...card
}: ProjectProductCardProps) {
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  const catalog = useCatalogStore()
  const { isMetric } = useUserStore()
  const colors = useThemedColors()
  // While `product` is undefined, `isSponsored` stays undefined as well and the catalog isn't
  // asked. A product without a brand is looked up as brand 0.
  return (
    <NimoItemPicker
      {...card}
      testID={`product${card.index}`}
      item={product}
      isMetric={isMetric}
      isSponsored={product && catalog.isPartnerBrand(product.definition.brandID ?? 0)}
      onItemPress={shown => {
        // The picker can also hand back media items, which have no product sheet. Past this check
        // `shown` is a product, and `onOpen` runs before the navigation.
        if (isMediaItem(shown)) return
        onOpen?.()
        const { productID, isUserProduct } = shown
        navigation.navigate('productInfo', { productID, isUserProduct })
      }}
      colors={colors}
    />
  )
})
