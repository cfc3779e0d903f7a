import { useState } from 'react'
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native'

const LARGEST = 400
/** The space to the sides of the screen. */
const MARGIN = 20

/**
 * The side of the largest drawing that fits above the texts of a step, once both and the bar below are laid out.
 * `content`, `texts` and `bar` measure them.
 */
export function useDrawingPlace(gap: number) {
  const [heights, setHeights] = useState({ content: 0, texts: 0, bar: 0 })
  const { width } = useWindowDimensions()
  const measure =
    (part: keyof typeof heights) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setHeights(known => (known[part] === layout.height ? known : { ...known, [part]: layout.height }))
  const isMeasured = heights.content > 0 && heights.texts > 0 && heights.bar > 0
  return {
    size: isMeasured ? Math.max(0, Math.min(LARGEST, width - 2 * MARGIN, heights.content - heights.texts - gap)) : 0,
    content: measure('content'),
    texts: measure('texts'),
    bar: measure('bar'),
  }
}
