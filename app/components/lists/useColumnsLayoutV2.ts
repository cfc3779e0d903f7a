import { useMemo } from 'react'
import { useWindowDimensions } from 'react-native'

import { useComputedLayout } from '@/components/frames/useComputedLayout'
import { device } from '@/platform/device'

const columns = { portrait: 1, landscape: 2, tabletPortrait: 3, tabletLandscape: 4 }

export interface ColumnsLayoutV2Options {
  key?: string
  columnGap?: number
  rowGap?: number
  /** Numbers of columns by kind of device and how it is held. */
  numColumnsPerTarget?: Partial<typeof columns>
  paddingHorizontal?: number
  /** The width that the cards share at most. */
  maxWidth?: number
}

/**
 * A grid of cards that fill the list's width exactly. Give the list `key`, `flatlistProps` and `onLayout`, and each
 * card `cardStyle`.
 */
export function useColumnsLayoutV2({
  key = 'FlatlistGrid',
  columnGap = 10,
  rowGap = 10,
  numColumnsPerTarget,
  paddingHorizontal = 0,
  maxWidth,
}: ColumnsLayoutV2Options = {}) {
  const window = useWindowDimensions()
  const { width: measured, onLayout } = useComputedLayout()
  const isWide = window.width > window.height
  const target = device.isTablet ? (isWide ? 'tabletLandscape' : 'tabletPortrait') : isWide ? 'landscape' : 'portrait'
  const numColumns = numColumnsPerTarget?.[target] ?? columns[target]
  const width = maxWidth ? Math.min(measured, maxWidth) : measured
  // Browsers measure in whole pixels: with half a pixel too much, the last card of a row would wrap to the next.
  const cardWidth = (width - 0.5 - 2 * paddingHorizontal - columnGap * (numColumns - 1)) / numColumns

  return useMemo(
    () => ({
      key: `${key}-${numColumns}`,
      cardStyle: { minWidth: cardWidth, maxWidth: cardWidth },
      flatlistProps: {
        contentContainerStyle: { paddingHorizontal, gap: rowGap },
        columnWrapperStyle: numColumns > 1 ? { gap: columnGap } : undefined,
        numColumns,
      },
      onLayout,
    }),
    [key, numColumns, cardWidth, paddingHorizontal, rowGap, columnGap, onLayout],
  )
}
