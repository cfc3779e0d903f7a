/*
 * Draws twelve disabled tiles without an item, in the columns that useColumnsLayout works out for
 * the given grid; by default that is resultsGrid of the real list.
 */
import { StyleSheet, View } from 'react-native'

import { NimoItemPicker, useColumnsLayout } from '@/components'
import { useThemedColors } from '@/theme'

import { resultsGrid } from './BrowseSearchProducts'

/** The grid of results while they are loading. */
export function SearchResultsPlaceholder({ grid = resultsGrid }: { grid?: typeof resultsGrid }) {
  const colors = useThemedColors()
  // The hook's values are named for a list. Here plain views take them over: the outer one reports
  // its layout, the inner one wraps the tiles.
  const { cardStyle, flatlistProps } = useColumnsLayout(grid)
  return (
    <View onLayout={flatlistProps.onLayout} style={styles.screen}>
      <View style={[styles.grid, flatlistProps.contentContainerStyle]}>
        {Array.from({ length: 12 }, (_, index) => (
          <NimoItemPicker
            key={index}
            item={null}
            index={index}
            onItemPress={() => {}}
            isDisabled
            colors={colors}
            style={cardStyle}
          />
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
})
