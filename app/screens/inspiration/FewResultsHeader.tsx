/*
 * Lays the tiles out in plain rows and not in a list of its own, as it is rendered inside the
 * header of a list that scrolls already. The grid hook supplies the number of columns and the tile
 * styles, and rowsOf cuts the tiles into rows by that number. Without results, blank tiles take
 * their place with a message over them; the heading for the similar pictures follows in both
 * cases.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { DEFAULT_SPACE_AROUND_IN_PIXEL, ImageIconOutline, useFeedGrid } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import type { FeedImageItemModel } from '@/models/feed/FeedImageItemModel'
import { useThemedColors } from '@/theme'

import { DiscoverItem, type DiscoverItemProps } from './DiscoverItem'

interface Props {
  fewResultsFeed: readonly FeedImageItemModel[]
  onPressDetailProject: DiscoverItemProps['onPress']
  triggerAddMediaToFav: DiscoverItemProps['onFavoritePress']
}

/** The few pictures that meet the filters; similar ones follow below. */
export function FewResultsHeader({ fewResultsFeed, onPressDetailProject, triggerAddMediaToFav }: Props) {
  const colors = useThemedColors()
  const window = useWindowDimensions()
  // The initial width is an estimate until the layout is known: a window of 390 with a space of 10
  // on either side gives 370. The onLayout handler belongs on the view around the rows, whose
  // width the tiles share.
  const {
    flatlistProps: { numColumns, columnWrapperStyle, onLayout },
    getItemStyle,
  } = useFeedGrid({
    key: 'inspiFewResFeed',
    marginTop: 0,
    marginHorizontal: 0,
    initWidth: window.width - 2 * DEFAULT_SPACE_AROUND_IN_PIXEL,
    count: fewResultsFeed.length || EMPTY_TILES,
  })
  // Results are keyed by their item, so that a tile stays with its picture when the feed changes.
  // Blank tiles are all alike, so their index is enough.
  const tiles = fewResultsFeed.length
    ? fewResultsFeed.map((item, index) => (
        <DiscoverItem
          key={item.key}
          item={item}
          onPress={onPressDetailProject}
          onFavoritePress={triggerAddMediaToFav}
          colors={colors}
          testID={`fewDiscoverItem${index}BT`}
          style={[getItemStyle(index), { backgroundColor: colors.paper }]}
        />
      ))
    : Array.from({ length: EMPTY_TILES }, (_, index) => (
        <View key={index} style={[getItemStyle(index), styles.emptyTile, { backgroundColor: colors.placeholder1 }]} />
      ))
  // The message is positioned absolutely, so the blank tiles alone determine the height of the
  // area.
  return (
    <>
      <View onLayout={onLayout}>
        {rowsOf(tiles, numColumns).map((row, index) => (
          <View key={index} style={[styles.row, columnWrapperStyle]}>
            {row}
          </View>
        ))}
        {!fewResultsFeed.length && (
          <View style={[StyleSheet.absoluteFill, styles.nothing]}>
            <ImageIconOutline style={{ tintColor: colors.text }} />
            <Text category="value" style={styles.text}>
              {translate('discoverScreen.noresultFiltered')}
            </Text>
          </View>
        )}
      </View>
      <FewResultsFooter />
    </>
  )
}

const FewResultsFooter = () => (
  <Text category="h2" accessibilityRole="header" style={styles.footer}>
    {translate('discoverScreen.similarResults')}
  </Text>
)

/**
 * Rounding up keeps an incomplete last row: 5 tiles in 2 columns give 3 rows of 2, 2 and 1. The
 * number of columns must be at least 1.
 */
const rowsOf = <Tile,>(tiles: readonly Tile[], numColumns: number): Tile[][] =>
  Array.from({ length: Math.ceil(tiles.length / numColumns) }, (_, row) =>
    tiles.slice(row * numColumns, (row + 1) * numColumns),
  )

/**
 * The grid is also given this count when there are no results, so that blank tiles are styled for
 * the same number of tiles as are drawn.
 */
const EMPTY_TILES = 2
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  // Both tiles together are as wide as the text above them.
  emptyTile: { maxWidth: '100%', borderRadius: 5 },
  nothing: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 40 },
  text: { marginTop: 10, textAlign: 'center' },
  footer: { fontSize: 20, fontWeight: 'bold', marginTop: 24, marginBottom: 16 },
})
