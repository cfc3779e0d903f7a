/*
 * Shows a parameter as a row with its name, the text of its current value and an arrow. The row
 * changes nothing itself: a press passes the parameter on to the screen with the choices, and the
 * observer redraws the text once a value is set there.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { AssetImage, PPressable, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { GreyColors, Style } from '@/theme'

import { useEditNavigation } from '../editRoutes'
import { displayPossibleValues, type EditedParameter, possibleSet } from '../editedParameter'

interface MultipleValuesParametersProps {
  parameter: EditedParameter
  style?: StyleProp<ViewStyle>
}

/** Leads to a list of values, and shows the chosen one. */
export const MultipleValuesParameters = observer(function MultipleValuesParameters({
  parameter,
  style,
}: MultipleValuesParametersProps) {
  const navigation = useEditNavigation()
  const { id, displayName, currentValue } = parameter
  // Texts and values share one order, so the index of the value picks its text: with 20 out of
  // [10, 20] it is the second. A value outside the set gives index -1, and thus an empty text.
  const chosen =
    displayPossibleValues(parameter)[possibleSet(parameter).findIndex(value => value === currentValue)] ?? ''
  return (
    <PPressable
      {...testProp(`${id}BT`)}
      activeOpacity={0.7}
      onPress={() => navigation.navigate('editChoicesParameter', { parameter })}
      style={[styles.row, style]}
    >
      <Text numberOfLines={2} ellipsizeMode="tail" style={styles.name}>
        {displayName}
      </Text>
      <Text>{chosen}</Text>
      <AssetImage asset="Forward" size={20} tintColor={GreyColors._400} />
    </PPressable>
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x4, width: '100%', height: 65 },
  name: { flex: 1 },
})
