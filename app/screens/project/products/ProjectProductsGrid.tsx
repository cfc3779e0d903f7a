/*
 * Chooses between a centred text for an empty list and a grid of pressable product cards. The
 * screen above owns the tracking and passes it in, and this component only connects its
 * viewability props to the list. That way several grids can feed the same tracking.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { TText } from '@/components'
import { translateWithVars } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import type { useCatalogTracking } from '@/models/catalog/useCatalogTracking'
import { useThemedColors } from '@/theme'

import { ProductsGrid } from './ProductsGrid'
import { ProjectProductCard, type ProjectProductCardProps } from './ProjectProductCard'

interface Props extends Pick<ProjectProductCardProps, 'analyticsSource'> {
  products: readonly Product[]
  /** Shared by all grids of a screen, so that each product is reported once. */
  tracking: ReturnType<typeof useCatalogTracking>
}

/** The products of a project or room, or a text if there are none. */
export function ProjectProductsGrid({ products, tracking, analyticsSource }: Props) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  // This return has to stay below the hooks, so that their order is the same with and without
  // products.
  if (!products.length)
    return (
      <TText category="h2" textAlign="center" color={colors.text} style={styles.none}>
        {translateWithVars('favoriteScreen.x zeroOrOneItem', { x: 0 })}
      </TText>
    )
  // `FlatList` doesn't allow `onViewableItemsChanged` to change while it is mounted, so both props
  // are taken as they are from the tracking and not wrapped in new functions here.
  const { onViewableItemsChanged, viewabilityConfig } = tracking.catalogTrackingProps
  return (
    <ProductsGrid
      gridKey="projectProductsList"
      products={products}
      renderCard={(product, index, style) => (
        <ProjectProductCard product={product} index={index} analyticsSource={analyticsSource} style={style} />
      )}
      end={<View style={{ height: bottom }} />}
      onViewableItemsChanged={onViewableItemsChanged}
      viewabilityConfig={viewabilityConfig}
    />
  )
}

const styles = StyleSheet.create({ none: { margin: 20 } })
