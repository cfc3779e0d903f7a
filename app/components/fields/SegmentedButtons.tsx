/*
 * Draws a row of radio buttons from a list of items, while the caller holds the selection as an
 * index. A press goes up through `onPress` with the button's index, and the new `selectedIndex`
 * comes back down to mark it. The props that both components need travel as one `Look`, which the
 * group spreads onto each button. When the list becomes too short for the selected index, an
 * effect reports another one through the same callback, so a call of `onPress` doesn't always mean
 * a press.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { Icon, type IconName } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { useLiveRef } from '@/services/useLiveRef'
import { GlobalStyles, Style, type ThemeColors, TransparentColor, WhiteColor } from '@/theme'

export interface SegmentItem {
  key: string
  title: string
  icon?: IconName
  /** A short text in a badge. */
  pastille?: string
  disabled?: boolean
  testID?: string
}

interface Look {
  /**
   * A position in `items`, not a `key`: if the items change their order, the same index marks
   * another one.
   */
  selectedIndex: number
  /** Called also when the selected button is pressed again. */
  onPress: (index: number) => void
  /** Colour of the badges on buttons that aren't selected. */
  inactiveColor?: string
  colors: ThemeColors
  /** The items share the width. */
  flex?: boolean
}
export interface SegmentedButtonsProps extends Look {
  items: readonly SegmentItem[]
}

/** A few answers side by side, one of them chosen. */
export function SegmentedButtons({ items, ...look }: SegmentedButtonsProps) {
  const { selectedIndex, onPress, colors } = look
  const count = items.length
  // The effect below reaches the callback through this ref, so `onPress` itself isn't among its
  // dependencies.
  const press = useLiveRef(onPress)
  // The selected item is no longer offered: the last one takes its place.
  useEffect(() => {
    // With 3 items left and index 3 selected, this reports 2. An empty list reports nothing, as
    // its last index would be -1. Until the caller takes the new index over, no button is marked.
    if (count > 0 && selectedIndex >= count) press.current(count - 1)
  }, [count, selectedIndex, press])
  return (
    <View
      role="radiogroup"
      style={[
        styles.row,
        look.flex && GlobalStyles.fullWidth,
        { borderColor: colors.grey100, backgroundColor: colors.backgroundSelector },
      ]}
    >
      {items.map((item, index) => (
        <SegmentedButton key={item.key} {...look} item={item} index={index} />
      ))}
    </View>
  )
}

export function SegmentedButton({
  item: { title, icon, pastille, disabled = false, testID },
  index,
  selectedIndex,
  onPress,
  inactiveColor = '#222222',
  colors,
  flex = false,
}: Look & { item: SegmentItem; index: number }) {
  const isSelected = index === selectedIndex
  return (
    <PPressable
      {...testProp(testID, title)}
      role="radio"
      aria-checked={isSelected}
      disabled={disabled}
      disabledOpacity={0.4}
      onPress={() => onPress(index)}
      style={[
        styles.item,
        flex && GlobalStyles.flex,
        isSelected && { borderColor: colors.grey100, backgroundColor: colors.primaryLight },
      ]}
    >
      <TText category="desc" color={colors.text} textAlign="center" numberOfLines={1} style={styles.title}>
        {title}
      </TText>
      {icon && <Icon name={icon} size={20} color={colors.text} />}
      {pastille && (
        <View style={[styles.badge, { backgroundColor: inactiveColor }]}>
          <TText category="detail" color={WhiteColor}>
            {pastille}
          </TText>
        </View>
      )}
    </PPressable>
  )
}

const { small } = Style.spacing
/**
 * An item that isn't selected has a transparent border as wide as the visible one, so a selection
 * changes colours only and nothing in the row shifts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x2, padding: 2 },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: small.x2,
    minHeight: 40,
    paddingHorizontal: small.x6,
    borderWidth: Style.border.standard,
    borderColor: TransparentColor,
    borderRadius: Style.borderRadius.x1,
  },
  title: { fontWeight: '500', lineHeight: 20, flexShrink: 1 },
  badge: {
    minWidth: 20,
    height: 20,
    borderRadius: 10,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
