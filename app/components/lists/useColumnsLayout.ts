import { useMemo } from 'react'

import { useComputeColumnsFromLayout } from '@/components/frames/useComputedLayout'
import { device } from '@/platform/device'

import { DEFAULT_SPACE_BETWEEN_IN_PIXEL, gridCardWidth } from './gridLayout'

export const FLATLIST_NUM_COLUMNS = device.isTablet ? 4 : 2

export interface ColumnsLayoutOptions {
  key?: string
  spaceBetween?: number
  /** "card", or a wider one such as "16/9", which gets half the columns. */
  aspectRatio?: string
  numColumns?: number
}

/** A regular grid of cards. Give the list `key` and `flatlistProps`, and each card `cardStyle`. */
export function useColumnsLayout({
  key = 'FlatlistGrid',
  spaceBetween = DEFAULT_SPACE_BETWEEN_IN_PIXEL,
  aspectRatio = 'card',
  numColumns: base = aspectRatio === 'card' ? FLATLIST_NUM_COLUMNS : FLATLIST_NUM_COLUMNS / 2,
}: ColumnsLayoutOptions = {}) {
  const { width, numColumns, onLayout } = useComputeColumnsFromLayout(base)

  return useMemo(() => {
    const cardWidth = gridCardWidth(width, numColumns, spaceBetween)
    const margin = spaceBetween / 2
    return {
      key: `${key}-${numColumns}`,
      cardStyle: { minWidth: cardWidth, maxWidth: cardWidth, margin },
      flatlistProps: {
        contentContainerStyle: { margin, paddingBottom: spaceBetween },
        columnWrapperStyle: numColumns > 1 ? ({ justifyContent: 'flex-start' } as const) : undefined,
        numColumns,
        onLayout,
      },
    }
  }, [key, width, numColumns, onLayout, spaceBetween])
}
