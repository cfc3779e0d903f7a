/*
 * Lays the possible values of a parameter side by side as buttons and writes the pressed one back
 * with setValue. Values, titles and buttons are tied together by index alone, so their order must
 * stay the same.
 */
import { observer } from 'mobx-react-lite'
import { View, type StyleProp, type ViewStyle } from 'react-native'

import { SegmentedButtons, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import {
  displayPossibleValues,
  type EditedParameter,
  isSwitchParameter,
  possibleSet,
  setValue,
} from '../editedParameter'

interface SegmentedParameterInputProps {
  parameter: EditedParameter
  style?: StyleProp<ViewStyle>
}

/** A value out of two or three. */
export const SegmentedParameterInput = observer(function SegmentedParameterInput({
  parameter,
  style,
}: SegmentedParameterInputProps) {
  const colors = useThemedColors()
  const values = possibleSet(parameter)
  // A lamp's switch gets translated words instead of its display values: [false, true] becomes off
  // and on, and pressing index 1 sets true.
  const titles = isSwitchParameter(parameter)
    ? values.map(value => translate(value === true ? 'lights.switchOn' : 'lights.switchOff'))
    : displayPossibleValues(parameter)
  // A current value that isn't among the values has index -1, which is raised to 0: the first
  // button then looks selected, though nothing has been set.
  return (
    <View style={[{ width: '100%', gap: Style.spacing.small.x4 }, style]}>
      <TText category="normal" color={colors.text} numberOfLines={2} ellipsizeMode="tail" showMoreMode={false}>
        {parameter.displayName}
      </TText>
      <SegmentedButtons
        flex
        colors={colors}
        items={values.map((value, i) => ({
          key: `segment-${value}`,
          testID: `segment-button-${value}`,
          title: titles[i],
        }))}
        selectedIndex={Math.max(
          0,
          values.findIndex(value => value === parameter.currentValue),
        )}
        onPress={index => setValue(parameter, values[index])}
      />
    </View>
  )
})
