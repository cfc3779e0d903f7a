import { useState } from 'react'
import { ScrollView, type ScrollViewProps, StyleSheet, useWindowDimensions, View } from 'react-native'

import type { Product } from '@/models/catalog/Product'
import { device } from '@/platform/device'

import { ProductDetails, type ProductDetailsProps } from './ProductDetails'
import { ProductOverview } from './ProductOverview'

interface Props extends ProductDetailsProps {
  product: Product
  is3D: boolean
  togglePreview: (is3D: boolean) => void
}

/** A product's picture with its details below, or beside it on a tablet that lies on its side. */
export function ProductPage({ is3D, togglePreview, ...details }: Props) {
  const { width, height } = useWindowDimensions()
  // Off while the product is being turned, as the same finger would scroll the page.
  const [isScrollEnabled, setScrollEnabled] = useState(true)
  const isWide = device.isTablet && width > height
  const scroll: ScrollViewProps = {
    scrollEnabled: isScrollEnabled,
    showsVerticalScrollIndicator: false,
    bounces: false,
  }

  const overview = (
    <ProductOverview
      product={details.product}
      is3D={is3D}
      togglePreview={togglePreview}
      setScrollEnabled={setScrollEnabled}
      style={[styles.overview, { width: pictureSide(width, height) }]}
    />
  )
  const page = <ProductDetails key={details.card.productId} {...details} />
  if (isWide)
    return (
      <View style={styles.columns}>
        <ScrollView {...scroll} style={styles.column}>
          {overview}
        </ScrollView>
        <ScrollView {...scroll} style={styles.column}>
          {page}
        </ScrollView>
      </View>
    )
  return (
    <ScrollView {...scroll}>
      {overview}
      {page}
    </ScrollView>
  )
}

/** The side of the picture, which is square. */
function pictureSide(width: number, height: number): number {
  if (device.isTablet) return width > height ? width / 2 - 40 : Math.min(775, 0.8 * height)
  // On a phone on its side the picture has half the height: with a larger one in 3D, no place would be left to scroll.
  return width > height ? height / 2 : width - 24
}

const styles = StyleSheet.create({
  overview: { alignSelf: 'center', marginTop: 8, maxWidth: '100%' },
  columns: { flex: 1, flexDirection: 'row', gap: 16, paddingHorizontal: 32, paddingVertical: 8 },
  column: { flex: 1 },
})
