/*
 * Computes the card width for a sideways row and returns it with the list props that depend on it.
 * The width is either fixed or derived from the measured list, whose `onLayout` is among the props
 * and must reach the list for the measurement to arrive. Card style and snapping share the same
 * numbers, so both have to be applied together.
 */
import { useMemo } from 'react'

import { useComputedLayout } from '@/components/frames/useComputedLayout'
import { device } from '@/platform/device'
import { snapCard, snapRow } from '@/platform/sideScroll'

import { DEFAULT_HORIZONTAL_MARGIN, DEFAULT_SPACE_BETWEEN_IN_PIXEL, rowCardWidth } from './gridLayout'

const FIXED_WIDTH = { card: 145, wide: 272 }

export interface HorizontalLayoutOptions {
  key?: string
  marginVertical?: number
  spaceBetween?: number
  /**
   * Any value other than "card" counts as wide: one visible card by default, or the wide fixed
   * width.
   */
  aspectRatio?: string
  /** Room kept for the next card. */
  showMoreCardPixels?: number
  /**
   * Has no effect with `useFixedWidth`, nor has `showMoreCardPixels`.
   */
  visibleNumber?: number
  useFixedWidth?: boolean
  maxWidth?: number
}

/** A row of cards that stops on card boundaries. Give the list `key` and `flatlistProps`, and each card `cardStyle`. */
export function useHorizontalLayout({
  key = 'FlatlistHGrid',
  marginVertical = DEFAULT_HORIZONTAL_MARGIN,
  spaceBetween = DEFAULT_SPACE_BETWEEN_IN_PIXEL,
  aspectRatio = 'card',
  showMoreCardPixels = 50,
  visibleNumber = aspectRatio === 'card' ? 2 : 1,
  useFixedWidth = device.isTablet,
  maxWidth = Infinity,
}: HorizontalLayoutOptions = {}) {
  const { width, onLayout } = useComputedLayout()

  return useMemo(() => {
    const wanted = useFixedWidth
      ? FIXED_WIDTH[aspectRatio === 'card' ? 'card' : 'wide']
      : rowCardWidth(width, visibleNumber, spaceBetween, showMoreCardPixels)
    // The cap applies to fixed and derived widths alike, before the snap interval is built. That
    // interval must stay card width plus right margin: at 375 with two cards, 146.5 + 16 = 162.5.
    // Otherwise the stops would drift away from the cards.
    const cardWidth = Math.min(wanted, maxWidth)
    return {
      key,
      containerWidth: width,
      cardStyle: { minWidth: cardWidth, maxWidth: cardWidth, marginRight: spaceBetween, ...snapCard },
      flatlistProps: {
        contentContainerStyle: { marginVertical, marginHorizontal: spaceBetween, paddingRight: spaceBetween },
        horizontal: true,
        snapToInterval: cardWidth + spaceBetween,
        style: snapRow(spaceBetween),
        onLayout,
      },
    }
  }, [
    key,
    width,
    onLayout,
    marginVertical,
    spaceBetween,
    aspectRatio,
    showMoreCardPixels,
    visibleNumber,
    useFixedWidth,
    maxWidth,
  ])
}
