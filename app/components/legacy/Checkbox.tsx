/*
 * A controlled checkbox: it holds no state, and a press changes nothing until the owner passes a
 * new `checked`.
 */
import { Pressable, View, type PressableProps, type StyleProp, type ViewStyle } from 'react-native'

import { pressedByKeys } from '@/platform/keys'
import { useStyle } from '@/theme'
import { checkboxStyle } from '@/theme/sheets'

interface CheckboxProps extends Omit<PressableProps, 'style' | 'children'> {
  checked?: boolean
  /** The style of the box and of the mark in it. */
  style?: StyleProp<ViewStyle>
}

/**
 * The caller's props are spread after the role, the checked state and the key handlers, so they
 * can replace them.
 */
export function Checkbox({ checked = false, style, ...pressable }: CheckboxProps) {
  const sheet = useStyle(checkboxStyle)
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={checked}
      {...pressedByKeys(null)}
      {...pressable}
      style={[sheet.corCheckbox_module, style]}
    >
      {checked && <View style={[sheet.corCheckbox_inner, style]} />}
    </Pressable>
  )
}
