/*
 * Shows a number in a text field with a minus and a plus button beside it. While the user types,
 * the raw text is kept apart from the number, so that half-typed or unacceptable text can stand in
 * the field. Each change of the text may report a number to the owner; leaving the field drops the
 * text and shows the owner's `value` again. A step drops it as well and reports the new number.
 * The rules for ranges and steps come from `numberRules`, and this component decides when to apply
 * them.
 */
import { useRef, useState } from 'react'
import { StyleSheet, TextInput, View, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { Icon } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { numberText } from '@/i18n/numbers'
import { translateWithVars } from '@/i18n/translate'
import { replacedText } from '@/platform/replacedText'
import { GlobalStyles, Style, type ThemeColors } from '@/theme'

import { FieldTitle } from './FieldTitle'
import { disabledField } from './disabledField'
import { acceptedNumber, numberMeanwhile, passedEnd, stepped, type Bounds } from './numberRules'

export interface NumberInputProps {
  title?: string | null
  /**
   * The owner must take over what `onChange` reports, otherwise the old number comes back when the
   * field is left.
   */
  value: number
  /**
   * Called with every number that is typed within the range, and after every step. When a typed number leaves the
   * range, it is called with the value from before.
   */
  onChange: (value: number) => void
  range?: Bounds
  disabled?: boolean
  containerStyle?: StyleProp<ViewStyle>
  colors: ThemeColors
  onFocus?: () => void
  onBlur?: () => void
  /**
   * Called after `onChange`, with the same number, and for steps only. `onMinus` works alike.
   */
  onPlus?: (value: number) => void
  onMinus?: (value: number) => void
  /**
   * The buttons derive theirs from it: `age` gives `ageminusBT` and `ageplusBT`. It is also the
   * spoken label if there is neither a title nor an `accessibilityLabel`.
   */
  testID?: string
  /** What a screen reader says where there is no title. */
  accessibilityLabel?: string
}

/** A number to type, or to raise and lower by one. */
export function NumberInput({
  title,
  value,
  onChange,
  range,
  disabled = false,
  containerStyle,
  colors,
  onFocus,
  onBlur,
  onPlus,
  onMinus,
  testID,
  accessibilityLabel = testID,
}: NumberInputProps) {
  const [isFocused, setFocused] = useState(false)
  /** The text as the user types it, until the field is left. */
  const [typed, setTyped] = useState<string>()
  /** Names the end of the range that was passed. It stays after the field was left, where the value from before shows. */
  const [note, setNote] = useState<string>()
  // The number to return to when the typed one leaves the range. It is set on focus and by a step,
  // not while typing, or it would follow the digits. A ref is enough, as nothing drawn depends on
  // it.
  const before = useRef(value)
  // Judges the typed text alone. Once the field is left there is none, so the error colour goes
  // while the note stays.
  const hasError = typed !== undefined && acceptedNumber(typed, range) === undefined

  function type(text: string) {
    setTyped(text)
    setNote(limitNote(text, range))
    const number = numberMeanwhile(text, before.current, range)
    // Say the field held 50 on focus and the range ends at 100: typing 70 reports 70, and a
    // further 0 makes it 700, which reports 50 again. The comparison spares the owner a call when
    // the number is the one it already has.
    if (number !== value) onChange(number)
  }
  const stepButton = (icon: 'minus' | 'plus', by: 1 | -1, onStep?: (value: number) => void) => {
    // Counts from the owner's `value`, not from the typed text: in the case above, plus gives 51
    // even while 700 stands in the field. Without a next number the button is off.
    const next = stepped(value, by, range)
    const isOff = disabled || next === undefined
    const step = () => {
      // The button is disabled in this case; the check also tells TypeScript that `next` is a
      // number below.
      if (next === undefined) return
      setTyped(undefined)
      setNote(undefined)
      // The field may still have the focus after a step. Without this line, a number typed out of
      // range would bring back the value from before the step.
      before.current = next
      onChange(next)
      onStep?.(next)
    }
    return (
      <PPressable
        {...testProp(`${testID ?? ''}${icon}BT`, `${title ?? ''} ${by > 0 ? '+1' : '−1'}`.trim())}
        disabled={isOff}
        disabledOpacity={1}
        onPress={step}
        style={[styles.step, { backgroundColor: isOff ? colors.grey50 : colors.primaryLight }]}
      >
        <Icon name={icon} size={18} color={isOff ? colors.textDisabled : colors.text} />
      </PPressable>
    )
  }

  // Border colour of the field while there is no error, which takes precedence over the focus.
  const calm = isFocused ? colors.primaryMain : colors.grey100
  return (
    <View {...(disabled && disabledField)} style={[styles.container, containerStyle]}>
      <FieldTitle title={title} note={note} disabled={disabled} />
      <View style={styles.row}>
        <TextInput
          {...testProp(testID, title ?? accessibilityLabel)}
          value={typed ?? numberText(value)}
          onChangeText={type}
          {...replacedText}
          keyboardType="numeric"
          editable={!disabled}
          tabIndex={disabled ? -1 : 0}
          aria-invalid={hasError}
          onFocus={() => {
            before.current = value
            setFocused(true)
            onFocus?.()
          }}
          onBlur={() => {
            setFocused(false)
            // Brings back the formatted `value` in place of the raw text. The note is left alone
            // here, so the user can still read why the number changed.
            setTyped(undefined)
            onBlur?.()
          }}
          style={[
            styles.field,
            {
              color: disabled ? colors.textDisabled : colors.text,
              backgroundColor: disabled ? colors.grey50 : colors.backgroundSelector,
              borderColor: hasError ? colors.errorMain : calm,
            },
          ]}
        />
        <View style={[styles.line, { backgroundColor: hasError ? colors.grey100 : calm }]} />
        <View style={[styles.steps, { borderColor: hasError ? colors.errorMain : colors.grey100 }]}>
          {stepButton('minus', -1, onMinus)}
          <View style={[styles.line, { backgroundColor: colors.grey100 }]} />
          {stepButton('plus', 1, onPlus)}
        </View>
      </View>
    </View>
  )
}

/**
 * Gives `undefined` while no end is passed, which removes the note. The name of the passed end
 * becomes part of the translation key, so each name that `passedEnd` returns needs a text under
 * `common`.
 */
function limitNote(text: string, range?: Bounds): string | undefined {
  const passed = passedEnd(text, range)
  return passed && translateWithVars(`common.${passed.end}`, { limit: numberText(passed.limit) })
}

/**
 * Also the width of the step buttons, so they stay about square.
 */
const HEIGHT = 44
const { standard } = Style.border
const { x2: radius } = Style.borderRadius
/**
 * Field and buttons share one frame: the field has no right border, the buttons have no left one,
 * and a `line` stands at the seam. Each rounds only its outer corners.
 */
const styles = StyleSheet.create({
  container: { width: '100%', gap: Style.spacing.small.x4 },
  row: { flexDirection: 'row', height: HEIGHT },
  field: {
    ...GlobalStyles.flex,
    minWidth: 0,
    fontFamily: 'Inter',
    fontSize: 14,
    paddingHorizontal: Style.spacing.small.x6,
    borderWidth: standard,
    borderRightWidth: 0,
    borderTopLeftRadius: radius,
    borderBottomLeftRadius: radius,
    // The border shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  line: { width: standard, height: '100%' },
  steps: {
    flexDirection: 'row',
    borderWidth: standard,
    borderLeftWidth: 0,
    borderTopRightRadius: radius,
    borderBottomRightRadius: radius,
    overflow: 'hidden',
  },
  step: { width: HEIGHT, height: '100%', alignItems: 'center', justifyContent: 'center' },
})
