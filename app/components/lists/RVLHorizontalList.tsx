/*
 * Puts a header with title, subtitle and an optional "see all" button above a list that reveals
 * its data in slices. The list decides whether the button's text reaches the header, by the number
 * of items, and the header then shows the button only if there is a handler as well. Colours and
 * test ID are shared, with the header falling back to the theme's colours.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { NimoButton } from '@/components/buttons/NimoButton'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { Row } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { GlobalStyles, useThemedColors, type ThemeColors } from '@/theme'

import { ProgressiveStaticFlatList, type ProgressiveStaticFlatListProps } from './ProgressiveStaticFlatList'

/**
 * Also enters into the width of the end spacers, so the two must change together.
 */
const ITEM_GAP = 12
/** A list with no more items than this needs no "see all". */
const ALL_SEEN = 2

export interface RVLHorizontalListHeaderProps {
  title?: string | null
  subtitle?: string | null
  showMoreText?: string | null
  onShowMore?: () => void
  colors?: ThemeColors
  testID?: string
  style?: StyleProp<ViewStyle>
}

export function RVLHorizontalListHeader({
  title,
  subtitle,
  showMoreText,
  onShowMore,
  colors: given,
  testID = 'carroussel',
  style,
}: RVLHorizontalListHeaderProps) {
  // Called even when colours are given, as a hook may not be skipped.
  const themed = useThemedColors()
  const colors = given ?? themed
  return (
    <View style={style}>
      <Row>
        <TText category="h2" color={colors.text} style={GlobalStyles.flex}>
          {title}
        </TText>
        {showMoreText && onShowMore && (
          <NimoButton
            {...testProp(`${testID}showAllBT`, showMoreText)}
            title={showMoreText}
            variant="text"
            colors={colors}
            onPress={onShowMore}
          />
        )}
      </Row>
      {subtitle && (
        <TText category="desc" color={colors.text}>
          {subtitle}
        </TText>
      )}
    </View>
  )
}

/**
 * `style` is left out because here it belongs to the view around header and list, not to the list
 * itself.
 */
type ListProps<Item> = Omit<ProgressiveStaticFlatListProps<Item>, 'style'>
export interface RVLHorizontalListProps<Item> extends ListProps<Item>, Omit<RVLHorizontalListHeaderProps, 'style'> {
  /** Inset of the header and of the list's ends. */
  paddingHorizontal?: number
  titleStyle?: StyleProp<ViewStyle>
  style?: StyleProp<ViewStyle>
}

/** A titled row of cards, or a grid when `horizontal` is false. */
export function RVLHorizontalList<Item>({
  title,
  subtitle,
  showMoreText = translate('project.showAll'),
  onShowMore,
  colors,
  testID,
  paddingHorizontal = 0,
  titleStyle,
  style,
  data,
  horizontal = true,
  ...list
}: RVLHorizontalListProps<Item>) {
  // The gap also falls between a spacer and the item next to it, so it is taken off: a padding of
  // 20 gives a spacer of 20 - 12 = 8, and 8 + 12 makes 20 again. A padding of 0 or a grid gets no
  // spacer.
  const end = horizontal && paddingHorizontal !== 0 ? <View style={{ width: paddingHorizontal - ITEM_GAP }} /> : null
  // The title is the list's key, so a new title mounts the list afresh, back at its start and its
  // first slice. The remaining props come last and can replace the defaults, such as the threshold
  // or the key extractor.
  return (
    <View style={style}>
      <RVLHorizontalListHeader
        title={title}
        subtitle={subtitle}
        showMoreText={data.length > ALL_SEEN ? showMoreText : null}
        onShowMore={onShowMore}
        colors={colors}
        testID={testID}
        style={[{ paddingLeft: paddingHorizontal + 8, paddingRight: paddingHorizontal }, titleStyle]}
      />
      <View style={styles.list}>
        <ProgressiveStaticFlatList
          key={title}
          testID={testID}
          decelerationRate="fast"
          horizontal={horizontal}
          showsHorizontalScrollIndicator={false}
          data={data}
          onEndReachedThreshold={0.8}
          contentContainerStyle={styles.items}
          ListHeaderComponent={end}
          ListFooterComponent={end}
          keyExtractor={keyOf}
          {...list}
        />
      </View>
    </View>
  )
}

/**
 * `productID` goes before `id`, and the index is the last resort: `{ productID: 'p1', id: 7 }`
 * gives `p1`, `{ id: 7 }` gives `7`, and a plain string in place 3 gives `3`. An index key belongs
 * to the place, not the item, so it doesn't follow an item that moves.
 */
function keyOf(item: unknown, index: number): string {
  const { productID, id = index } = (typeof item === 'object' && item ? item : {}) as {
    productID?: unknown
    id?: unknown
  }
  return String(productID ?? id)
}

const styles = StyleSheet.create({
  list: { marginTop: 8 },
  items: { gap: ITEM_GAP },
})
