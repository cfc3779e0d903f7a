/*
 * Draws a text with a switch beside it. The state belongs to the caller: the switch reports a
 * change through `toggle` and shows whatever `value` comes back.
 */
import { StyleSheet, Switch, View, type StyleProp, type ViewStyle } from 'react-native'

import { Text } from '@/components/legacy'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

import { disabledField } from './disabledField'

interface SettingToggleItemProps {
  text: string
  secondaryText?: string
  value: boolean
  /**
   * Gets the state that is asked for, not the present one: using the switch while `value` is true
   * calls `toggle(false)`.
   */
  toggle: (value: boolean) => void
  /** A long name, such as a room's, stays on one line in small letters. */
  isName?: boolean
  /** Colour of the switch while it is off. */
  offColor?: string
  /**
   * Acts in three places: the row is announced as disabled, the switch is locked, and the row's
   * style makes it faint and lets no press through.
   */
  disabled?: boolean
  /**
   * Goes to `testProp` together with `text`. Rows that leave it out share 'settingToggle', so only
   * their texts tell them apart.
   */
  testTextProp?: string
  style?: StyleProp<ViewStyle>
}

/** Something that is either on or off. */
export function SettingToggleItem({
  text,
  secondaryText,
  value,
  toggle,
  isName = false,
  offColor,
  disabled = false,
  testTextProp = 'settingToggle',
  style,
}: SettingToggleItemProps) {
  const colors = useThemedColors()
  return (
    <View
      {...(disabled && disabledField)}
      style={[styles.row, { borderColor: colors.border }, disabled && styles.disabled, style]}
    >
      <View style={styles.texts}>
        {isName ? (
          <TText category="detail" color={colors.text} numberOfLines={1} ellipsizeMode="middle">
            {text}
          </TText>
        ) : (
          <Text category="p3" style={styles.text}>
            {text}
          </Text>
        )}
        {secondaryText && <Text style={styles.secondaryText}>{secondaryText}</Text>}
      </View>
      <Switch
        {...testProp(testTextProp, text)}
        value={value}
        disabled={disabled}
        onValueChange={toggle}
        trackColor={{ false: offColor ?? colors.grey100, true: MainColor }}
        thumbColor={WhiteColor}
        {...{ activeThumbColor: WhiteColor }}
      />
    </View>
  )
}

/**
 * The row has a line both above and below, so two rows that touch show two lines between them. The
 * caller's `style` comes last and can take one away.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: Style.spacing.medium.x8,
    borderTopWidth: Style.border.standard,
    borderBottomWidth: Style.border.standard,
  },
  disabled: { opacity: 0.5, pointerEvents: 'none' },
  texts: { flex: 1, marginHorizontal: 10 },
  text: { fontSize: 14 },
  secondaryText: { fontSize: 12, lineHeight: 18, color: 'rgba(128, 128, 128, 1)' },
})
