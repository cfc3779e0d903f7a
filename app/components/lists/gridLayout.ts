import type { ViewStyle } from 'react-native'

/** Geometry of the app's grids and card rows, from the width that a list really gets. */

export const DEFAULT_SPACE_AROUND_IN_PIXEL = 8
export const FEED_STAGGER_IN_PIXEL = 66
export const DEFAULT_HORIZONTAL_MARGIN = 20
export const DEFAULT_SPACE_BETWEEN_IN_PIXEL = 16
const WIDE = 16 / 9

/** Number of feed items that selects a layout. */
export enum FeedItemCount {
  One = 1,
  Two,
  Three,
  Four,
  Infinite,
}

/** The least width of a card, in which its buttons have room. */
const NARROWEST = 140

/**
 * On a tablet, a list wider than the window is high has room for one column more. In a browser a page that is zoomed in
 * has room for fewer.
 */
export const columnsOf = (numColumns: number, width: number, windowHeight: number, isTablet: boolean): number =>
  isTablet
    ? Math.min(numColumns + (width > windowHeight ? 1 : 0), Math.max(1, Math.floor(width / NARROWEST)))
    : numColumns

export interface FeedGrid {
  width: number
  numColumns: number
  itemMarginHorizontal: number
  spaceBetween: number
  marginTop: number
  count: number
  isTablet: boolean
}

export const feedTileWidth = ({
  width,
  numColumns,
  itemMarginHorizontal,
  spaceBetween,
}: Pick<FeedGrid, 'width' | 'numColumns' | 'itemMarginHorizontal' | 'spaceBetween'>): number =>
  (width - 2 * itemMarginHorizontal - spaceBetween * (numColumns - 1)) / numColumns

/** Style of a tile in the inspiration feed, where neighbouring columns are shifted by half a tile. */
export function feedTile(grid: FeedGrid, index: number): ViewStyle {
  const { spaceBetween, marginTop, isTablet } = grid
  const count = Math.min(grid.count, FeedItemCount.Infinite)
  const width = feedTileWidth(grid)
  const alone = { flex: 1, aspectRatio: WIDE }

  if (count === FeedItemCount.One) return { ...alone, marginTop, ...(isTablet && { maxWidth: 1.5 * width }) }
  if (isTablet)
    return count === FeedItemCount.Two
      ? { ...alone, marginTop, maxWidth: 1.5 * width + 0.5 * spaceBetween }
      : staggered(grid, width, index)
  // With four pictures, both columns end at the same height.
  if (count === FeedItemCount.Four)
    return index === 3 ? { ...staggered(grid, width, index), height: width } : staggered(grid, width, index)
  if (count === FeedItemCount.Two || count === FeedItemCount.Three) {
    return index === 2
      ? { ...alone, marginTop: spaceBetween }
      : { width, height: width + FEED_STAGGER_IN_PIXEL, marginTop }
  }
  return staggered(grid, width, index)
}

/** Every other column starts with a square; its later tiles are pulled up by what the square lacks. */
function staggered({ numColumns, marginTop, spaceBetween }: FeedGrid, width: number, index: number): ViewStyle {
  const isFirstRow = index < numColumns
  const top = isFirstRow ? marginTop : spaceBetween
  if (isFirstRow && index % 2 === 0) return { width, height: width, marginTop: top }
  const column = index % numColumns
  const isAhead = (numColumns % 2 === 0 && index % 2 === 0) || (numColumns > 2 && (column === 0 || column === 2))
  return { width, height: width + FEED_STAGGER_IN_PIXEL, marginTop: isAhead ? top - FEED_STAGGER_IN_PIXEL : top }
}

/** Width of a card in a grid. Each card has half of the gap around it, and the grid the other half at its edges. */
export const gridCardWidth = (width: number, numColumns: number, spaceBetween: number): number =>
  (width - spaceBetween * (numColumns + 1)) / numColumns

/** Width of a card in a row, chosen so that a part of the next one shows at the edge. */
export const rowCardWidth = (
  width: number,
  visibleNumber: number,
  spaceBetween: number,
  showMoreCardPixels: number,
): number => (width - showMoreCardPixels - visibleNumber * spaceBetween) / visibleNumber
