/*
 * Draws a pressable row with an icon, a text and a chevron at the far end. It passes the remaining
 * pressable props through, so the caller decides what a press does.
 */
import { StyleSheet, View } from 'react-native'

import { Icon, type IconName, PPressable, type PPressableProps } from '@/components'
import { Text } from '@/components/legacy'
import { GlobalStyles, MainColor, useThemedColors } from '@/theme'

/**
 * Children are left out because the row fills itself from icon and text.
 */
interface SettingItemProps extends Omit<PPressableProps, 'children'> {
  icon: IconName
  text: string
}

/** A row that opens another screen. */
export function SettingItem({ icon, text, style, ...pressable }: SettingItemProps) {
  const { border: borderColor } = useThemedColors()
  // The spread comes first, so a caller can't change scaleTo or activeOpacity, while its style
  // comes last and overrides the row's. The empty flexible view pushes the chevron to the end.
  return (
    <PPressable {...pressable} scaleTo={1} activeOpacity={0.6} style={[styles.row, { borderColor }, style]}>
      <Icon name={icon} size={20} color={MainColor} />
      <Text category="p3" style={styles.text}>
        {text}
      </Text>
      <View style={GlobalStyles.flex} />
      <Icon name="chevronRight" size={20} color="rgb(151, 151, 151)" />
    </PPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 53 },
  text: { marginHorizontal: 10, fontSize: 14 },
})
