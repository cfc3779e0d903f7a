import { memo, useState, type ReactNode, type Ref } from 'react'
import {
  StyleSheet,
  TextInput,
  type StyleProp,
  type TextInputProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { AssetImage, type AssetName } from '@/components/pictures/AssetImage'
import { Icon, type IconName } from '@/components/pictures/Icon'
import { Row } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { GlobalStyles, MainColor, Style, WhiteColor } from '@/theme'

export interface InputProps extends Omit<TextInputProps, 'style'> {
  inputRef?: Ref<TextInput>
  headIcon?: AssetName
  /** Colour of the typed text and of the icons around it. */
  color?: string
  backgroundColor?: string
  /** Colour of the border, which shows only where `style` gives it a width. */
  borderColor?: string
  borderRadius?: number
  inputStyle?: StyleProp<TextStyle>
  /** To be called by the clear button; the caller empties the value. */
  onClear?: () => void
  style?: StyleProp<ViewStyle>
}

/** A text field in a coloured row. */
export const Input = memo(function Input({
  inputRef,
  headIcon,
  color,
  backgroundColor,
  borderColor,
  borderRadius = 8,
  inputStyle,
  onClear,
  style,
  ...field
}: InputProps) {
  const [isFocused, setFocused] = useState(false)
  const canClear = Boolean(field.value) && onClear
  return (
    <Row
      gap={GAP}
      padding={[SIDE, 0]}
      backgroundColor={backgroundColor}
      style={[{ borderColor, borderRadius }, isFocused && styles.focused, style]}
    >
      {headIcon && <AssetImage asset={headIcon} size={ICON_SIZE} tintColor={color} style={styles.icon} />}
      <TextInput
        ref={inputRef}
        {...field}
        onFocus={event => {
          field.onFocus?.(event)
          setFocused(true)
        }}
        onBlur={event => {
          field.onBlur?.(event)
          setFocused(false)
        }}
        style={[
          GlobalStyles.flex,
          styles.field,
          headIcon && styles.belowIcon,
          !canClear && styles.toEnd,
          { color },
          inputStyle,
        ]}
      />
      {canClear && (
        <PPressable onPress={onClear} hitSlop={12} accessibilityLabel={translate('common.reset')}>
          <AssetImage asset="Close" size={18} tintColor={color} />
        </PPressable>
      )}
    </Row>
  )
})

export interface IconPressableProps extends Omit<PPressableProps, 'children'> {
  icon?: IconName
  /** What screen readers say, as the button shows no text. */
  accessibilityLabel: string
  iconSize?: number
  iconStyle?: StyleProp<TextStyle>
  medium?: boolean
  flex?: boolean
  color?: string
  backgroundColor?: string
  borderColor?: string
  borderRadius?: number
  children?: ReactNode
}

/** A square button that holds one glyph, in the brand colour unless told otherwise. */
export const IconPressable = memo(function IconPressable({
  icon,
  medium = false,
  iconSize = medium ? 22 : 26,
  iconStyle,
  flex = false,
  color = WhiteColor,
  backgroundColor = MainColor,
  borderColor = MainColor,
  borderRadius = 8,
  children,
  style,
  ...pressable
}: IconPressableProps) {
  const side = medium ? 42 : 50
  return (
    <PPressable
      {...pressable}
      style={[
        styles.square,
        { width: side, height: side, backgroundColor, borderColor, borderRadius },
        flex && GlobalStyles.flex,
        style,
      ]}
    >
      {children ?? (icon && <Icon name={icon} size={iconSize} color={color} iconStyle={iconStyle} />)}
    </PPressable>
  )
})

const SIDE = 8
const GAP = 6
const ICON_SIZE = 18
const styles = StyleSheet.create({
  icon: { pointerEvents: 'none' },
  // The field reaches to the ends of the row, also below the icon, so that a press there places the cursor. The row shows
  // the focus, so the field needs no outline.
  field: {
    fontFamily: 'Inter',
    paddingVertical: 10,
    minWidth: 0,
    marginLeft: -SIDE,
    paddingLeft: SIDE,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  belowIcon: { marginLeft: -SIDE - ICON_SIZE - GAP, paddingLeft: SIDE + ICON_SIZE + GAP },
  toEnd: { marginRight: -SIDE, paddingRight: SIDE },
  focused: { outlineStyle: 'solid', outlineWidth: 1, outlineColor: MainColor },
  square: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderWidth: Style.border.standard,
  },
})
