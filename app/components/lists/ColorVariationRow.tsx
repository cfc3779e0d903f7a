/*
 * Shows as many colour swatches as fit in its own width. Layout reports the width,
 * `shownVariations` turns it into a count, and one more swatch tells how many are left over and
 * calls `onMore`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { VariationValue } from '@/services/catalog/product'
import type { ThemeColors } from '@/theme'

import { MINI_ITEM_SIDE, NimoMiniItemPicker } from './NimoMiniItemPicker'
import { shownVariations } from './shownVariations'

interface ColorVariationRowProps {
  variations: readonly VariationValue[]
  onSelect: (variation: VariationValue) => void
  /** Called by the swatch that counts the colours for which there is no room. */
  onMore: () => void
  colors: ThemeColors
}

/** The colours that a product comes in, as many as fit. */
export function ColorVariationRow({ variations, onSelect, onMore, colors }: ColorVariationRowProps) {
  // 0 stands for not laid out yet; the counting swatch waits for a real width, so that it does not
  // flash a wrong number first.
  const [width, setWidth] = useState(0)
  const shown = shownVariations(variations.length, width)
  // With 10 variations and 6 shown, the slice draws indexes 0 to 5, and the last swatch gets index
  // 6 and the number 4.
  const more = variations.length - shown
  return (
    <View style={styles.row} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {variations.slice(0, shown).map((variation, index) => (
        <NimoMiniItemPicker
          key={variation.id}
          accessibilityLabel={variation.name ?? undefined}
          index={index}
          content={{ kind: 'url', url: variation.thumbnail ?? '' }}
          isSelected={variation.selected}
          onPress={() => onSelect(variation)}
          colors={colors}
        />
      ))}
      {width > 0 && more > 0 && (
        <NimoMiniItemPicker
          accessibilityLabel={undefined}
          index={shown}
          content={{ kind: 'number', value: more }}
          onPress={onMore}
          colors={colors}
        />
      )}
    </View>
  )
}

/**
 * The minimum height holds the row's place before any swatch is drawn, so the content below does
 * not jump.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    gap: 8,
    minHeight: MINI_ITEM_SIDE,
    marginTop: 6,
    pointerEvents: 'box-none',
  },
})
