/*
 * Shows either a number field or a measure field over the same title, range and colours. Both
 * write straight into the parameter: whole numbers through setValue, anything else through
 * setLength, which also needs the sibling parameters and the unit.
 */
import { observer } from 'mobx-react-lite'
import type { StyleProp, ViewStyle } from 'react-native'

import { MeasureInput, NumberInput } from '@/components'
import { numberOf } from '@/components/fields/numberRules'
import { ParameterTypes } from '@/services/planner/vocabulary'
import { useThemedColors } from '@/theme'

import { type EditedParameter, setLength, setValue } from '../editedParameter'

interface NumericParameterProps {
  parameter: EditedParameter
  /** The other parameters of the thing: a picture among them is cropped to its width and height. */
  parameters?: readonly EditedParameter[]
  isMetric: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** A length in the user's unit, or a plain number. */
export const NumericParameter = observer(function NumericParameter({
  parameter,
  parameters = [],
  isMetric,
  disabled,
  style,
}: NumericParameterProps) {
  const { id, type, displayName, currentValue, possibleValues } = parameter
  // Built before the branch below, so that the theme hook in it runs whichever field is returned.
  // A missing range leaves both ends undefined.
  const field = {
    title: displayName,
    testID: `${id}Input`,
    range: [possibleValues.range?.min, possibleValues.range?.max] as const,
    disabled,
    containerStyle: style,
    colors: useThemedColors(),
  }
  // The field works with a number, but the parameter gets it back as a string: 12 is stored as
  // '12'.
  if (type === ParameterTypes.INTEGER)
    return (
      <NumberInput {...field} value={numberOf(currentValue)} onChange={value => setValue(parameter, String(value))} />
    )

  // A number is passed on as it is; null and undefined become an empty text instead of 'null' or
  // 'undefined'.
  const value = typeof currentValue === 'number' ? currentValue : String(currentValue ?? '')
  return (
    <MeasureInput
      {...field}
      value={value}
      onChangeValue={text => setLength(parameter, text, { parameters, isMetric })}
      isMetric={isMetric}
    />
  )
})
