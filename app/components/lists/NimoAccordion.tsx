/*
 * Draws a titled section whose content exists only while it is expanded. It keeps no state: a
 * press on the title or on a row calls the owner, who answers with new props. Section and rows are
 * memoized, so a change shows only when it arrives as a new value or object.
 */
import { memo, type ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { Icon } from '@/components/pictures/Icon'
import { TText } from '@/components/texts/TText'
import { GlobalStyles, Style, WhiteColor, type ThemeColors } from '@/theme'

/**
 * Rows compare the whole item by reference, so a changed item must be a new object; one altered in
 * place can stay drawn as it was.
 */
export interface AccordionItem {
  /**
   * Must be unique within `items`, as React tells the rows apart by it.
   */
  key: string
  name: string
  isSelected: boolean
  /**
   * Undefined leaves the badge out, while 0 still shows one.
   */
  count?: number
  disabled?: boolean
  onPress: () => void
  testID?: string
}

export interface NimoAccordionProps extends ViewProps {
  title: string
  isExpanded: boolean
  /**
   * Only asks for the change: the section stays as it is until the owner passes another
   * `isExpanded`.
   */
  onToggleExpanded: () => void
  items?: readonly AccordionItem[]
  colors: ThemeColors
  /** Test id of the title, which opens and closes the section. */
  testID?: string
  style?: StyleProp<ViewStyle>
  /**
   * Drawn below the rows. Elements written inline are new at each render of the owner, and the
   * section then renders again despite its memo.
   */
  children?: ReactNode
}

/** A section that its owner opens and closes, with rows to tick. */
export const NimoAccordion = memo(function NimoAccordion({
  title,
  isExpanded,
  onToggleExpanded,
  items = [],
  colors,
  testID,
  style,
  children,
  ...view
}: NimoAccordionProps) {
  // Collapsing unmounts the rows and `children`, so state held inside them is lost; what must
  // survive belongs to the owner. The title keeps its full size when pressed, as a `scaleTo` of 1
  // changes nothing.
  return (
    <View {...view} style={[isExpanded && styles.expanded, style]}>
      <PPressable
        scaleTo={1}
        testID={testID}
        onPress={onToggleExpanded}
        aria-expanded={isExpanded}
        style={styles.header}
      >
        <TText category="h3" color={colors.text} numberOfLines={1} style={styles.title}>
          {title}
        </TText>
        <View style={styles.zone}>
          <Icon name={isExpanded ? 'chevronTop' : 'chevronBottom'} size={18} color={colors.text} />
        </View>
      </PPressable>
      {isExpanded && (
        <View style={GlobalStyles.fullWidth}>
          {items.length > 0 && (
            <View style={styles.rows}>
              {items.map(item => (
                <NimoAccordionItemRow key={item.key} item={item} colors={colors} />
              ))}
            </View>
          )}
          {children}
        </View>
      )}
    </View>
  )
})

/**
 * The whole row is the touch target. The box is a plain view, so the role and `aria-checked` on
 * the row are what tell a screen reader that it can be ticked and whether it is.
 */
export const NimoAccordionItemRow = memo(function NimoAccordionItemRow({
  item,
  colors,
}: {
  item: AccordionItem
  colors: ThemeColors
}) {
  const { name, isSelected, count, disabled, onPress, testID } = item
  return (
    <PPressable
      scaleTo={1}
      disabledOpacity={0.3}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      style={styles.row}
    >
      <View style={styles.zone}>
        <View
          style={[
            styles.checkbox,
            { borderColor: colors.standardMain },
            isSelected && { backgroundColor: colors.standardMain },
          ]}
        >
          {isSelected && <Icon name="check" size={14} color={WhiteColor} />}
        </View>
      </View>
      <TText category="desc" color={colors.text} numberOfLines={1} style={styles.name}>
        {name}
      </TText>
      {count !== undefined && (
        <View style={[styles.badge, { backgroundColor: colors.primaryLight }]}>
          <TText category="detail" color={colors.text}>
            {count}
          </TText>
        </View>
      )}
    </PPressable>
  )
})

/**
 * `zone` is a square of 44, the height of the header and the least height of a row, which centres
 * the chevron and the box in them. `flexShrink` lets a long title or name be cut to its one line
 * instead of pushing the chevron or the badge out. The badge is at least as wide as it is high, so
 * a single digit does not make it narrow.
 */
const styles = StyleSheet.create({
  expanded: { width: '100%', gap: Style.spacing.small.x4, paddingBottom: Style.spacing.small.x6 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    height: 44,
    paddingLeft: 12,
  },
  title: { fontWeight: '500', flexShrink: 1 },
  rows: { width: '100%', gap: Style.spacing.small.root },
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 44, paddingRight: 12 },
  zone: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  checkbox: { width: 18, height: 18, borderWidth: 1, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
  name: { fontSize: 14, fontWeight: '500', flexShrink: 1 },
  badge: {
    height: 20,
    minWidth: 20,
    marginLeft: 8,
    paddingHorizontal: 6,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
