/*
 * Draws a title with a column of rows below it. List passes its text colour and each entry on to
 * ListItem, which lays out an optional icon, the name and an optional description. Neither keeps
 * state: what a row shows and does comes from its entry.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, type IconName, PPressable, TText } from '@/components'
import { MainColor, Style, useThemedColors } from '@/theme'

export interface Entry {
  name: string
  /** A text at the right end of the row. */
  description?: string
  icon?: IconName
  /**
   * Without it the icon gets MainColor; textColor doesn't affect icons.
   */
  iconColor?: string
  /**
   * A row without it can't be pressed, but keeps its full opacity, so it reads as plain
   * information.
   */
  onPress?: () => void
  /**
   * Also the React key of the row, so it must be unique within a list. The texts derive theirs
   * from it: "unit" gives "unitTitle" and "unitValue".
   */
  testID: string
}

interface ListProps {
  title: string
  items: Entry[]
  bottomDivider?: boolean
  listTestID?: string
  /**
   * Colours the title and the names; descriptions stay grey. Without it the theme's text colour is
   * used.
   */
  textColor?: string
  style?: StyleProp<ViewStyle>
}

/** A titled list of entries that open other screens. */
export function List({ title, items, bottomDivider = false, listTestID = 'list', textColor, style }: ListProps) {
  const colors = useThemedColors()
  return (
    <View style={[styles.list, bottomDivider && [styles.divider, { borderColor: colors.grey100 }], style]}>
      <TText
        category="h3"
        testID={`${listTestID}Title`}
        accessibilityRole="header"
        color={textColor ?? colors.text}
        style={styles.title}
      >
        {title}
      </TText>
      {items.map(item => (
        <ListItem key={item.testID} textColor={textColor} {...item} />
      ))}
    </View>
  )
}

/**
 * The name takes the width that the others leave and is cut to one line, which fits the fixed row
 * height of 44.
 */
export function ListItem({
  name,
  description,
  icon,
  iconColor = MainColor,
  onPress,
  testID,
  textColor,
}: Entry & { textColor?: string }) {
  const colors = useThemedColors()
  return (
    <PPressable testID={testID} disabled={!onPress} disabledOpacity={1} onPress={onPress} style={styles.item}>
      {icon && <Icon name={icon} size={18} color={iconColor} />}
      <TText
        category="desc"
        numberOfLines={1}
        testID={`${testID}Title`}
        color={textColor ?? colors.text}
        style={styles.name}
      >
        {name}
      </TText>
      {description && (
        <TText category="detail" testID={`${testID}Value`} color={colors.grey500}>
          {description}
        </TText>
      )}
    </PPressable>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  list: { width: '100%', paddingTop: medium.x12, paddingBottom: small.x6 },
  divider: { borderBottomWidth: Style.border.standard / 2 },
  title: { fontWeight: '700', marginBottom: small.x4 },
  item: { height: 44, flexDirection: 'row', alignItems: 'center', gap: small.x6 },
  name: { flex: 1, fontWeight: '500' },
})
