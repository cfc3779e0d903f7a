/*
 * Draws each item as a glyph button in one framed row. It holds no selection of its own: a press
 * calls the item's `onPress`, and the owner passes new items with `selected` moved. Nothing here
 * keeps the selection to a single item, so several can be lit.
 */
import { memo } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { FocusComponent } from '@/components/panels/FocusComponent'
import { Icon, type IconName } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { Style, type ThemeColors } from '@/theme'

export interface ToggleItem {
  icon: IconName
  /** What screen readers say of the icon. */
  title: string
  onPress: () => void
  selected: boolean
  /**
   * Also the React key, so it must be unique within the group. Without it the place counts: the
   * third item gets the key 2 and the test id `2BT`, and both change hands when items are
   * reordered.
   */
  testID?: string
  /** A tutorial points at this button. */
  focused?: boolean
}

export interface NimoToggleButtonGroupProps {
  /**
   * Pass the same array while nothing changes; one built anew on each render makes `memo` useless.
   */
  items: readonly ToggleItem[]
  size?: 'medium' | 'small'
  colors: ThemeColors
  style?: StyleProp<ViewStyle>
}

/** A row of glyph buttons; the owner marks the selected one. */
export const NimoToggleButtonGroup = memo(function NimoToggleButtonGroup({
  items,
  size = 'medium',
  colors,
  style,
}: NimoToggleButtonGroupProps) {
  const isSmall = size === 'small'
  // Bound to the height and padding below: a small group is 44 high, less 2 of padding at each end
  // leaves 40 for a button of 38 and the borders. The medium one leaves 46 for 44.
  const side = isSmall ? 38 : 44
  return (
    <View
      style={[
        styles.group,
        {
          height: isSmall ? 44 : 54,
          padding: isSmall ? 2 : 4,
          borderColor: colors.border,
          backgroundColor: colors.backgroundSelector,
        },
        style,
      ]}
    >
      {items.map(({ icon, title, onPress, selected, testID, focused }, place) => (
        <PPressable
          {...testProp(testID ?? `${place}BT`, title)}
          key={testID ?? place}
          onPress={onPress}
          aria-pressed={selected}
          style={[styles.item, { width: side, height: side }, selected && { backgroundColor: colors.primaryLight }]}
        >
          <Icon name={icon} size={24} color={selected ? colors.textInToggleButtonGroup : colors.text} />
          {focused && <FocusComponent />}
        </PPressable>
      ))}
    </View>
  )
})

const styles = StyleSheet.create({
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  item: { alignItems: 'center', justifyContent: 'center', borderRadius: Style.borderRadius.x1 },
})
