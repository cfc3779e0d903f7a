/*
 * Draws one row of a single choice, with an optional icon, one or two texts and a mark at the end.
 * The row doesn't know its neighbours and never changes `selected`: a press reaches the caller's
 * handler among the remaining props, and the caller then draws the rows anew.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { type IconNumber, numberedPictures, Text } from '@/components/legacy'
import { IImage } from '@/components/pictures/IImage'
import { MainColor, Style, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

/**
 * `children` is left out because the row builds its own content, and `style` because it is merged
 * after the row's styles. The other props are spread after the row's defaults, so a caller can
 * replace, for example, `activeOpacity` or `scaleTo`.
 */
interface SettingCheckItemProps extends Omit<PPressableProps, 'children' | 'style'> {
  text: string
  selected: boolean
  secondaryText?: string
  /**
   * Compared with undefined, not tested for truth, so that a 0 would count as an icon too.
   */
  icon?: IconNumber
  borderTop?: boolean
  borderBottom?: boolean
  style?: StyleProp<ViewStyle>
}

/** One of several answers; the chosen one has a mark. */
export function SettingCheckItem({
  text,
  selected,
  secondaryText,
  icon,
  borderTop = false,
  borderBottom = true,
  style,
  ...pressable
}: SettingCheckItemProps) {
  const colors = useThemedColors()
  const color = selected ? colors.primaryMain : colors.text
  return (
    <PPressable
      accessibilityRole="radio"
      aria-checked={selected}
      activeOpacity={0.6}
      scaleTo={1}
      {...pressable}
      style={[
        styles.row,
        { borderColor: colors.border },
        borderTop && styles.lineAbove,
        borderBottom && styles.lineBelow,
        style,
      ]}
    >
      {icon !== undefined && <IImage source={numberedPictures[icon]} size={MARK} tintColor={color} />}
      <View style={styles.texts}>
        <Text category="p3" style={[styles.text, { color }]}>
          {text}
        </Text>
        {secondaryText && (
          <Text category="p3" style={[styles.secondary, { color: colors.grey500 }]}>
            {secondaryText}
          </Text>
        )}
      </View>
      <View style={styles.mark}>
        {selected && <IImage source={pictures['action-select']} size={MARK} tintColor={MainColor} />}
      </View>
    </PPressable>
  )
}

/**
 * One size for the icon, the mark and the mark's box. That box is drawn even when it is empty, so
 * the texts keep their width when the selection changes.
 */
const MARK = 20
const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center', gap: small.x6, paddingVertical: medium.x8 },
  lineAbove: { borderTopWidth: Style.border.standard },
  lineBelow: { borderBottomWidth: Style.border.standard },
  texts: { flex: 1 },
  text: { fontSize: 14 },
  secondary: { fontSize: 12, lineHeight: 18, marginTop: small.x2 },
  mark: { width: MARK, height: MARK },
})
