/*
 * Draws a bordered block with a pressable row for each category, and hands the pressed category
 * and its position to the caller. It keeps no state and doesn't navigate. As it is generic, the
 * caller gets back its own type of category.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Icon, PPressable, testProp, TText } from '@/components'
import { Style, useThemedColors } from '@/theme'

import { nameOfCategory } from './familyNames'

/**
 * Names serve as React keys, so they have to be unique within `categories`. Leaving out
 * `isConnected` enables the rows, but null disables them just as false does.
 */
interface Props<Category> {
  categories: readonly Category[]
  onCategory: (category: Category, index: number) => void
  /** Place of the family among those of its screen. */
  familyIndex?: number
  /** null: not yet known. */
  isConnected?: boolean | null
  style?: StyleProp<ViewStyle>
}

/** The categories of a family, with a row for each. */
export function PlannerFamilyCategories<Category extends { name: string }>({
  categories,
  onCategory,
  familyIndex,
  isConnected = true,
  style,
}: Props<Category>) {
  const colors = useThemedColors()
  // Compared with undefined because 0 is a valid place: family 0 gives `family0category2BT`, while
  // no family gives `category2BT`.
  const family = familyIndex === undefined ? '' : `family${familyIndex}`
  return (
    <View style={[styles.block, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }, style]}>
      {categories.map((category, index) => (
        <PPressable
          key={category.name}
          {...testProp(`${family}category${index}BT`, nameOfCategory(category))}
          disabled={!isConnected}
          disabledOpacity={0.5}
          activeOpacity={0.7}
          scaleTo={1}
          onPress={() => onCategory(category, index)}
          style={[styles.row, index > 0 && [styles.line, { borderColor: colors.border }]]}
        >
          <TText category="desc" color={colors.text} numberOfLines={1} style={styles.name}>
            {nameOfCategory(category)}
          </TText>
          <Icon name="chevronRight" size={16} color={colors.text} />
        </PPressable>
      ))}
    </View>
  )
}

const { small, medium } = Style.spacing
/**
 * `overflow` clips the rows to the rounded corners. `line` is applied from the second row on, as
 * the first already has the border of the block above it.
 */
const styles = StyleSheet.create({
  block: { borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x2, overflow: 'hidden' },
  row: { height: 50, flexDirection: 'row', alignItems: 'center', gap: small.x4, paddingHorizontal: medium.x8 },
  name: { flex: 1, fontWeight: '400' },
  line: { borderTopWidth: Style.border.standard },
})
