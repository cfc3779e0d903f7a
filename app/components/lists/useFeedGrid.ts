import { useMemo } from 'react'
import type { ViewStyle } from 'react-native'

import { useComputeColumnsFromLayout } from '@/components/frames/useComputedLayout'
import { device } from '@/platform/device'

import {
  DEFAULT_SPACE_AROUND_IN_PIXEL,
  FEED_STAGGER_IN_PIXEL,
  feedTile,
  feedTileWidth,
  FeedItemCount,
} from './gridLayout'

export const FEED_NUM_COLUMNS = device.isTablet ? 3 : 2

export interface FeedGridOptions {
  key?: string
  marginTop?: number
  marginHorizontal?: number
  itemMarginHorizontal?: number
  spaceBetween?: number
  /** The number of items, as very short lists have layouts of their own. */
  count?: number
  numColumns?: number
  initWidth?: number
}

/** The staggered grid of the inspiration feed. Give the list `key` and `flatlistProps`, and each tile its style. */
export function useFeedGrid({
  key = 'FlatlistFeed',
  marginTop = DEFAULT_SPACE_AROUND_IN_PIXEL,
  marginHorizontal = DEFAULT_SPACE_AROUND_IN_PIXEL,
  itemMarginHorizontal = marginHorizontal,
  spaceBetween = DEFAULT_SPACE_AROUND_IN_PIXEL,
  count = FeedItemCount.Infinite,
  numColumns: base = FEED_NUM_COLUMNS,
  initWidth,
}: FeedGridOptions = {}) {
  const { width, numColumns, onLayout } = useComputeColumnsFromLayout(base, initWidth)

  return useMemo(() => {
    // A tile that gets the same style again isn't drawn again.
    const styles: ViewStyle[] = []
    // A list that knows the height of its rows needn't measure them, which takes longer than drawing.
    const row =
      spaceBetween + feedTileWidth({ width, numColumns, itemMarginHorizontal, spaceBetween }) + FEED_STAGGER_IN_PIXEL
    const rowAt = (_: unknown, index: number) => ({
      length: row,
      offset: index && index * row + marginTop - spaceBetween,
      index,
    })
    const grid = { width, numColumns, itemMarginHorizontal, spaceBetween, marginTop, count, isTablet: device.isTablet }
    return {
      key: `${key}-${numColumns}`,
      flatlistProps: {
        contentContainerStyle: { marginHorizontal, paddingBottom: spaceBetween },
        // Tiles of a last row that isn't full stay in their columns.
        columnWrapperStyle: { gap: spaceBetween },
        numColumns,
        onLayout,
        getItemLayout: count < FeedItemCount.Infinite ? undefined : rowAt,
        // Both numbers count rows; four fill any screen.
        initialNumToRender: 4,
        maxToRenderPerBatch: 5,
        windowSize: 11,
      } as const,
      getItemStyle: (index: number): ViewStyle => (styles[index] ??= feedTile(grid, index)),
    }
  }, [key, width, numColumns, onLayout, marginTop, marginHorizontal, itemMarginHorizontal, spaceBetween, count])
}
