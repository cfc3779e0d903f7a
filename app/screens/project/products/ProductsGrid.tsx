/*
 * Lays out products in columns and hands the drawing of each card to its caller, together with the
 * card style worked out for the current columns.
 */
import type { ReactElement } from 'react'
import type { FlatListProps, ViewStyle } from 'react-native'

import { ProgressiveStaticFlatList, useColumnsLayout } from '@/components'
import type { Product } from '@/models/catalog/Product'

interface Props extends Pick<FlatListProps<Product>, 'onViewableItemsChanged' | 'viewabilityConfig'> {
  gridKey: 'projectProductsList' | 'allProjectProductsGrid'
  products: readonly Product[]
  renderCard: (product: Product, index: number, style: ViewStyle) => ReactElement
  end: ReactElement
}

/** A grid of products that are loaded already, drawn some rows at a time. */
export function ProductsGrid({ gridKey, products, renderCard, end, ...list }: Props) {
  // The key has to reach the list, because a React Native `FlatList` can't change its number of
  // columns without being mounted anew.
  const { key, cardStyle, flatlistProps } = useColumnsLayout({ key: gridKey, spaceBetween: 8 })
  return (
    <ProgressiveStaticFlatList
      {...flatlistProps}
      {...list}
      key={key}
      data={products}
      keyExtractor={({ productID }) => productID}
      renderItem={({ item, index }) => renderCard(item, index, cardStyle)}
      ListFooterComponent={end}
    />
  )
}
