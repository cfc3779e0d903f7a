import { type Ref, useState } from 'react'
import {
  StyleSheet,
  TextInput as Field,
  View,
  type StyleProp,
  type TextInputProps as FieldProps,
  type TextStyle,
  type ViewStyle,
} from 'react-native'

import { TText } from '@/components/texts/TText'
import { Column, Row } from '@/components/texts/stacks'
import { ErrorColor, GlobalStyles, Style, useThemedColors } from '@/theme'

import { disabledField } from './disabledField'

export interface TextInputProps extends FieldProps {
  ref?: Ref<Field>
  title?: string | null
  /** Its title says that it can't stay empty. */
  isRequired?: boolean
  disabled?: boolean
  /** Shown beside the length of the text; the caller keeps the text within it. */
  maxLength?: number
  containerStyle?: StyleProp<ViewStyle>
  /** Style of the title. */
  textStyle?: StyleProp<TextStyle>
}

/** A text field with a title and, if the length is limited, a counter. */
export function TextInput({
  title,
  value,
  isRequired = false,
  disabled = false,
  maxLength,
  containerStyle,
  textStyle,
  onFocus,
  onBlur,
  style,
  ...field
}: TextInputProps) {
  const colors = useThemedColors()
  const [isFocused, setFocused] = useState(false)
  return (
    <Column {...(disabled && disabledField)} hAlignment="left" gap={Style.spacing.small.x4} style={containerStyle}>
      {title && (
        <Row padding={[8, 0]} style={styles.title}>
          <TText category="desc" color={colors.text} style={[styles.titleText, textStyle]}>
            {title}
            {isRequired && <TText color={ErrorColor}> *</TText>}
          </TText>
        </Row>
      )}
      <View
        style={[
          styles.box,
          {
            backgroundColor: disabled ? colors.grey50 : colors.backgroundSelector,
            borderColor: isFocused ? colors.primaryMain : colors.grey100,
          },
          field.multiline && styles.tall,
        ]}
      >
        <Field
          value={value}
          placeholderTextColor={disabled ? colors.textDisabled : colors.grey500}
          editable={!disabled}
          tabIndex={disabled ? -1 : 0}
          accessibilityLabel={title ?? undefined}
          {...field}
          onFocus={event => {
            onFocus?.(event)
            setFocused(true)
          }}
          onBlur={event => {
            onBlur?.(event)
            setFocused(false)
          }}
          style={[
            GlobalStyles.flex,
            styles.field,
            maxLength !== undefined && { paddingRight: roomForCount(maxLength) },
            { color: disabled ? colors.textDisabled : colors.text },
            style,
          ]}
        />
        {maxLength !== undefined && (
          <TText
            category="detail"
            color={disabled ? colors.textDisabled : colors.grey500}
            style={[styles.count, field.multiline && styles.atTop]}
          >{`${value?.length ?? 0}/${maxLength}`}</TText>
        )}
      </View>
    </Column>
  )
}

const SIDE = 12
/** Digits of the counter's size are at most this wide. */
const DIGIT = 8
const roomForCount = (maxLength: number) => SIDE + DIGIT * `${maxLength}/${maxLength}`.length + SIDE / 2

const styles = StyleSheet.create({
  title: { justifyContent: 'space-between' },
  titleText: { fontWeight: '500' },
  box: {
    flexDirection: 'row',
    width: '100%',
    height: 44,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  tall: { height: 110 },
  // Lies over the end of the field, which takes the presses there.
  count: { position: 'absolute', right: SIDE, top: 13, pointerEvents: 'none' },
  atTop: { top: 10 },
  // The field fills the box, so that a press anywhere in it places the cursor. The box's border shows the focus, so the
  // field needs no outline.
  field: {
    fontFamily: 'Inter',
    minWidth: 0,
    paddingHorizontal: SIDE,
    paddingVertical: 10,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
})
