import type { StyleProp, TextStyle, ViewStyle } from 'react-native'

import { replacedText } from '@/platform/replacedText'
import type { ThemeColors } from '@/theme'

import { NumberInput } from './NumberInput'
import { TextInput } from './TextInput'
import { numberOf, type Bounds } from './numberRules'

export interface MeasureInputProps {
  title?: string | null
  value: string | number | undefined
  /** Metric: each number within the range, as text. Imperial: the text as it is typed. */
  onChangeValue: (text: string) => void
  isMetric: boolean
  colors: ThemeColors
  disabled?: boolean
  containerStyle?: StyleProp<ViewStyle>
  onFocus?: () => void
  onBlur?: () => void
  testID?: string
  /** What a screen reader says where there is no title. */
  accessibilityLabel?: string
  /** Metric only. */
  range?: Bounds
  /** Metric only: the number after a step. */
  onStep?: (value: number) => void
  /** Style of the title. Imperial only. */
  textStyle?: StyleProp<TextStyle>
  /** Imperial only. */
  onSubmitEditing?: () => void
}

/** A length: centimetres with steps, or feet and inches as text. */
export function MeasureInput({
  title,
  value,
  onChangeValue,
  isMetric,
  range,
  onStep,
  textStyle,
  onSubmitEditing,
  colors,
  ...field
}: MeasureInputProps) {
  if (isMetric)
    return (
      <NumberInput
        {...field}
        colors={colors}
        title={title && `${title} (cm)`}
        value={numberOf(value)}
        range={range}
        onChange={number => onChangeValue(String(number))}
        onPlus={onStep}
        onMinus={onStep}
      />
    )
  return (
    <TextInput
      {...field}
      title={title}
      value={String(value ?? '')}
      onChangeText={onChangeValue}
      {...replacedText}
      textStyle={textStyle}
      onSubmitEditing={onSubmitEditing}
    />
  )
}
